/*
 * Drives three scenes and an ending in two stages. A Relay runs the prison and a PairReaction the
 * soldiers, each given the ids of its two items, while the king and servant start together once
 * their slots are done. In the ending an extra figure plays first, then the camera moves, and the
 * main ending follows from the camera's callback.
 */
namespace Nookery.Game;

/// <summary>The keep: a prison, a king with his servant, two soldiers, and in the end an escape.</summary>
public sealed class Level5017 : DoubleEnding
{
    const int ExtraOrder = 57, KingOrder = 79, ServantOrder = 88;
    const float MoveSeconds = 1;

    /// <summary>Where the camera goes when the extra has played.</summary>
    public Vector3 moveCameraPosition;

    public PlayParallelAudio outroSFX;
    public Skeleton animPrison;
    public List<string> animNamePrison = [];
    public List<Placement> placementKingAndServant = [];
    public Skeleton animKing;
    public string animNameKing;
    public Skeleton animServant;
    public string animNameServant;
    public List<Placement> placementSoldier = [];
    public Skeleton animSoldier;
    public List<string> animNameSoldier = [];
    public List<string> animName102 = [];
    public List<string> animName103 = [];

    readonly Relay prison = new(56, 57);
    readonly PairReaction soldiers = new(102, 103);

    Act Soldiers => new(animSoldier, animNameSoldier);

    public override void Declare(Needs needs)
    {
        base.Declare(needs);
        var extra = needs.Figure(animEndingExtra).LengthOf(animNameEndingExtra.FirstOrDefault());
        // The hold must cover the extra's first clip and the camera move, with 0.1 seconds to
        // spare: a clip of 4 seconds gives 5.1.
        NeedsHold(needs, extra + MoveSeconds + 0.1f);
        needs.Figure(animPrison).Clips(4, animNamePrison);
        prison.Declare(needs, PlayAnimPrison);
        needs.Figure(animKing).Clips(animNameKing);
        needs.Figure(animServant).Clips(animNameServant);
        needs.Reaction(PlayAnimKingAndServant).ByGroup(placementKingAndServant);
        soldiers.Declare(needs, PlayAnimSoldier, placementSoldier, Soldiers, animName102, animName103);
    }

    public void PlayAnimPrison(Item item) => prison.React(item, new(animPrison, animNamePrison));

    public void PlayAnimKingAndServant()
    {
        if (!placementKingAndServant.AreDone())
            return;

        this.Later(2, () =>
        {
            PlaySkeletonAnimation(animKing, animNameKing, KingOrder, loop: true);
            PlaySkeletonAnimation(animServant, animNameServant, ServantOrder, loop: true);
        });
    }

    /// <summary>
    /// The slots, the act and both name lists must match those given to Declare in content and
    /// order, item 102 before 103, or the checks no longer cover what is played.
    /// </summary>
    public void PlayAnimSoldier(Item item) => soldiers.React(item, placementSoldier, Soldiers, animName102, animName103);

    protected override void Show()
    {
        this.Later(0.15f, outroSFX.PlaySound);
        // Each step starts from the callback of the one before, so the main ending cannot begin
        // until the camera has arrived.
        Extra.Chain(0, 1, ExtraOrder, () => Cam.MoveCamera(moveCameraPosition, MoveSeconds, () => PlayThenLoop()));
    }
}
