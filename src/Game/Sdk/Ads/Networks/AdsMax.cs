/*
 * Runs MAX's banners, interstitials and rewarded ads through the plugin bridge. InitAds subscribes
 * to the start event, hands over the settings and starts the bridge; OnInitialized then opens the
 * adapter for loading. Loads refused before that are noted in waiting by AcceptsLoad and made up
 * for by CatchUp. Reports from the plugin pass through Overhear, which keeps the network names
 * current, and ReportRevenue, which shares its reporting with the MAX plugin adapter.
 */
namespace Nookery.Game;

/// <summary>MAX: banners, and full-screen ads for which it asks with all ids at once. It loads nothing before its start.</summary>
public sealed class AdsMax() : PluginAdapter(AdNetwork.Max, "applovin", Rules)
{
    const float CatchUpSeconds = 0.1f;
    const int ShortestNativeId = 6;

    /// <summary>
    /// A name matches if it contains an entry, with case respected, and the first such entry wins.
    /// An unknown or null name gives the number of MAX itself.
    /// </summary>
    static readonly (string Name, int Number)[] sources =
    [
        ("Google AdMob", 0), ("Facebook", 1), ("Unity Ads", 2), ("AdColony", 40), ("Chartboost", 41), ("Fyber", 42),
        ("Google Ad Manager", 43), ("InMobis", 44), ("IronSource", 3), ("Mintegral", 45), ("Tapjoy", 46), ("Pangle", 47),
    ];

    static readonly AdFormat[] fullScreen = [AdFormat.Full, AdFormat.Gift];

    /// <summary>The last load of each format that came too early.</summary>
    readonly Dictionary<AdFormat, string> waiting = [];

    public bool isAdsInited { get; private set; }

