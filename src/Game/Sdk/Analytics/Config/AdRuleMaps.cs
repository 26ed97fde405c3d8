/*
 * Reads the remote maps of ad settings and writes them into the live record, AdsHelper's
 * currConfig, and into prefs and adapters. Apply takes the keys in the order of Keys and calls
 * configWithRegion after the last. In the maps chosen by country, IsForThisCountry admits the
 * default entry and those that name the player's country; the main map matches campaigns as well.
 * Until a campaign has been reported in this run, ApplyMainMap also leaves records by selector in
 * dicRegionWait4Campain.
 */
using System.Text.Json;

namespace Nookery.Game;

/// <summary>Carries the configuration's maps of ad rules and ad units into the mediator's record.</summary>
public static class AdRuleMaps
{
    public const string MainKey = "ads_region_android";

    const string IronKey = "mem_cf_login_iron";
    const string LowFloorKey = "mem_ad_placement_low";

    // Only the "default" entry may set these, each into the pref of its name.
    static readonly string[] revenueKeys = ["is_log_admob_va2af", "is_log_admob_va2af_me", "ad_va_divide"];

    // The rules for clicks on native ads, which the adapters keep.
    static readonly (string Key, string Pref, Action<string> Tell)[] clickRules =
    [
        ("cf_ntfull_click", "mem_cf_ntfull_lic", text => (Ads.adsAdmobMy as AdsAdmobMy)?.setCfNtFull(text)),
        ("cf_ntfbfull_click", "mem_cf_ntfbfull_lic", text => (Ads.adsFb as AdsAFbMy)?.setCfNtFull(text)),
        ("cf_ntmaxfull_click", "cf_ntmaxfull_click", text => (Ads.adsApplovinMaxMy as AdsMaxMy)?.setCfNtFull(text)),
        ("cf_nt_dayclick", "mem_cf_nt_dayflic", text => (Ads.adsAdmobMy as AdsAdmobMy)?.setCfNtdayClick(text)),
    ];

    // The main map comes last: its waiting records are copies of the live one, and must hold what the other maps have set.
    public static RemoteKey[] Keys =>
    [
        new("map_media_source", AppsFlyerHelperScript.mapNewMediaSource, () => { }),
        ByCountry("ads_region2_android", ObjectAdsCf.SecondTrack, [.. clickRules.Select(rule => rule.Pref)], ApplyClickRules),
        RemoteKey.Map("admob_defaultid_android", (key, map) => ConfigJson.ForEach(key, map, ApplyDefaultIds),
            [.. from network in new[] { 0, 6, 3 } from kind in new[] { "bn", "full", "gift" } select $"mem_df{network}_{kind}_id"]),
        RemoteKey.Map("cf_ids_placement", (key, map) => ConfigJson.ForEach(key, map, ApplyPlacements), [LowFloorKey],
            () => Live.Forget(ObjectAdsCf.Placements)),
        ByCountry("mytarget_ad_placement", ObjectAdsCf.MyTargetFloors, []),
        ByCountry("yandex_ad_placement", ObjectAdsCf.YandexFloors, []),
        RemoteKey.Map(MainKey, ApplyMainMap, [IronKey, .. revenueKeys], () =>
        {
            Live.Forget(ObjectAdsCf.MainRules);
            (Ads.dicRegionWait4Campain, Ads.statusLogicIron, Ads.isNewlogFirtOpen) = (null, 0, AppConfig.open_newlogic);
        }),
    ];

    static AdsHelper Ads => AdsHelper.Instance;

    static ObjectAdsCf Live => Ads.currConfig;

    public static void Apply(IReadOnlyDictionary<string, string?> values)
    {
        FIRhelper.BeneathTest(() => Array.ForEach(Keys, key => key.Apply(values)));
        Ads.configWithRegion(true);
    }

    /// <summary>The fields of a main rule that a tester may set too.</summary>
    public static void ApplyToLive(JsonElement rule)
    {
        Live.Apply(ObjectAdsCf.MainRules, rule);
        Take(rule, "cf_open_newlogicn", value => Ads.isNewlogFirtOpen = value.AsInt());
    }

    /// <summary>
    /// A key that the rule lacks is passed over, so the value set before it stays.
    /// </summary>
    static void Take(JsonElement rule, string key, Action<JsonElement> use)
    {
        if (rule.Member(key) is { } value)
            ConfigJson.Try(key, () => use(value));
    }

    /// <summary>
    /// The default entry matches without a known country. Other selectors match when they contain
    /// the country code, with case counting, and a match also records the country in the live
    /// record.
    /// </summary>
    static bool IsForThisCountry(string selector)
    {
        if (selector == ObjectAdsCf.Default)
            return true;
        if (GameHelper.Current?.countryCode is not { Length: > 0 } country || !selector.Contains(country))
            return false;

        Live.countrycode = country;
        return true;
    }

    static RemoteKey ByCountry(string name, AdField[] fields, string[] otherPrefs, Action<JsonElement>? applyOthers = null) =>
        RemoteKey.Map(name, (key, map) => ConfigJson.ForEach(key, map, (selector, rule) =>
        {
            // An entry that matches does not end the walk: the default entry and one for the
            // country are both applied to the same record.
            if (!IsForThisCountry(selector))
                return;

            Live.Apply(fields, rule);
            applyOthers?.Invoke(rule);
        }), otherPrefs, () => Live.Forget(fields));

