namespace Nookery.Game;

/// <summary>Something that opens and shuts. Its slot is done while it is open, and until then holds back the items that need it.</summary>
public abstract class Closure : Component, IGuided, IRoomScript
{
    public HomeDecorBase homeDecorBase;

    /// <summary>Its own slot, which is none of the phase's: nothing is ever put into it.</summary>
    public Placement placement;

    /// <summary>It is opening or shutting, and deaf to taps.</summary>
    public bool isInteraction { get; protected set; }

    /// <summary>The tap that opens it, once the player has taken out something that belongs inside or has nothing else left.</summary>
    public TaskMove? NextMove =>
        !placement.isDone && !isInteraction && HeldBack.Any(IsWanted) ? TaskMove.Tap(placement.Object.Position) : null;

    IEnumerable<ItemBase> HeldBack => homeDecorBase.items.Where(item => !item.isDone && item.dependentPlacements.Contains(placement));

    protected override void OnStarted() => SetOpen(placement.isDone);

    public virtual void Declare(Needs needs) =>
        needs.That(!homeDecorBase.placements.Contains(placement), "its placement must be a slot of its own, not an item's");

    protected void SetOpen(bool isOpen)
    {
        placement.isDone = isOpen;
        foreach (var item in homeDecorBase.items.Where(item => item.dependentPlacements.Contains(placement)))
            homeDecorBase.GetParentPlacement(item.Name)?.SetShutAway(!isOpen);
        homeDecorBase.OnPlaceItem();
    }

    bool IsWanted(ItemBase item) => homeDecorBase.itemToCheckPos.Contains(item) || !homeDecorBase.items.Exists(homeDecorBase.CheckCanPlace);
}
