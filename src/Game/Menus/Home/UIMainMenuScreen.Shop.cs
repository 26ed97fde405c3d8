namespace Nookery.Game;

// The side buttons of what is for sale. They are looked over whenever the shop's state has changed.
public partial class UIMainMenuScreen
{
    public UIButtonShowPack removeAdsBtn;
    public UIMenuPackButton[] packButtons = [];
    public PackBtn[] promoButtons = [];

    int seenShopRevision;

    protected override void OnLateFrame()
    {
        if (seenShopRevision != ShopFiles.Revision)
            RefreshShopButtons();
    }

    void InitializeShopButtons()
    {
        Array.ForEach(packButtons, button => button.Initialize());
        Array.ForEach(promoButtons, button => button.iapManager = IAPManager.Instance);
    }

    /// <summary>Starts what has become due, so that its button is there from the first frame.</summary>
    void StartOffers()
    {
        IAPManager.Instance.ActivePack();
        ShowPopupController.Instance.CheckForActivePack();
        RefreshShopButtons();
    }

    void RefreshShopButtons()
    {
        Array.ForEach(packButtons, button => button.ShowButton());
        Array.ForEach(promoButtons, button => button.Init());
        removeAdsBtn.Refresh();
        UpdateProcessAccumulationBox();
        seenShopRevision = ShopFiles.Revision;
    }
}
