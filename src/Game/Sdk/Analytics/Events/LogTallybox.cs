using System.Text.Json;

namespace Nookery.Game;

/// <summary>Posts events to the event-collection service in batches, and keeps each in prefs until the service has it.</summary>
public sealed class LogTallybox : ILogEvent
{
    /// <summary>So many events are posted and stored together at most.</summary>
    public const int BatchSize = 50;

    /// <summary>Beyond so many waiting events the oldest batch is dropped.</summary>
    public const int Bound = 500;

    /// <summary>How long the service is left alone after a failure.</summary>
    public const float PauseSeconds = 60;

    const string CacheKey = "logs_cache";
    const string BatchKeyStart = "logs_batch_";

    // The newest events, which are in no batch yet.
    readonly List<ObjectLog> listObjectLog = [];
    readonly List<Batch> waiting = [];

    int batches;
    double pauseEnds;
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
        var left = Prefs.Keys.Where(key => key.StartsWith(BatchKeyStart, StringComparison.Ordinal)).Order().ToList();
        listObjectLog.InsertRange(0, left.Append(CacheKey).SelectMany(Stored));
        left.ForEach(Prefs.Delete);
        hasChanged |= listObjectLog.Count > 0;
        isLoaded = true;
        SaveLogObjs();
    }

    public void AddLogCache(ObjectLog record)
    {
        if (!EnableLog)
            return;

        listObjectLog.Add(record);
        hasChanged = true;
    }

    /// <summary>Posts one batch, the newest events first; each success brings the next.</summary>
    public void LogData()
    {
        if (!EnableLog || Time.Real < pauseEnds)
            return;

        if (listObjectLog.Count > 0)
            waiting.Insert(0, CutBatch());
        if (waiting is not [var next, ..])
            return;

        waiting.RemoveAt(0);
        PostRequest(next).Forget();
    }

    public void SaveLogObjs()
    {
        if (!hasChanged || !isLoaded)
            return;

        // A full batch is stored once and for all, so that each new event writes only a few others anew.
        while (listObjectLog.Count >= BatchSize)
            waiting.Add(CutBatch());

        while (waiting.Sum(batch => batch.Records.Count) + listObjectLog.Count > Bound && waiting.MinBy(TimeOf) is { } oldest)
        {
            waiting.Remove(oldest);
            Prefs.Delete(oldest.Key);
        }

        hasChanged = false;
        Prefs.SetString(CacheKey, Written(listObjectLog));
    }

    static List<ObjectLog> Stored(string key) =>
        Json.ReadOrWarn<List<ObjectLog>>(Prefs.GetString(key), key)?.FindAll(record => record is { log.Count: > 0 }) ?? [];

    static string Written<T>(T value) => JsonSerializer.Serialize(value, LogEventManager.jsonSetting);

    static long TimeOf(Batch batch) => long.TryParse($"{batch.Records[0].log.GetValueOrDefault("_ts")}", out var time) ? time : 0;

    Batch CutBatch()
    {
        var batch = Keep([.. listObjectLog.Take(BatchSize)]);
        listObjectLog.RemoveRange(0, batch.Records.Count);
        hasChanged = true;
        return batch;
    }

    Batch Keep(IReadOnlyList<ObjectLog> records)
    {
        var batch = new Batch($"{BatchKeyStart}{batches++:000000}", records);
        Prefs.SetString(batch.Key, Written(records));
        return batch;
    }

    async Task PostRequest(Batch batch)
    {
        var body = string.Join('\n', batch.Records.Select(record => Written(record.log)));
        DebugSystem.Log(() => "tallybox: " + body);
        var answer = await Web.Send(new(BaseAddress!.TrimEnd('/') + "/push", body, XAPIKEY));

        if (answer.Error is null)
        {
            DebugSystem.Log(() => "Tallyboxs Success: " + body);
            Prefs.Delete(batch.Key);
            LogData();
            return;
        }

        Log.Error("Tallyboxs Request failed: " + answer.Error);
        var isRefused = answer.Status is 400 or 413 or 422;
        if (!isRefused)
            pauseEnds = Time.Real + PauseSeconds;

        if (isRefused || answer.Status == 500)
            Split(batch, isRefused);
        else
            waiting.Add(batch);
        LogData();
    }

    // A single event may be what the service does not take. The halves go on by themselves, until that one is alone.
    void Split(Batch batch, bool isRefused)
    {
        Prefs.Delete(batch.Key);
        if (isRefused && batch.Records.Count == 1)
            Log.Warning($"Tallyboxs drops the refused event {batch.Records[0].log.GetValueOrDefault("eventName")}.");
        else
            waiting.AddRange(batch.Records.Chunk((batch.Records.Count + 1) / 2).Select(Keep));
    }

    /// <summary>Events that are posted together, and the pref that keeps them until the service has them.</summary>
    sealed record Batch(string Key, IReadOnlyList<ObjectLog> Records);
}
