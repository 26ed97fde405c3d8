namespace Nookery.Game;

// What a purchase brings. A waiting popup and a late order come to the same two operations, so neither can do less than the other.
public sealed partial class IAPManager
{
    public const string InvoiceFile = "iap_invoice_data";

    IAPInvoiceData invoiceData = new();

    public static event Action<IAPPackageInfo, IAPBundleInfo>? OnPackagePurchased;

    public IReadOnlyList<InvoiceData> Invoices => invoiceData.listInvoice;

    public float GetTotalSpend() => invoiceData.listInvoice.Sum(invoice => invoice.price);

    public int GetTierSpend() => Math.Max(0, Array.FindLastIndex(tiers, threshold => GetTotalSpend() >= threshold));

    public void SaveInvoceData(InvoiceData invoice)
    {
        invoiceData.listInvoice.Add(invoice);
        ShopFiles.Save(InvoiceFile, invoiceData);
    }

    public bool BuyPackage(string id, string where, Action<PurchaseCallback>? callback) =>
        InappHelper.Instance.BuyPackage(id, where, callback);

    /// <summary>Books and pays a bundle that was bought or is given away. <paramref name="onClose"/> follows its rewards.</summary>
    public void PurchasePackage(IAPPackageInfo info, IAPBundleInfo bundle, int bundleIndex, bool sendCallBack = true,
        Action? onClose = null) => Book(info.packType, info, bundle, bundleIndex, sendCallBack, onClose);

    public void PurchasePackage(EPackName name, IAPBundleInfo bundle, int bundleIndex, bool sendCallBack = true, Action? onClose = null) =>
        Book(name, GetIAPPackageInfo(name), bundle, bundleIndex, sendCallBack, onClose);

    /// <summary>Books and pays one product of a promo pack. <paramref name="where"/> names the rewards' source.</summary>
    public void PurchasePromo(DB_Pack pack, int group, string sku, IAP_ShowType showType, IAP_ShowPosition position, string? where = null)
    {
        var isJar = pack.type == PackType.StarlightJar;
        if (isJar)
            GameRes.AddRes(RES_type.STAR, -ConfigManager.Instance.GetStarlightJarConfig().require, "");

        CountPurchase(pack, group, sku);
        SaveInvoceData(new(InvoiceNameOf(pack.type), ShopTime.Stamp, pack.groupData[group].usdValue));
        GameEvent.NotifyReceiveResources(isJar ? ETypeReceiveGiftt.popup : ETypeReceiveGiftt.fixed_ui, "purchase",
            isJar ? "buy_package" : where ?? $"{position}", null, GiftsOf(pack, group));
        LogTracker.IAPBuy(showType, position, skuConfig(sku));
        Observer.Notify(ObserverName.purchase_success, pack.type);
    }

    /// <summary>A membership gives the first of its daily gifts, and the jar what configuration puts into it.</summary>
    public static DataResource[] GiftsOf(DB_Pack pack, int group = 0) =>
        pack.type == PackType.StarlightJar ? ConfigManager.Instance.GetStarlightJarConfig().rewards
        : DataManager.Instance.subscriptionReward.GetSubscriptionReward(pack.type).dailyGift is [var first, ..] ? first.reward
        : pack.groupData.ElementAtOrDefault(group)?.gifts ?? [];

    /// <summary>Pays a late order of a promo pack.</summary>
    public void OnHandlePurchasePending(string id)
    {
        Log.Info("OnBuyPending: Handle Purchase Pending");
        if (GetDBPack(id) is not { } pack)
            return;

        Log.Info("OnBuyPending: Purchase Pack");
        Log.Info($"OnBuy{id}_{IAP_ShowPosition.pending}: Resources Success");
        Log.Info($"OnBuy{id}_{IAP_ShowPosition.pending}: Receive Resources");
        PurchasePromo(pack, GroupOf(pack, id), id, IAP_ShowType.shop, IAP_ShowPosition.pending);
    }

    /// <summary>Pays a late order of a package.</summary>
    public void ReceiveWhenOff(string id)
    {
        if (PackageOf(id) is not { } info)
            return;

        var bundle = info.GetIAPBundle(id, out var index);
        PurchasePackage(info, info.GetPackPopup()?.GoodsOf(info, index) ?? bundle, index);
        LogTracker.IAPBuy(IAP_ShowType.pack, IAP_ShowPosition.pending, $"{info.packType}");
    }

