/*
 * Takes the value of each paid ad from four ad platforms, scales it by perPostAdVa and reports it.
 * The AdMob method converts its whole-number values itself, while the other three share
 * LogDollars. Both ways send the value to AppsFlyer, add it to the running total in
 * calculatorDaily4Troas, and end in logEventAdsPaid, which logs the impression and any threshold
 * that was reached. The totals live in prefs and so outlast a run. The thresholds are static and
 * come from LoadThresholds and, once the country is known, from checkGroupTier.
 */
using System.Globalization;

namespace Nookery.Game;

// What a shown ad has earned: it goes to attribution, to the analytics service, and into two totals that raise events of their own.
public sealed partial class FIRhelper
{
    const string Dollars = "USD";
    const string DivisorKey = "ad_va_divide";
    const string FixedThresholdKey = "cf_threshold_troas";
    const string LifetimeKey = "mem_tcpa_ltv_top";
    /// <summary>
    /// Threshold settings are whole numbers of ten-thousandths of a dollar: 1000 stands for 0.1 and
    /// 470 for 0.047.
    /// </summary>
    const float ThresholdUnits = 10_000;

    /// <summary>
    /// The commas at both ends belong to the search: checkGroupTier looks for ",US,", so only a
    /// whole code matches.
    /// </summary>
    const string GroupTier1Code = ",AT,AU,CA,CH,DE,DK,FR,GB,JP,KR,NO,NZ,SE,TW,US,";
    const string GroupTier2Code = ",AE,BE,CN,CZ,ES,FI,HK,IE,IL,IS,IT,KW,LU,NL,PL,PR,SA,ZA,";

    /// <summary>
    /// The order is fixed by the typeAd numbers that callers pass: 1 AdMob, 2 Facebook, 3 AppLovin,
    /// 4 ironSource, each one above its index here.
    /// </summary>
    static readonly string[] runningTotals = ["mem_paid_admob_ltv", "mem_paid_fb_ltv", "mem_paid_max_ltv", "mem_paid_iron_ltv"];

    /// <summary>
    /// Looked up by position in getAdformatAdmob, so entries must not be moved or removed.
    /// Positions 3 and 9 share one name.
    /// </summary>
    static readonly string[] formatNames =
    [
        "banner", "banner_collapse", "banner_rect", "native_full", "interstitial", "rewarded", "native_collapse", "openad", "native_rect",
        "native_full", "native_banner", "rewarded_interstitial", "native_custome",
    ];

    // The short name of a source, the word by which every platform knows it, and those that only the mediating ones use.
    static readonly (string Name, string? Word, string[] MediatedWords)[] sources =
    [
        ("pangle", "pangle", []), ("applovin", "applovin", []), ("chartboost", "chartboost", []), ("facebook", "facebook", []),
        ("fyber", "fyber", ["dt exchange"]), ("mytarget", "mytarget", ["vk ad network"]), ("unity", "unity", []),
        ("vungle", "vungle", ["liftoff"]), ("ironsource", "ironsource", []), ("mintegral", "mintegral", []),
        ("gam", "google ad manager", []), ("admob", "admob", []), ("bigo", null, ["bigo", "bıgo"]),
    ];

    /// <summary>The percentage of each value that is reported.</summary>
    public static int perPostAdVa => Prefs.GetInt("mem_va_of_ad_postfir", AppConfig.PerValuePostFir);

    /// <summary>Turns the AdMob plugin's values into dollars.</summary>
    public static long AdmobRevenewDivide => Prefs.GetInt(DivisorKey) is >= 1 and var divisor ? divisor : 1_000_000_000;

    /// <summary>
    /// Any value but 1 stops only the report to AppsFlyer for AdMob's own ads; the analytics events
    /// and the totals go on.
    /// </summary>
    public static int isLogAdmobRevenueAppsFlyer => Prefs.GetInt("is_log_admob_va2af", 1);

    /// <summary>At 1, what another platform earns through AdMob is attributed a second time.</summary>
    public static int isLogAdmobRevenueAppsFlyerinMe => Prefs.GetInt("is_log_admob_va2af_me");

    public static float perPostAdsNtSplash => Prefs.GetFloat("cf_post_ad_ntsplash", AppConfig.PerPostNtSplash);

    public static float perPostAdsNtFull2 => Prefs.GetFloat("cf_post_ad_ntfull2", AppConfig.PerPostNt2);

    /// <summary>The dollars at which the running total is reported and starts again.</summary>
    public static float ValueDailyAdRevenew { get; set; } = 0.04f;

    /// <summary>
    /// Indexed by IdxTier. New settings overwrite the elements in place.
    /// </summary>
    public static float[] TroasTier { get; } = [0.1f, 0.04f, 0.01f];

    /// <summary>
    /// The position decides the event's name in logCustomTcpa, from Top50 for the first to Top10
    /// for the fifth.
    /// </summary>
    public static float[] AdTopThreshold { get; } = [0.047f, 0.066f, 0.097f, 0.135f, 0.234f];

