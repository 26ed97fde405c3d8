namespace Nookery.Game;

/// <summary>The game's clock as stamps (Unix milliseconds), dates and calendar tests, all in UTC.</summary>
public static class TimeHelper
{
    /// <summary>The game is not older. An empty battery leaves a clock at an earlier date until somebody sets it.</summary>
    const int FirstYear = 2026;

    const string SeenKey = "clock_seen";
    const long SecondsBetweenLooks = 4;

    // What the clock had shown when it was last found set back, and what it showed then.
    const string SetBackFromKey = "clock_set_back_from";
    const string SetBackToKey = "clock_set_back_to";

    public static DateTime Now => TimestampToDateTime(GetUtcTime());

    public static long GetUtcTime() => GameHelper.CurrentTimeMilisReal();

    /// <summary>A clock that has never shown the game's years counts as set: its days are as long as any other's.</summary>
    public static bool IsClockSet => Now.Year >= FirstYear || TimestampToDateTime(Prefs.GetLong(SetBackFromKey)).Year < FirstYear;

    /// <summary>Whole seconds by the device's own clock, whatever offset a tester has set.</summary>
    public static long GetCurrentTime() => Time.UnixMilliseconds / 1000;

    /// <summary>
    /// When a stored moment was by today's clock. One that lies ahead was stored while the clock was fast, and moves back with it:
    /// so no wait is longer than its rule, and none is over before its time.
    /// </summary>
    public static long Past(long timestamp)
    {
        var ahead = timestamp - GetUtcTime();
        if (ahead <= 0)
            return timestamp;

        // So small a step back may have come between two looks.
        if (ahead < SecondsBetweenLooks * 1000)
            return timestamp - ahead;

        WatchClock();
        if (timestamp > Prefs.GetLong(SetBackFromKey))
            NoteSetBack(timestamp);
        return timestamp - Prefs.GetLong(SetBackFromKey) + Prefs.GetLong(SetBackToKey);
    }

    public static DateTime Past(DateTime moment) =>
        moment <= Now ? moment : TimestampToDateTime(Past(TicksToTimestamp(moment.Ticks)));

    /// <summary>
    /// Gives a stored moment its <see cref="Past"/>, and tells whether it should be stored so: once the clock has come to the old date
    /// by itself, nothing tells any more that it was a wrong one.
    /// </summary>
    public static bool HasMoved(ref DateTime moment)
    {
        var stored = moment;
        moment = Past(stored);
        return moment != stored && IsClockSet;
    }

    public static bool HasMoved(ref long timestamp)
    {
        var stored = timestamp;
        timestamp = Past(stored);
        return timestamp != stored && IsClockSet;
    }

    /// <summary>The same for a stretch that is stored by its end, as a binary date-time.</summary>
    public static DateTime EndOf(long storedEnd, TimeSpan stretch, Action<long>? store = null)
    {
        var end = FromBinary(storedEnd) ?? default;
        if (end <= Now)
            return end;

        var begin = end - stretch;
        if (HasMoved(ref begin))
            store?.Invoke((begin + stretch).ToBinary());
        return begin + stretch;
    }

    /// <summary>Whether a stretch ends where it does only because its begin was stored before the clock had been set.</summary>
    public static bool IsFromUnsetClock(DateTime end) => end.Year < FirstYear && Now.Year >= FirstYear;

    /// <summary>Finds out when the clock has been set back. It is called every few seconds and at the start.</summary>
    public static void WatchClock()
    {
        var (now, seen) = (GetUtcTime(), Prefs.GetLong(SeenKey));
        if (now < seen)
            NoteSetBack(seen);
        if (now < seen || now >= seen + SecondsBetweenLooks * 1000)
            Prefs.SetLong(SeenKey, now);
    }

    public static bool IsNewDay(long timeLogin) => Now.Date > PastDate(timeLogin).Date;

    public static bool IsNewWeek(long timeLogin) => IsLaterWeek(Now, PastDate(timeLogin));

    public static bool IsNewMonth(long timeLogin) => IsLaterMonth(Now, PastDate(timeLogin));

    public static bool IsNewYear(long timeLogin) => Now.Year > PastDate(timeLogin).Year;

    public static long TimestampToTicks(long timstamp) => timstamp * TimeSpan.TicksPerMillisecond + DateTime.UnixEpoch.Ticks;

    public static long TicksToTimestamp(long ticks) => (ticks - DateTime.UnixEpoch.Ticks) / TimeSpan.TicksPerMillisecond;

    public static DateTime TimestampToDateTime(long timstamp) => TicksToDateTime(TimestampToTicks(timstamp));

    public static DateTime TicksToDateTime(long ticks) => new(ticks, DateTimeKind.Utc);

    /// <summary>The instant of a stored binary date-time; null for 0, and for a number that is none.</summary>
    public static DateTime? FromBinary(long stored)
    {
        const long KindBits = 3L << 62;
        return (stored & ~KindBits) is > 0 and var ticks && ticks <= DateTime.MaxValue.Ticks ? TicksToDateTime(ticks) : null;
    }

    public static TimeSpan TicksToTimeSpan(long ticks) => new(ticks);

    public static TimeSpan MillisecondsToTimeSpan(long millisecond) => new(millisecond * TimeSpan.TicksPerMillisecond);

    public static DayOfWeek TimestampToWeekDays(long timestamp) => TimestampToDateTime(timestamp).DayOfWeek;

    /// <summary>Moves back to the most recent such day and keeps the time of day.</summary>
    public static long StartOfWeek(long dt, DayOfWeek startOfWeek) =>
        dt - DaysSince(startOfWeek, TimestampToDateTime(dt)) * TimeSpan.MillisecondsPerDay;

    public static long StartOfMonth(long timestamp, int startOfMonth)
    {
        var date = TimestampToDateTime(timestamp);
        return TicksToTimestamp(new DateTime(date.Year, date.Month, startOfMonth).Ticks);
    }

    public static long EndOfMonth(long timestamp)
    {
        var date = TimestampToDateTime(timestamp);
        return StartOfMonth(timestamp, DateTime.DaysInMonth(date.Year, date.Month)) + TimeSpan.MillisecondsPerDay - 1;
    }

    internal static bool IsLaterWeek(DateTime now, DateTime then) =>
        (now.Date - then.Date).Days > DaysSince(DayOfWeek.Monday, now);

    internal static bool IsLaterMonth(DateTime now, DateTime then) => then.Year < now.Year || then.Month < now.Month;

    internal static DateTime PastDate(long timestamp) => TimestampToDateTime(Past(timestamp));

    static void NoteSetBack(long from)
    {
        Prefs.SetLong(SetBackFromKey, from);
        Prefs.SetLong(SetBackToKey, GetUtcTime());
    }

    static int DaysSince(DayOfWeek day, DateTime date) => (date.DayOfWeek - day + 7) % 7;
}
