/*
 * Runs three groups of slots and an ending in which a looping figure fires at a boat. The mermaid
 * changes clips as her pieces come, and marines and pirates share the nested Crew, which handles a
 * leader's arrival and a mate who may come before, during or after it. In the ending, Show starts
 * the loop, the cannon's sound and the zoom, and the animation's event triggers the hit through
 * EventEnding. StopEnding undoes the subscription and the looping sound.
 */
namespace Nookery.Game;

/// <summary>The pirate bay: a mermaid, marines and pirates, and in the end a cannon that hits a boat.</summary>
public sealed class Level5024 : VipEnding
{
    const string BoatIdles = "Boat_Mini_Idle", BoatIsHit = "Boat_Hit";
    const int MermaidOrder = 80;
    const float ZoomSeconds = 1.5f, ZoomDelay = 1.75f;

    /// <summary>
    /// The clips do not follow the order of the ids: item 79 loops clip 2, item 80 clip 1 and item
    /// 81 clip 3.
    /// </summary>
    static readonly Role[] mermaid =
        [Role.Loops(79, 2, order: MermaidOrder), Role.Loops(80, 1), Role.Loops(81, 3, order: MermaidOrder)];

    /// <summary>The event of the ending at which the boat is hit.</summary>
    public string eventEnding;

    public Bounds zoomBoat;

    /// <summary>What the ending's figure takes the place of.</summary>
    public SceneObject item60;

    public ClipPlayer animBoat;
    public List<ParticleEmitter> fxBoats = [];
    public PlayParallelAudio outroSfx;
    public Sound fireCanonClip;
    public List<Placement> placementMermaid = [];
    public Skeleton animMermaid;

    /// <summary>The whole group, and the items 80, 79 and 81 alone.</summary>
    public List<string> animNameMermaid = [];

    /// <summary>Shows while the item 96 waits for the rest of its group.</summary>
    public SceneObject item96;

    public List<Placement> placementMarines = [];
    public Skeleton animMarines;

    /// <summary>The arrival, the loop while some are missing, and the loop of all.</summary>
    public List<string> animNameMarines = [];

    public SceneObject item56;
    public List<Placement> placementPirates = [];
    public Skeleton animPirate;
    public List<string> animNamePirates = [];

    readonly SlotGroup itemMermaids = new();
    readonly Crew itemMarines = new(Role.Arrives(94, 0, order: 56), Role.Loops(96, 2, order: 58));
    readonly Crew itemPirates = new(Role.Arrives(55, 0), Role.Loops(56, 2));
    /// <summary>
    /// Tells StopEnding that Show has started the cannon's loop, so that it does not stop a loop
    /// this level did not begin.
    /// </summary>
    bool isFiring;

    public override void Declare(Needs needs)
    {
        base.Declare(needs);
        // The zoom ends 1.75 + 1.5 = 3.25 seconds after Show, and the hold must last that long.
        NeedsHold(needs, ZoomDelay + ZoomSeconds);
        needs.That(zoomBoat.Size != default, "zoomBoat needs a value");
        needs.Figure(animEnding).Event(animNameEnding.FirstOrDefault(), eventEnding);
        needs.Player(animBoat).Clips(BoatIdles, BoatIsHit);
        needs.That(!fxBoats.Exists(static effect => effect.Object.IsActive), "fxBoats must be hidden");
        needs.Figure(animMermaid).Clips(4, animNameMermaid);
        needs.Reaction(PlayAnimMermaid).ByGroup(placementMermaid, mermaid);
        needs.Figure(animMarines).Clips(3, animNameMarines);
        itemMarines.Declare(needs, PlayAnimMarines, placementMarines);
        needs.Figure(animPirate).Clips(3, animNamePirates);
        itemPirates.Declare(needs, PlayAnimPirate, placementPirates);
    }

    public override void StopEnding()
    {
        base.StopEnding();
        if (isFiring)
            AudioManager.Current?.StopLoop();
        // Removing a handler that was not added does nothing, so this also works if Show has not
        // run.
        animEnding?.EventReached -= EventEnding;
    }

    public void PlayAnimMermaid(Item item)
    {
        if (!itemMermaids.Collect(item, placementMermaid))
            return;

        // The last piece, whichever it is, gets a role made for its id with clip 0, so TakeOver
        // swaps it for the whole group. Before that each piece uses its own clip from the table.
        Role[] roles = itemMermaids.IsComplete ? [Role.Loops(item.id, 0, order: MermaidOrder)] : mermaid;
        new Act(animMermaid, animNameMermaid).TakeOver(item, roles);
    }

    public void PlayAnimMarines(Item item) => itemMarines.React(item, placementMarines, new(animMarines, animNameMarines), item96);

    public void PlayAnimPirate(Item item) => itemPirates.React(item, placementPirates, new(animPirate, animNamePirates), item56);

    protected override void Show()
    {
        // Subscribes before the animation starts, so that an early event is not missed.
        animEnding!.Listen(EventEnding);
        SetActiveItem(item60, false, 0.005f);
        SetAnimEnding(animNameEnding[0], 0, loop: true);
        AudioManager.Instance.PlayLoop(fireCanonClip);
        isFiring = true;
        Cam.ZoomCamera(zoomBoat, ZoomSeconds, Ease.OutQuad, ZoomDelay);
    }

    void EventEnding(Playback entry, string name)
    {
        if (name != eventEnding)
            return;

        animBoat.Play(BoatIsHit);
        outroSfx.PlaySound();
        // The ending loops, so the event can come again. The flag is cleared below, which ties the
        // effects to the first hit, while the boat's clip and the sound restart with each event.
        if (IsMoveCamera)
            fxBoats.ForEach(static effect => effect.Show());
        IsMoveCamera = false;
    }

    /// <summary>A leader who arrives and waits, and a mate who joins when all of the group is there.</summary>
    sealed class Crew(Role leader, Role mate)
    {
        /// <summary>
        /// Items and substitute outlast the start of the group's loop by this moment, so that no
        /// gap shows between them.
        /// </summary>
        const float Overlap = 0.0025f;

        readonly SlotGroup group = new();
        /// <summary>
        /// True once the leader's arrival clip has ended; until then a mate's coming changes
        /// nothing on screen.
        /// </summary>
        bool hasArrived;

        public void Declare(Needs needs, Delegate reaction, List<Placement> slots) => needs.Reaction(reaction).ByGroup(slots, leader, mate);

        public void React(Item item, List<Placement> slots, Act act, SceneObject substitute)
        {
            if (!group.Collect(item, slots))
                return;

            if (item.id == leader.Id)
            {
                item.Vanish(0);
                act.Once(leader.Clip, leader.Order, () => Arrive(act, substitute));
            }
            else if (item.id == mate.Id && hasArrived)
            {
                if (group.IsComplete)
                    act.TakeOver(item, [mate], after: 0);
                else
                    substitute.SetActive(true);
            }
        }

        void Arrive(Act act, SceneObject substitute)
        {
            hasArrived = true;
            // Decided at the end of the arrival: if the mate came meanwhile and filled the group,
            // clip 2 starts directly; otherwise clip 1 loops and the items stay.
            act.Loop(group.IsComplete ? 2 : 1, leader.Order);
            if (!group.IsComplete)
                return;

            group.Items.Vanish(Overlap);
            SetActiveItem(substitute, false, Overlap);
        }
    }
}