    /// <summary>How well ads pay in the player's country, from 0, the best, to 2.</summary>
    public static int IdxTier { get; private set; } = 1;

    /// <summary>
    /// Letter case does not matter, and a code in neither list, or an empty one, falls into tier 2.
    /// The tier is always set, but its threshold is used only while no fixed one of at least 1 is
    /// stored.
    /// </summary>
    public static void checkGroupTier(string countrycode)
    {
        var code = $",{countrycode.ToUpperInvariant()},";
        IdxTier = GroupTier1Code.Contains(code) ? 0 : GroupTier2Code.Contains(code) ? 1 : 2;
        if (Prefs.GetInt(FixedThresholdKey) < 1)
            ValueDailyAdRevenew = TroasTier[IdxTier];
    }

    public static void LoadThresholds()
    {
        ValueDailyAdRevenew = Prefs.GetInt(FixedThresholdKey, 40) / ThresholdUnits;
        // The tiers have to be read before checkGroupTier below, which copies one of them into
        // ValueDailyAdRevenew.
        parThresholdTroas(Prefs.GetString("cf_threshold_troasgr", "1000,40,10"));
        parThresholdTop(Prefs.GetString("cf_threshold_top", "470,660,920,1350,2340"));

        // Without a fixed threshold the country's tier gives one, as soon as that is known.
        if (GameHelper.Current?.countryCode is { Length: > 0 } country)
            checkGroupTier(country);
    }

    public static void parThresholdTroas(string data) => ReadThresholds(data, TroasTier);

    public static void parThresholdTop(string data) => ReadThresholds(data, AdTopThreshold);

    /// <summary>
    /// A number outside the table, negative ones included, gives a name such as "unknow_13".
    /// </summary>
    public static string getAdformatAdmob(int typeAds) => formatNames.ElementAtOrDefault(typeAds) ?? $"unknow_{typeAds}";

    public static string getAdsourceAdmob(string? source) => SourceName(source, isMediated: false);

    public static string getAdsourceMax(string? source) => SourceName(source, isMediated: true);

    public static string getAdsourceIron(string? source) => getAdsourceMax(source);

    public static void logEventAdsPaidAdmob(string placement, string adformat, string adSource, string adunitId, long vaMicros,
        long originVaM, string currencyCode)
    {
        Trace($"logEventAdsPaidAdmob placement={placement} adformat={adformat} adsource={adSource} adunitId={adunitId} "
            + $"perpost={perPostAdVa} vaMicros={vaMicros} originMicros={originVaM}, currencyCode={currencyCode}");
        // The percentage is taken in whole numbers and cut off before the division: 50 percent of
        // 2,000,001 is 1,000,000, which the default divisor turns into 0.001.
        var value = (double)(perPostAdVa * vaMicros / 100) / AdmobRevenewDivide;
        if (isLogAdmobRevenueAppsFlyer == 1)
        {
            AppsFlyerHelperScript.logAdRevenue(placement, AFMediationNetwork.GoogleAdMob, adSource, adformat, adunitId, "", value,
                currencyCode);
        }

        // The running total is updated while the arguments are evaluated, so it is already stored,
        // or cleared, when logEventAdsPaid starts.
        logEventAdsPaid(getParamAdrevenue("admob", adSource, adunitId, adformat, value, currencyCode), calculatorDaily4Troas(1, value),
            (float)value);
    }

    public static void logEventAdsPaidFb(string placement, string adformat, string adunitId, double rrevenue) =>
        LogDollars(2, "facebook", AFMediationNetwork.Custom, placement, adformat.ToLowerInvariant(), "facebook", adunitId, rrevenue, "");

    public static void logEventAdsPaidMax(string placement, string adformat, string adSource, string adunitId, double rrevenue,
        string adUnitIdentifier, string countrycode) =>
        LogDollars(3, "AppLovin", AFMediationNetwork.ApplovinMax, placement, adformat.ToLowerInvariant(), adSource, adunitId, rrevenue,
            countrycode);

    public static void logEventAdsPaidIron(string placement, string adformat, string adSource, string adunitId, double rrevenue,
        string countrycode) =>
        LogDollars(4, "ironSource", AFMediationNetwork.IronSource, placement, adformat, adSource, adunitId, rrevenue, countrycode);

    /// <summary>
    /// The shared way of the platforms that report in dollars. typeAd picks the running total, and
    /// the country goes to attribution only.
    /// </summary>
    static void LogDollars(int typeAd, string platform, AFMediationNetwork network, string placement, string format, string source,
        string unitId, double revenue, string country)
    {
        var value = perPostAdVa * revenue / 100;
        Trace($"logEventAdsPaid {platform} placement={placement} adformat={format} adsource={source} adunitId={unitId} "
            + $"postValue={value} adva={revenue} countrycode={country}");

        AppsFlyerHelperScript.logAdRevenue(placement, network, source, format, unitId, country, value, Dollars);
        // The comparison is case-sensitive, so the source has to come in lower case, as
        // getAdsourceMax returns it. The second report goes to attribution alone; the totals below
        // count the value once.
        if (isLogAdmobRevenueAppsFlyerinMe == 1 && (source.Contains("google") || source.Contains("admob")))
            AppsFlyerHelperScript.logAdRevenue(placement, AFMediationNetwork.GoogleAdMob, source, format, unitId, country, value, Dollars);

        logEventAdsPaid(getParamAdrevenue(platform, source, unitId, format, value, Dollars), calculatorDaily4Troas(typeAd, value),
            (float)value);
    }

