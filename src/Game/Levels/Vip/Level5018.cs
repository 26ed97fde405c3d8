/*
 * Builds up a wheel and a table through BonePlacement, which attaches single pieces to a figure,
 * and starts the boat, the coaster, a couple and three visitors as their items come. Each reaction
 * decides from the state of its slots which clip to loop, so no progress is stored in this class.
 * SetUp starts the table's idle loop before any piece is placed. Show and ShowOutcome both remove
 * the objects that the ending replaces.
 */
namespace Nookery.Game;

/// <summary>The fairground: a wheel and a ping-pong table are built piece by piece, rides and visitors come, and then the lights.</summary>
public sealed class Level5018 : VipEnding
{
    const int WheelOrder = 15, PingPongOrder = 40, BoatOrder = 75, CoasterOrder = 15;

    /// <summary>
    /// Clip 2 is the wheel's arrival; clips 0 and 1 are the loops chosen after it.
    /// </summary>
    static readonly Role wheel = Role.Arrives(17, 2, order: WheelOrder);

    public List<ItemBase> hiddenObjEndings = [];
    public PlayParallelAudio outroSFX;
    public List<PlacementBase> placementFerrisWheels = [];
    public Skeleton animFerrisWheel;

    /// <summary>Turning with all cabins, waiting for them, and the wheel's arrival.</summary>
    public List<string> animNameFerrisWheel = [];

    public List<BonePlacement> boneFerrisWheels = [];
    public PlayParallelAudio ferrisWheelSFX;
    public TripleAnim tripleAnimBoy;
    public TripleAnim tripleAnimGirl;
    public TripleAnim tripleAnimGacha;
    public List<PlacementBase> placementPingPongs = [];
    public Skeleton animPingPong;

    /// <summary>The match, and the empty table.</summary>
    public List<string> animNamePingPong = [];

    public List<BonePlacement> bonePingPongs = [];
    public List<ItemBase> itemBoats = [];
    public List<PlacementBase> placementBoats = [];
    public Skeleton animBoat;
    public List<string> animNameBoat = [];
    public PlayParallelAudio boatSFX;
    public List<ItemBase> itemRollerCoasters = [];
    public List<PlacementBase> placementRollerCoasters = [];
    public Skeleton animRollerCoaster;

    /// <summary>The ride, and the waiting for it.</summary>
    public List<string> animNameRollerCoaster = [];

    public List<Placement> placementCouple = [];
    public Skeleton animCouple;
    public List<string> animNameCouple = [];
    public List<string> animNameCoupleBoy = [];
    public List<string> animNameCoupleGirl = [];

    readonly PairReaction couple = new(90, 89);

    Act Couple => new(animCouple, animNameCouple);

    Act PingPong => new(animPingPong, animNamePingPong);

    public override void Declare(Needs needs)
    {
        base.Declare(needs);
        needs.Figure(animFerrisWheel).Clips(3, animNameFerrisWheel);
        // One reaction serves both the wheel and its cabins, so the same declaration is handed on
        // to BonePlacement below.
        var buildsWheel = needs.Reaction(PlayAnimFerrisWheel).ByGroup(placementFerrisWheels, wheel);
        BonePlacement.Declare(needs, buildsWheel, boneFerrisWheels, placementFerrisWheels, animFerrisWheel, wheel);

        needs.Figure(animPingPong).Clips(2, animNamePingPong);
        // ElementAtOrDefault gives null for a list that is too short, so the check can fail with
        // its message instead of an exception. Clip 1 is also the one that SetUp loops.
        needs.That(animPingPong.clip == animNamePingPong.ElementAtOrDefault(1), "the table must idle by itself, or a replay lacks it");
        BonePlacement.Declare(needs, needs.Reaction(PlayAnimPingPong), bonePingPongs, placementPingPongs, animPingPong);

        needs.Figure(animBoat).Clips(1, animNameBoat);
        needs.Reaction(PlayAnimBoat).ByGroup(placementBoats);
        needs.Figure(animRollerCoaster).Clips(2, animNameRollerCoaster);
        needs.Reaction(PlayAnimRollerCoaster).ByGroup(placementRollerCoasters);
        couple.Declare(needs, PLayAnimCouple, placementCouple, Couple, animNameCoupleBoy, animNameCoupleGirl);
        tripleAnimBoy.Declare(needs, PlayTripleAnimBoy);
        tripleAnimGirl.Declare(needs, PlayTripleAnimGirl);
        tripleAnimGacha.Declare(needs, PlayTripleAnimGacha);
    }

