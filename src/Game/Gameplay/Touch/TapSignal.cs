namespace Nookery.Game;

/// <summary>A thing in a room whose tap calls whatever the room has bound to it. It needs a collider on its object.</summary>
public sealed class TapSignal : BaseTappableObject, IChecked
{
    public Signal onTap = new();

    public override void TapOn() => onTap.Invoke();

    public IEnumerable<string> Check() => Get<Collider>() is null ? ["without a collider nothing can tap it"] : [];
}
