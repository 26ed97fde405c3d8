namespace Nookery.Game;

/// <summary>The mediator, whom the game asks for every ad: it decides whether one may show, and through which network.</summary>
public partial class AdsHelper : master.SingletonAutoCreate<AdsHelper>
{
    const float PatienceForConsent = 10;
    const float PatienceForNetworks = 7;
    const int NoNetworkReported = -100;

    // The adapters. A slot that the scene leaves empty is passed over.
    public AdsBase? adsAdmob, adsAdmobMy, adsAdmobMyLower, adsAdmobLower, adsFb, adsIron;
    public AdsBase? adsApplovinMax, adsApplovinMaxMy, adsApplovinMaxLow, adsMyTarget, adsMyYandex, adsToponMe;

    public bool isFullLoadStart = true, isGiftLoadStart = true, isFullLoadWhenClose = true, isGiftLoadWhenClose = true;
    public int LowPoint4LogVipAds = 15, StepPoint4LogVipAds = 5;
    public string OpenAdIdAndroid = AdIdsConfig.AdmobOpenId;

    /// <summary>A cover for the moment around a full-screen ad, whose first child closes it. The game ships none.</summary>
    public SceneObject? bgFullGift;

    bool isinitCall;
    bool isCheckLoadFullStart;
    int flagInitSuc;

    /// <summary>The adapters by network id, in the order in which they start.</summary>
    public OrderedDictionary<int, AdsBase> listAds { get; } = [];

    /// <summary>The rules in force. The adapters may ask for them before the mediator has been created.</summary>
    public ObjectAdsCf currConfig
    {
        get
        {
            if (field is null)
                (field = new()).loadFromPlayerPrefs();
            return field;
        }
    }

    /// <summary>Set for a country in which no ad may show.</summary>
    public bool IsDisabled
    {
        get;
        set
        {
            field = value;
            SettleBanners();
        }
    }

    /// <summary>The networks have started, or have been waited for long enough.</summary>
    public bool isInitSuc { get; private set; }

    /// <summary>The format of the ad that opens the game; negative for none.</summary>
    public int isNewlogFirtOpen { get; set; } = AppConfig.open_newlogic;

    /// <summary>Above 0, a rewarded ad from the head of AdMob's waterfall goes before the order.</summary>
    public int statusLogicIron { get; set; }

    /// <summary>This is a tester's device.</summary>
    public bool isQcGMobThu { get; set; }

    /// <summary>The configuration has changed the units of the native full-screen ad.</summary>
    public bool isNtfullNewId { get; set; }

    /// <summary>The overlay that covers the moment before a full-screen ad.</summary>
    public SceneObject? obWaitAd { get; set; }

    public int isApplyLogicThu => Prefs.GetInt("cf_logic_skip");

    /// <summary>The milliseconds for which a unit that has failed to load is left alone.</summary>
    public long cfDeltaTimeLoadFail => Prefs.GetInt("cf_dt_load_ad_fail");

    /// <summary>On a tester's device, and only where the build allows it, interstitials follow an order of their own.</summary>
    public bool UsesTestOrder => isQcGMobThu && isApplyLogicThu == 1 && FIRhelper.Current?.isTeQc2 is not (null or FIRhelper.NoTestRules);

    static long Now => GameHelper.CurrentTimeMilisReal();

    static int Session => SDKManager.Current?.sessionNumber ?? 1;

    static float SecondsInGame => SDKManager.Current?.timeEnterGame ?? 0;

    static float SecondsInSession => SDKManager.Current?.timeEnterSession ?? 0;

    protected override void OnCreated()
    {
        if (Instance != this)
            return;

        AdsBase?[] slots =
        [
            adsAdmob is null ? null : adsAdmobMy, adsFb, adsAdmobMyLower, adsIron, adsApplovinMax, adsApplovinMaxMy, adsApplovinMaxLow,
            adsMyTarget, adsMyYandex, adsToponMe,
        ];
        foreach (var (id, adapter) in slots.Zip([0, 1, 10, 3, 6, 60, 11, 8, 9, 12], (adapter, id) => (id, adapter)))
        {
            if (adapter is not null)
                listAds[id] = adapter;
        }

        isNewlogFirtOpen = Prefs.GetInt("cf_open_newlogic", AppConfig.open_newlogic);
    }

    protected override void OnStarted()
    {
        if (Instance != this)
            return;

        checkTotalShowGiftFull();
        checkSpecialCon(true);
        BuildOrders();

        Trace("sdkmanager ShowCMP", area: "");
        GameHelper.showCMP();
        CallAfter(PatienceForConsent, () =>
        {
            Trace("helper waitInitAds");
            initAds();
        });

        checkRemoveAdsInterval();
        GameHelper.cfCheckAdErr(Prefs.GetFlag("cf_check_ad_err"));
        FIRhelper.logEvent("splash_session");
        PlanEarlyLoad();
        GameHelper.Current?.configAppOpenAd(currConfig.OpenAdTimeBg);
    }

    protected override void OnFrame()
    {
        WatchTimedRemoval();
        WatchBannerThresholds();

        if (isCheckLoadFullStart && SecondsInGame >= currConfig.fullTimeStart - LoadAheadSeconds)
        {
            Trace($"helper load full when fullTimeStart={currConfig.fullTimeStart}");
            isCheckLoadFullStart = false;
            LoadDefaultFull();
        }
    }

