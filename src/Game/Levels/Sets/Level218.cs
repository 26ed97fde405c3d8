/*
 * Plays two independent scenes, each with its own skeleton, clip list and slot group. A reaction
 * collects the item, plays its arrival through Enter and, once the group is complete, waits for
 * the needed arrivals before it starts the joint clip. Both scenes share the arrived set, which
 * Enter fills from the callback of Play, so a full group alone does not cut an arrival short.
 */
namespace Nookery.Game;

/// <summary>The village fair: a swing for two, and a lion dance with its musicians.</summary>
public sealed class Level218 : FigureRoom
{
    const int FullSwingOrder = 109;

    static readonly Role swing = Role.Arrives(108, 0);
    static readonly Role lion = Role.Arrives(61, 7, track: 3), lionsPartner = Role.Arrives(60, 5, track: 3);
    /// <summary>
    /// Clip 0 is the joint dance and each dancer has two clips after it, so item 60 starts at 1 + 2
    /// × (60 − 58) = 5.
    /// </summary>
    static readonly Role[] dancers = [Role.Arrives(58, 1, track: 1), Role.Arrives(59, 3, track: 2), lionsPartner, lion];

    public List<Placement> placementSwings = [];
    public Skeleton animSwing;

    /// <summary>Arrival and loop of the swing, and of the full swing.</summary>
    public List<string> animNameSwings = [];

    public List<Placement> placementLionDances = [];
    public Skeleton animLionDance;

    /// <summary>The whole dance, then arrival and loop of the items 58 to 61.</summary>
    public List<string> animNameLionDances = [];

    readonly SlotGroup itemSwings = new();
    readonly SlotGroup itemLionDances = new();
    readonly HashSet<Role> arrived = [];

    public override void Declare(Needs needs)
    {
        base.Declare(needs);
        needs.Figure(animSwing).Clips(4, animNameSwings);
        needs.Figure(animLionDance).Clips(9, animNameLionDances);
        needs.Reaction(PlayAnimSwing).ByGroup(placementSwings, swing);
        needs.Reaction(PlayAnimLionDance).ByGroup(placementLionDances, dancers);
        needs.Opens(lion.Id, lionsPartner.Id);
    }

    public void PlayAnimSwing(Item item)
    {
        if (!itemSwings.Collect(item, placementSwings))
            return;

        var act = new Act(animSwing, animNameSwings);
        if (item.id == swing.Id)
            Enter(act, swing, item);

        if (itemSwings.IsComplete)
        {
            // The other item may complete the group while the swing is still arriving.
            this.AsSoonAs(() => arrived.Contains(swing), () =>
            {
                act.Chain(2, 3, FullSwingOrder);
                itemSwings.Items.Vanish(0);
            });
        }
    }

    public void PlayAnimLionDance(Item item)
    {
        if (!itemLionDances.Collect(item, placementLionDances))
            return;

        var act = new Act(animLionDance, animNameLionDances);
        // The partner shares track 3 with the lion, so its entry waits until the lion has arrived.
        // Until then its item stays in view, because Enter is what hides it.
        if (item.id == lionsPartner.Id)
            this.AsSoonAs(() => arrived.Contains(lion), () => Enter(act, lionsPartner, item));
        else if (Role.Of(item, dancers) is { } role)
            Enter(act, role, item);

        if (itemLionDances.IsComplete)
            this.AsSoonAs(() => arrived.IsSupersetOf(dancers), () => act.Loop(0, lionsPartner.Order));
    }

    void Enter(Act act, Role role, Item item)
    {
        act.Play(role, () => arrived.Add(role));
        item.Vanish(0);
    }
}