    static Dictionary<string, object?> getParamAdrevenue(string adPlatform, string adSource, string adunitId, string adformat,
        double revenue, string currency) => new()
        {
            ["ad_platform"] = adPlatform,
            ["ad_format"] = adformat,
            ["ad_source"] = adSource,
            ["ad_unit_name"] = adunitId,
            ["value"] = revenue,
            ["currency"] = currency,
        };

    /// <summary>
    /// Adds the new value to the sum of all four platforms and returns that sum. Below the
    /// threshold only this platform's share is stored. Otherwise all four go back to 0 and nothing
    /// is carried over: at a threshold of 0.04, stored shares of 0.02 and 0.015 plus a new 0.01
    /// return 0.045 and clear the rest.
    /// </summary>
    static double calculatorDaily4Troas(int typeAd, double newrevenue)
    {
        var totals = Array.ConvertAll(runningTotals, key => (double)Prefs.GetFloat(key));

        // No total in dollars ever gets so far, so this one was stored in the plugin's unit.
        if (totals[0] >= 1)
            totals[0] /= AdmobRevenewDivide;

        var total = totals.Sum() + newrevenue;
        if (total >= ValueDailyAdRevenew)
            Array.ForEach(runningTotals, key => Prefs.SetFloat(key, 0));
        else
            Prefs.SetFloat(runningTotals[typeAd - 1], (float)(totals[typeAd - 1] + newrevenue));
        return total;
    }

    static void logEventAdsPaid(Dictionary<string, object?> paramspaid, double ltv, float newVa)
    {
        logEvent("ad_impression", paramspaid);
        // This must be the same test as in calculatorDaily4Troas, which has cleared the totals in
        // just this case. If the two differed, a total could vanish unreported or be reported
        // without starting again.
        if (ltv >= ValueDailyAdRevenew)
            logEventTroasAdrevenue(ltv);

        // The lifetime total is only added to here, unlike the running one. Its old and new values
        // are both needed to tell which thresholds this ad has crossed.
        var before = Prefs.GetFloat(LifetimeKey);
        Prefs.SetFloat(LifetimeKey, before + newVa);
        logCustomTcpa(before, before + newVa);
    }

    static void logEventTroasAdrevenue(double ltv)
    {
        // The value is the whole total reached, not the threshold. The second event adds the tier
        // counted from 1, so tier 0 logs Daily_Ads_Revenue_1.
        logEvent("Daily_Ads_Revenue", Worth(ltv));
        logEvent($"Daily_Ads_Revenue_{IdxTier + 1}", Worth(ltv));
    }

    static void logCustomTcpa(float preva, float currVa)
    {
        // A threshold counts when it lies above the old total and at or below the new one, so one
        // ad may cross several. With the initial thresholds, going from 0.05 to 0.10 crosses 0.066
        // and 0.097 and logs Top40 and Top30.
        foreach (var (index, step) in AdTopThreshold.Index().Where(entry => preva < entry.Item && entry.Item <= currVa))
        {
            var name = $"AdLTV_OnDay_Top{50 - 10 * index}Peercent";
            logEvent(name, Worth(step));
            AppsFlyerHelperScript.logEvent(name);
        }
    }

    static Dictionary<string, object?> Worth(double dollars) => new() { ["value"] = dollars, ["currency"] = Dollars };

    /// <summary>
    /// With fewer pieces than thresholds nothing changes, and surplus pieces are ignored. Empty
    /// pieces are not counted.
    /// </summary>
    static void ReadThresholds(string data, float[] thresholds)
    {
        var pieces = data.Split(',', StringSplitOptions.RemoveEmptyEntries);
        for (var index = 0; pieces.Length >= thresholds.Length && index < thresholds.Length; index++)
        {
            // Reading stops at the first piece that is no whole number, and what was read before
            // it stays: "900,x,10" sets the first threshold to 0.09 and leaves the others.
            if (!int.TryParse(pieces[index], CultureInfo.InvariantCulture, out var units))
                return;
            thresholds[index] = units / ThresholdUnits;
        }
    }

    /// <summary>
    /// The first matching row wins, so the order of the table matters. Without a match Find returns
    /// an empty tuple whose Name is null, and the source itself is used in lower case. "Liftoff"
    /// becomes "vungle" when mediated and stays "liftoff" otherwise.
    /// </summary>
    static string SourceName(string? source, bool isMediated) => source?.ToLowerInvariant() is { } text
        ? Array.Find(sources, row => (row.Word is not null && text.Contains(row.Word))
            || (isMediated && row.MediatedWords.Any(text.Contains))).Name ?? text
        : "adsource_null";
}
