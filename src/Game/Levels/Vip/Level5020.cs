/*
 * Runs four groups of slots, each counted by its own SlotGroup, and the flight at the end. Train
 * and reindeer wait for their full group, while gifts and sleigh play arrivals on the way. Because
 * an arrival takes time, its callback sets a flag, and later steps wait for that flag through
 * AsSoonAs. For the sleigh this makes a chain: sleigh, Santa, whole group, ending.
 */
namespace Nookery.Game;

/// <summary>The polar post: a mail train, a chain of gifts, an ice reindeer and the sleigh, with which Santa flies in the end.</summary>
public sealed class Level5020 : VipEnding
{
    const int TrainOrder = 9, GiftsOrder = 85, ReindeerOrder = 60, SleighOrder = 105;

    /// <summary>
    /// The second number is the index of an arrival, with its loop at the next index. Santa has a
    /// track of his own, so that his clip can run beside the sleigh's.
    /// </summary>
    static readonly Role gifts = Role.Arrives(84, 1), sleigh = Role.Arrives(103, 2), santa = Role.Arrives(104, 4, track: 1);

    // These are known by their sorting orders, so that they can be twins.
    static readonly Role[] team =
        [Role.Loops(105, 6, 2, SleighOrder), Role.Loops(106, 7, 3, SleighOrder), Role.Loops(107, 8, 4, SleighOrder)];

    public PlayParallelAudio outroSfx;
    public List<Placement> placementMailTrain = [];
    public Skeleton animMailTrain;
    public string animNameMailTrain;
    public PlayParallelAudio trainSfx;
    public List<Placement> placementGiftBoxChain = [];
    public Skeleton animGiftBoxChain;

    /// <summary>The whole group, and arrival and loop of the item 84.</summary>
    public List<string> animNameGiftBoxChain = [];

    public List<Placement> placementIceReindeer = [];
    public Skeleton animIceReindeer;

    /// <summary>Waking, and awake.</summary>
    public List<string> animNameIceReindeer = [];

    public List<Placement> placementSantaClause = [];
    public Skeleton animSantaClaus;

    /// <summary>Start and loop of the whole group, of the sleigh and of Santa, and a loop for each of the orders 105 to 107.</summary>
    public List<string> animNameSantaClause = [];

    readonly SlotGroup itemMailTrains = new();
    readonly SlotGroup itemGiftBoxChains = new();
    readonly SlotGroup itemIceReindeers = new();
    readonly SlotGroup itemSantaClause = new();
    /// <summary>
    /// These flags turn true when the arrival has ended, not when the item is placed, and nothing
    /// in this class sets them back.
    /// </summary>
    bool isGiftBoxChain;
    bool isSantaClaus;
    bool isSleigh;

    protected override float WinDelay => 1;

    public override void Declare(Needs needs)
    {
        base.Declare(needs);
        needs.Figure(animMailTrain).Clips(animNameMailTrain);
        needs.Reaction(PlayAnimMailTrain).ByGroup(placementMailTrain);
        needs.Figure(animGiftBoxChain).Clips(3, animNameGiftBoxChain);
        needs.Reaction(PlayAnimGiftBoxChain).ByGroup(placementGiftBoxChain, gifts);
        needs.Figure(animIceReindeer).Clips(2, animNameIceReindeer);
        needs.Reaction(PlayAnimIceReindeer).ByGroup(placementIceReindeer);
        needs.Figure(animSantaClaus).Clips(9, animNameSantaClause);
        needs.Reaction(PlayAnimSantaClaus).ByGroup(placementSantaClause, sleigh, santa);
        needs.Opens(sleigh.Id, santa.Id);
        // PlayAnimSantaClaus finds the team by layerID, so a slot without one of these orders
        // would leave its clip unused.
        foreach (var role in team)
            needs.That(placementSantaClause.Exists(slot => slot.layerID == role.Id), $"the sleigh's group needs the order {role.Id}");
    }

    public void PlayAnimMailTrain(Item item)
    {
        if (!itemMailTrains.Completes(item, placementMailTrain))
            return;

        trainSfx.PlaySound();
        PlaySkeletonAnimation(animMailTrain, animNameMailTrain, TrainOrder, loop: true);
        itemMailTrains.Vanish();
    }

    public void PlayAnimGiftBoxChain(Item item)
    {
        if (!itemGiftBoxChains.Collect(item, placementGiftBoxChain))
            return;

        var act = new Act(animGiftBoxChain, animNameGiftBoxChain);
        if (item.id == gifts.Id)
        {
            act.Play(gifts, () => isGiftBoxChain = true);
            item.Vanish();
        }

        if (itemGiftBoxChains.IsComplete)
        {
            // The group may be full while item 84 is still arriving, as when it is placed last.
            // Starting the loop at once would cut that arrival short.
            this.AsSoonAs(() => isGiftBoxChain, () =>
            {
                act.Loop(0, GiftsOrder);
                // The items go with no delay as the group's loop takes their place.
                itemGiftBoxChains.Items.Vanish(0);
            });
        }
    }

    public void PlayAnimIceReindeer(Item item)
    {
        if (!itemIceReindeers.Completes(item, placementIceReindeer))
            return;

        new Act(animIceReindeer, animNameIceReindeer).Chain(0, 1, ReindeerOrder);
        itemIceReindeers.Vanish();
    }

    public void PlayAnimSantaClaus(Item item)
    {
        if (!itemSantaClause.Collect(item, placementSantaClause))
            return;

        var act = new Act(animSantaClaus, animNameSantaClause);
        // Compares the role's id with the item's layerID, not with its id, unlike the sleigh and
        // Santa below.
        var drawing = Array.Find(team, role => role.Id == item.layerID);
        if (item.id == sleigh.Id)
            act.Play(sleigh, () => isSleigh = true);
        else if (item.id == santa.Id)
            this.AsSoonAs(() => isSleigh, () => act.Play(santa, () => isSantaClaus = true));
        else if (drawing is not null)
            act.Play(drawing);

        // Items with a clip of their own vanish now; the others stay in view until the whole group
        // takes over.
        if (drawing is not null || Role.Of(item, sleigh, santa) is not null)
            item.Vanish();

        if (itemSantaClause.IsComplete)
        {
            // Santa's flag is enough, because his clip cannot start before isSleigh is true.
            this.AsSoonAs(() => isSantaClaus, () =>
            {
                act.Chain(0, 1, SleighOrder);
                itemSantaClause.Items.Vanish(0);
            });
        }
    }

    /// <summary>
    /// Holds the ending back until Santa's arrival is over, so the take-off does not break into it.
    /// </summary>
    protected override void BeginEnding() => this.AsSoonAs(() => isSantaClaus, base.BeginEnding);

    protected override void Show()
    {
        outroSfx.PlaySound();
        PlayOnce();
    }
}
