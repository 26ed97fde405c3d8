/*
 * Describes as data how AdMob treats each ad format: where its ids come from, how they are loaded
 * and under which names it is counted. Row fills in what the formats share, then Paced, Native and
 * Paged lay common bundles over it, and a closing "with" sets what is left. Each step returns a
 * changed copy, so a later one wins over an earlier one. AdsAdmobMy takes the whole table,
 * AdsAdmobMyLow only LowFloor.
 */
using static Nookery.Game.AdFormat;
using static Nookery.Game.AdIdsConfig;

namespace Nookery.Game;

/// <summary>AdMob's way with each format.</summary>
static class AdMobRules
{
    /// <summary>
    /// The numbers given to Paced, and AllIdsBit itself, are bits that add up to one setting, so a
    /// new family needs a free power of two. Taken: 1 Full, 2 Gift and GiftFull, 4 the two Native
    /// rows, 8 NtGift, 16 NtCl, 32 NtPgFull. A setting of 5 is 4 + 1 and so names Full and the two
    /// Native rows. The array is built anew at each read.
    /// </summary>
    public static AdRule[] All =>
    [
        Row(OpenAd, cf => cf.adCfPlacementOpen, AdmobPlOpenAd, "full admobmy init adCfPlacementOpen", "open") with
        {
            Counts = AdRule.FullCounts("0_oad"),
        },
        Row(Banner, cf => cf.adCfPlacementBanner, AdmobPlBanner, "bn admobmy adCfPlacementBanner", "bn") with
        {
            KnowsHigh = true, RefreshesStale = true, Counts = ["show_ads_bn", "show_ads_bn_nm_0"],
        },
        Row(BnNt, cf => cf.adCfPlacementBnNt, AdmobPlBnNt, "bnnt admobmy adCfPlacementBnNt", "bnnt") with
        {
            KnowsHigh = true, Counts = ["show_ads_nt", "show_ads_nt_bn"],
        },
        Row(NtCl, cf => cf.adCfPlacementNattiveCl, AdmobPlBnNativeCl, "bnclnt admobmy init stepFloorECPMNativeCl", "ntcl") with
        {
            AllIdsBit = 16, Events = "ads_ntcl", Counts = ["show_ads_nt", "show_ads_nt_cl"], Counter = "admob_ntcl", AttributesClick = true,
        },
        Row(CollapseBanner, cf => cf.adCfPlacementCollapse, AdmobPlCl, "bncl admobmy adCfPlacementCollapse", "open cl") with
        {
            LoadsAgain = true, RefreshesStale = true, Counts = ["show_ads_bn", "show_ads_bn_cl_0"],
        },
        Row(RectBanner, cf => cf.adCfPlacementRect, AdmobPlRect, "rect admobmy adCfPlacementRect", "rect") with
        {
            LoadsAgain = true, RefreshesStale = true, Counts = ["show_ads_bn", "show_ads_bn_rect_0"],
        },
        Row(RectNt, cf => cf.adCfPlacementRectNt, AdmobPlRectNt, "rectnt admobmy initRectNt adCfPlacementRectNt", "rect native") with
        {
            LoadsAgain = true, Counts = ["show_ads_nt", "show_ads_nt_bn"],
        },
        Row(NativeFull, cf => cf.adCfPlacementNtFull, AdmobPlNtFull, "fullnt admobmy init adCfPlacementNtFull", "ntfull").Native(),
        Row(NativeIcFull, cf => cf.adCfPlacementNtIcFull, AdmobPlNtIcFull, "fullntic admobmy init adCfPlacementNtIcFull", "nticfull")
            .Native(),
        Row(NtPgFull, cf => cf.adCfPlacementNtPgFull, AdmobPlNtPgFull, "fullntpg admobmy init adCfPlacementFullNtPg", "native pg full")
            .Paced(32).Paged("ntfullpg", "show_ads_full_ntpg_click"),
        Row(Full, cf => cf.adCfPlacementFull, AdmobPlFullAll, "full admobmy init adCfPlacementFull", "full").Paced(1) with
        {
            KnowsHigh = true, Events = "ads_full", Counts = AdRule.FullCounts("0"),
        },
        Row(FullRwInter, cf => cf.adCfPlacementFullRwInter, AdmobPlFullRwInter, "fullrwin admobmy init adCfPlacementFullRwInter",
            "full Rw Inter") with
        {
            Counts = ["show_ads_total_imp", "show_ads_full_rwin_imp_0"], AttributesClick = false,
        },
        Row(FullRwRw, cf => cf.adCfPlacementFullRwRw, AdmobPlFullRwRw, "fullrwrw admobmy init adCfPlacementFullRwRw", "full Rw Rw") with
        {
            Counts = ["show_ads_total_imp", "show_ads_full_rwrw_imp_0"], AttributesClick = false,
        },
        Row(Gift, cf => cf.adCfPlacementGift, AdmobPlGift, "gift admobmy init adCfPlacementGift", "gift").Paced(2) with
        {
            KnowsHigh = true, Events = "ads_gift", Counts = AdRule.RewardCounts("0"), Listing = "ads gift admobmy init pl",
        },
        Row(NtGift, cf => cf.adCfPlacementNtGift, AdmobPlNtGift, "giftnt admobmy init adCfPlacementNtGift", "native gift")
            .Paced(8).Paged("ntgiftpg", "show_ads_gift_nt_click"),
        Row(GiftFull, cf => cf.adCfPlacementGiftFull, "", "gift full admobmy initGiftFull adCfPlacementGiftFull", "gift full").Paced(2) with
        {
            Events = "ads_giftfull",
        },
    ];

