/*
 * Loads and reports the audience network's native full-screen ads, with or without a bid. An
 * auction starts in doAuction, which stores the server's answer on the waterfall item and passes
 * its payload to doLoadAd. The stored answer then stays on the item until Settle takes it off,
 * either when the load fails (Overhear) or when the ad is shown (ReportRevenue). Placements and
 * items are thus the state that links the auction to the later plugin reports.
 */
namespace Nookery.Game;

/// <summary>The audience network's native full-screen ads. Its plugin reports no revenue, so that is estimated.</summary>
public sealed class AdsAFbMy() : PluginAdapter(AdNetwork.Meta, "facebook", Rules)
{
    const string ShareKey = "fb_mem_per_post";
    /// <summary>
    /// A payload with fewer characters than this is treated as none, and the plain id is loaded.
    /// </summary>
    const int ShortestPayload = 6;

    bool ntFullAutoClose = true;

    /// <summary>The percentage of the price that is reported as revenue.</summary>
    public static float FbPerPost => Math.Clamp(Prefs.GetInt(ShareKey, AppConfig.PerPostFbAdRev), 0, 200);

    static AdRule[] Rules =>
    [
        Row(AdFormat.NativeFull) with
        {
            Configured = cf => cf.fbAdCfPlacementNtFull,
            BuiltIn = AdIdsConfig.FbPlNtFull,
            HasSecondDefault = true,
            Lines = ("ads fullnt fbmy init adCfPlacementNtFull", "ads fbmy rcv new fullnt"),
        },
        Row(AdFormat.NativeIcFull) with { IgnoresDelay = true },
    ];

    public override string getname() => "adsFbMy";

    /// <summary>
    /// A setting that yields no answer keeps the present value.
    /// </summary>
    public void setCfNtFull(string? scfntfullClick) => ntFullAutoClose = AdSettings.ClosesByItself(scfntfullClick) ?? ntFullAutoClose;

    public void setCfNtFullFbExcluse(string? scf)
    {
        if (AdSettings.Grid(scf) is var (rows, columns, area))
            AdsFbMyBridge.Instance?.setCfNtFullFbExcluse(rows, columns, area);
    }

    /// <summary>A size for a value in thousandths: the higher, the smaller.</summary>
    public static int getKicThu(int per) => per switch { >= 700 => 3, >= 500 => 6, >= 400 => 10, >= 300 => 14, >= 200 => 18, _ => 22 };

    /// <summary>Loads the id at this index with a bid from the bidding server. The ordinary loads do without.</summary>
    public void doAuction(AdPlacementFull adpl, string idLoad, int idx)
    {
        FIRhelper.logAdEvent("fb_bid_auc");
        // Set before the auction and not just before the load, so that the placement counts as
        // loading while the server is being asked.
        adpl.isLoading = true;
        AdsFbBidManager.Instance.bidingAd(adpl.placement, idLoad, 0, (status, message) =>
        {
            // A status below 1 covers a failed request, a missing server and a placement that is
            // already bidding. None of them has an answer to parse.
            var auction = status < 1 ? null : AuctionResult.getAuction(message);
            // The item is looked up again by its id, as the list may have changed by the time the
            // server answers. Without an item the bid has nowhere to be kept, and the load ends as
            // a failure.
            if (auction is { status: true, noFill: false } && adpl.adECPM.Find(idLoad) is { } item)
            {
                (item.auctionRe, adpl.adECPM.idxCurrEcpm, adpl.adECPM.IsWalking) = (auction, idx, true);
                doLoadAd(adpl.placement, idLoad, auction.biPayload);
                return;
            }

            adpl.isLoading = false;
            // An answer from the server that leads to no load clears isloaded. Without an answer
            // the flag keeps its value.
            adpl.isloaded &= auction is null;
            adpl.AnswerLoad(false);
            if (auction is not null)
                FIRhelper.logAdEvent(auction.status ? "fb_bid_auc_suc_nofill" : "fb_bid_auc_suc_not");
        });
    }

