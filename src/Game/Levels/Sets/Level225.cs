namespace Nookery.Game;

/// <summary>The flower street: a lion dance, and a cyclo that is loaded.</summary>
public sealed class Level225 : FigureRoom
{
    static readonly Role lion = Role.Arrives(40, 3, track: 2), cyclo = Role.Arrives(69, 0);
    static readonly Role[] dancers = [Role.Arrives(39, 1, track: 1), lion, Role.Arrives(43, 5, track: 3)];

    public List<Placement> placementLionDances = [];
    public Skeleton animLionDance;

    /// <summary>The whole dance, then arrival and loop of the items 39, 40 and 43.</summary>
    public List<string> animNameLionDances = [];

    public List<Placement> placementCyclos = [];
    public Skeleton animCyclo;
    public List<string> animNameCyclos = [];

    /// <summary>The bones that show only when the whole group is there.</summary>
    public List<string> slotNameCyclo = [];

    readonly SlotGroup itemLionDances = new();
    readonly Loading itemCyclos = new(cyclo);
    bool isLionDance;

    public override void Declare(Needs needs)
    {
        base.Declare(needs);
        needs.Figure(animLionDance).Clips(7, animNameLionDances);
        needs.Reaction(PlayAnimLionDance).ByGroup(placementLionDances, dancers);
        itemCyclos.Declare(needs, PlayAnimCyclo, placementCyclos, new(animCyclo, animNameCyclos), slotNameCyclo);
    }

    public void PlayAnimLionDance(Item item)
    {
        if (!itemLionDances.Collect(item, placementLionDances))
            return;

        var act = new Act(animLionDance, animNameLionDances);
        if (Role.Of(item, dancers) is { } role)
        {
            act.Play(role, () => isLionDance |= role == lion);
            item.Vanish(0);
        }

        if (itemLionDances.IsComplete)
            this.AsSoonAs(() => isLionDance, () => act.Loop(0, lion.Order));
    }

    public void PlayAnimCyclo(Item item) => itemCyclos.React(item, placementCyclos, new(animCyclo, animNameCyclos), slotNameCyclo);
}
