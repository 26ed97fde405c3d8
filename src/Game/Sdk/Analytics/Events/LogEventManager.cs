/*
 * Collects events and passes them to the sinks, which store and upload them. LogEvent builds one
 * record from the provider's fields, the event's parameters and CommonFields, gives it to the
 * sinks and asks for an upload. LogData starts an upload only once OnStarted has run, and
 * UploadIfOnline checks the connection before it lets the sinks send. The lifecycle methods save
 * the sinks at the end of each frame, on pausing, on quitting and on destruction, and decide when
 * a new session begins.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Nookery.Game;

/// <summary>Gives the fields that every event begins with.</summary>
public delegate Dictionary<string, object?> ProvidePropertiesDelegate();

/// <summary>The pipeline of the game's events: it adds the common fields, hands each event to the sinks and lets them upload.</summary>
public sealed partial class LogEventManager : Singleton<LogEventManager>
{
    bool isReady;
    bool isProbing;

    /// <summary>
    /// If several handlers subscribe, Invoke returns only the last one's dictionary.
    /// </summary>
    public static event ProvidePropertiesDelegate? OnProvideProperties;

    /// <summary>
    /// Allows NaN and the infinities to be written as text, where the serializer would otherwise
    /// throw.
    /// </summary>
    public static JsonSerializerOptions jsonSetting =>
        field ??= new(Json.Options) { NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals };

    public List<ILogEvent> logEvents { get; } = [new LogTallybox()];

    bool HasOpenSink => logEvents.Exists(sink => sink.EnableLog);

    protected override void OnCreated()
    {
        base.OnCreated();
        SetABTestKey(Prefs.GetString(ABTestKeysPref));

        // Must be read before the time is set below, or no launch would count as the first.
        isFirstOpen = FirstTimeJoinGame == 0;
        if (isFirstOpen)
            FirstTimeJoinGame = Now;
    }

    protected override void OnStarted()
    {
        // The order matters: sinks take up earlier events before new ones arrive, the session and
        // day are set before the first event reports them, and isReady must be true for that event
        // to start an upload.
        logEvents.ForEach(sink => sink.Initialized());
        ResetSession();
        isReady = true;
        CheckNewDay();

        if (isFirstOpen)
            LogEvent("first_open");
        LogEvent("session_start");
        WatchDays(true);
    }

    protected override void OnLateFrame() => SaveSinks();

    protected override void OnPaused()
    {
        // Restarts the clock that OnResumed compares with SessionGap.
        sessionStartTime = Now;
        OnFocus(false);
        SaveSinks();
    }

    protected override void OnResumed()
    {
        // Resuming before OnStarted would open a session that OnStarted then opens again.
        if (!isReady)
            return;

        CheckNewDay();
        // Thirty-one minutes away begin a new session; exactly thirty continue the old one.
        if (Now - sessionStartTime > SessionGap)
        {
            ResetSession();
            LogEvent("session_start");
        }

        WatchDays(true);
    }

    protected override void OnFocus(bool hasFocus)
    {
        if (!hasFocus)
            LogData();

        WatchDays(hasFocus);
    }

    protected override void OnDestroyed() => SaveSinks();

    protected override void OnQuit() => SaveSinks();

    public void LogEvent(string eventName, Dictionary<string, object?>? parameters = null)
    {
        if (!HasOpenSink)
            return;

        var record = BuildObjectLog(eventName, parameters);
        // The sinks receive the same record object, so a change made by one would show in the
        // others. Events logged before OnStarted are handed over too and wait for a later upload.
        logEvents.ForEach(sink => sink.AddLogCache(record));
        LogData();
    }

    public void LogAdsShow(string? position, string? ad_format, string? ad_platform, string? ad_network, int is_show, string? reason,
        float duration)
    {
        // These formats are not reported as shown, and neither is "full" once ads are removed.
        // Their revenue, loads and clicks still are.
        if (ad_format is "banner" or "cl" or "rect" or "native" || (ad_format == "full" && AdsHelper.isRemoveAds()))
            return;

        LogEvent("ad_show", new(AdShown(position, ad_format, ad_network, ad_platform))
        {
            ["is_show"] = is_show,
            ["reason"] = reason,
            ["duration"] = duration,
        });
    }

    public void LogAdsRevenue(string? ad_format, string? position, string? ad_network, string? ad_platform, double ad_value) =>
        LogEvent("ad_revenue", new(AdShown(position, ad_format, ad_network, ad_platform)) { ["value"] = ad_value });

    public void LogAdLoad(string? ad_format, string? ad_platform, string? ad_network, string? position, bool is_load, float load_time) =>
        LogEvent("ad_load", new(AdAsked(ad_format, ad_platform, ad_network, position))
        {
            ["load_time"] = load_time,
            ["is_load"] = is_load ? 1 : 0,
        });

    public void LogAdClick(string? ad_format, string? ad_platform, string? ad_network, string? position) =>
        LogEvent("ad_click", AdAsked(ad_format, ad_platform, ad_network, position));

    static Dictionary<string, object?> AdShown(string? position, string? format, string? network, string? platform) =>
        OrNone(("position", position), ("ad_format", format), ("ad_network", network), ("ad_platform", platform));

    static Dictionary<string, object?> AdAsked(string? format, string? platform, string? network, string? position) =>
        OrNone(("ad_format", format), ("ad_platform", platform), ("ad_network", network), ("position", position));

    /// <summary>
    /// A missing text becomes "none", so the key is there in each ad event. The keys must differ,
    /// or ToDictionary throws.
    /// </summary>
    static Dictionary<string, object?> OrNone(params (string Key, string? Text)[] texts) =>
        texts.ToDictionary(entry => entry.Key, object? (entry) => string.IsNullOrEmpty(entry.Text) ? "none" : entry.Text);

    static ObjectLog BuildObjectLog(string eventName, Dictionary<string, object?>? parameters)
    {
        // Copies the provider's dictionary and, below, the parameters, so the caller can reuse its
        // own without changing a record that is waiting.
        var log = new Dictionary<string, object?>(OnProvideProperties?.Invoke() ?? []);
        if (parameters is not null)
            log["eventData"] = new Dictionary<string, object?>(parameters);

        foreach (var (key, value) in CommonFields.OfPipeline(eventName))
            log.TryAdd(key, value);

        return new() { log = log };
    }

    void SaveSinks()
    {
        foreach (var sink in logEvents)
            sink.SaveLogObjs();
    }

    // A probe that is under way uploads whatever has gathered when it returns, so one at a time is enough.
    void LogData()
    {
        if (isReady && !isProbing && HasOpenSink)
            UploadIfOnline().Forget();
    }

    async Task UploadIfOnline()
    {
        // Set before the first await, so a LogData call made meanwhile returns at once.
        isProbing = true;
        // With a probe address configured, only an answer without error counts as online;
        // otherwise the device's own report decides.
        var isOnline = BuildSettings.Get(Setting.ProbeAddress) is { } probe
            ? await Web.Send(new(probe, TimeoutSeconds: 10)) is { Error: null }
            : Device.Current.Reachability != Reachability.None;
        isProbing = false;

        // The manager may have been destroyed during the await. When offline, the events stay with
        // the sinks until the next event or loss of focus tries again.
        if (isOnline && this.Exists())
            logEvents.ForEach(sink => sink.LogData());
    }
}
