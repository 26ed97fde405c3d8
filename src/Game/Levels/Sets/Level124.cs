/*
 * Collects placed items into a group and, when it is complete, starts one looping figure and makes
 * the items vanish.
 */
namespace Nookery.Game;

/// <summary>The street band strikes up when its last player has come.</summary>
public sealed class Level124 : Component, IRoomScript
{
    const int Order = 46;

    public List<Placement> placement = [];
    public Skeleton anim;
    public string animName;

    readonly SlotGroup items = new();

    public void Declare(Needs needs)
    {
        needs.OnePlacingPhase();
        needs.Figure(anim).Clips(animName);
        needs.Reaction(PlayAnim).ByGroup(placement);
    }

    public void PlayAnim(Item item)
    {
        // Collect must run before IsComplete is read, so that the item just placed counts towards
        // the group.
        if (!items.Collect(item, placement) || !items.IsComplete)
            return;

        LevelVipBase.PlaySkeletonAnimation(anim, animName, Order, loop: true);
        items.Vanish();
    }
}
