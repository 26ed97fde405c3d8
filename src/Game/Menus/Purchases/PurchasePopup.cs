namespace Nookery.Game;

/// <summary>A popup that sells one thing for coins or an ad. It shows the player's coins in place of the home screen's bar.</summary>
public abstract class PurchasePopup : PopupUI
{
    public IAPPackHolder packHolder;

    protected abstract IAP_ShowPosition Position { get; }

    public override void Show(Action? onClose)
    {
        packHolder.Initialize(Position, IAP_ShowAction.click_button);
        OfferButtons.MakeRoom(mainPopUp, packHolder);
        base.Show(onClose);
        uiManager.GetScreenActive<UIMainMenuScreen>()?.EnableResoureBar(false);
    }

    public override void Hide()
    {
        base.Hide();
        uiManager.GetScreenActive<UIMainMenuScreen>()?.EnableResoureBar(true);
    }
}
