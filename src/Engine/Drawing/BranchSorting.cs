namespace Nookery.Engine;

/// <summary>
/// Gives every renderer of its branch one place in the order, so that a ready-made effect can stand between two things of a room.
/// </summary>
public sealed class BranchSorting : Component
{
    public SortingLayer sortingLayer;
    public int sortingOrder;

    protected override void OnCreated() => Shift(0);

    /// <summary>Moves the whole branch by so many orders.</summary>
    public void Shift(int amount)
    {
        sortingOrder += amount;
        foreach (var renderer in Object.GetAllInChildren<Renderer>())
            renderer.SetSorting(sortingLayer, sortingOrder);
    }
}
