namespace Nookery.Game;

/// <summary>The saved step of the weekend deal's ladder.</summary>
public sealed class WeekendPackData
{
    public int currentTier;
    public bool purchasedThisWeek;

    /// <summary>The Friday at 00:00 that began the week which was last seen.</summary>
    public long lastProcessedWeekendTimestampMs;
}

/// <summary>Moves the weekend deal one step up after a week in which it was bought, and one down after any other.</summary>
public sealed class WeekendPackManager : master.Singleton<WeekendPackManager>
{
    public const string DATA_FILE = "weekend_pack_data.xiet";
    public const int MAX_TIER = 3;

    WeekendPackData _data = new();

    protected override void OnCreated()
    {
        base.OnCreated();
        _data = ShopFiles.Load<WeekendPackData>(DATA_FILE, TypeSave.Encryption) ?? new();
        IAPManager.OnPackagePurchased += OnPackagePurchased;
        GameEvent.OnBackToMenu += CheckNewWeek;
    }

    protected override void OnDestroyed()
    {
        IAPManager.OnPackagePurchased -= OnPackagePurchased;
        GameEvent.OnBackToMenu -= CheckNewWeek;
    }

    /// <summary>00:00 of the latest Friday, for a stamp that has the zone's offset in it.</summary>
    public static long StartOfWeekend(long timestampMs)
    {
        // The first day of 1970 was a Thursday.
        var day = timestampMs / TimeSpan.MillisecondsPerDay;
        return (day - (day + 6) % 7) * TimeSpan.MillisecondsPerDay;
    }

    public static bool IsWeekend() => ShopTime.Now.DayOfWeek is DayOfWeek.Friday or DayOfWeek.Saturday or DayOfWeek.Sunday;

    public int GetCurrentTier() => _data.currentTier;

    public IAPBundleInfo GetCurrentBundle() => IAPManager.Instance.GetIAPPackageInfo(EPackName.WeekendPack).GetBundleInfo(GetCurrentTier());

    public void SaveData() => ShopFiles.Save(DATA_FILE, _data, TypeSave.Encryption);

    public void CheckNewWeek()
    {
        var offset = (long)ShopTime.Zone.GetUtcOffset(TimeHelper.Now).TotalMilliseconds;
        var current = StartOfWeekend(TimeHelper.GetUtcTime() + offset);
        var last = _data.lastProcessedWeekendTimestampMs;
        if (TimeHelper.HasMoved(ref last))
        {
            _data.lastProcessedWeekendTimestampMs = current - offset;
            SaveData();
        }

        // Half a day in, so that the end of summer time cannot push the stored Friday back into the week before.
        if (current <= StartOfWeekend(_data.lastProcessedWeekendTimestampMs + offset + TimeSpan.MillisecondsPerDay / 2))
            return;

        OnNewWeekStart();
        _data.lastProcessedWeekendTimestampMs = current - offset;
        SaveData();
    }

    public void OnPackagePurchased(IAPPackageInfo packageInfo, IAPBundleInfo bundleInfo)
    {
        if (packageInfo.packType != EPackName.WeekendPack)
            return;

        _data.purchasedThisWeek = true;
        SaveData();
        Log.Info("[WeekendPack] Purchased → purchasedThisWeek=true");
    }

    void OnNewWeekStart()
    {
        _data.currentTier = Math.Clamp(_data.currentTier + (_data.purchasedThisWeek ? 1 : -1), 0, MAX_TIER - 1);
        Log.Info($"[WeekendPack] New week → tier={_data.currentTier}, purchased last week={_data.purchasedThisWeek}");
        _data.purchasedThisWeek = false;
    }
}
