namespace Nookery.Game;

/// <summary>The toy factory: belts run once all machines stand, a driver and two flyers come, and in the end the car leaves.</summary>
public sealed class Level5035 : VipEnding
{
    const float Overlap = 0.1f;

    static readonly Role[] inCar = [Role.Arrives(98, 1), Role.Arrives(100, 3, track: 1)];
    static readonly Role[] flyers = [Role.Arrives(80, 0), Role.Arrives(81, 2, track: 1)];

    public List<Item> itemHiddens = [];
    public PlayParallelAudio outroSfx;
    public List<Placement> placementFlyingPersons = [];
    public Skeleton animFlyingPerson;
    public List<string> animNameFlyingPersons = [];
    public List<Placement> placementMachines = [];
    public List<WillyConveyor> willyConveyors = [];

    // The belts whose items have come, and whether each runs yet.
    readonly OrderedDictionary<WillyConveyor, bool> itemWillyConveyors = [];

    /// <summary>The leaving, then arrival and loop of the items 98 and 100.</summary>
    protected override int EndingNames => 5;

    public override void Declare(Needs needs)
    {
        base.Declare(needs);
        needs.Reaction(PlayAnimPersonInCar).By(inCar);
        needs.Figure(animFlyingPerson).Clips(4, animNameFlyingPersons);
        needs.Reaction(PlayAnimFlyingPerson).ByGroup(placementFlyingPersons, flyers);
        needs.Reaction(PlayAnimWillyConveyor).ByGroup(placementMachines);
        needs.AtLeast(1, willyConveyors);
        foreach (var belt in willyConveyors)
        {
            needs.Figure(belt.animWillyConveyor).Clips(belt.animNameWillyConveyor);
            needs.Reaction(PlayAnimWillyConveyor).By(Role.Loops(belt.itemWillyConveyor.id, 0));
        }
    }

    public void PlayAnimWillyConveyor(Item item)
    {
        if (willyConveyors.Find(belt => belt.itemWillyConveyor == item) is { } own)
            itemWillyConveyors.TryAdd(own, false);

        if (!placementMachines.AreDone())
            return;

        foreach (var belt in itemWillyConveyors.Keys.Where(belt => !itemWillyConveyors[belt]).ToList())
        {
            itemWillyConveyors[belt] = true;
            PlaySkeletonAnimation(belt.animWillyConveyor, belt.animNameWillyConveyor, belt.itemWillyConveyor.id, loop: true);
            belt.itemWillyConveyor.Vanish(Overlap);
        }
    }

    public void PlayAnimPersonInCar(Item item) => Ending.TakeOver(item, inCar, Overlap);

    public void PlayAnimFlyingPerson(Item item)
    {
        if (placementFlyingPersons.Exists(item.LiesIn))
            new Act(animFlyingPerson, animNameFlyingPersons).TakeOver(item, flyers, Overlap);
    }

    protected override void Show()
    {
        outroSfx.PlaySound();
        PlayOnce();
        itemHiddens.Vanish(Overlap);
    }

    /// <summary>One belt, and the item that it takes the place of.</summary>
    public sealed class WillyConveyor
    {
        public Skeleton animWillyConveyor;
        public string animNameWillyConveyor;
        public Item itemWillyConveyor;
    }
}
