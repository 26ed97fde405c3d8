using System.Globalization;
using System.Text.Json;

namespace Nookery.Game;

// A tester's overrides of the ad rules. They lie on top of the real rules and are never stored with them.
public sealed partial class FIRhelper
{
    /// <summary>With this <see cref="isTeQc2"/>, a tester's device gets the same ads as any other.</summary>
    public const int NoTestRules = 97;

    public int isTeQc2 = NoTestRules;

    readonly List<Action> overrides = [];
    (ObjectAdsCf Rules, int FirstOpenFormat)? obadsmem;

    public bool isTest => obadsmem is not null;

    static AdsHelper Ads => AdsHelper.Instance;

    /// <summary>Changes or stores the real rules, and lays a tester's overrides over them again.</summary>
    public static void BeneathTest(Action change)
    {
        var wrapper = Current;
        Action[] lifted = [.. wrapper?.overrides ?? []];
        wrapper?.LiftOverrides();
        change();
        foreach (var each in lifted)
            wrapper!.Override(each);
    }

    /// <summary>The configuration's value, once that of this run is final.</summary>
    public static string FirConfigGet(string key, string vdef) =>
        isFetchConfig && Current?.values.GetValueOrDefault(key) is { Length: > 0 } text ? text : vdef;

    public static long FirConfigGet(string key, long vdef) =>
        FirConfigGet(key, "") is not "" and var text ? long.Parse(text, CultureInfo.InvariantCulture) : vdef;

    public static double FirConfigGet(string key, double vdef) =>
        FirConfigGet(key, "") is not "" and var text ? double.Parse(text, CultureInfo.InvariantCulture) : vdef;

    public static string DicToJsonString(JsonElement jsonOb) => ConfigJson.Indented(jsonOb);

    /// <summary>Applies the first rule that this campaign would get, and answers with its text; empty for none.</summary>
    public string fetchConfig4Dev(string? campainCheck)
    {
        var found = "";
        if (campainCheck is not { Length: >= 2 } || values.GetValueOrDefault(AdRuleMaps.MainKey) is not { Length: > 0 } map)
            return found;

        ConfigJson.Try(AdRuleMaps.MainKey, () =>
        {
            foreach (var entry in ConfigJson.Parse(map).Members()
                .Where(entry => CampaignItem.Of(entry.Name).Any(item => item.Covers(campainCheck, boundary: ""))).Take(1))
            {
                Override(() => Ads.currConfig.mediaCampain = campainCheck);
                setConfigTest(entry.Value);
                found = DicToJsonString(entry.Value);
            }
        });
        return found;
    }

    public void setConfigTest(string jsonStringConfig)
    {
        if (jsonStringConfig != "")
            ConfigJson.Try("setConfigTest", () => setConfigTest(ConfigJson.Parse(jsonStringConfig).AsRecord()));
    }

    public void setConfigTest(JsonElement jsonObjectCf)
    {
        Override(() => ConfigJson.Try("setConfigTest", () => AdRuleMaps.ApplyToLive(jsonObjectCf)));
        Ads.configWithRegion(false);
    }

    /// <summary>Overrides the second track. Only a text that begins with a circle replaces its order.</summary>
    public void setAds2(int type, int lv, int deltaTime, string? stepFull2) => Override(() =>
    {
        var rules = Ads.currConfig;
        (rules.full2TypeShow, rules.full2LevelStart, rules.full2Deltatime) = (type, lv, deltaTime * 1000);
        if (stepFull2?.StartsWith("cir:", StringComparison.Ordinal) == true)
            rules.parSerStepFull2(rules.full2StepShow = stepFull2);
    });

    /// <summary>Brings back the rules from before the first override.</summary>
    public void cleartest()
    {
        if (!isTest)
            return;

        LiftOverrides();
        Ads.configWithRegion(false);
    }

    void Override(Action change)
    {
        obadsmem ??= (new ObjectAdsCf().BecomeSameAs(Ads.currConfig), Ads.isNewlogFirtOpen);
        overrides.Add(change);
        change();
    }

    void LiftOverrides()
    {
        if (obadsmem is not var (rules, firstOpenFormat))
            return;

        Ads.currConfig.BecomeSameAs(rules);
        Ads.isNewlogFirtOpen = firstOpenFormat;
        obadsmem = null;
        overrides.Clear();
    }
}
