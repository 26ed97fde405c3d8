using System.Text.Json;

namespace Nookery.Game;

/// <summary>Starts the attribution service, keeps what it learns about the installation, and tells the ads of the campaign.</summary>
public sealed partial class AppsFlyerHelperScript : Singleton<AppsFlyerHelperScript>
{
    const string SourceKey = "mem_af_media_source";
    const string CampaignKey = "mem_af_media_campain";
    const string NotStored = "UnKnown";

    public bool isDebug;
    public bool getConversionData = true;

    // The short codes by which campaigns and selectors name a media source.
    static readonly Dictionary<string, string> dicMediaSource = new()
    {
        ["gg"] = "googleadwords_int",
        ["min"] = "mintegral_int",
        ["apl"] = "applovin_int",
        ["fb"] = "Facebook Ads",
        ["uni"] = "unityads_int",
        ["cpr"] = "af_cross_promotion",
        ["ir"] = "ironsource_int",
        ["tik1"] = "bytedanceglobal_int",
        ["ret"] = "restricted",
        ["asa"] = "Apple Search Ads",
        ["mvis"] = "mobvista_int",
        ["tik2"] = "tiktokglobal_int",
        ["tap"] = "tapjoy_int",
    };

    bool isStartAf;
    int isLogCon = 1;

    /// <summary>Raised with the data of the installation, or with false and the error.</summary>
    public static event Action<bool, string>? OnConversionDataDone;

    public static IAttributionService? Service { get; set; }

    /// <summary>The campaign has been reported in this run.</summary>
    public static bool isGetData { get; private set; }

    protected override void OnStarted()
    {
        Service?.Prepare(BuildSettings.Get(Setting.AttributionKey), BuildSettings.Get(Setting.AttributionApp),
            BuildSettings.Get(Setting.AttributionHost), isDebug);
        Service?.DeepLinkArrived += OnDeepLink;
        if (getConversionData)
        {
            Service?.ConversionDataArrived += onConversionDataSuccess;
            Service?.ConversionDataFailed += onConversionDataFail;
        }

        // The second leaves room for an answer about tracking consent, which starts the service too.
        CallAfter(1, checkStartAF);
    }

    protected override void OnDestroyed()
    {
        Service?.DeepLinkArrived -= OnDeepLink;
        Service?.ConversionDataArrived -= onConversionDataSuccess;
        Service?.ConversionDataFailed -= onConversionDataFail;
    }

    public void checkStartAF()
    {
        Trace("checkStartAF " + (isStartAf ? "is started" : "start"));
        if (!isStartAf)
            Service?.Start();

        isStartAf = true;
    }

    /// <summary>True when the player came by way of the media source with this code. The source is stored in small letters.</summary>
    public static bool checkSameSource(string? sortSource) => dicMediaSource.TryGetValue(sortSource ?? "", out var source)
        && SDKManager.Current?.mediaSource.EndsWith(source, StringComparison.OrdinalIgnoreCase) == true;

    /// <summary>Takes "code,source;code,source".</summary>
    public static void mapNewMediaSource(string data)
    {
        foreach (var entry in data.Split(';'))
        {
            if (entry.Split(',') is [not "" and var code, not "" and var source])
                dicMediaSource[code] = source;
        }
    }

    public void onConversionDataSuccess(string conversionData)
    {
        if (conversionData == "")
            return;

        var shell = SDKManager.Instance;
        var (oldSource, oldCampaign) = (Prefs.GetString(SourceKey, NotStored), Prefs.GetString(CampaignKey, NotStored));
        var data = Json.ReadOrWarn<Dictionary<string, JsonElement>>(conversionData, "The conversion data") ?? [];

        shell.mediaSource = Take("media_source", SourceKey, isNamed: true) ?? shell.mediaSource;
        shell.mediaCampain = Take("campaign", CampaignKey, isNamed: true) ?? shell.mediaCampain;
        shell.afAdset = Take("af_adset", "mem_af_adset") ?? shell.afAdset;
        shell.afAd = Take("af_ad", "mem_af_ad") ?? shell.afAd;
        shell.afAdId = Take("af_ad_id", "mem_af_ad_id") ?? shell.afAdId;

        if (!checkSameSource("ir"))
            AdsHelper.Instance.statusLogicIron = 0;
        if (isLogCon-- > 0)
        {
            var texts = data.ToDictionary(entry => entry.Key, entry => $"{entry.Value}");
            LogEventApi.Instance().LogEvent(MyEventLog.AdsMaxConversionData, Json.Write(texts));
        }

        var hasChanged = LogNews("af_source_", SourceKey, oldSource, shell.mediaSource.Replace(' ', '_'))
            | LogNews("af_cam_", CampaignKey, oldCampaign, shell.mediaCampain);
        isGetData = true;
        AdsHelper.Instance.checkCampain(hasChanged, shell.mediaCampain);
        Trace($"mediaSource={shell.mediaSource}, meiaCampain={shell.mediaCampain}");
        OnConversionDataDone?.Invoke(true, conversionData);

        string? Take(string name, string pref, bool isNamed = false)
        {
            if (data.GetValueOrDefault(name) is not { ValueKind: JsonValueKind.String } value)
                return null;

            var text = value.GetString()!.ToLowerInvariant();
            if (isNamed && text.Contains("unknown"))
                return null;

            Prefs.SetString(pref, text);
            return text;
        }

        static bool LogNews(string prefix, string pref, string before, string name)
        {
            var isNew = Prefs.GetString(pref, NotStored) != before && name.Length > 3;
            if (isNew)
                FIRhelper.logEvent(prefix + Cut(name, 25));
            return isNew;
        }
    }

    public void onConversionDataFail(string error)
    {
        Trace("didReceiveConversionDataWithError " + error);
        OnConversionDataDone?.Invoke(false, error);
    }

    public void OnDeepLink(IReadOnlyDictionary<string, string>? link)
    {
        if (link?.GetValueOrDefault("deep_link_value") is { Length: >= 4 } campaign && TakeCampaign(campaign))
            FIRhelper.logEvent(Cut("af_depl_" + campaign, 38));
    }

    /// <summary>For developers: a moment later the installation counts as won by a made-up campaign. No event tells of it.</summary>
    public static IEnumerator<Wait> PretendCampaign()
    {
        yield return Wait.Seconds(0.04f);
        TakeCampaign("iap_any_apl_D7_abc_xyzmn");
    }

    // The third part of a campaign's name is the code of its media source. True for another campaign than the stored one.
    static bool TakeCampaign(string campaign)
    {
        var shell = SDKManager.Instance;
        if (campaign.ToLowerInvariant().Split('_') is [_, _, { Length: >= 2 } code, ..] && dicMediaSource.TryGetValue(code, out var source))
            shell.mediaSource = source;

        var isNew = Prefs.GetString(CampaignKey, NotStored) != campaign;
        Prefs.SetString(CampaignKey, shell.mediaCampain = campaign);
        Prefs.SetString(SourceKey, shell.mediaSource);

        AdsHelper.Instance.checkCampain(isNew, campaign);
        isGetData = true;
        return isNew;
    }

    static string Cut(string text, int longest) => text[..Math.Min(text.Length, longest)];

    static void Trace(string line) => DebugSystem.Log("tesskit: AF " + line);
}
