namespace Nookery.Game;

/// <summary>Keeps the room still for as long as its object is switched on.</summary>
public sealed class HoldsRoom : Component
{
    protected override void OnEnabled() => RoomHold.Take(this);

    protected override void OnDisabled() => RoomHold.Release(this);
}
