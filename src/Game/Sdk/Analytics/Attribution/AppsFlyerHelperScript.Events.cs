/*
 * Turns purchases, ad revenue, ad events and reached levels into reports for the attribution
 * service. Events pass through logEvent, while revenue and cross promotion have calls of their
 * own; with no Service set, a report is dropped and not kept for later. WithInstall adds the
 * version values of the installation, and isMatchRules decides which levels get an event of their
 * own.
 */
using System.Globalization;

namespace Nookery.Game;

// What the game tells the attribution service.
public sealed partial class AppsFlyerHelperScript
{
    public static void logEvent(string name, Dictionary<string, string>? parameters = null) => Service?.LogEvent(name, parameters ?? []);

    public static void logPurchase(string sku, string value, string currency) =>
        logEvent("af_purchase", WithInstall(new() { ["af_content_id"] = sku, ["af_currency"] = currency, ["af_revenue"] = value }));

    public static void logAdRevenue(string placement, AFMediationNetwork mediaNet, string adSource, string adformat, string adunitId,
        string? countrycode, double revenue, string currency)
    {
        // A network outside these four, such as Yandex, is reported as GoogleAdMob.
        var isKnown = mediaNet is AFMediationNetwork.IronSource or AFMediationNetwork.ApplovinMax or AFMediationNetwork.Custom
            or AFMediationNetwork.DirectMonetization;
        Service?.LogAdRevenue(new(adSource, isKnown ? mediaNet : AFMediationNetwork.GoogleAdMob, currency, revenue,
            WithInstall(new() { ["placement"] = placement, ["ad_type"] = adformat, ["ad_unit"] = adunitId }, ("country", countrycode))));
    }

    /// <summary>Impressions are left out: they arrive as revenue.</summary>
    public static void logAdEvent(string eventName, string? pl, string adformat, string adid, string adPatform, string? status)
    {
        if (eventName != "ads_impression")
        {
            logEvent(eventName, WithInstall(new() { ["ad_format"] = adformat, ["ad_id"] = adid, ["ad_platform"] = adPatform },
                ("ad_placement", pl), ("ad_status", status)));
        }
    }

    public static void logCrossPromotion(bool isClick, string appId) => Service?.LogCrossPromotion(isClick, appId, "cross_promo_campaign",
        new Dictionary<string, string> { ["af_promo_appid"] = AppConfig.appid });

    public static void logLevelAchieve(int lv, string? rules)
    {
        logEvent("af_level_achieved", new() { ["af_level"] = $"{lv}" });
        // The level is padded to four digits, so level 7 raises Level_success_0007 beside the
        // general event.
        if (isMatchRules(lv, rules))
            logEvent($"Level_success_{lv:0000}", new() { ["af_level"] = $"{lv}" });
    }

    /// <summary>In "1-10:2,11-:5" the first range that holds the level decides: its ends match, and the multiples of its step.</summary>
    public static bool isMatchRules(int lv, string? rules)
    {
        foreach (var rule in (rules ?? "").Split(','))
        {
            if (rule.Split(':') is not [var range, var stepText])
                continue;

            var ends = range.Split('-');
            // A missing or unreadable number becomes 0, so "11-" has no upper end and a step of 0
            // leaves only the ends to match. Multiples count from zero, not from the start of the
            // range: "11-:5" matches 11, 15 and 20, but not 16.
            var (from, to, step) = (Number(ends[0]), Number(ends.ElementAtOrDefault(1)), Number(stepText));
            if (from >= 1 && from <= lv && (to < 1 || to >= lv))
                return lv == from || lv == to || (step != 0 && lv % step == 0);
        }

        return false;

        static int Number(string? text) => int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : 0;
    }

    /// <summary>
    /// Fills and returns the dictionary it is given, so callers pass a fresh one. Optional entries
    /// with a null or empty text are left out.
    /// </summary>
    static Dictionary<string, string> WithInstall(Dictionary<string, string> parameters, params (string Key, string? Text)[] optional)
    {
        parameters["vercode_install"] = $"{SDKManager.Current?.verCodeInstall ?? 0}";
        parameters["vername_install"] = SDKManager.Current?.verNameInstall ?? "";
        foreach (var (key, text) in optional.Where(entry => !string.IsNullOrEmpty(entry.Text)))
            parameters[key] = text!;
        return parameters;
    }
}
