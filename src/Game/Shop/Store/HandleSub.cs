namespace Nookery.Game;

/// <summary>Knows which subscriptions run, announces each of their days once, and ends their removal of ads with them.</summary>
public sealed class HandleSub : Singleton<HandleSub>
{
    const int ReportedExpired = 300;
    const float SecondsForRenewal = 5;

    /// <summary>The running subscriptions by their products' ids.</summary>
    public Dictionary<string, SubResultOb> listSubs { get; } = [];

    static long Now => InappHelper.NowSeconds;

    // A subscription ends or renews at its hour, also in the middle of a session.
    protected override void OnFrame()
    {
        foreach (var (id, record) in listSubs)
        {
            if (!record.IsOver)
                continue;

            End(id);
            return;
        }
    }

    public bool hasSub(string id) => !isExpired(id);

    public bool isExpired(string id) => listSubs.GetValueOrDefault(id)?.IsOver ?? true;

    public void checkStartSub()
    {
        Log.Info("tesskit: IAP HandleSub CheckHasSubscription");
        listSubs.Clear();
        foreach (var product in InappHelper.Instance.listCurr.listWithId.Values.Where(each => each.typeInapp == PkgObject.Subscription))
        {
            if (Stored(product) is { IsOver: false } record)
                listSubs[product.id] = record;
        }
    }

    /// <summary>Announces the first day of a new subscription, and today where it has not been announced.</summary>
    public void checkHandSub()
    {
        foreach (var record in listSubs.Values.Where(record => !record.IsOver).ToList())
        {
            var isFirst = record.statusSub == SubResultOb.Fresh && record.countRcv == 0;
            if (!isFirst && (!isRcvSubOfDay(record.dayDailyRcv) || record.countRcv >= record.objInapp.periodSub))
                continue;

            (record.statusSub, record.countRcv, record.dayDailyRcv) = (SubResultOb.Running, record.countRcv + 1, Now);
            record.saveData();
            InappHelper.Instance.handleSub(record.skuId, isFirst ? 1 : DaysBetween(record.purchaseDate, Now) + 1);
        }
    }

    public void onBuySubSuccess(PkgObject obinapp)
    {
        Log.Info("tesskit: IAP HandleSub onBuySubSuccess " + obinapp.id);
        if (hasSub(obinapp.id))
            return;

        var record = listSubs[obinapp.id] = new(obinapp.id, obinapp) { statusSub = SubResultOb.Fresh, dayDailyRcv = 0 };
        record.purchaseExpire = record.purchaseDate + (long)obinapp.periodSub * SdkUtil.SecondsPerDay;
        record.saveData();
        GameManager.daySubSettledAt = TimeHelper.GetUtcTime();
        checkHandSub();
    }

    /// <summary>Takes over the store's dates of a subscription that the player owns or has owned.</summary>
    public void ReceiveSubscriptionProduct(StoreOrder subinfo, PkgObject obinapp)
    {
        Log.Info("tesskit: IAP ReceiveSubscriptionProduct:" + obinapp.id);
        var record = listSubs.GetValueOrDefault(obinapp.id) ?? Stored(obinapp);
        var isKnown = record.statusSub != SubResultOb.Inactive || record.countRcv > 0;
        var isNewPeriod = !listSubs.ContainsKey(obinapp.id) || DaysBetween(record.dayDailyRcv, subinfo.ExpireDate) > obinapp.periodSub;
        (record.purchaseDate, record.purchaseExpire) = (subinfo.PurchaseDate, subinfo.ExpireDate);

        if (subinfo.IsExpired)
        {
            (record.statusSub, record.countRcv) = (SubResultOb.Inactive, ReportedExpired);
            record.saveData();
            listSubs.Remove(obinapp.id);
            return;
        }

        // The days of this period that have gone by count as announced.
        if (isNewPeriod)
            (record.statusSub, record.countRcv) = (SubResultOb.Running, Math.Max(0, DaysBetween(record.purchaseDate, Now)));
        if (!isKnown)
            record.dayDailyRcv = 0;

        record.saveData();
        listSubs[obinapp.id] = record;
        AdsHelper.setRemoveAds(obinapp.rcv.removeads, 0, 0);
        checkHandSub();
    }

    public void checkHasSubContainRemoveAds()
    {
        if (listSubs.Values.Any(record => !record.IsOver && (record.objInapp.rcv.removeads & InappRcvObject.WhileSubscribed) != 0))
            return;

        AdsHelper.resetAdsSub();
        ShopFiles.NoteChange();
    }

    static SubResultOb Stored(PkgObject product)
    {
        var record = new SubResultOb(product.id, product);
        record.loadData();
        return record;
    }

    static bool isRcvSubOfDay(long lastAnnounced) => DaysBetween(TimeHelper.Past(lastAnnounced * 1000) / 1000, Now) >= 1;

    static int DaysBetween(long from, long to) => SdkUtil.SubDay(LocalDay(to), LocalDay(from));

    static DateTime LocalDay(long seconds) => TimeZoneInfo.ConvertTimeFromUtc(DateTime.UnixEpoch.AddSeconds(seconds), Time.Zone).Date;

    void End(string id)
    {
        listSubs[id].checkExpire();
        listSubs.Remove(id);

        // Ads wait for the store's word, so that a member who renews never sees one, but not for a store that keeps silent.
        CallAfter(SecondsForRenewal, checkHasSubContainRemoveAds);
        InappHelper.Instance.CheckRenewals().Forget();
    }
}
