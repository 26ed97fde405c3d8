namespace Nookery.Game;

/// <summary>How a grant is presented: <see cref="none"/> pays at once, every other kind shows the rewards first.</summary>
public enum ETypeReceiveGiftt { none, popup, full_screen, fixed_ui, subpack, unlockUnit }

/// <summary>The notifications that concern the whole game.</summary>
public static class GameEvent
{
    public static event Action? OnStartGame;

    public static event Action? OnBackToMenu;

    public static event Action? OnNewDay;

    /// <summary>Carries the store's identifier of the subscription.</summary>
    public static event Action<string>? OnReceiveSubcription;

    public static event Action<ETypeReceiveGiftt, string?, string?, Action?, DataResource[]?>? OnReceiveResource;

    public static void NotifyStartGame() => OnStartGame?.Invoke();

    public static void NotifyBackToMenu() => OnBackToMenu?.Invoke();

    public static void NotifyNewDay() => OnNewDay?.Invoke();

    public static void NotifyReceiveSub(string skuId) => OnReceiveSubcription?.Invoke(skuId);

    /// <summary>The one way in which rewards and purchases are paid. <paramref name="onClose"/> runs just before the payment.</summary>
    public static void NotifyReceiveResources(ETypeReceiveGiftt kind, string? reason, string? where, Action? onClose,
        params DataResource[]? resources) => OnReceiveResource?.Invoke(kind, reason, where, onClose, resources);
}
