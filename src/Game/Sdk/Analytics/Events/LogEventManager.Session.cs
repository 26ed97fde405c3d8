/*
 * Keeps the player's history that CommonFields puts into events. First launch, session number and
 * active days live in prefs and outlast a run; the session id and its clock live in memory. The
 * lifecycle methods of the other part call ResetSession and CheckNewDay, and WatchDays repeats the
 * day check while the game has focus.
 */
namespace Nookery.Game;

// What events say about the player's history: sessions, days and test groups.
public sealed partial class LogEventManager
{
    public const string ABTestKeysPref = "cf_log_ab_test_key";

    /// <summary>
    /// In milliseconds, 1,800,000.
    /// </summary>
    const long SessionGap = 30 * TimeSpan.MillisecondsPerMinute;

    /// <summary>
    /// Decided in OnCreated before the first launch is recorded, and used in OnStarted.
    /// </summary>
    bool isFirstOpen;
    /// <summary>
    /// Set again on pausing, so on resuming it measures the time away, not the session's length.
    /// </summary>
    long sessionStartTime;
    Routine? checkDayRunTime;

    public static string[]? ABTestKeys { get; private set; }

    public static string? SessionID { get; private set; }

    public static int SessionNumber => Prefs.GetInt("log_session_number");

    public static string User_ID => Prefs.RandomId("log_user_id");

    public static long FirstTimeJoinGame
    {
        get => Prefs.GetLong("log_first_time_join_game");
        private set => Prefs.SetLong("log_first_time_join_game", value);
    }

    public static int InstallDay => CommonFields.DayOf(FirstTimeJoinGame == 0 ? Now : FirstTimeJoinGame);

    /// <summary>
    /// Counts full spans of 24 hours, not calendar days: 23 hours give 0, 25 give 1.
    /// </summary>
    public static int RetentionDay => FirstTimeJoinGame == 0 ? 0 : (int)((Now - FirstTimeJoinGame) / TimeSpan.MillisecondsPerDay);

    /// <summary>
    /// Starts at -1 so that the first day counted becomes 0.
    /// </summary>
    public static int ActiveDay => Prefs.GetInt("active_day", -1);

    public static int IsAllowTracking => Prefs.GetInt("user_allow_track_ads");

    public static string GetConnectionType => Device.Current.Reachability switch
    {
        Reachability.None => "offline",
        Reachability.Mobile => "mobile_data",
        Reachability.Other => "wifi",
        _ => "unknown",
    };

    static long Now => GameHelper.CurrentTimeMilisReal();

    /// <summary>Takes the names of the running tests as a JSON array.</summary>
    public static void SetABTestKey(string? text)
    {
        if (string.IsNullOrEmpty(text))
            return;

        ABTestKeys = Json.ReadOrWarn<string[]>(text, ABTestKeysPref)?.OfType<string>().ToArray();
        // Only a text that could be read is kept for OnCreated to load in the next run.
        if (ABTestKeys is not null)
            Prefs.SetString(ABTestKeysPref, text);
    }

    /// <summary>The pref of the player's group in a test. The prefix keeps a test's name from reaching any other pref.</summary>
    public static string ABGroupPref(string test) => "ab_group_" + test;

    public static string GetLogABTest()
    {
        // Groups "b" and "default" give "b"; if none is left, the result is "default".
        var groups = (ABTestKeys ?? []).Select(test => Prefs.GetString(ABGroupPref(test))).Where(group => group is not ("" or "default"));
        return string.Join(',', groups.DefaultIfEmpty("default"));
    }

    static void CheckNewDay()
    {
        if (!TimeHelper.IsNewDay(Prefs.GetLong("log_last_day_login")))
            return;

        Prefs.SetLong("log_last_day_login", Now);
        Prefs.SetInt("active_day", ActiveDay + 1);
    }

    void ResetSession()
    {
        sessionStartTime = Now;
        SessionID = $"{User_ID}:{Now}";
        Prefs.SetInt("log_session_number", SessionNumber + 1);
    }

    void WatchDays(bool isWanted)
    {
        // Starting, resuming and gaining focus all ask for the watch, so a running one is kept
        // rather than doubled.
        if (!isWanted)
            checkDayRunTime?.Stop();
        else if (checkDayRunTime is not { IsRunning: true })
            checkDayRunTime = CallEvery(10, CheckNewDay, firstAfter: 10);
    }
}
