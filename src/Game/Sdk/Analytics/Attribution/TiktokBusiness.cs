namespace Nookery.Game;

/// <summary>The door to a third service for ad revenue, which the game does not ship with: it sends nothing, and only reads.</summary>
public static class TiktokBusiness
{
    static readonly string[] paidFields =
    [
        "currency_code", "ad_source_name", "ad_source_id", "ad_source_instance_name", "ad_source_instance_id", "mediation_group_name",
        "mediation_ab_test_name", "mediation_ab_test_variant",
    ];

    /// <summary>Unpacks the details of a paid event, which have ";" between them. Those that are missing are empty.</summary>
    public static Dictionary<string, string> getAdmobParam(string? data)
    {
        var values = (data ?? "").Split(';');
        return paidFields.Index().ToDictionary(field => field.Item, field => values.ElementAtOrDefault(field.Index) ?? "");
    }

    public static string convertAdformatAdmob(string adformat) => adformat switch
    {
        "openad" => "splash",
        "rewarded_interstitial" => "rewarded interstitial",
        _ => adformat.Split('_') is [("native" or "banner") and var family, _, ..] ? family : adformat,
    };

    public static void logDic(string msg, Dictionary<string, object?> dic) => SdkUtil.logd($"tesskit: TiktokBusiness {msg} "
        + string.Concat(dic.Where(entry => entry.Value is not null).Select(entry => $"{entry.Key}:{entry.Value} ")));

    public static void logAdRevenueAdmob(string adformat, string adSource, string adunitId, int precisionType, long valueMicros,
        Dictionary<string, string>? dicparams)
    { }

    public static void logAdRevenueMax(double revenue, string countryCode, string networkName, string format, string adUnitIdentifier,
        string placement, string networkPlacement)
    { }

    public static void logAdRevenueIron(string auction_id, string ad_unit, string ad_network, string instance_name, string instance_id,
        string country, string placement, double revenue, string precision, string ab, string segment_name, double lifetime_revenue,
        string encrypted_cpm, int conversion_value)
    { }
}
