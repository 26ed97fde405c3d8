namespace Nookery.Game;

/// <summary>Drags items for the automatic players. It drops them like a player, so the phase's own test decides.</summary>
static class AutoHand
{
    public const float DragSeconds = 0.5f;

    /// <summary>Carries a loose item to the first empty slot of its kind; without one it stays.</summary>
    public static void Carry(ItemBase item)
    {
        if (item.home.placements.Find(slot => slot.IsFreeFor(item)) is not { } slot)
            return;

        (item as Item)?.BeginDrag();
        (item as Item3D)?.BeginDrag(Vector3.Zero);
        item.Object.MoveTo(item is Item ? slot.Object.Position.WithZ(-0.1f) : slot.Object.Position, DragSeconds).Then(item.EndDrag);
    }

    public static void CarryAll(HomeDecorBase phase) => phase.itemToCheckPos.ForEach(Carry);
}