    /// <summary>
    /// Made without Row, so it names no field of the remote configuration and does not ask to
    /// restart for new ids: AdsAdmobMyLow.initIdLow hands its lane the ids directly. It carries the
    /// format Full like the normal interstitial, and the two do not collide because each adapter
    /// has lanes of its own. The built-in entry is the part before the first '#', or the whole text
    /// if there is none.
    /// </summary>
    public static AdRule LowFloor => new(Full)
    {
        BuiltIn = AdmobPlFullImg.Split('#')[0],
        HasSecondDefault = true,
        Lines = ("ads full admobmyLow init ids", ""),
        KnowsHigh = true,
        WaitsForShow = false,
        Events = "ads_fulllow",
        Counts = AdRule.FullCounts("10"),
    };

    /// <summary>
    /// The configured ids are given as a function, so they are read from the configuration passed
    /// in at the time and not fixed when the table is built. The two texts become log lines: "bn
    /// admobmy adCfPlacementBanner" and "bn" give "ads bn admobmy adCfPlacementBanner" and "ads
    /// admob rcv new bn".
    /// </summary>
    static AdRule Row(AdFormat format, Func<ObjectAdsCf, string?> configured, string builtIn, string read, string news) => new(format)
    {
        Configured = configured,
        BuiltIn = builtIn,
        Lines = ("ads " + read, "ads admob rcv new " + news),
        RestartsForNewIds = true,
    };

    /// <summary>
    /// Use the result: the rule passed in stays as it was.
    /// </summary>
    static AdRule Paced(this AdRule rule, int allIdsBit) => rule with { AllIdsBit = allIdsBit, NextIdWait = 1, Staggers = true };

    /// <summary>
    /// Brings Paced(4) with it, so a row that calls this needs no Paced of its own. NativeFull and
    /// NativeIcFull thereby share one bit, one counter and one set of events, and a change here
    /// reaches both.
    /// </summary>
    static AdRule Native(this AdRule rule) => rule.Paced(4) with
    {
        HasSecondDefault = true,
        IdMark = "ca-app-pub",
        Events = "ads_fullnt",
        Counts = AdRule.FullCounts("0_nt"),
        Counter = "admob_ntf",
        ClickEvent = ("show_ads_full_nt_click", "show_ads_full2_nt_click"),
    };

    /// <summary>
    /// Sets no pace, so its rows call Paced first. Both paged formats are counted as rewards under
    /// one counter, NtPgFull too; only the page events and the click name tell them apart.
    /// </summary>
    static AdRule Paged(this AdRule rule, string pageEvents, string click) =>
        rule with { Counts = AdRule.RewardCounts("0_nt"), Counter = "admob_ntpg", PageEvents = pageEvents, ClickEvent = (click, click) };
}
