namespace Nookery.Game;

/// <summary>The items that have reported for a group of slots so far.</summary>
public sealed class SlotGroup
{
    readonly List<Item> items = [];

    public IReadOnlyList<Item> Items => items;

    public bool IsComplete { get; private set; }

    /// <summary>False for an item that lies in none of the slots.</summary>
    public bool Collect(Item item, List<Placement> slots)
    {
        if (!slots.Exists(item.LiesIn))
            return false;

        items.Add(item);
        IsComplete = items.Count >= slots.Count;
        return true;
    }

    /// <summary>True for the one item that fills the group.</summary>
    public bool Completes(Item item, List<Placement> slots) => !IsComplete && Collect(item, slots) && IsComplete;

    /// <summary>For a figure with a loop for one item that comes early, and a clip in which it takes the whole group over.</summary>
    public void CollectFor(Skeleton figure, Item item, List<Placement> slots, (int Id, int Order, string Clip) early,
        string whole, bool loop)
    {
        if (!Collect(item, slots))
            return;

        if (IsComplete)
        {
            figure.Show(whole, loop, mix: 0);
            Vanish();
        }
        else if ((item.id, item.layerID) == (early.Id, early.Order))
        {
            LevelVipBase.PlaySkeletonAnimation(figure, early.Clip, early.Order, loop: true);
            item.Vanish();
        }
    }

    public void Vanish() => items.Vanish();
}