    /// <summary>What the player owned before counts as bought, but its gifts were had then.</summary>
    public void OnRestoredPurchased(string id)
    {
        if (GetDBPack(id) is not { } pack)
            return;

        Log.Info($"OnBuy{id}_{IAP_ShowPosition.restored}: Resources Success");
        LogTracker.IAPBuy(IAP_ShowType.shop, IAP_ShowPosition.restored, id);
        CountPurchase(pack, GroupOf(pack, id), id);
    }

    public void OnReceiveSub(string id, int days)
    {
        if (GetPromoData(PackType.SubPack)?.groupData.Count(group => group.sku == id) == 1)
            GameEvent.NotifyReceiveSub(id);
    }

    static EPackName InvoiceNameOf(PackType type) => type switch
    {
        PackType.StarterPack => EPackName.StarterPack,
        PackType.SpecialPack => EPackName.SpecialPack,
        PackType.LovelyPack => EPackName.LovelyPack,
        PackType.RemoveAds or PackType.RemoveAdsBundle => EPackName.RemoveAds,
        _ => EPackName.OldPack,
    };

    // The built-in packages as well: an order may be older than the configuration.
    IAPPackageInfo? PackageOf(string id) => packageInfoCache.Values.Concat(packageContainer.Packages)
        .FirstOrDefault(info => Array.Exists(info.bundles, bundle => bundle.id == id));

    void CountPurchase(DB_Pack pack, int group, string sku)
    {
        AddPurchase(pack.type, group, sku);
        if (IsMaxPurchase(pack))
            RemovePack(pack.type);
    }

    void Book(EPackName name, IAPPackageInfo info, IAPBundleInfo bundle, int bundleIndex, bool sendCallBack, Action? onClose)
    {
        var state = GetPackageData(name);
        var hadIt = state.IsBundlePurchased(bundleIndex);
        var isOver = GetPackStatus(name) != EPackStatus.Active;

        // The offer has ended since the tap, and has given what was free.
        if (bundle.IsFree && !hadIt && state.IsBundlePurchased(bundleIndex))
            return;

        (state.countPurchase, state.lastPurchaseTime) = (state.countPurchase + 1, ShopTime.Stamp);
        state.AddBundleIndexPurchased(bundleIndex);
        var rewards = isOver ? bundle.rewards.Concat(TakeUnlocked(state, info, bundleIndex)).Merged() : bundle.rewards;
        if (!CheckPackStatus(state))
            ModifyPackData(state);

        SaveInvoceData(new(name, state.lastPurchaseTime, bundle.USDValue));
        GameEvent.NotifyReceiveResources(ETypeReceiveGiftt.popup, "purchase", "buy_package", onClose, rewards);
        if (sendCallBack)
            OnPackagePurchased?.Invoke(info, bundle);
    }

    /// <summary>
    /// Gives what a package's purchases had unlocked, and nobody had claimed when it ended. That may show in the middle of a room or
    /// of a win, so no popup opens for it.
    /// </summary>
    static void GiveUnclaimed(PackageData state, IAPPackageInfo info) =>
        GameEvent.NotifyReceiveResources(ETypeReceiveGiftt.none, "purchase", "buy_package", null,
            state.bundleIndexPurchased.TakeLast(state.countPurchase).ToList().SelectMany(index => TakeUnlocked(state, info, index)).Merged());

    /// <summary>
    /// The free bundles and the missions' rewards that a purchase unlocks. They are claimed in the package's popup, but an order may be
    /// paid when that no longer opens, and then brings them along.
    /// </summary>
    static List<DataResource> TakeUnlocked(PackageData state, IAPPackageInfo info, int bundleIndex)
    {
        var unlocked = OfferMissionManager.Instance.TakeFinished(state.packType, bundleIndex);
        for (var next = bundleIndex + 1; next < info.bundles.Length && info.bundles[next].IsFree; next++)
        {
            if (state.IsBundlePurchased(next))
                continue;

            state.AddBundleIndexPurchased(next);
            unlocked.AddRange(info.bundles[next].rewards);
        }

        return unlocked;
    }
}
