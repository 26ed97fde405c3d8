/*
 * Builds the common fields as ordered key and value pairs, in one set for the game and one for the
 * pipeline. Both sets are put together from Stamp, Circumstances and Origin, and each draws on its
 * own sequence counter in the prefs. LogEventManager adds the pipeline's set only where a key is
 * still missing, so a value that the game has given wins.
 */
namespace Nookery.Game;

/// <summary>The fields that go with every event, in the order of the upload. None of them names the player's machine.</summary>
static class CommonFields
{
    /// <summary>
    /// The last id handed out is 2147483645; after it the count starts again at 1.
    /// </summary>
    const int LastSequenceId = int.MaxValue - 2;

    static readonly (string Key, RES_type Kind)[] Balances =
    [
        ("balance_star", RES_type.STAR),
        ("balance_compass", RES_type.COMPASS),
        ("balance_freeze_time", RES_type.FREEZE_TIME),
        ("balance_hint", RES_type.HINT),
        ("balance_magic_wand", RES_type.MAGICWAND),
        ("balance_time_buffer", RES_type.TIMEBUFFER),
        ("balance_starx2", RES_type.STARX2),
    ];

    static Device Device => Device.Current;

    /// <summary>What the pipeline adds where the game has not said it already.</summary>
    public static (string Key, object? Value)[] OfPipeline(string eventName)
    {
        // One reading of the clock serves the whole event, so the timestamps, the date and the
        // weekday cannot disagree when midnight passes in between.
        var now = GameHelper.CurrentTimeMilisReal();

        // The processor's kind and pace are not known here; their places are kept for those who read the field by position.
        var device = $"{Device.Model},{Device.SystemName},{Device.MemoryMegabytes},,{Device.ProcessorCount},0";
        // The counter moves on with each call, even when the record already has a sequenceId and
        // this one is dropped.
        return
        [
            ("eventName", eventName),
            .. Stamp(NextSequenceId("logsequenceid"), now, LogEventManager.User_ID),
            .. Circumstances(now, device),
            .. Origin(),
            ("ab_test", LogEventManager.GetLogABTest()),
            ("current_level", GameRes.LevelCommon()),
            ("platform", Device.SystemName),
        ];
    }

    /// <summary>What the game says first: the same, with the level and what the player owns.</summary>
    public static (string Key, object? Value)[] OfGame()
    {
        var now = GameHelper.CurrentTimeMilisReal();
        var user = LogEventVelmora.User_ID;
        // Without a heart manager, or with no time left, the field is left out altogether rather
        // than sent as 0.
        var unlimitedSeconds = (int)(HeartManager.Current?.GetTimeRemainingInSecond() ?? 0);
        (string, object?)[] unlimited = unlimitedSeconds > 0 ? [("balance_unlimited_heart", unlimitedSeconds)] : [];
        // Here device_info has only the model and the system, whereas the pipeline's version has
        // six positions.
        return
        [
            .. Stamp(NextSequenceId("sequenceid"), now, user),
            ("player_name", user),
            ("player_id", user),
            .. Circumstances(now, $"{Device.Model},{Device.SystemName}"),
            ("platform", Device.SystemName),
            .. Origin(),
            ("current_level", LogTracker.CurrentLevel),
            ("level_type", LogTracker.levelType),
            ("win_streak", LogTracker.ConsecutiveWin()),
            ("lose_streak", LogTracker.ConsecutiveLose()),
            ("balance_coin", DataManager.Gold),
            ("balance_heart", DataManager.Heart),
            .. Balances.Select(balance => (balance.Key, (object?)GameRes.getRes(balance.Kind, 0))),
            .. unlimited,
            ("personalize_point", PersonalizeSystem.CurrentScore),
        ];
    }

    /// <summary>The UTC date as the number yyyyMMdd.</summary>
    public static int DayOf(long stamp)
    {
        var date = TimeHelper.TimestampToDateTime(stamp);
        // Month 3 and day 7 add 307 to the year times 10,000. Month and day keep two digits each,
        // so a later day is always a larger number.
        return date.Year * 10_000 + date.Month * 100 + date.Day;
    }

    /// <summary>
    /// Returns the stored id and saves the one to use next, starting from 1. The prefs carry the
    /// count on into the next run.
    /// </summary>
    static int NextSequenceId(string pref)
    {
        var id = Prefs.GetInt(pref, 1);
        Prefs.SetInt(pref, id >= LastSequenceId ? 1 : id + 1);
        return id;
    }

    static (string, object?)[] Stamp(int sequenceId, long now, string user) =>
        [("sequenceId", sequenceId), ("_ts", now), ("timestamp", now), ("user_id", user)];

    /// <summary>
    /// The device text is passed in because the two callers describe the device differently. While
    /// there is no GameHelper, language and country stay in the list with null values.
    /// </summary>
    static (string, object?)[] Circumstances(long now, string device)
    {
        // The number sent is the enum value plus one, so the day with value 0 goes out as 1. The
        // hour comes from the local clock but event_date from UTC, so around midnight they can
        // belong to different days.
        var weekday = TimeHelper.TimestampToWeekDays(now);
        return
        [
            ("app_name", LogEventVelmora.AppName),
            ("app_version", AppConfig.verName),
            ("language", GameHelper.Current?.languageCode),
            ("country", GameHelper.Current?.countryCode),
            ("device_info", device),
            ("event_date", DayOf(now)),
            ("session_number", LogEventManager.SessionNumber),
            ("session_id", LogEventManager.SessionID),
            ("install_day", LogEventManager.InstallDay),
            ("retention_day", LogEventManager.RetentionDay),
            ("active_day", LogEventManager.ActiveDay),
            ("local_hour", Time.LocalNow.Hour),
            ("local_weekday", $"{(int)weekday + 1} - {weekday}"),
            ("allow_tracking", LogEventManager.IsAllowTracking),
        ];
    }

    static (string, object?)[] Origin()
    {
        // Without an SDKManager the campaign fields are still listed, with null values.
        var sdk = SDKManager.Current;
        return
        [
            ("connection_type", LogEventManager.GetConnectionType),
            ("media_source", sdk?.mediaSource),
            ("campaign", sdk?.mediaCampain),
            ("af_adset", sdk?.afAdset),
            ("af_ad", sdk?.afAd),
            ("af_ad_id", sdk?.afAdId),
        ];
    }
}
