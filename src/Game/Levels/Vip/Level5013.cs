/*
 * Reacts to items placed in two groups of slots and supplies the level's ending. Declare ties each
 * reaction to its list of slots, and each group has its own SlotGroup that keeps count of what has
 * been collected. The train's group does nothing until it is complete, while the attendant's group
 * shows an interim animation before that. Show starts the closing sound and clip together.
 */
namespace Nookery.Game;

/// <summary>The airport: a train and a flight attendant, and in the end the take-off.</summary>
public sealed class Level5013 : VipEnding
{
    const int TrainOrder = 65;
    const float TrainDelay = 5;

    static readonly Role attendant = Role.Arrives(37, 1);

    public PlayParallelAudio outroSFX;
    public List<Placement> placementTrain = [];
    public Skeleton animTrain;
    public string animNameTrain;
    public PlayParallelAudio trainSFX;
    public List<Placement> placementFlightAttendant = [];
    public Skeleton animFlightAttendant;

    /// <summary>The whole group, and her arrival and loop alone.</summary>
    public List<string> animNameFlightAttendant = [];

    readonly SlotGroup itemsTrain = new();
    readonly SlotGroup itemsFlightAttendant = new();

    protected override float WinDelay => 2;

    public override void Declare(Needs needs)
    {
        base.Declare(needs);
        needs.Figure(animTrain).Clips(animNameTrain);
        needs.Reaction(PlayAnimTrain).ByGroup(placementTrain);
        // Role.Arrives(37, 1) points at index 1 of these three names, so the list must hold the
        // whole group at 0, the arrival at 1 and its loop at 2.
        needs.Figure(animFlightAttendant).Clips(3, animNameFlightAttendant);
        needs.Reaction(PlayAnimFlightAttendant).ByGroup(placementFlightAttendant, attendant);
    }

    public void PlayAnimTrain(Item item)
    {
        if (!itemsTrain.Completes(item, placementTrain))
            return;

        // Sound, loop and removal share one callback, so the placed items stay in view for the
        // five seconds and go as the figure starts.
        this.Later(TrainDelay, () =>
        {
            trainSFX.PlaySound();
            PlaySkeletonAnimation(animTrain, animNameTrain, TrainOrder, loop: true);
            itemsTrain.Vanish();
        });
    }

    public void PlayAnimFlightAttendant(Item item)
    {
        if (!itemsFlightAttendant.Collect(item, placementFlightAttendant))
            return;

        var act = new Act(animFlightAttendant, animNameFlightAttendant);
        if (itemsFlightAttendant.IsComplete)
        {
            act.Loop(0, attendant.Order);
            itemsFlightAttendant.Vanish();
        }
        else
        {
            act.TakeOver(item, [attendant]);
        }
    }

    protected override void Show()
    {
        outroSFX.PlaySound();
        PlayOnce();
    }
}
