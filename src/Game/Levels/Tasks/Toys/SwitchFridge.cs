namespace Nookery.Game;

/// <summary>A tap on it opens or shuts a <see cref="Fridge"/>.</summary>
public sealed class SwitchFridge : BaseTappableObject
{
    public Fridge fridge;

    public override void TapOn() => fridge.TapOn();
}
