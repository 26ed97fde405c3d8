using System.Text.Json;

namespace Nookery.Game;

/// <summary>Posts events to the event-collection service in batches, and keeps each in prefs until the service has it.</summary>
public sealed class LogTallybox : ILogEvent
{
    /// <summary>Beyond so many waiting events the oldest are dropped.</summary>
    public const int Bound = 500;

    const string CacheKey = "logs_cache";
    const string BatchKeyStart = "logs_batch_";

    readonly List<ObjectLog> listObjectLog = [];

    // Batches that are back in the list: their keys go only when the list has been stored.
    readonly List<string> returnedBatches = [];

    int batches;
    bool isLoaded;
    bool hasChanged;

    public static bool CF_EnableLogTallybox
    {
        get => Prefs.GetFlag("cf_enable_log_tally_box", otherwise: true);
        set => Prefs.SetFlag("cf_enable_log_tally_box", value);
    }

    public bool EnableLog => CF_EnableLogTallybox && BaseAddress is not null && XAPIKEY is not null;

    static string? BaseAddress => BuildSettings.Get(Setting.EventsAddress);

    static string? XAPIKEY => BuildSettings.Get(Setting.EventsKey);

    public void Initialized()
    {
        returnedBatches.AddRange(Prefs.Keys.Where(key => key.StartsWith(BatchKeyStart, StringComparison.Ordinal)).Order());
        listObjectLog.InsertRange(0, returnedBatches.Append(CacheKey).SelectMany(Stored));
        hasChanged |= returnedBatches.Count > 0;
        isLoaded = true;
        SaveLogObjs();
    }

    public void AddLogCache(ObjectLog record)
    {
        if (EnableLog)
            AddLogCache([record]);
    }

    public void LogData()
    {
        if (EnableLog && listObjectLog.Count > 0)
            PostRequest().Forget();
    }

    public void SaveLogObjs()
    {
        if (!hasChanged || !isLoaded)
            return;

        hasChanged = false;
        DropOldest();
        Prefs.SetString(CacheKey, Written(listObjectLog));
        returnedBatches.ForEach(Prefs.Delete);
        returnedBatches.Clear();
    }

    static List<ObjectLog> Stored(string key) =>
        Json.ReadOrWarn<List<ObjectLog>>(Prefs.GetString(key), key)?.FindAll(record => record is { log.Count: > 0 }) ?? [];

    static string Written<T>(T value) => JsonSerializer.Serialize(value, LogEventManager.jsonSetting);

    void AddLogCache(List<ObjectLog> records)
    {
        listObjectLog.AddRange(records);
        DropOldest();
        hasChanged = true;
    }

    // A failed batch waits behind newer events, so the place in the list does not tell the age.
    void DropOldest()
    {
        if (listObjectLog.Count <= Bound)
            return;

        var oldest = listObjectLog.OrderBy(TimeOf).Take(listObjectLog.Count - Bound).ToHashSet();
        listObjectLog.RemoveAll(oldest.Contains);
    }

    static long TimeOf(ObjectLog record) => long.TryParse($"{record.log.GetValueOrDefault("_ts")}", out var time) ? time : 0;

    async Task PostRequest()
    {
        List<ObjectLog> batch = [.. listObjectLog];
        var key = $"{BatchKeyStart}{batches++:000000}";
        Prefs.SetString(key, Written(batch));
        listObjectLog.Clear();
        hasChanged = true;

        var body = string.Join('\n', batch.Select(record => Written(record.log)));
        DebugSystem.Log(() => "tallybox: " + body);
        var answer = await Web.Send(new(BaseAddress!.TrimEnd('/') + "/push", body, XAPIKEY));

        if (answer.Error is null)
        {
            DebugSystem.Log(() => "Tallyboxs Success: " + body);
            Prefs.Delete(key);
            return;
        }

        Log.Error("Tallyboxs Request failed: " + answer.Error);
        returnedBatches.Add(key);
        AddLogCache(batch);
    }
}
