using System.Globalization;
using System.Text;

namespace Nookery.Game;

/// <summary>The events that the log's server has not accepted yet, oldest first, in memory and as the lines of a file.</summary>
public sealed class EventQueue
{
    public const string FileName = "log.dat";
    public const int MostEntries = 1000;

    const string Separator = ";s;";
    const int TriesBeforeExpiry = 4;
    const long ExpiryMilliseconds = 3 * TimeSpan.MillisecondsPerDay;
    const float SecondsToWrite = 1;

    readonly List<ObjectLog> listQueueLog = [];
    Routine? writing;

    public EventQueue() => Guarded(readLog);

    /// <summary>
    /// The next event to send again: the oldest that is not on its way, but those that the server keeps refusing come last.
    /// </summary>
    public ObjectLog? Waiting => listQueueLog.Where(entry => !entry.IsSending).MinBy(entry => entry.tryCount);

    static string FilePath => DataFolder.PathOf(FileName);

    public ObjectLog saveLog(string url, string jsonData)
    {
        var entry = new ObjectLog(GameHelper.CurrentTimeMilisReal(), url, jsonData);
        listQueueLog.Add(entry);
        Guarded(() => File.AppendAllText(FilePath, entry.Line));
        if (DropOldest())
            saveListLog();

        return entry;
    }

    public void Remove(ObjectLog entry)
    {
        listQueueLog.Remove(entry);
        saveListLog();
    }

    /// <summary>
    /// Brings the file up to date within a second: while a long queue drains, a write for each event would cost each time a frame.
    /// A game that ends in between sends some events twice.
    /// </summary>
    public void saveListLog()
    {
        if (listQueueLog.Count == 0)
            Write();
        else if (writing is not { IsRunning: true })
            writing = ApiManager.Instance.CallAfter(SecondsToWrite, Write);
    }

    static void Guarded(Action fileWork)
    {
        try
        {
            fileWork();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning("tesskit: ex=" + error.Message);
        }
    }

    void Write() => Guarded(() =>
    {
        if (listQueueLog.Count == 0)
            File.Delete(FilePath);
        else
            DataFolder.Replace(FilePath, Encoding.UTF8.GetBytes(string.Concat(listQueueLog.Select(entry => entry.Line))));
    });

    void readLog()
    {
        if (!File.Exists(FilePath))
            return;

        // What follows the last line break was cut short by a crash.
        var lines = File.ReadAllText(FilePath).Split('\n');
        var expiry = GameHelper.CurrentTimeMilisReal() - ExpiryMilliseconds;
        foreach (var line in lines[..^1])
        {
            if (ObjectLog.Read(line.TrimEnd('\r')) is not { } entry)
                Log.Warning($"tesskit: ex=A line of {FileName} is damaged.");
            else if (entry.tryCount < TriesBeforeExpiry || entry.logId >= expiry)
                listQueueLog.Add(entry);
        }

        if (DropOldest() || lines[^1] != "")
            Write();
    }

    bool DropOldest()
    {
        var surplus = Math.Max(listQueueLog.Count - MostEntries, 0);
        listQueueLog.RemoveRange(0, surplus);
        return surplus > 0;
    }

    /// <summary>One event as it was first sent, and how often it has been sent again. Its id is the time at which it was queued.</summary>
    public sealed class ObjectLog(long logId, string url, string jsonData)
    {
        public readonly long logId = logId;
        public readonly string url = url;
        public readonly string jsonData = jsonData;
        public int tryCount;

        public bool IsSending { get; set; }

        internal string Line => string.Join(Separator, logId, tryCount, url, jsonData).Replace('\r', ' ').Replace('\n', ' ') + '\n';

        internal static ObjectLog? Read(string line) => line.Split(Separator, 4) is [var time, var tries, var url, var body]
            && long.TryParse(time, CultureInfo.InvariantCulture, out var logId)
            && int.TryParse(tries, CultureInfo.InvariantCulture, out var tryCount)
            && Uri.TryCreate(url, UriKind.Absolute, out _) && ProtobufUtils.IsValid(body)
                ? new(logId, url, body) { tryCount = tryCount }
                : null;
    }
}
