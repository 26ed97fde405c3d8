namespace Nookery.Game;

/// <summary>A tap on it opens or shuts a <see cref="Door"/>.</summary>
public sealed class SwitchDoor : BaseTappableObject
{
    public Door door;

    public override void TapOn() => door.TapOn();
}
