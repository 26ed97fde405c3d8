/*
 * Sorts the store's orders at start-up and announces the days of running products through two
 * events. handleFetchedPurchsed leads: real subscriptions go to HandleSub, which calls back into
 * handleSub for each day due, while other paid or owned orders join the held queue. Consumables
 * with a period are counted here by day numbers, on server time where it is known. CheckRenewals
 * repeats only the subscription part, when one has run out.
 */
namespace Nookery.Game;

// The start-up pass over the player's orders, and the days of subscriptions and of consumables with a period.
public sealed partial class InappHelper
{
    int timeAttempts;

    /// <summary>A subscription's day has come; with the product's id and the day, from 1.</summary>
    public static event Action<string, int>? SubCallback;

    /// <summary>The same for a consumable with a period.</summary>
    public static event Action<string, int>? FakeSubDailyCallback;

    /// <summary>
    /// A dayPurchased of 0 means that no period is running.
    /// </summary>
    IEnumerable<PkgObject> RunningFakeSubs =>
        listCurr.listWithId.Values.Where(product => product is { typeInapp: PkgObject.Consumable, periodSub: > 0, dayPurchased: > 0 });

    /// <summary>
    /// An unknown id, or a product that is no subscription, counts as expired.
    /// </summary>
    public bool isExpireSub(string id) => Find(id) is not { typeInapp: PkgObject.Subscription } || _handleSub.isExpired(id);

    public void handleSub(string id, int dayRcv)
    {
        Log.Info($"tesskit: IAP handleSub skuid={id} dayRcv={dayRcv}");
        AdsHelper.setRemoveAds(getReceiver(id)?.removeads ?? 0, 0, 0);
        SubCallback?.Invoke(id, dayRcv);
    }

    public void handleFakeSub(string id, int dayRcv) => FakeSubDailyCallback?.Invoke(id, dayRcv);

    /// <summary>Counts the days by the time server, and by the game's own clock where that gives no answer.</summary>
    public void checkTime4FakeSub()
    {
        Log.Info("tesskit: IAP checkTime4FakeSub");
        timeAttempts++;
        var sdk = SDKManager.Instance;
        if (!RunningFakeSubs.Any())
            return;

        if (sdk.timeOnline >= 1)
        {
            checkFakeSub();
            return;
        }

        ApiManager.Instance.getTimeOnline((succeeded, milliseconds) =>
        {
            if (succeeded)
                (sdk.timeOnline, sdk.timeWhenGetOnline) = ((int)(milliseconds / 60_000), (int)(NowSeconds / 60));

            // Failed requests are repeated after 60 seconds; the fourth failure, or a missing time
            // address, settles for the device's clock.
            if (succeeded || timeAttempts >= 4 || BuildSettings.Get(Setting.TimeAddress) is null)
                checkFakeSub();
            else
                CallAfter(60, checkTime4FakeSub);
        });
    }

    public void checkFakeSub()
    {
        var sdk = SDKManager.Instance;
        // Both stored times are minutes, and their difference corrects the device's clock: server
        // minute 1000 fetched at device minute 940 adds 3600 seconds.
        var now = sdk.timeOnline >= 1 ? (sdk.timeOnline - sdk.timeWhenGetOnline) * 60L + NowSeconds : NowSeconds;
        var today = PkgObject.DayNumber(now);
        Log.Info($"tesskit: IAP checkFakeSub curr day={SdkUtil.timeStamp2DateTime(now):O}:{today}");
        foreach (var product in RunningFakeSubs.ToList())
        {
            // Days that lie ahead are those of a fast clock.
            (product.dayPurchased, product.dayRcvFakeSub) = (Math.Min(product.dayPurchased, today), Math.Min(product.dayRcvFakeSub, today));
            var (day, about) = (today - product.dayPurchased, $"tesskit: IAP checkFakeSub pack:{product.id} daybuy={product.dayPurchased}");
            // With a period of 7 bought on day 100, day 106 is announced as day 7, and day 107
            // ends it.
            if (day >= product.periodSub)
            {
                Log.Info(about + " out of date");
                product.dayPurchased = 0;
            }
            else if (product.dayRcvFakeSub >= today)
            {
                Log.Info($"{about} dayrcv={product.dayRcvFakeSub} has rcv");
            }
            else
            {
                Log.Info($"{about} rcv day={day}");
                // Marked before the event, so another pass today announces nothing. Days on which
                // no pass ran are not made up for, so countRcvDaily can lag behind the day number.
                product.dayRcvFakeSub = today;
                product.countRcvDaily++;
                handleFakeSub(product.id, day + 1);
            }
        }
    }

    /// <summary>Asks the store which subscriptions have gone on into a new period.</summary>
    internal async Task CheckRenewals()
    {
        var orders = Store is { IsConnected: true } store ? await store.FetchOrders() : null;
        // The object may have been destroyed during the wait.
        if (!this.Exists())
            return;

        foreach (var order in orders ?? [])
        {
            // The date is checked as well as the flag, because ReceiveSubscriptionProduct would
            // list a lapsed order as running again.
            if (order is { State: OrderState.Owned, IsExpired: false } && order.ExpireDate > NowSeconds &&
                listCurr.listWithSku.GetValueOrDefault(order.Sku) is { typeInapp: PkgObject.Subscription } product)
                _handleSub.ReceiveSubscriptionProduct(order, product);
        }

        // Runs after the renewals are taken in, so a renewed subscription keeps ads away; it also
        // runs when the store gave no answer.
        _handleSub.checkHasSubContainRemoveAds();
    }

    void StartFakeSub(PkgObject product, long purchaseDate)
    {
        product.countRcvDaily = 1;
        // Setting both days keeps checkFakeSub from announcing the purchase day a second time.
        product.dayRcvFakeSub = product.dayPurchased = PkgObject.DayNumber(purchaseDate);
        Log.Info($"tesskit: IAP getRewardInapp day buy={SdkUtil.timeStamp2DateTime(purchaseDate):O} daycount={product.dayPurchased}");
        handleFakeSub(product.id, 1);
    }

    void handleFetchedPurchsed(IReadOnlyList<StoreOrder> orders)
    {
        Log.Info("tesskit: IAP handleFetchedPurchsed");
        timeAttempts = 0;
        // Reloads the stored subscriptions first, since ReceiveSubscriptionProduct compares each
        // order with that list to detect a new period.
        _handleSub.checkStartSub();
        checkTime4FakeSub();

        foreach (var order in orders.Where(order => order.State != OrderState.Pending))
        {
            var product = listCurr.listWithSku.GetValueOrDefault(order.Sku);
            if (order.State == OrderState.Owned && product is { typeInapp: PkgObject.Subscription })
                _handleSub.ReceiveSubscriptionProduct(order, product);
            else
                held.Enqueue(order);
        }

        _handleSub.checkHandSub();
        _handleSub.checkHasSubContainRemoveAds();
    }
}
