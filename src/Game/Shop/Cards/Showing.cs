namespace Nookery.Game;

/// <summary>Why, where and how a package is shown, for its reports.</summary>
public readonly record struct Showing(IAP_ShowAction Action, IAP_ShowPosition Position, IAP_ShowType Type)
{
    public static Showing ByItself => new(IAP_ShowAction.auto_show, IAP_ShowPosition.home_popup, IAP_ShowType.pack);

    public static Showing OnRequest => ByItself with { Action = IAP_ShowAction.click_button };

    public void LogShow(IAPPackageInfo info) => LogTracker.IAPShow(Type, Position, Action, $"{info.packType}");

    public void LogClick(IAPPackageInfo info) => LogTracker.IAPClick(Type, Position, $"{info.packType}");

    /// <summary>Asks the store for a bundle. It is granted whatever has become of the popup that asked.</summary>
    public void Buy(IAPPackageInfo info, IAPBundleInfo bundle, int index, string where = "buy_iap", Action? onClose = null)
    {
        var showing = this;
        IAPManager.Instance.BuyPackage(bundle.id, where, outcome =>
        {
            if (outcome.Succeeded)
                showing.Grant(info, bundle, index, onClose);
        });
    }

    public void Grant(IAPPackageInfo info, IAPBundleInfo bundle, int index, Action? onClose = null)
    {
        IAPManager.Instance.PurchasePackage(info, bundle, index, sendCallBack: true, onClose);
        LogTracker.IAPBuy(Type, Position, $"{info.packType}");
    }
}
