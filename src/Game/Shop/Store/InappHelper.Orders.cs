using System.Globalization;

namespace Nookery.Game;

// From the request to buy to the confirmed order. All that an order brings is committed together with its id, and the store is told
// in a later frame: an order that comes again is either new, or known and merely confirmed.
public sealed partial class InappHelper : IStoreListener
{
    const string PayerKey = "iap_isPurchase";
    internal const string GrantedKey = "iap_granted_orders";
    const int OrdersRemembered = 100;
    const int LongestPurchaseSeconds = 1200;

    readonly Queue<StoreOrder> held = [];
    readonly List<string> unconfirmed = [];
    Request? waiting;
    bool hasGameBegun;

    /// <summary>An order has been paid for which nobody waits; with the product's id.</summary>
    public static event Action<string>? OnHandlePurchasePending;

    /// <summary>A product that the player owned before has been granted again; with its id.</summary>
    public static event Action<string>? OnRestoredPurchased;

    /// <summary>Hears the store's id of every product that is paid.</summary>
    public Action<string>? onPurchaseSuccess { get; set; }

    public string buyWhere { get; private set; } = "";

    internal static long NowSeconds => GameHelper.CurrentTimeMilisReal() / 1000;

    static string[] GrantedOrders => Prefs.GetString(GrantedKey).Split('\n', StringSplitOptions.RemoveEmptyEntries);

    protected override void OnFrame()
    {
        // A store that never answers must not keep the player behind the overlay. Should the order still come, it is a late one.
        if (waiting is { } request && NowSeconds - request.Since >= LongestPurchaseSeconds)
            handlePurchaseFaild(request.Sku, "Timeout");

        if (unconfirmed.Count > 0)
            ConfirmWhatIsSafe();

        while (hasGameBegun && held.TryDequeue(out var order))
            Log.Guard(Settle, order, this);
    }

    /// <summary>True when the store has been asked; only then does the callback come.</summary>
    public bool BuyPackage(string? id, string where, Action<PurchaseCallback>? callback)
    {
        if (Find(id) is not { } product)
        {
            if (id is not null)
                Log.Error("tesskit: IAP BuyPackage err " + id);
            return false;
        }

        if (waiting is not null)
        {
            Log.Error("tesskit: IAP BuyPackage err in pre processing");
            return false;
        }

        buyWhere = where;
        FIRhelper.logEvent("IAP_click_" + InappUtil.ShortName(product.sku));
        if (Store is not { IsConnected: true } store || !described.ContainsKey(product.sku))
        {
            SDKManager.Instance.showNotSupportIAP();
            return false;
        }

        waiting = new(product.sku, NowSeconds, callback);
        RoomHold.Take(this);
        SDKManager.Instance.showWaitCommon();
        store.Buy(product.sku);
        return true;
    }

    public bool BuySubscription(string id, string where, Action<PurchaseCallback>? callback) =>
        !_handleSub.hasSub(id) && BuyPackage(id, where, callback);

    void IStoreListener.OnOrder(StoreOrder order)
    {
        if (order.State == OrderState.Pending)
            EndRequest(order.Sku)?.Callback?.Invoke(new(PurchaseCallback.Failure, order.Sku));
        else
            held.Enqueue(order);
    }

    void IStoreListener.OnPurchaseFailed(string sku, string reason) => handlePurchaseFaild(sku, reason);

    // The rest of the game hears of its beginning in this frame; the orders follow in the next.
    void OnGameBegun() => CallAfter(0, () => hasGameBegun = true);

    /// <summary>Ends the wait if it is for this product, and gives the request that it was for.</summary>
    Request? EndRequest(string sku)
    {
        if (waiting is not { } request || request.Sku != sku)
            return null;

        waiting = null;
        SDKManager.Instance.PopupShowFirstAds.SetActive(false);
        RoomHold.Release(this);
        return request;
    }

    void handlePurchaseFaild(string sku, string reason)
    {
        Log.Info($"tesskit: IAP handlePurchaseFaild: ProductId:={sku}', PurchaseFailureReason:={reason}");
        if (EndRequest(sku) is not { } request)
            return;

        FIRhelper.logEvent("IAP_fail_" + InappUtil.ShortName(sku));
        request.Callback?.Invoke(new(PurchaseCallback.Failure, sku));
    }

