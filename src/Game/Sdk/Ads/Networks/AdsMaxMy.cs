/*
 * Adapts the MAX plugin's native full-screen and app-open ads to the shared adapter. The rules
 * describe both formats, initData sets the defaults and the stored closing behaviour, and Complete
 * adds that behaviour to each show. Revenue goes through the reporting code of AdsMax.
 */
namespace Nookery.Game;

/// <summary>MAX's native full-screen and app-open ads, which come through a plugin of their own.</summary>
public sealed class AdsMaxMy() : PluginAdapter(AdNetwork.MaxPlugin, "applovin", Rules)
{
    bool ntFullAutoClose = true;

    static AdRule[] Rules =>
    [
        new(AdFormat.OpenAd) { WaitsForShow = false, Events = "ads_openad_max", Counts = AdRule.FullCounts("6_oad") },
        new(AdFormat.NativeFull)
        {
            Configured = cf => cf.maxAdCfPlacementNtFull,
            BuiltIn = AdIdsConfig.MaxPlNtFull,
            HasSecondDefault = true,
            Lines = ("ads fullnt maxmy initNativeFull maxAdCfPlacementNtFull", "ads maxmy rcv new fullnt"),
            RestartsForNewIds = true,
            FailureLimit = 3,
            Events = "ads_fullnt_max",
            NamesId = true,
            Counts = AdRule.FullCounts("6_nt"),
            Counter = "maxmy_ntf",
            ClickEvent = ("show_ads_full_nt6_click", "show_ads_full2_nt6_click"),
        },
    ];

    public override string getname() => "adsmaxMy";

    /// <summary>
    /// If the setting gives no answer, the last value stays, so a bad one does not undo a good one.
    /// </summary>
    public void setCfNtFull(string? scfntfullClick) => ntFullAutoClose = AdSettings.ClosesByItself(scfntfullClick) ?? ntFullAutoClose;

    public override string SourceOf(AdEvent report) => report.Kind == AdEventKind.LoadFail ? "" : FIRhelper.getAdsourceMax(report.Source);

    public override void Overhear(AdLane lane, AdEvent report)
    {
        // The network behind a loaded app-open ad is filed under the full-screen format. Native
        // full-screen loads leave the name alone.
        if (report is { Kind: AdEventKind.Loaded, Format: AdFormat.OpenAd })
            SetNetName(report.Source, AdFormat.Full);
    }

    /// <summary>
    /// The unit and country details stay empty here, and the country comes from the device helper.
    /// </summary>
    public override void ReportRevenue(AdLane lane, AdEvent report, string place) =>
        AdsMax.ReportMaxRevenue(lane, report, place, ("", ""), GameHelper.Instance.countryCode);

    protected override void initData()
    {
        Placements(AdFormat.OpenAd).SetDefault(nativeId);
        base.initData();
        // A name to start with, until a loaded app-open ad replaces the one for Full.
        SetNetName("max", AdFormat.Full, AdFormat.Gift);
        setCfNtFull(Prefs.GetString("cf_ntmaxfull_click", "0,90,90,1,50"));
        Bridge?.setTestDevices(string.Join(',', AppConfig.Device_test_id));
    }

    protected override AdShow Complete(AdFormat format, AdShow how) => how with { ClosesByItself = ntFullAutoClose };
}
