/*
 * Brings up analytics, push and configuration from the services placed in its static slots, and
 * keeps the values that the rest of the game reads. OnEnabled parses the local values; OnStarted
 * then runs StartServices, which checks dependencies, opens analytics, registers for push and last
 * fetches the remote values. Both sets pass through parserConfig, which stores them in the shared
 * values field and hands them to the rule and switch parsers. The slots must be filled before
 * these steps run: without Analytics the start ends early.
 */
namespace Nookery.Game;

/// <summary>The one door to analytics, push messages and the configuration: it starts them in that order, once in each run.</summary>
public sealed partial class FIRhelper : Singleton<FIRhelper>
{
    IReadOnlyDictionary<string, string?> localValues = new Dictionary<string, string?>();
    IReadOnlyDictionary<string, string?> values = new Dictionary<string, string?>();
    string? parsedCountry;
    long t4tLoadrm;

    /// <summary>Raised once the configuration of this run is final.</summary>
    public static event Action? CBGetconfig;

    public static IAnalyticsService? Analytics { get; set; }

    /// <summary>A service that needs no start. It gets the game's events at once, but not those of the ad networks.</summary>
    public static IAnalyticsService? SecondAnalytics { get; set; }

    public static IPushService? Push { get; set; }

    public static IRemoteConfig? RemoteConfig { get; set; }

    public static bool isFetchConfig { get; private set; }

    public string gcm_id => Prefs.GetString("get_gcm_id");

    static long Now => GameHelper.CurrentTimeMilisReal();

    protected override void OnCreated()
    {
        base.OnCreated();
        LoadThresholds();
        SecondAnalytics?.LogEvent("Login", new Dictionary<string, object> { ["Login"] = 1L });
        checkOvertimePromoClick();
        ClearWaiting();
        t4tLoadrm = Now;
    }

    // Before anything has started, so that even the splash and the first frame of the game know the local files.
    protected override void OnEnabled()
    {
        // Once local values are held, enabling again does not parse them over a fetched set. They
        // are kept because fetchDataConfig fills gaps from them.
        if (localValues.Count == 0 && RemoteConfig is not null)
            parserConfig(localValues = RemoteConfig.ReadLocal());
    }

    protected override void OnStarted()
    {
        Trace("Start 0");
        hasStarted = true;
        CallAfter(Dice.Range(5, 15), checkCoty);
        checkUpdate();
        StartServices().Forget();
        requestPermissionNoti();
    }

    protected override void OnDestroyed()
    {
        // The service sits in a static slot and can outlive this object; handlers left on it would
        // be joined by a second pair at the next start.
        Push?.TokenReceived -= OnTokenReceived;
        Push?.MessageReceived -= OnMessageReceived;
    }

    public static async Task SetActivePushNotificationsForUser(bool active)
    {
        // Stored before the null check, so the choice is kept even without a push service and
        // StartServices applies it on a later start.
        Prefs.SetFlag("is_enable_push_notification", active);
        if (Push is null)
            return;

        await Push.SetSubscribed("/topics/all", active);
        DebugSystem.Log(active ? "Subscribed to notifications" : "Unsubscribed from notifications");
    }

    static void Trace(string line) => DebugSystem.Log("tesskit: fir " + line);

    static void OnTokenReceived(string token)
    {
        // Runs on the thread that raised the event; only the log line and the Prefs write wait for
        // the main thread.
        AppsFlyerHelperScript.Service?.SetUninstallToken(token);
        MainThread.Post(() =>
        {
            Trace("Token received");
            if (token != "")
                Prefs.SetString("get_gcm_id", token);
        });
    }

    static void OnMessageReceived(PushMessage message) => MainThread.Post(() => Trace("OnMessageReceived a new message"));

    static void LogInstallVersion()
    {
        if (Prefs.GetFlag("mem_log_ver_ins"))
            return;

        // Set before the comparison, so an installation is checked once: with install version 50
        // and verapp 51, nothing is logged now or later.
        Prefs.SetFlag("mem_log_ver_ins", true);
        if (SDKManager.Current?.verCodeInstall == AppConfig.verapp)
            logEvent($"ver_app_ins_{AppConfig.verapp}");
    }

    async Task StartServices()
    {
        // Null means that nothing is missing. No Analytics counts as a failed check, so push and
        // the fetch do not start either, isFetchConfig stays false and CBGetconfig is not raised.
        if ((Analytics is null ? "UnavailableOther" : await Analytics.CheckDependencies()) is { } status)
        {
            Log.Info("tesskit: fir Could not resolve all Firebase dependencies: " + status);
            return;
        }

        Trace("InitializeFirebase");
        var waiting = OpenAnalytics();
        Push?.TokenReceived += OnTokenReceived;
        Push?.MessageReceived += OnMessageReceived;
        Push?.Register();
        SetActivePushNotificationsForUser(Prefs.GetFlag("is_enable_push_notification", otherwise: true)).Forget();

        LogInstallVersion();
        logTime4Firebase("init", Now - t4tLoadrm);
        _logEvent("login");
        waiting.ForEach(Deliver);

        if (RemoteConfig is not null)
            await fetchDataConfig(RemoteConfig);
    }

    async Task fetchDataConfig(IRemoteConfig source)
    {
        var tStartFetch = Now;
        var fetched = await source.Fetch();

        Trace("Remote data loaded and ready for use");
        logTime4Firebase("init_fetch", Now - t4tLoadrm);
        logTime4Firebase("rm_fetch", Now - tStartFetch);

        // Fetched entries win and local ones fill the gaps: {a:2} over {a:1, b:3} gives {a:2,
        // b:3}. An empty fetch leaves the local rules as they were parsed.
        if (fetched.Count > 0)
            parserConfig(fetched.UnionBy(localValues, entry => entry.Key).ToDictionary());

        // The local value was known when the splash began, and a new player's is shorter than that on purpose.
        if (int.TryParse(fetched.GetValueOrDefault("time_splash_scr"), out var splashSeconds))
            SDKManager.Current?.updateTimeSplash(splashSeconds);

        // Set before the event, because FirConfigGet answers with its default while this is false.
        isFetchConfig = true;
        Log.Guard(CBGetconfig);
    }

    void parserConfig(IReadOnlyDictionary<string, string?> given)
    {
        // Must come first, since ParseAdRules and the parsers after it read this field.
        values = given;
        ParseAdRules();
        Array.ForEach(PromotionLists.Keys, key => key.Apply(values));
        SdkSwitches.parserCfGame(values);
        FIRParserOtherConfig.parserInGameConfig(values, runner: SDKManager.Current ?? (Component)this);
    }

    void ParseAdRules()
    {
        parsedCountry = GameHelper.Current?.countryCode;
        AdRuleMaps.Apply(values);
    }
}
