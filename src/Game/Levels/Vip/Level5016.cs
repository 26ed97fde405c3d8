/*
 * Handles a tea scene, a harp scene and a swing, then the blossoming at the end. The tea depends
 * on order, because the pourer's arrival takes time and the cup may come before, during or after
 * it; PlayAnimPourTea sorts these cases out by reading the slots twice. The harp counts its items
 * in a SlotGroup, and the swing is left to a Relay. Show hides the cup of tea through a callback
 * and brings up the flowers that SetUp hid.
 */
namespace Nookery.Game;

/// <summary>The fairy glade: tea is poured, a harp is played and a swing swings, and in the end all blossoms.</summary>
public sealed class Level5016 : VipEnding
{
    /// <summary>
    /// Static fields are set in the order they are written, so pourer must stand before cup, which
    /// reads its order.
    /// </summary>
    static readonly Role pourer = Role.Arrives(33, 2), cup = Role.Arrives(32, 0, order: pourer.Order);
    static readonly Role[] atHarp = [Role.Loops(80, 1), Role.Loops(79, 2)];

    public ParticleEmitter fxFlower;
    public SceneObject cupOfTea;
    public List<Placement> placementPourTeas = [];
    public Skeleton animPourTea;

    /// <summary>The pouring and its loop, and arrival and loop of the item 33 alone.</summary>
    public List<string> animNamePourTea = [];

    public PlayParallelAudio pouringWaterSFX;
    public List<Placement> placementPlayHarps = [];
    public Skeleton animPlayHarp;

    /// <summary>The whole group, and the items 80 and 79 alone.</summary>
    public List<string> animNamePlayHarp = [];

    public Skeleton animSwing;
    public List<string> animNameSwing = [];

    readonly SlotGroup itemsPlayHarp = new();
    readonly Relay swing = new(95, 96);

    protected override int EndingNames => 2;

    public override void Declare(Needs needs)
    {
        base.Declare(needs);
        needs.Figure(animPourTea).Clips(4, animNamePourTea);
        needs.Reaction(PlayAnimPourTea).ByGroup(placementPourTeas, pourer, cup);
        needs.Figure(animPlayHarp).Clips(3, animNamePlayHarp);
        needs.Reaction(PlayAnimPlayHarp).ByGroup(placementPlayHarps, atHarp);
        needs.Figure(animSwing).Clips(4, animNameSwing);
        swing.Declare(needs, PlayAnimSwing);
    }

    public override void SetUp(Level level, UIScreenGameplay uiGameplay)
    {
        base.SetUp(level, uiGameplay);
        fxFlower.Vanish();
    }

    public void PlayAnimPourTea(Item item)
    {
        var act = new Act(animPourTea, animNamePourTea);
        // Taken when the item is placed and kept for the callback below, which compares it with
        // the state at the end of the arrival.
        var isComplete = placementPourTeas.AreDone();
        if (item.id != pourer.Id)
        {
            // A cup that comes first stays as it is; the pourer's arrival will play the cup's clip
            // later.
            if (isComplete)
                act.TakeOver(item, [cup]);
            return;
        }

        item.Vanish();
        act.Once(pourer.Clip, pourer.Order, () =>
        {
            if (isComplete)
            {
                this.Later(0.4f, pouringWaterSFX.PlaySound);
                act.Play(cup, () => cupOfTea.SetActive(false));
            }
            else if (!placementPourTeas.AreDone())
            {
                act.Loop(pourer.Clip + 1, pourer.Order);
            }
        });
    }

    public void PlayAnimPlayHarp(Item item)
    {
        if (!itemsPlayHarp.Collect(item, placementPlayHarps))
            return;

        var act = new Act(animPlayHarp, animNamePlayHarp);
        if (itemsPlayHarp.IsComplete)
        {
            act.Loop(0, atHarp[0].Order);
            itemsPlayHarp.Vanish();
        }
        else if (Role.Of(item, atHarp) is { } role)
        {
            act.Play(role);
        }
    }

    public void PlayAnimSwing(Item item) => swing.React(item, new(animSwing, animNameSwing));

    protected override void Show()
    {
        this.Later(1.75f, fxFlower.Show);
        PlayThenLoop(() => cupOfTea.SetActive(false));
    }
}
