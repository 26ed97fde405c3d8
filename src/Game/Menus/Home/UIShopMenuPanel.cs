namespace Nookery.Game;

/// <summary>The tab that holds the shop.</summary>
public class UIShopMenuPanel : UIMenuTabPanel
{
    UIShopPopup? shopPopup;

    public override void Active()
    {
        base.Active();
        if (shopPopup.Exists())
        {
            shopPopup.Show(null);
            return;
        }

        shopPopup = Embed<UIShopPopup>();
        shopPopup.SetActiveCloseButton(false);
        shopPopup.SetUp(IAP_ShowPosition.home_shop);
    }

    public override void Dispose()
    {
        Dismiss(shopPopup);
        shopPopup = null;
    }
}