    public override void SetUp(Level level, UIScreenGameplay uiGameplay)
    {
        base.SetUp(level, uiGameplay);
        PingPong.Loop(1, PingPongOrder);
    }

    public void PlayAnimFerrisWheel(Item item)
    {
        var act = new Act(animFerrisWheel, animNameFerrisWheel);
        // Items other than 17 are cabins: they go to their bones on the wheel and need neither the
        // arrival nor the choice of loop below.
        if (item.id != wheel.Id)
        {
            BonePlacement.React(item, boneFerrisWheels, placementFerrisWheels, act, WheelOrder, straightens: true, ferrisWheelSFX);
            return;
        }

        // A replay may bring the wheel after its cabins have set it turning.
        item.Vanish();
        // The slots are read when the arrival has ended, not when it starts, so cabins placed
        // meanwhile count. With one cabin still missing the wheel loops clip 1, waiting; with all
        // in place it loops clip 0, turning.
        act.Once(wheel.Clip, WheelOrder, () => act.Loop(placementFerrisWheels.AreDone() ? 0 : 1, WheelOrder));
    }

    /// <summary>
    /// Shares its path with the cabins but leaves out the straightening and the sound.
    /// </summary>
    public void PlayAnimPingPong(Item item) => BonePlacement.React(item, bonePingPongs, placementPingPongs, PingPong, PingPongOrder);

    public void PlayAnimBoat(Item item)
    {
        // The boat has a single clip and no waiting state, so nothing is shown before the last
        // slot is done.
        if (!placementBoats.AreDone())
            return;

        new Act(animBoat, animNameBoat).Loop(0, BoatOrder);
        boatSFX.PlaySound();
        itemBoats.Vanish();
    }

    public void PlayAnimRollerCoaster(Item item)
    {
        var isComplete = placementRollerCoasters.AreDone();
        // A piece that leaves the group unfinished starts the waiting loop, clip 1; the last one
        // switches to the ride, clip 0. The items stay until then, since they are cleared in the
        // complete case alone.
        new Act(animRollerCoaster, animNameRollerCoaster).Loop(isComplete ? 0 : 1, CoasterOrder);
        if (isComplete)
            itemRollerCoasters.Vanish();
    }

    /// <summary>
    /// Boy and girl names go in the order of the ids 90 and 89 above, here as in Declare.
    /// </summary>
    public void PLayAnimCouple(Item item) => couple.React(item, placementCouple, Couple, animNameCoupleBoy, animNameCoupleGirl);

    public void PlayTripleAnimBoy(Item item) => tripleAnimBoy.TakeOver(item);

    public void PlayTripleAnimGirl(Item item) => tripleAnimGirl.TakeOver(item);

    public void PlayTripleAnimGacha(Item item) => tripleAnimGacha.TakeOver(item);

    protected override void Show()
    {
        this.Later(0.15f, outroSFX.PlaySound);
        // The ending loops its first clip from the start, so animNameEnding must not be empty.
        SetAnimEnding(animNameEnding[0], 0, loop: true);
        hiddenObjEndings.Vanish();
    }

    /// <summary>
    /// Shows the result without playing anything, which is why the removal is repeated here.
    /// </summary>
    protected override void ShowOutcome() => hiddenObjEndings.Vanish();
}