    void Settle(StoreOrder order)
    {
        if (!listCurr.listWithSku.TryGetValue(order.Sku, out var product))
        {
            // It stays unconfirmed, for a catalogue that knows it.
            Log.Warning("tesskit: IAP buy success but list not contain sku = " + order.Sku);
            return;
        }

        if (order.State == OrderState.Owned)
        {
            Restore(product, order);
            return;
        }

        if (!GrantedOrders.Contains(order.TransactionId))
        {
            handlePurchaseSuc(product, order);

            // The record stands in for lost prefs, so it must know of the order too.
            DataManager.Instance.SaveData();
        }

        unconfirmed.Add(order.TransactionId);
    }

    void handlePurchaseSuc(PkgObject product, StoreOrder order)
    {
        Log.Info("tesskit: IAP handlePurchaseSuc: " + order.Sku);
        var request = EndRequest(order.Sku);
        var (orderId, isTest) = InappUtil.ReadReceipt(order.Receipt);
        if (request is not null && !isTest && !SDKManager.Instance.isDeviceTest())
            Log.Guard(Report, order, this);

        Prefs.SetString(GrantedKey, string.Join('\n', GrantedOrders.Append(order.TransactionId).TakeLast(OrdersRemembered)));
        getRewardInapp(product, order);
        Log.Guard(request?.Callback, new(PurchaseCallback.Success, order.Sku) { transactionID = orderId, isSandbox = isTest }, this);
        Log.Guard(onPurchaseSuccess, order.Sku, this);
        if (request is not null)
            return;

        Log.Info("tesskit: IAP handlePurchaseSuc product pending: " + order.Sku);
        Log.Guard(OnHandlePurchasePending, product.id, this);
    }

    void Restore(PkgObject product, StoreOrder order)
    {
        Log.Info($"tesskit: IAP handleFetchedPurchsed restore productId={order.Sku} ");
        if (product.IsGranted)
            return;

        getRewardInapp(product, order);
        OnRestoredPurchased?.Invoke(product.id);
    }

    /// <summary>Grants what the catalogue itself promises: the removal of ads, and the start of daily rewards.</summary>
    void getRewardInapp(PkgObject product, StoreOrder order)
    {
        Prefs.SetInt(PayerKey, 1);
        AdsHelper.setRemoveAds(product.rcv.removeads, 0, 0);
        if (product.typeInapp == PkgObject.NonConsumable)
            product.IsGranted = true;
        else if (product.typeInapp == PkgObject.Subscription)
            _handleSub.onBuySubSuccess(product);
        else if (product.periodSub > 0)
            StartFakeSub(product, order.PurchaseDate);
    }

    void ConfirmWhatIsSafe()
    {
        if (!Prefs.Secure())
            return;

        foreach (var id in unconfirmed)
            Store?.Confirm(id);
        unconfirmed.Clear();
    }

    void Report(StoreOrder order)
    {
        var (product, name) = (described[order.Sku], InappUtil.ShortName(order.Sku));
        var share = Prefs.GetInt("cf_per_post_iap", AppConfig.PerValuePostIAP);
        var value = (float)(product.Price * share / 100);

        FIRhelper.logEvent("IAP_suc_purchase");
        FIRhelper.logEvent("IAP_suc_" + name);
        if (AppsFlyerHelperScript.checkSameSource("fb") && SDKManager.Instance.mediaCampain.StartsWith("iap_", StringComparison.Ordinal))
            FIRhelper.logEvent("IAP_suc_fb_" + name);
        if (share >= 50)
            AppsFlyerHelperScript.logPurchase(order.Sku, value.ToString("F4", CultureInfo.InvariantCulture), product.Currency);

        LogEventApi.Instance().logInApp(order.Sku, order.TransactionId, "", product.Currency, value, buyWhere);
        AdjustHelper.LogEvent(AdjustEventName.Inapp, new() { ["producId"] = order.Sku });
    }

    sealed record Request(string Sku, long Since, Action<PurchaseCallback>? Callback);
}
