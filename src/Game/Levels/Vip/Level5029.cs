/*
 * Brings figures to life from placed items and from timers, and joins two figures for the ending.
 * Each frame steps the timers of both elephants, while item reactions start the monkey and,
 * through the meeting of items 100 and 101, the rabbit and fox. Show runs the extra figure's first
 * clip and starts the main ending from the callback, whereas ShowOutcome goes straight to the
 * extra's loop.
 */
namespace Nookery.Game;

/// <summary>The jungle: a monkey, a rabbit with a fox, two elephants, and in the end the waterfall.</summary>
public sealed class Level5029 : VipEnding
{
    const int ExtraOrder = 29, MonkeyOrder = 52, ElephantOrder = 21, BabyOrder = 62;

    public Skeleton animEndingExtra;
    public List<string> animNameEndingExtras = [];
    public PlayParallelAudio outroSfx;

    /// <summary>The items that may lie in <see cref="placementMonkey"/>.</summary>
    public List<Item> itemMonkeys = [];

    public PlacementBase placementMonkey;
    public Skeleton animMonkey;
    public List<string> animNameMonkeys = [];
    public List<Placement> placementRabbitAndFoxs = [];
    public Skeleton animRabbitAndFox;

    /// <summary>Both together, then arrival and loop of the rabbit and of the fox.</summary>
    public List<string> animNameRabbitAndFoxs = [];

    public Skeleton animBabyElephant;
    public List<string> animNameBabyElephants = [];
    public float timeBabyElephant = 5;
    public Skeleton animElephant;
    public List<string> animNameElephants = [];
    public float timeElephant = 5;

    readonly Meeting itemRabbitAndFoxs = new(100, 101, order: 100);

    protected override int EndingNames => 2;

    /// <summary>
    /// Built anew at each use, so it takes the figure and the names as they are set at that time.
    /// </summary>
    Act Extra => new(animEndingExtra, animNameEndingExtras);

    protected override void OnFrame()
    {
        Fidget.Step(ref timeElephant, new(animElephant, animNameElephants), ElephantOrder);
        Fidget.Step(ref timeBabyElephant, new(animBabyElephant, animNameBabyElephants), BabyOrder);
    }

    public override void Declare(Needs needs)
    {
        base.Declare(needs);
        // The first extra clip runs before the main ending starts, so its length is passed on to
        // the hold check.
        NeedsHold(needs, needs.Figure(animEndingExtra).Clips(2, animNameEndingExtras).LengthOf(animNameEndingExtras.FirstOrDefault()));
        needs.Figure(animMonkey).Clips(2, animNameMonkeys);
        needs.Reaction(PlayAnimMonkey);
        needs.That(itemMonkeys.Exists(item => item.id == placementMonkey.id), "itemMonkeys needs the item of placementMonkey");
        needs.Figure(animRabbitAndFox).Clips(5, animNameRabbitAndFoxs);
        itemRabbitAndFoxs.Declare(needs, PLayAnimRabbitAndFox, placementRabbitAndFoxs);
        needs.Figure(animElephant).Clips(2, animNameElephants);
        needs.Figure(animBabyElephant).Clips(2, animNameBabyElephants);
    }

    public void PlayAnimMonkey(Item item)
    {
        // Looks for the listed item that lies in placementMonkey now; while there is none, the
        // placed item stays visible and the monkey does not start.
        if (itemMonkeys.Find(each => each.placementBase == placementMonkey) is not { } found)
            return;

        // Both pictures go without delay, because the monkey figure takes the place of the two.
        item.Vanish(0);
        found.Vanish(0);
        new Act(animMonkey, animNameMonkeys).Chain(0, 1, MonkeyOrder);
    }

    public void PLayAnimRabbitAndFox(Item item) =>
        itemRabbitAndFoxs.React(item, placementRabbitAndFoxs, new(animRabbitAndFox, animNameRabbitAndFoxs));

    protected override void Show()
    {
        outroSfx.PlaySound();
        Extra.Chain(0, 1, ExtraOrder, () => PlayThenLoop());
    }

    protected override void ShowOutcome() => Extra.Loop(1, ExtraOrder);
}
