/*
 * Starts each scene of the park when its slots fill, with some items moving alone until their
 * group is whole. The Role tables map an item id to its clip and order, and Act plays the clip by
 * its place in the list of names. The ending waits for the player: BeginEnding arms the cupid, the
 * tap calls PlayEnding, and that runs the base class's BeginEnding, which this class holds back
 * until then. The cupid can be tapped once both its slot and the couple are done.
 */
namespace Nookery.Game;

/// <summary>The lovers' park: a boat, a couple, a butterfly and a fountain, and the last step is to tap the cupid.</summary>
public sealed class Level5011 : VipEnding, IGuided
{
    const int WaterOrder = 25, FullBoatOrder = 5, PairInBoatOrder = 6, CoupleOrder = 105;

    static readonly Role[] inBoat = [Role.Loops(6, 4), Role.Loops(7, 2), Role.Loops(8, 3)];
    static readonly Role[] couple = [Role.Loops(104, 1), Role.Loops(105, 2)];
    static readonly Role butterfly = Role.Loops(111, 1);

    public Placement placementCupid;
    public Cupid cupid;
    public List<PlacementBase> placementWaters = [];
    public Skeleton animWater;

    /// <summary>Springing up, and running.</summary>
    public List<string> animNameWater = [];

    public List<Placement> placementOnBoat = [];
    public Skeleton animOnBoat;

    /// <summary>Rowing, the group's first two slots together, and the items 7, 8 and 6 alone.</summary>
    public List<string> animNameOnBoat = [];

    /// <summary>The event of the rowing that switches <see cref="fxOnBoat"/> on; any other switches it off.</summary>
    public string animEventOnBoat;

    public SceneObject fxOnBoat;
    public List<Placement> placementCouple = [];
    public Skeleton animCouple;

    /// <summary>Both, and the items 104 and 105 alone.</summary>
    public List<string> animNameCouple = [];

    public SceneObject bench;
    public List<Placement> placementButterfly = [];
    public Skeleton animButterfly;

    /// <summary>With the statue, and alone.</summary>
    public List<string> animNameButterfly = [];

    public Item statue;
    public PlayParallelAudio outroSFX;
    public PlayParallelAudio waterSFX;
    public PlayParallelAudio rowingSFX;

    readonly SlotGroup itemOnBoat = new();

    /// <summary>
    /// Offers a tap from BeginEnding until PlayEnding clears isEnding, except while the cupid is
    /// reacting.
    /// </summary>
    public TaskMove? NextMove => cupid is { isEnding: true, IsReacting: false } ? TaskMove.Tap(cupid.Object.Position) : null;

    protected override int EndingNames => 2;

    public override void Declare(Needs needs)
    {
        base.Declare(needs);
        needs.Figure(animWater).Clips(2, animNameWater);
        needs.Reaction(CheckPlayAnimWater).ByGroup(placementWaters);

        // The boats are found from the looks already wired to OnChooseItemBoat, by going up to the
        // item that owns each look. Two boats found this way mean that animOnBoat needs two skins.
        var boats = needs.Reaction(OnChooseItemBoat).Arguments<ItemVip>().Select(static look => look.Object.GetInParents<Item>()).ToList();
        boats.ForEach(boat => needs.Reaction(OnChooseItemBoat).ByLooksOf(boat));
        needs.Figure(animOnBoat).Clips(5, animNameOnBoat).Event(animNameOnBoat.FirstOrDefault(), animEventOnBoat).Skins(boats.Count);
        needs.Reaction(PLayAnimOnBoat).ByGroup(placementOnBoat, inBoat);

        needs.Figure(animCouple).Clips(3, animNameCouple);
        needs.Reaction(PLayAnimCouple).ByGroup(placementCouple, couple);
        needs.Reaction(OpenTapOn).By(placementCupid);
        needs.Figure(animButterfly).Clips(2, animNameButterfly);
        needs.Reaction(PlayAnimButterfly).ByGroup(placementButterfly, butterfly);
    }

    /// <summary>
    /// The one step is the tap on the cupid, which PlayEnding reports with AddProcess.
    /// </summary>
    public override int GetMaxProcess() => 1;

    /// <summary>
    /// Handles the cupid being placed after the couple; PLayAnimCouple handles the other order. The
    /// |= keeps a permission once given.
    /// </summary>
    public void OpenTapOn() => cupid.isTapOn |= placementCouple.AreDone();

    public void CheckPlayAnimWater()
    {
        if (!placementWaters.AreDone())
            return;

        waterSFX.PlaySound();
        new Act(animWater, animNameWater).Chain(0, 1, WaterOrder);
    }

    public void PLayAnimOnBoat(Item item)
    {
        if (!itemOnBoat.Collect(item, placementOnBoat))
            return;

        var boat = new Act(animOnBoat, animNameOnBoat);
        if (itemOnBoat.IsComplete)
        {
            rowingSFX.PlaySound();
            boat.Loop(0, FullBoatOrder);
            // Listening starts with the rowing loop, whose events switch fxOnBoat.
            animOnBoat.Listen(HandleEvent);
            // The single items need no second look here: TakeOver plays the item's own clip, for
            // example clip 2 for item 7. If the first two slots are then both done, clip 1
            // replaces it. TakeOver must come first, as the slots are not looked at when it
            // returns false.
            itemOnBoat.Vanish();
        }
        else if (boat.TakeOver(item, inBoat) && placementOnBoat[..2].AreDone())
        {
            boat.Loop(1, PairInBoatOrder);
        }
    }

    public void OnChooseItemBoat(ItemVip itemVip) => animOnBoat.Wear(itemVip.stt);

    public void PLayAnimCouple(Item item)
    {
        var isComplete = placementCouple.AreDone();
        // A complete couple plays clip 0 at order 105, whichever item came last. Before that, item
        // 104 gets clip 1 and item 105 clip 2, and an item without a role ends the call.
        if ((isComplete ? Role.Loops(item.id, 0, order: CoupleOrder) : Role.Of(item, couple)) is not { } role)
            return;

        // Starting from the figure's present track time lets the new clip take over in
        // mid-movement instead of from its beginning.
        new Act(animCouple, animNameCouple).Loop(role.Clip, role.Order, from: animCouple.TrackTime());
        item.Vanish();
        if (!isComplete)
            return;

        bench.SetActive(false);
        cupid.isTapOn |= placementCupid.isDone;
    }

    public void PlayAnimButterfly(Item item)
    {
        var act = new Act(animButterfly, animNameButterfly);
        // Until the group is whole, item 111 alone can bring the butterfly to life, with clip 1.
        // The last item switches to clip 0, which includes the statue, so the statue's own item
        // must vanish.
        if (!placementButterfly.AreDone())
        {
            act.TakeOver(item, [butterfly]);
            return;
        }

        act.Loop(0, butterfly.Order);
        item.Vanish();
        statue.Vanish();
    }

    protected override void BeginEnding()
    {
        cupid.isEnding = true;
        cupid.SetTapOnCallBack(PlayEnding);
    }

    protected override void Show()
    {
        outroSFX.PlaySound();
        PlayThenLoop();
    }

    void PlayEnding()
    {
        // Cleared first, so that NextMove stops asking for the tap while the ending runs.
        cupid.isEnding = false;
        level.AddProcess();
        // Must name the base: this class's own BeginEnding would arm the cupid again.
        base.BeginEnding();
    }

    /// <summary>
    /// Also switches the effect off, on an event with another name.
    /// </summary>
    void HandleEvent(Playback entry, string name) => fxOnBoat.SetActive(name == animEventOnBoat);
}
