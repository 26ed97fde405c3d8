namespace Nookery.Game;

/// <summary>The game's clock as stamps (Unix milliseconds), dates and calendar tests, all in UTC.</summary>
public static class TimeHelper
{
    public static DateTime Now => TimestampToDateTime(GetUtcTime());

    public static long GetUtcTime() => GameHelper.CurrentTimeMilisReal();

    /// <summary>Whole seconds by the device's own clock, whatever offset a tester has set.</summary>
    public static long GetCurrentTime() => Time.UnixMilliseconds / 1000;

    public static bool IsNewDay(long timeLogin) => Now.Date > TimestampToDateTime(timeLogin).Date;

    public static bool IsNewWeek(long timeLogin) => IsLaterWeek(Now, TimestampToDateTime(timeLogin));

    public static bool IsNewMonth(long timeLogin) => IsLaterMonth(Now, TimestampToDateTime(timeLogin));

    public static bool IsNewYear(long timeLogin) => Now.Year > TimestampToDateTime(timeLogin).Year;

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

    static int DaysSince(DayOfWeek day, DateTime date) => (date.DayOfWeek - day + 7) % 7;
}
