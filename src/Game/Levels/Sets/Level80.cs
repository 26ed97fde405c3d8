namespace Nookery.Game;

/// <summary>A family gathers for its photograph. One of them fidgets while the others are still missing.</summary>
public sealed class Level80 : Component, IRoomScript
{
    static readonly Role waiting = Role.Loops(69, 1);

    public Skeleton anim;

    /// <summary>All together, the one who waits, and all together afterwards.</summary>
    public List<string> animName = [];

    public List<Placement> placements = [];

    readonly SlotGroup items = new();

    public void Declare(Needs needs)
    {
        needs.OnePlacingPhase();
        needs.Figure(anim).Clips(3, animName);
        needs.Reaction(RumAnim).ByGroup(placements, waiting);
    }

    public void RumAnim(Item item)
    {
        if (!items.Collect(item, placements))
            return;

        var family = new Act(anim, animName);
        if (items.IsComplete)
        {
            family.Chain(0, 2, item.layerID);
            items.Vanish();
        }
        else if (item.layerID == waiting.Order)
        {
            family.TakeOver(item, [waiting]);
        }
    }
}