    static AdRule[] Rules =>
    [
        new(AdFormat.Banner) { LoadsAgain = true, Counts = ["show_ads_bn", "show_ads_bn_nm_6"] },
        Row(AdFormat.Full, "full", cf => cf.maxAdCfPlacementFull, AdIdsConfig.MaxPlFull) with { Counts = AdRule.FullCounts("6") },
        Row(AdFormat.Gift, "gift", cf => cf.maxAdCfPlacementGift, AdIdsConfig.MaxPlGift) with { Counts = AdRule.RewardCounts("6") },
    ];

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        // The event is static and outlives the adapter. Without this it would keep the adapter
        // alive and go on calling it.
        AdsMaxBridge.onInitialized.Heard -= OnInitialized;
    }

    public override string getname() => "max";

    /// <summary>The number of the network behind MAX that goes by this name.</summary>
    public static int getAdsType(string? networkName) =>
        sources.FirstOrDefault(source => networkName?.Contains(source.Name) == true, (Name: "", Number: (int)AdNetwork.Max)).Number;

    /// <summary>
    /// The native id joins the list if it has at least six characters. The others are taken as they
    /// stand in the waterfalls.
    /// </summary>
    public string[] getAllAdUnitIds() =>
        [.. IdsOf(AdFormat.Banner), .. fullScreen.SelectMany(IdsOf), .. new[] { nativeFullId }.Where(id => id.Length >= ShortestNativeId)];

    public string getAdUnitIdDisableB2B() => string.Join(',', fullScreen.SelectMany(IdsOf));

    public override void InitAds()
    {
        base.InitAds();

        // Under the low floor's id there is no bridge, and the adapter never starts.
        if (Bridge is not { } bridge)
            return;

        // Subscribed before Initialize, so that the answer cannot come unheard. The settings also
        // go in first, for the start to find them.
        AdsMaxBridge.onInitialized.Heard += OnInitialized;
        bridge.Set("disable_b2b_ad_unit_ids", getAdUnitIdDisableB2B());
        bridge.Set("sdk_key", BuildSettings.Get(Setting.MaxKey) ?? "");
        bridge.Initialize();
    }

    /// <summary>Several ids may hold ads of different networks. The one that a show would take gives the format its name.</summary>
    public override int Loaded(AdFormat format, string placement)
    {
        // FirstLoaded is negative while no id holds an ad, and then the old name stays.
        if (Placements(format).Find(placement, is4Show: true)?.adECPM is { FirstLoaded: >= 0 and var first } waterfall)
            SetNetName(waterfall.list[first].adnetname, format);
        return base.Loaded(format, placement);
    }

    public override bool AcceptsLoad(AdLane lane, AdPlacementBase placement)
    {
        // One entry is kept for each format, so a later early load replaces the one before.
        // Banners are refused too but not noted, and CatchUp does not make up for them.
        if (!isAdsInited && lane.Format != AdFormat.Banner)
            waiting[lane.Format] = placement.loadPl;
        return isAdsInited;
    }

    /// <summary>
    /// A failed load names no source.
    /// </summary>
    public override string SourceOf(AdEvent report) => report.Kind == AdEventKind.LoadFail ? "" : FIRhelper.getAdsourceMax(report.Source);

    public override void Overhear(AdLane lane, AdEvent report)
    {
        if (report.Kind != AdEventKind.Loaded)
            return;

        SetNetName(report.Source, lane.Format);
        // The subtype follows the interstitial alone. A loaded banner or rewarded ad changes just
        // the name of its own format.
        if (lane.Format == AdFormat.Full)
            adsFullSubType = getAdsType(report.Source);
    }

    public override void ReportRevenue(AdLane lane, AdEvent report, string place)
    {
        // Empty when the bridge or its plugin is missing.
        var country = Bridge?.Plugin?.Country ?? "";
        ReportMaxRevenue(lane, report, place, (report.Id, country), country);
    }

    /// <summary>The revenue of an impression, whichever way MAX was reached.</summary>
    public static void ReportMaxRevenue(AdLane lane, AdEvent paid, string place, (string Unit, string Country) details, string country)
    {
        // The translated source goes to the paid event and the impression, the raw one to
        // TiktokBusiness. The details go into the paid event alone, so a caller can leave them
        // empty and still pass a country.
        var source = FIRhelper.getAdsourceMax(paid.Source);
        FIRhelper.logEventAdsPaidMax(place, lane.Info.Name, source, paid.Id, paid.Revenue, details.Unit, details.Country);
        TiktokBusiness.logAdRevenueMax(paid.Revenue, country, paid.Source, paid.FormatName, paid.Id, paid.AdPlacement,
            paid.SourcePlacement);
        AdsHelper.onAdImpression(place, paid.Id, lane.Info.Name, "applovin", source, (float)paid.Revenue, -1);
    }

    protected override void initData()
    {
        Placements(AdFormat.Banner).SetDefault(bannerId);
        // In any other role the adapter skips the base set-up and gives its placements just their
        // default ids.
        if (adsType == (int)AdNetwork.Max)
        {
            base.initData();
            return;
        }

        Placements(AdFormat.Full).SetDefault(fullId);
        Placements(AdFormat.Gift).SetDefault(giftId);
    }

    // Asking first brings the network's name up to date for this show.
    protected override bool Present(AdFormat format, string placement, AdShow how, AdCallBack? cb) =>
        (!fullScreen.Contains(format) || IsLoaded(format, placement)) && base.Present(format, placement, how, cb);

    protected override AdLane MakeLane(AdRule rule) => rule.Format == AdFormat.Banner ? new MaxBannerLane(this, rule) : base.MakeLane(rule);

    /// <summary>
    /// Holds what the interstitial and the rewarded ad have in common. The word fills in the names:
    /// "gift" gives the events "ads_gift_max" and the log line "ads gift max6 init pl".
    /// </summary>
    static AdRule Row(AdFormat format, string word, Func<ObjectAdsCf, string?> configured, string builtIn) => new(format)
    {
        Configured = configured,
        BuiltIn = builtIn,
        Lines = ($"ads {word} max6 init maxAdCfPlacement{format}", $"ads max rcv new {word}"),
        Listing = $"ads {word} max6 init pl",
        AsksAllIds = true,
        FailureLimit = 2,
        WaitsForShow = false,
        IgnoresAnswer = true,
        Events = $"ads_{word}_max",
        NamesId = true,
    };

    IEnumerable<string> IdsOf(AdFormat format) => Placements(format).All.SelectMany(each => each.adECPM.list).Select(item => item.adsId);

    void OnInitialized(AdEvent report)
    {
        // Set first, because AcceptsLoad turns loads away until it is true. The retries are
        // switched off before the delayed loads begin.
        isAdsInited = true;
        disableAutoRetries();
        advhelper.onAdsInitSuc(adsType);
        foreach (var (format, placement) in waiting)
            AdsProcessCB.Instance().Enqueue(() => CatchUp(format, placement), CatchUpSeconds);
    }

    // The mediator decides when to try again.
    void disableAutoRetries()
    {
        foreach (var id in fullScreen.SelectMany(IdsOf))
            Bridge?.Set("disable_auto_retries", id, "true");
    }

    // A load that has begun since then keeps its callback.
    void CatchUp(AdFormat format, string placement)
    {
        // The load is made up for without a callback. A placement that is gone or already loading
        // is left alone.
        if (Placements(format).Find(placement) is { isLoading: false })
            Load(format, placement, null);
    }
}
