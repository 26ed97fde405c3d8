/*
 * Turns game events into JSON posts and keeps each in an EventQueue until a reply with status 1
 * accepts it. The typed log methods build a body for LogEvent, which queues it with its full
 * address and hands it to Send. Once an event is accepted, Send removes it and calls pushMemLog,
 * which sends the next waiting one, so one success drains the queue step by step. A failed or
 * refused event stays queued, and the chain stops there until another event is accepted or
 * pushMemLog is called.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using static Nookery.Game.PrefsOf<Nookery.Game.LogEventApi>;

namespace Nookery.Game;

/// <summary>The client of the backend's own event log. An event is queued until it is accepted; with no address none is made.</summary>
public sealed class LogEventApi
{
    const string Platform = "ANDROID";

    static LogEventApi? instance;

    readonly EventQueue queue = new();
    /// <summary>
    /// True from the start of a resend until its answer, so that two drains cannot run side by
    /// side.
    /// </summary>
    bool isDraining;

    [Pref("mem_flag_log", true)] static bool IsSwitchedOn => Flag();
    [Pref("gameResCountAds", 1)] static int NextAdNumber { get => Int(); set => Store(value); }

    /// <summary>
    /// A stored address goes before the build's own. The trailing slash is cut because LogEvent
    /// adds one before the event's name.
    /// </summary>
    static string BaseAddress => Prefs.GetString("mem_url_log", BuildSettings.Get(Setting.LogAddress) ?? "").TrimEnd('/');
    static string Country => GameHelper.Current?.countryCode ?? "";

    public static LogEventApi Instance() => instance ??= new();

    public void logLogin() => LogEvent(MyEventLog.login, new() { ["country"] = Country });

    public void logLevel(int lv, string gameMode, TypeDif typeDif, LevelPassStatus passLevelStatus, int dua, string where) =>
        LogEvent(MyEventLog.logLevel, new()
        {
            ["level"] = lv,
            ["mode"] = gameMode,
            ["levelDifficulty"] = $"{typeDif}",
            ["duration"] = $"{dua}",
            ["passLevelStatus"] = $"{passLevelStatus}",
            ["where"] = where,
        });

    /// <summary>The store's token is never sent.</summary>
    public void logInApp(string productId, string transactionId, string purchaseToken, string currencyCode, float price, string where) =>
        LogEvent(MyEventLog.logInApp, new()
        {
            ["level"] = GameRes.LevelCommon(),
            ["productId"] = productId,
            ["transactionId"] = transactionId,
            ["purchaseToken"] = "purchaseToken",
            ["currencyCode"] = currencyCode,
            ["price"] = float.IsFinite(price) ? price : 0,
            ["where"] = where,
        });

    public void logResource(int lv, string flowtype, string itemtype, int itemid, string currency, int amount, int vaB, int vaA,
        string des) => LogEvent(MyEventLog.logResource, new()
        {
            ["level"] = lv,
            ["flowType"] = flowtype,
            ["itemType"] = itemtype,
            ["itemId"] = itemid,
            ["currency"] = currency,
            ["amount"] = amount,
            ["valueBefore"] = vaB,
            ["valueAfter"] = vaA,
            ["dictionaryDetail"] = des,
        });

    public void logSessionMode(int lv, string mode, long startTime, long endTime, int duration) => LogEvent(MyEventLog.logSessionMode,
        new() { ["level"] = lv, ["mode"] = mode, ["startTime"] = startTime, ["endTime"] = endTime, ["duration"] = duration });

    /// <summary>
    /// The counter moves when the body is built, before LogEvent decides whether to queue it: a
    /// stored 7 goes out as 7 and leaves 8, even if the event is then dropped.
    /// </summary>
    public void LogAds(AdsTypeLog typeLog, string where) => LogEvent(MyEventLog.logAd,
        new() { ["level"] = GameRes.LevelCommon(), ["typeAd"] = $"{typeLog}", ["where"] = where, ["count"] = NextAdNumber++ });

    /// <summary>The body must come from the JSON writer. <paramref name="isFoceLog"/> changes nothing.</summary>
    public void LogEvent(MyEventLog eventLog, string jsonData, bool isFoceLog = false)
    {
        // Queued before it is sent, so that the end of the game cannot lose it.
        if (BaseAddress != "" && IsSwitchedOn)
            Send(queue.saveLog($"{BaseAddress}/{eventLog}?{getbaseParam()}", jsonData));
    }

    /// <summary>Sends the queue again, one event at a time, for as long as the server accepts them.</summary>
    public void pushMemLog()
    {
        if (isDraining || BaseAddress == "" || queue.Waiting is not { } entry)
            return;

        isDraining = true;
        // Waiting picks the lowest count, so a refused event falls behind those tried less often.
        // The count is also saved, as the queue uses it to expire old entries when it reads the
        // file.
        entry.tryCount++;
        queue.saveListLog();
        Send(entry, answered: () => isDraining = false);
    }

    static string getbaseParam()
    {
        // An advertising id of two characters or fewer, or none, gives way to the device's id.
        var device = GameHelper.Current?.AdsIdentify is { Length: > 2 } advertisingId ? advertisingId : Helper.DeviceId;
        return $"gameid={AppConfig.gameID}&deviceid={Uri.EscapeDataString(device)}&version={AppConfig.verapp}&platform={Platform}"
            + $"&country={Uri.EscapeDataString(Country)}&createTime={GameHelper.CurrentTimeMilisReal() / 1000}";
    }

    static bool Accepts(string reply)
    {
        try
        {
            // An empty record, another status or a reply that is not JSON counts as a refusal,
            // which keeps the event queued.
            return Json.Read<ApiResultOb>(reply)?.status == 1;
        }
        catch (JsonException)
        {
            return false;
        }
    }

    void LogEvent(MyEventLog eventLog, JsonObject body) => LogEvent(eventLog, Json.Write(body));

    void Send(EventQueue.ObjectLog entry, Action? answered = null)
    {
        entry.IsSending = true;
        ApiManager.Instance.postRequest(entry.url, entry.jsonData, (isOk, reply) =>
        {
            entry.IsSending = false;
            // Both flags are cleared before the outcome is looked at. Otherwise a refusal would
            // block the entry for good, and pushMemLog below would stop at its isDraining check.
            answered?.Invoke();
            if (!isOk || !Accepts(reply))
                return;

            // Removed before the next push, or Waiting could pick the accepted event again.
            queue.Remove(entry);
            pushMemLog();
        });
    }
}