    public void onFinishCmpIDFA()
    {
        Trace("sdkmanager onFinishCmpIDFA", area: "");
        initAds();
    }

    public void initAds()
    {
        if (isinitCall)
            return;

        isinitCall = true;
        Trace("helper initAds");
        foreach (var adapter in listAds.Values)
            Log.Guard(adapter.InitAds, adapter);
        Trace("helper waitFlagInitSuc");
        CallAfter(PatienceForNetworks, () => onAdsInitSuc(NoNetworkReported));
    }

    /// <summary>A network is ready. The ads begin with the second of the three large ones, and again when patience runs out.</summary>
    public void onAdsInitSuc(int adType)
    {
        if (adType is 0 or 3 or 6 ? ++flagInitSuc < 2 : adType != NoNetworkReported)
            return;

        isInitSuc = true;
        ShowWaitingBanners();
        Run(loadStart());
    }

    public void reinit()
    {
        Trace("helper reinit");
        checkSpecialCon(false);
        BuildOrders();
    }

    /// <summary>The enabled adapter of a network id, or of a code that stands for one network's format.</summary>
    public AdsBase? getAdsFromId(int type) => Usable(type) ?? Usable(type switch
    {
        20 or 21 or 24 or 25 or 26 => 0,
        30 => 3,
        61 => 60,
        62 => 6,
        70 or 71 => 1,
        _ => type,
    });

    /// <param name="flag">0 banners, 1 interstitials, 2 rewarded ads, 3 rectangle natives.</param>
    public bool isDisableAds(int flag) => IsDisabled || (currConfig.maskAdsStatus & (1 << flag)) == 0;

    /// <summary>0 stands for no app-open ad.</summary>
    public int isShowOpenAds(bool isShowFirst)
    {
        var rules = currConfig;
        if (IsDisabled || isRemoveAds() || rules.OpenAdShowat <= 0 || Session < rules.OpenAdShowat
            || SecondsInGame < rules.OpenAdTimeShowStart || GameRes.LevelCommon() < rules.OpenadLvshow)
            return 0;

        return isShowFirst ? Math.Max(0, rules.OpenAdIsShowFirstOpen) : 1;
    }

    /// <summary>The time now if enough of it has passed since the load at <paramref name="tLoad"/>, and otherwise 0.</summary>
    public static long checkDeltaTimeLoadAd(long tLoad)
    {
        var gap = Prefs.GetInt("cf_dt_load_ad", 5000);
        if (GameHelper.HasPassed(gap + 1L, since: tLoad))
            return Now;

        DebugSystem.Log($"tesskit ads helper checkDeltaTimeLoadAd return by dt load dt={Now - tLoad} cf={gap}");
        return 0;
    }

    public void clearCurrAds(string placement)
    {
        foreach (var adapter in listAds.Values)
        {
            adapter.clearCurrFull(placement);
            adapter.clearCurrGift(placement);
        }
    }

    static string Prefixed(string prefix, string placement) =>
        placement.StartsWith(prefix, StringComparison.Ordinal) ? placement : prefix + placement;

    static void Report(params ReadOnlySpan<string> events)
    {
        foreach (var name in events)
            FIRhelper.logEvent(name);
    }

    static void Trace(string line, string area = "ads ") => DebugSystem.Log($"tesskit: {area}{line}");

    AdsBase? Usable(int id) => listAds.GetValueOrDefault(id) is { isEnable: true } adapter ? adapter : null;

    bool IsLoaded(int code, AdFormat format, string placement) => getAdsFromId(code)?.IsLoaded(format, placement) == true;

    /// <summary>Loads along an order, each code in the format that the track gives it. A code without one is passed over.</summary>
    NetworkTurns.Asker Loader(string placement, Func<int, AdFormat?> formatOf) => (code, heard) =>
    {
        if (getAdsFromId(code) is not { } adapter || formatOf(code) is not { } format)
            return false;

        adapter.Load(format, placement, heard);
        return true;
    };

    IEnumerator<Wait> loadStart()
    {
        Trace("helper loadStart");
        yield return Wait.Seconds(0.2f);

        if (isShowOpenAds(true) > 0)
        {
            loadFull4ThisTurn(AdsBase.PLFullSplash, true, GameRes.LevelCommon(), 0, false);
            Trace($"helper loadStart openshowtype={currConfig.OpenAdShowtype} openflag={currConfig.OpenAdFlagOpenFormat}");
            if (currConfig is { OpenAdShowtype: 0 or 2 or 3, OpenAdFlagOpenFormat: 0 })
                GameHelper.Current?.loadAppOpenAd();
            yield return Wait.Seconds(2.1f);
        }

        if (isFullLoadStart)
            LoadDefaultFull();

        if (isGiftLoadStart)
        {
            yield return Wait.Seconds(6);
            loadGift4ThisTurn(AdsBase.PLGiftDefault, GameRes.LevelCommon());
        }
    }

    void LoadDefaultFull() => loadFull4ThisTurn(AdsBase.PLFullDefault, false, GameRes.LevelCommon(), 0);

    void PlanEarlyLoad() => isCheckLoadFullStart |= SecondsInGame < currConfig.fullTimeStart - LoadAheadSeconds;
}
