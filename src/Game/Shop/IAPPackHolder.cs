namespace Nookery.Game;

/// <summary>The carousel of packs inside a popup. With no pack on sale yet, it hides itself.</summary>
public sealed class IAPPackHolder : Component
{
    public bool isActive => false;

    public void Initialize(IAP_ShowPosition position, IAP_ShowAction action) => Object.SetActive(false);
}