    /// <summary>
    /// Applies the entries that match now and, while the campaign is unreported, prepares the rest.
    /// With country "us", no campaign yet and the entries default, "us" and "de", default and "us"
    /// go into the live record; "us" then waits as that record itself, and "de" as a copy of it
    /// with its own rules on top.
    /// </summary>
    static void ApplyMainMap(string key, JsonElement map)
    {
        var campaign = SDKManager.Current?.mediaCampain ?? "";
        var isCampaignKnown = AppsFlyerHelperScript.isGetData;
        var isSettled = false;
        OrderedDictionary<string, ObjectAdsCf>? waiting = null;

        ConfigJson.ForEach(key, map, (selector, rule) =>
        {
            if (isSettled)
                return;

            // One item of the selector is enough, but an item that names a media source also needs
            // the installation to have come from it.
            var isOfCampaign = campaign != "" && CampaignItem.Of(selector).Any(item =>
                item.Covers(campaign) && (item.Source is null || AppsFlyerHelperScript.checkSameSource(item.Source)));
            var isLive = IsForThisCountry(selector) || isOfCampaign;
            if (isLive)
                ApplyMainRule(selector, rule);
            if (isOfCampaign)
                Live.mediaCampain = campaign;

            // Only a campaign reported in this run ends the walk. One remembered from before
            // applies its rule, yet later entries are still read.
            isSettled = isCampaignKnown && isOfCampaign;
            if (isCampaignKnown || (waiting is null && selector == ObjectAdsCf.Default))
                return;

            var record = isLive ? Live : new ObjectAdsCf();
            if (!isLive)
            {
                record.coppyFromOther(Live);
                record.Apply(ObjectAdsCf.MainRules, rule);
            }

            (waiting ??= [])[selector] = record;
        });
        Ads.dicRegionWait4Campain = waiting;
    }

    static void ApplyMainRule(string selector, JsonElement rule)
    {
        ApplyToLive(rule);
        // The value counts only for installations from the "ir" source; for others 0 is stored.
        Take(rule, "cf_logic_iron", value =>
            Prefs.SetInt(IronKey, Ads.statusLogicIron = AppsFlyerHelperScript.checkSameSource("ir") ? value.AsInt() : 0));

        foreach (var key in selector == ObjectAdsCf.Default ? revenueKeys : [])
        {
            // A divisor below 1 throws before SetInt is reached, so the stored one stays.
            Take(rule, key, value => Prefs.SetInt(key,
                key == "ad_va_divide" && value.AsInt() < 1 ? throw new FormatException("A divisor below 1.") : value.AsInt()));
        }
    }

    static void ApplyClickRules(JsonElement rule)
    {
        foreach (var (key, pref, tell) in clickRules)
        {
            Take(rule, key, value =>
            {
                // The pref is written first, so the text is kept even when the adapter is absent
                // or of another type.
                Prefs.SetString(pref, value.AsText());
                tell(value.AsText());
            });
        }
    }

    static void ApplyDefaultIds(string network, JsonElement ids)
    {
        var adapter = network switch { "admob" => Ads.adsAdmobMy, "applovin" => Ads.adsApplovinMax, "iron" => Ads.adsIron, _ => null };
        if (adapter is null)
            return;

        ConfigJson.ForEach(network, ids, (name, id) =>
        {
            // Names are matched by part, so the order matters: "cf_full_img" also contains
            // "cf_full" and must be caught first to keep it from replacing admob's full id.
            if (name.Contains("cf_banner"))
                adapter.setBannerId(id.AsText());
            else if (name.Contains("cf_open") || (network == "admob" && name.Contains("cf_full_img")))
                return;
            else if (name.Contains("cf_full"))
                adapter.setFullId(id.AsText());
            else if (name.Contains("cf_gift"))
                adapter.setGiftId(id.AsText());
        });
    }

    // A format is read whole: one bad placement leaves its stored units as they are.
    static void ApplyPlacements(string format, JsonElement placements)
    {
        // The list is built completely before anything is stored, so a placement without "list"
        // stops the format here. A missing priority index becomes -1.
        var entries = placements.Members().ConvertAll(entry =>
            (entry.Name, Head: entry.Value.Member("idx_high_priority")?.AsInt() ?? -1, Ids: entry.Value.Required("list").AsText()));
        // Two placements a and b give "a,-1,ids#b,2,ids", where b has the priority index 2.
        var text = string.Join('#', entries.Select(entry => $"{entry.Name},{entry.Head},{entry.Ids}"));

        if (format == "cf_full_img")
        {
            Prefs.SetString(LowFloorKey, text);
            (Ads.adsAdmobMyLower as AdsAdmobMyLow)?.initIdLow(text);
        }
        else if (format == "cf_immersive" && entries.Count > 0)
        {
            // Only the ids of the last placement are used.
            GoogleHelper.Instance?.initListIds(entries[^1].Ids);
        }
        else
        {
            // A format that no field in Placements has as its key is ignored. The text is wrapped
            // as JSON again because Parse takes an element.
            Array.Find(ObjectAdsCf.Placements, field => field.Key == format)?.Parse(Live, JsonSerializer.SerializeToElement(text));
        }
    }
}
