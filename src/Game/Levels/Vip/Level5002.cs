/*
 * Answers placed items through the reactions wired in Declare: the handlers check how far the
 * item's group is filled, and then swap still pictures for moving figures. The car keeps its
 * collected items in itemCars and takes its skin from the choices of carFront and carBack. For the
 * ending, BeginEnding hands over two callbacks: ShowOrWin, and one that plays the second ending
 * clip once and then wins. Show loops the first ending clip with the sound.
 */
namespace Nookery.Game;

/// <summary>The dairy: cows graze, milk is churned, a car is built of the chosen parts, and in the end it goes for a drive.</summary>
public sealed class Level5002 : VipEnding
{
    const int EarlyItem = 73, EarlyOrder = 27, LooksOfAPart = 3;
    const string EarlyClip = "153_idle";

    public List<ShoveMilkPlacement> ShoveMilkPlacements = [];

    /// <summary>Of every cow: bending down to the grass, grazing, and waiting for it.</summary>
    public List<string> animBowNames = [];

    public List<BowGrassPlacement> BowGrassPlacements = [];
    public List<Placement> carPlacements = [];
    public Skeleton animCar;
    public string animNameCar;

    /// <summary>The group that <see cref="anim"/> takes over.</summary>
    public List<Placement> placements = [];

    public Skeleton anim;
    public string animName;
    public bool isIdleLoop = true;
    public Item carFront;
    public Item carBack;

    readonly SlotGroup itemCars = new();
    readonly SlotGroup items = new();

    protected override int EndingNames => 2;

    protected override void OnCreated() => anim.Vanish();

    public override void Declare(Needs needs)
    {
        base.Declare(needs);
        needs.SoundOn(this);
        needs.Figure(anim).Clips(animName, EarlyClip);
        needs.Reaction(CheckIsDone).ByGroup(placements, Role.Loops(EarlyItem, 0, order: EarlyOrder)).By(EarlyItem, EarlyOrder);
        // Three fronts with three backs make nine skins, which OnChooseCarPart numbers from 0 to
        // 8.
        needs.Figure(animCar).Clips(animNameCar).Skins(LooksOfAPart * LooksOfAPart);
        needs.Reaction(CheckCarPlacement).ByGroup(carPlacements).By(carFront).By(carBack);
        needs.Reaction(OnChooseCarPart).ByLooksOf(carFront).ByLooksOf(carBack);
        needs.Exactly(LooksOfAPart, carFront.itemVips);
        needs.Exactly(LooksOfAPart, carBack.itemVips);

        needs.AtLeast(1, ShoveMilkPlacements);
        foreach (var churn in ShoveMilkPlacements)
        {
            needs.Reaction(OpenFx).By(churn.milkPlacement, churn.shovePlacement);
            needs.Player(churn.anim).Clips(churn.anim.clips.FirstOrDefault()?.name);
        }

        needs.AtLeast(1, BowGrassPlacements);
        foreach (var cow in BowGrassPlacements)
        {
            needs.Reaction(OpenBowGlass).By(cow.bowPlacement, cow.grassPlacement);
            needs.Figure(cow.anim).Clips(3, animBowNames);
        }
    }

    public void CheckIsDone(Item item) =>
        items.CollectFor(anim, item, placements, (EarlyItem, EarlyOrder, EarlyClip), animName, isIdleLoop);

    public void OpenFx(Item item)
    {
        // Both slots of a churn report here. The first item to arrive finds isDone false and
        // stops, and the second starts the clip and the particles, whichever of the two it is.
        if (ShoveMilkPlacements.Find(each => each.CheckItem(item)) is not { isDone: true } churn)
            return;

        churn.PlayAnim();
        churn.PlayFx();
    }

    public void OpenBowGlass(Item item) => BowGrassPlacements.Find(each => each.CheckItem(item))?.PlayAnim(animBowNames);

    public void CheckCarPlacement(Item item)
    {
        if (!itemCars.Completes(item, carPlacements))
            return;

        PlaySkeletonAnimation(animCar, animNameCar, item.layerID, loop: true);
        // Must follow the start of the figure, because OnChooseCarPart does nothing while animCar
        // is inactive in the scene.
        OnChooseCarPart();
        carBack.HideLooks();
        carFront.HideLooks();
        foreach (var part in itemCars.Items)
            part.spriteRenderer.Enabled = false;
    }

    public void OnChooseCarPart()
    {
        // The front counts in ones and the back in threes: front 2 with back 1 wears skin 2 + 1 *
        // 3 = 5. A choice made before the car runs is not lost, since CheckCarPlacement calls this
        // again once it has started the figure.
        if (animCar.Object.IsActiveInScene)
            animCar.Wear(carFront.currentChoose + carBack.currentChoose * LooksOfAPart);
    }

    protected override void BeginEnding() =>
        ZoomInOutEnding(ShowOrWin, onCompleteDelay: () => SetAnimEnding(animNameEnding[1], 1, loop: false, WinAndHandBack));

    protected override void Show()
    {
        SetAnimEnding(animNameEnding[0], 1, loop: true);
        OwnSound!.PlaySound();
    }
}

/// <summary>Milk and the tool that works it, which start together.</summary>
public sealed class ShoveMilkPlacement
{
    public Placement milkPlacement;
    public Placement shovePlacement;
    public ClipPlayer anim;
    public ParticleEmitter fx;

    public bool isDone => milkPlacement.isDone && shovePlacement.isDone;

    public bool CheckItem(Item item) => item.LiesIn(milkPlacement) || item.LiesIn(shovePlacement);

    public void PlayAnim()
    {
        anim.Object.SetActive(true);
        // Relies on the check in Declare that the first clip exists; with an empty list the index
        // would throw.
        anim.Play(anim.clips[0].name);
    }

    public void PlayFx() => fx.Show();
}

/// <summary>A cow and its grass.</summary>
public sealed class BowGrassPlacement
{
    const float Mix = 0.2f;

    public Placement grassPlacement;
    public Placement bowPlacement;
    public Skeleton anim;

    /// <summary>The cow's still picture.</summary>
    public SpriteRenderer spriteRenderer;

    public bool CheckItem(Item item) => item.LiesIn(bowPlacement) || item.LiesIn(grassPlacement);

    public void PlayAnim(List<string> animNames)
    {
        // Grass without a cow starts nothing. When the cow comes later, her own call finds the
        // grass done and goes straight to the grazing.
        if (!bowPlacement.isDone)
            return;

        spriteRenderer.Enabled = false;
        anim.SetSorting(SortingLayer.Default, bowPlacement.layerID);
        // With the grass there, clip 0 runs once and hands over to the loop of clip 1. Without it
        // she loops clip 2, until the grass arrives and calls this again.
        if (grassPlacement.isDone)
            anim.Show(animNames[0], mix: Mix).Then(() => anim.Play(animNames[1], loop: true, mix: Mix));
        else
            anim.Show(animNames[2], loop: true, mix: Mix);
    }
}
