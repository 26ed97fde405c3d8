namespace Nookery.Game;

/// <summary>Something that answers a tap.</summary>
public class BaseTappableObject : BaseInteractableObject
{
    protected override void OnCreated() => MakeInteractable(InteractionType.Tap);

    public virtual void TapOn() { }

    /// <summary>The finger has lifted, wherever it is by now.</summary>
    public virtual void TapOut() { }
}
