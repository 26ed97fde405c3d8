/*
 * Runs AdMob through its plugin bridge: it starts it, hands it the stored settings and makes the
 * lanes that load and show each format. InitAds starts the plugin once and reports success after a
 * fixed wait; initData fills the placements and settings; OnFrame then drives the reload clocks of
 * the three banner lanes. Bridge calls use "?.", so without a bridge they do nothing. Settings
 * arrive as separated text, and the setters here take them apart.
 */
namespace Nookery.Game;

/// <summary>AdMob, which serves every format.</summary>
public sealed class AdsAdmobMy() : AdMobAdapter(AdNetwork.AdMob, AdMobRules.All)
{
    const float StartSeconds = 1.5f;
    const int PagedLayout = 25;
    const string MoreSuffix = "_more";

    /// <summary>
    /// Static, so a second instance does not start the plugin or report success again, although
    /// base.InitAds still runs for it.
    /// </summary>
    static bool isdoinit = true;

    bool ntFullAutoClose = true;

    /// <summary>The seconds before each id of a waterfall but the first.</summary>
    public static int timeDeltaLoad { get; set; }

    /// <summary>One bit for each family of formats that asks for all its ids at once.</summary>
    public static int flagLoadAll { get; set; }

    static AdsAdmobMyBridge? AdMob => AdsAdmobMyBridge.Instance;

    BannerLane Plain => (BannerLane)Lanes[AdFormat.Banner];
    CollapsibleLane Collapsible => (CollapsibleLane)Lanes[AdFormat.CollapseBanner];

    protected override void OnFrame()
    {
        // The frame time is multiplied by the game's time scale, so at a scale of 0 the ticks add
        // nothing.
        var (mediator, seconds) = (advhelper, Time.Delta * Time.Scale);
        var interval = mediator.currConfig.timeAutoReloadBanner;
        Plain.Tick(mediator.memPlacementBn, interval, seconds);
        Collapsible.Tick(seconds);
        ((BannerLane)Lanes[AdFormat.RectBanner]).Tick(mediator.memPlacementRect, interval, seconds);
    }

    public override string getname() => "adsmobMy";

    public override void InitAds()
    {
        base.InitAds();
        Log.Info("tesskit: admob InitAds" + (isdoinit ? "" : " but inited"));
        if (!isdoinit)
            return;

        isdoinit = false;
        AdMob?.Initialize();

        // The plugin's own word is not awaited: if it has not started, its loads fail like any others.
        CallAfter(StartSeconds, () =>
        {
            Log.Info("tesskit: admob waitInitSuc");
            advhelper.onAdsInitSuc(adsType);
        });
    }

    public override void checkFloorInitRemote()
    {
        // Nothing is lost by leaving early: initData calls initNative too and reads the
        // configuration that holds by then.
        if (!HasStarted)
            return;

        base.checkFloorInitRemote();
        initNative();
        // Read only after the base's check, so that the mediator learns the lane's state as that
        // check leaves it.
        advhelper.isNtfullNewId = Lanes[AdFormat.NativeFull].HasNewIds;
    }

    /// <summary>Takes "for children,under the age of consent,rating".</summary>
    public void targetTing(string? cfdata)
    {
        // Exactly three parts are needed once empty ones are dropped. "0,0,3" gives false, false
        // and 3; "0,,3" leaves two parts and is ignored, as is null.
        if (cfdata?.Split(',', StringSplitOptions.RemoveEmptyEntries) is [var child, var underAge, var rating])
            AdMob?.targetingAdContent(AdSettings.Number(child) == 1, AdSettings.Number(underAge) == 1, AdSettings.Number(rating));
    }

    public void configBannerRefresh() => AdMob?.cfBnRefresh(Prefs.GetString("cf_admob_bn_refresh"));

    public void configTouchexcludeBn()
    {
        // Two parts or more are used and the rest ignored: "10,20,5" gives 10 and 20. With fewer,
        // both values go out as 0, so an unset preference still reaches the plugin.
        var area = Prefs.GetString("cf_admob_bn_areatouchex").Split(',') is [_, _, ..] parts ? parts : ["0", "0"];
        AdMob?.cfBnAreaTouchex(AdSettings.Number(area[0]), AdSettings.Number(area[1]));
    }

    /// <summary>
    /// A text that yields no answer keeps the value set before.
    /// </summary>
    public void setCfNtFull(string? scfntfullClick) => ntFullAutoClose = AdSettings.ClosesByItself(scfntfullClick) ?? ntFullAutoClose;

    public void setCfNtFullFbExcluse(string? scf)
    {
        // A text that is no grid leaves both plugins as they are. A good one goes to the Facebook
        // bridge as well, so the two keep the same grid.
        if (AdSettings.Grid(scf) is not var (rows, columns, area))
            return;

        AdMob?.setCfNtFullFbExcluse(rows, columns, area);
        AdsFbMyBridge.Instance?.setCfNtFullFbExcluse(rows, columns, area);
    }

    public void setCfNtClFbExcluse(string? scf)
    {
        // Needs at least four parts and ignores further ones. The third is passed on as text, the
        // others as numbers.
        if (scf?.Split(';') is [var rows, var columns, var area, var level, ..])
            AdMob?.setCfNtClFbExcluse(AdSettings.Number(rows, 6), AdSettings.Number(columns, 5), area, AdSettings.Number(level, 2));
    }

