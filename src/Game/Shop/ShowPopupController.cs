namespace Nookery.Game;

/// <summary>The moments at which an offer may open by itself.</summary>
public enum PlacementShowPack { StartGame, BackToMenu, CloseShop, CloseBuyHeart }

/// <summary>Opens offers at fixed moments. There are no offers yet, so none is ever due and every continuation runs at once.</summary>
public sealed class ShowPopupController : Singleton<ShowPopupController>
{
    public void OnStartGame() => AutoShowPack(PlacementShowPack.StartGame);

    public void AutoShowPack(PlacementShowPack placementShowPack, Action? onComplete = null) => onComplete?.Invoke();

    public void CheckForActivePack() { }

    /// <summary>The continuation hears whether the offer was shown.</summary>
    public void ShowRemoveAdsPack(IAP_ShowPosition where, Action<bool>? onClose) => onClose?.Invoke(false);
}
