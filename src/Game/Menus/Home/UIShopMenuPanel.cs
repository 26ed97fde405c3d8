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
        }
        else
        {
            shopPopup = Embed<UIShopPopup>();
            shopPopup.SetUp(IAP_ShowPosition.home_shop);
        }

        // Every showing brings the button back, and closing would leave the tab empty.
        shopPopup.SetActiveCloseButton(false);
    }

    public override void Dispose()
    {
        shopPopup.OrNull()?.Hide();
        shopPopup = null;
    }
}
