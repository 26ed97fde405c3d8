using System.Globalization;

namespace Nookery.Game;

// Events may be logged from any thread and at any time; they wait until the service is ready.
public sealed partial class FIRhelper
{
    /// <summary>Beyond so many waiting entries the oldest are dropped.</summary>
    public const int WaitingBound = 500;

    static readonly Lock waitLock = new();
    static readonly List<QueueLogFir> listWaitLog = [];
    static bool isAnalyticsReady;

    public static void logEvent(string eventName, Dictionary<string, object?>? dicParams = null)
    {
        _logEvent(eventName, dicParams);
        SecondAnalytics?.LogEvent(eventName, DicParamsToParams(dicParams));
    }

    /// <summary>What an ad network reports about its loads and shows.</summary>
    public static void logAdEvent(string eventName, Dictionary<string, object?>? dicParams = null) => _logEvent(eventName, dicParams);

    /// <summary>For hunting a fault in the field: logged only while the configuration asks for it.</summary>
    public static void logEvent4CheckErr(string eventName)
    {
        if (Prefs.GetInt("flag_log_4check_err") == 101)
            _logEvent(eventName);
    }

    public static void setUserProperty(string name, string property) => DeliverOrKeep(new(name, property, memParams: null));

    /// <summary>Logs a duration in milliseconds by the second that it falls in, from the first to the tenth.</summary>
    public static void logTime4Firebase(string key, long dt) => logEvent($"fir_{key}_{Math.Clamp((dt + 999) / 1000, 1, 10)}");

    static void _logEvent(string eventName, Dictionary<string, object?>? eventParams = null) =>
        DeliverOrKeep(new(eventName, extral: null, DicParamsToParams(eventParams)));

    static Dictionary<string, object>? DicParamsToParams(Dictionary<string, object?>? dicParams) => dicParams is { Count: > 0 }
        ? dicParams.ToDictionary(entry => entry.Key, object (entry) => entry.Value switch
        {
            float number => (double)number,
            int number => (long)number,
            double or long => entry.Value,
            _ => Convert.ToString(entry.Value, CultureInfo.InvariantCulture) ?? "",
        })
        : null;

    static void DeliverOrKeep(QueueLogFir entry)
    {
        lock (waitLock)
        {
            if (!isAnalyticsReady)
            {
                if (listWaitLog.Count == WaitingBound)
                    listWaitLog.RemoveAt(0);

                listWaitLog.Add(entry);
                return;
            }
        }

        Deliver(entry);
    }

    static void Deliver(QueueLogFir entry)
    {
        if (entry.extral is not null)
        {
            Analytics?.SetUserProperty(entry.eventName, entry.extral);
            return;
        }

        Trace("log event=" + entry.eventName);
        Analytics?.LogEvent(entry.eventName, entry.memParams);
    }

    static void ClearWaiting()
    {
        lock (waitLock)
        {
            isAnalyticsReady = false;
            listWaitLog.Clear();
        }
    }

    /// <summary>Lets events through from now on, and hands over those that have waited.</summary>
    static List<QueueLogFir> OpenAnalytics()
    {
        lock (waitLock)
        {
            List<QueueLogFir> waiting = [.. listWaitLog];
            listWaitLog.Clear();
            isAnalyticsReady = true;
            return waiting;
        }
    }

    /// <summary>An event, or with <c>extral</c> the value of a user property.</summary>
    sealed record QueueLogFir(string eventName, string? extral, Dictionary<string, object>? memParams);
}