    public void setTypeBnnt(int flagShowBnntMedia) => AdMob?.setTypeBnnt(flagShowBnntMedia == 1);

    // No tap is counted or limited here, so the rules for taps are taken and not kept.
    public void setCfNtdayClick(string? cfdayclick) { }

    public void setCfNtCl(string? scfntclClick) { }

    /// <summary>Asks the mediator for a plain banner where the collapsible one was.</summary>
    public void ShowPlainBanner(string placement, AD_BANNER_POS position) => advhelper.showBanner(placement, position, advhelper.bnOrien,
        flagCollapse: 0, width: (int)Collapsible.How.Width, maxH: advhelper.bnMaxH, dxCenter: Collapsible.How.Offset.X);

    /// <summary>Takes up the stored settings that hold at once, and hands the plugin its share.</summary>
    public void ReadSettings()
    {
        timeDeltaLoad = Prefs.GetInt("cf_deltime_load_admob2id", AppConfig.AdmobDeltaTimeLoadNext);
        targetTing(Prefs.GetString("cf_admob_targeting", "0,0,3"));
        setTypeBnnt(Prefs.GetInt("cf_bnnt_showmedia"));
        setCfNtCl(Prefs.GetString("mem_cf_ntcl_flic"));
        setCfNtClFbExcluse(Prefs.GetString("cf_ntcl_fb_excluse", "6;5;0;2"));
        setCfNtFullFbExcluse(AdSettings.StoredGrid);
        configBannerRefresh();
        configTouchexcludeBn();
    }

    protected override void initData()
    {
        Log.Info("tesskit: admob initData");
        base.initData();
        Log.Info("tesskit: ads bnclnt admobmy init dicPLNativeCl=" + dicPLNativeCl.All.Count);
        initNative();
        SetNetName(Mediation, AdFormat.Full, AdFormat.FullRwInter, AdFormat.FullRwRw, AdFormat.Gift);

        // The way of loading is fixed for the run: a walk could not change over in the middle.
        flagLoadAll = Prefs.GetInt("cf_admob_load_all", AppConfig.AdmobLoadAll);
        setCfNtFull(Prefs.GetString("mem_cf_ntfull_lic", "0,90,90,2,20"));
        AdMob?.setLog(!Log.IsSilenced);
        AdMob?.trackingTiktok(Prefs.GetInt("cf_trackingtiktok"));
        ReadSettings();
    }

    /// <summary>
    /// The two collapsible formats need their own lane types. The Collapsible property casts its
    /// lane, so a plain one for CollapseBanner would throw at the first frame.
    /// </summary>
    protected override AdLane MakeLane(AdRule rule) => rule.Format switch
    {
        AdFormat.CollapseBanner => new CollapsibleLane(this, rule),
        AdFormat.NtCl => new CollapsibleNativeLane(this, rule),
        _ => base.MakeLane(rule),
    };

    /// <summary>
    /// Adds what only AdMob knows to a show's options. The preferences are read at each call, so a
    /// changed one holds from the next. The native banner takes its priority from the options of
    /// the plain banner's lane.
    /// </summary>
    protected override AdShow Complete(AdFormat format, AdShow how) => format switch
    {
        AdFormat.NativeFull or AdFormat.NativeIcFull =>
            how with { Layout = Prefs.GetInt("cf_layout_ntfull", AppConfig.native_full_layout), ClosesByItself = ntFullAutoClose },
        AdFormat.NtPgFull => how with { Layout = PagedLayout, CloseSeconds = Prefs.GetInt("cf_time_ntfullpg", 10) },
        AdFormat.NtGift => how with { Layout = PagedLayout, CloseSeconds = Prefs.GetInt("cf_time_ntgiftpg", 15) },
        AdFormat.BnNt => how with { RefreshSeconds = Prefs.GetInt("cf_bnnt_refresh", 20), IsHighPriority = Plain.How.IsHighPriority },
        AdFormat.NtCl => how with { ClosesOnClick = advhelper.isNtclCloseWhenClick > 0 },
        _ => how,
    };

    /// <summary>
    /// AdMobRules has no row for plain natives, so their placements are filled here and not through
    /// a rule. It runs at the start and again from checkFloorInitRemote, so it has to bear
    /// repeating.
    /// </summary>
    void initNative()
    {
        var natives = Placements(AdFormat.Native);
        Log.Info("tesskit: ads native admobmy init stepFloorECPMNative=" + advhelper.currConfig.adCfPlacementNative);
        natives.Add(advhelper.currConfig.adCfPlacementNative, isReplaceIds: true);
        natives.Add(AdIdsConfig.AdmobPlNative, isReplaceIds: false);
        // Each placement gets a twin: "home" is mirrored as "home_more". Names that already end so
        // are skipped, or a second run would make "home_more_more". ToList takes a copy first, so
        // Mirror can add to the table during the walk.
        foreach (var placement in natives.All.Where(each => !each.placement.EndsWith(MoreSuffix)).ToList())
            natives.Mirror(placement, placement.placement + MoreSuffix);
        Log.Info("tesskit: ads native admobmy init dicPLNative=" + natives.All.Count);
    }
}