    public void doLoadAd(string placement, string idLoad, string bidPlayload)
    {
        // The id and the payload travel in one string, joined by three semicolons.
        AdsFbMyBridge.Instance?.loadNativeFull(placement, bidPlayload.Length < ShortestPayload ? idLoad : $"{idLoad};;;{bidPlayload}");
        FIRhelper.logAdEvent("fb_bid_load_load");
    }

    public override string SourceOf(AdEvent report) => Mediation;

    public override void Overhear(AdLane lane, AdEvent report)
    {
        // A loaded ad is logged but not settled, because its auction is still needed for the
        // impression. A failed load ends the auction here.
        if (report.Kind == AdEventKind.Loaded && Auctioned(lane, report) is not null)
            FIRhelper.logAdEvent("fb_bid_load_suc");
        else if (report.Kind == AdEventKind.LoadFail)
            Settle(lane, report, "load_failed", "fb_bid_load_fail");
    }

    public override void ReportRevenue(AdLane lane, AdEvent report, string place)
    {
        // The price is brought down to a single impression. For NativeFull it is the auction's
        // price, so an ad without an auction gives 0. The other format uses the current value in
        // advhelper if that is above 0, or else the default, each with its own divisor.
        var price = lane.Format == AdFormat.NativeFull ? Settle(lane, report, "impression", "fb_bid_load_show") / 1000
            : advhelper.FbntFullECPMCurr > 0 ? advhelper.FbntFullECPMCurr / 1e6 : advhelper.FbntFullECPMdefault / 1000;
        // An auction price of 12 with a share of 50 gives 12 / 1000 * 50 / 100 = 0.006. At 0 the
        // paid event is left out, but the impression is still passed on.
        var revenue = price * FbPerPost / 100;

        if (revenue > 0)
            FIRhelper.logEventAdsPaidFb(place, lane.Info.Name, report.Id, revenue);
        AdsHelper.onAdImpression(place, report.Id, lane.Info.Name, Mediation, Mediation, (float)revenue, -1);
    }

    protected override void initData()
    {
        Bridge?.setLog(!Log.IsSilenced);
        Bridge?.Initialize();
        base.initData();
        Log.Info("tesskit: ads fullnt fbmy init adCfPlacementNtIcFull=" + nativeFullId);
        Placements(AdFormat.NativeIcFull).SetDefault(nativeFullId);
        SetNetName("fb", AdFormat.Full);
        setCfNtFull(Prefs.GetString("mem_cf_ntfbfull_lic", "0,80,90,2,50"));
        setCfNtFullFbExcluse(AdSettings.StoredGrid);
    }

    protected override AdShow Complete(AdFormat format, AdShow how) => how with { ClosesByItself = ntFullAutoClose };

    static AdRule Row(AdFormat format) => new(format)
    {
        Events = "ads_fullnt_fb",
        EarnsAt = AdEventKind.Impression,
        Counts = AdRule.FullCounts("1_nt"),
        Counter = "fbmy_ntf",
        ClickEvent = ("show_ads_full_nt1_click", "show_ads_full2_nt1_click"),
    };

    static AdECPMItem? Auctioned(AdLane lane, AdEvent report) =>
        lane.Placements[report.Placement]?.adECPM.Find(report.Id) is { auctionRe: not null } item ? item : null;

    /// <summary>Tells the bidding server what became of an auctioned ad. Returns its price, or 0 for any other ad.</summary>
    static double Settle(AdLane lane, AdEvent report, string notice, string eventName)
    {
        if (Auctioned(lane, report) is not { auctionRe: { } auction } item)
            return 0;

        // Taken off before the notice goes out, so a second report for the same ad finds no
        // auction and neither notifies nor earns again.
        item.auctionRe = null;
        AdsFbBidManager.Instance.notifyAd(auction.auction_id, notice, report.Error);
        FIRhelper.logAdEvent(eventName);
        return auction.price;
    }
}
