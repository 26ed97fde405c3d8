namespace Nookery.Game;

/// <summary>Runs the holiday events: it knows when each ends, and keeps the player's progress in the one that is selected.</summary>
public sealed partial class EventManager : Singleton<EventManager>
{
    const int DaysWithoutEnd = 7;

    // Read once: an end that configuration brings later counts from the next start.
    readonly Dictionary<HolidayEventType, DateTime> endTimes = [];

    protected override void OnStarted() => Array.ForEach(Holiday.All, EnsureEndTime);

    /// <summary>"MOON_FESTIVAL" gives "MoonFestival".</summary>
    public static string NormalizeName(string? input) => string.Concat(
        from part in (input ?? "").Trim().Split('_', StringSplitOptions.RemoveEmptyEntries)
        select char.ToUpperInvariant(part[0]) + part[1..].ToLowerInvariant());

    /// <summary>A date without a zone is the device's local time.</summary>
    public static long ToUnixSeconds(DateTime date)
    {
        var offset = date.Kind switch
        {
            DateTimeKind.Utc => TimeSpan.Zero,
            DateTimeKind.Local => TimeZoneInfo.Local.GetUtcOffset(date),
            _ => Time.Zone.GetUtcOffset(date),
        };
        return TimeHelper.TicksToTimestamp(date.Ticks - offset.Ticks) / 1000;
    }

    public static DateTime FromUnixSeconds(long seconds) => DateTime.UnixEpoch.AddSeconds(seconds);

    public static string GetConfigEvent(HolidayEventType type) => Holiday.Of(type)?.Config ?? "";

    public static bool IsEventFinished(HolidayEventType type) => Prefs.GetFlag(KeyOf("is", type, "EventFinished"));

    public static void SetEventFinished(HolidayEventType type, bool isFinished) =>
        Prefs.SetFlag(KeyOf("is", type, "EventFinished"), isFinished);

    /// <summary>Gives all events their free plays back, once in each day of the gate.</summary>
    public static void ReturnFreePlaysIfDue()
    {
        if (!GameManager.CheckLoginObject("event_game"))
            return;

        foreach (var holiday in Holiday.All)
            Prefs.SetInt(KeyOf("currentPlayFree", holiday.Type, "Event"), 0);
    }

    public DateTime EventEndTime(HolidayEventType type) => endTimes.GetValueOrDefault(type);

    public void SetEventEndTime(HolidayEventType type, DateTime end) => endTimes[type] = end;

    /// <summary>An event that ends at midnight lasts through the day that begins then.</summary>
    public TimeSpan GetRemainingTime(HolidayEventType type)
    {
        var end = EventEndTime(type);
        var left = (end.TimeOfDay == TimeSpan.Zero ? end.AddDays(1) : end) - TimeHelper.Now;
        return left > TimeSpan.Zero ? left : TimeSpan.Zero;
    }

    /// <summary>Asks the clock, since nothing marks the end of an event while the player is away from its button.</summary>
    public bool IsOver(HolidayEventType type) => GetRemainingTime(type) == TimeSpan.Zero;

    /// <summary>An event that is over opens nothing.</summary>
    public void ShowPopupEvent(HolidayEventType type, Action? onClose)
    {
        if (!IsEventFinished(type) && !IsOver(type))
            Holiday.Of(type)?.ShowPopup(onClose);
    }

    static string KeyOf(string prefix, HolidayEventType type, string suffix) => prefix + NormalizeName($"{type}") + suffix;

    void EnsureEndTime(Holiday holiday)
    {
        var seconds = holiday.EndTime;
        if (seconds < 1)
        {
            var end = TimeHelper.Now.Date.AddDays(DaysWithoutEnd);
            holiday.EndTime = seconds = ToUnixSeconds(end);
            Log.Info($"[EventManager] {holiday.Type}: missing end time -> set default +{DaysWithoutEnd}d = {end:O} (unix={seconds}).");
        }

        SetEventEndTime(holiday.Type, FromUnixSeconds(seconds));
        SetEventFinished(holiday.Type, IsOver(holiday.Type));
    }
}
