/*
 * Turns stamps into dates of the zone that timeType picks, then compares the dates by the same
 * rules as TimeHelper. Stamps pass through TimeHelper.PastDate first, so one that lies ahead of
 * the clock is drawn back before it is compared. The static members only forward.
 */
namespace Nookery.Game;

/// <summary>The calendar tests of <see cref="TimeHelper"/> in the player's own time zone. Its static conversions stay in UTC.</summary>
public sealed class TessTime : Singleton<TessTime>
{
    public enum TimeType { Utc, Local }

    public TimeType timeType = TimeType.Local;

    public DateTime Now => DateOf(GetUtcTime());
    /// <summary>
    /// Local whatever timeType says, unlike Now.
    /// </summary>
    public DateTime NowLocal => TimeZoneInfo.ConvertTimeFromUtc(TimeHelper.Now, Time.Zone);

    public static long TimestampToTicks(long timstamp) => TimeHelper.TimestampToTicks(timstamp);
    public static long TicksToTimestamp(long ticks) => TimeHelper.TicksToTimestamp(ticks);
    public static DateTime TimestampToDateTime(long timstamp) => TimeHelper.TimestampToDateTime(timstamp);
    public static DateTime TicksToDateTime(long ticks) => TimeHelper.TicksToDateTime(ticks);
    public static TimeSpan TicksToTimeSpan(long ticks) => TimeHelper.TicksToTimeSpan(ticks);
    public static TimeSpan MillisecondsToTimeSpan(long millisecond) => TimeHelper.MillisecondsToTimeSpan(millisecond);
    public static DayOfWeek TimestampToWeekDays(long timestamp) => TimeHelper.TimestampToWeekDays(timestamp);
    public static long StartOfWeek(long dt, DayOfWeek startOfWeek) => TimeHelper.StartOfWeek(dt, startOfWeek);
    public static long StartOfMonth(long timestamp, int startOfMonth) => TimeHelper.StartOfMonth(timestamp, startOfMonth);
    public static long EndOfMonth(long timestamp) => TimeHelper.EndOfMonth(timestamp);

    public long GetUtcTime() => TimeHelper.GetUtcTime();

    public long GetCurrentTime() => TimeHelper.GetCurrentTime();

    public bool IsNewDay(long timeLogin) => Now.Date > DateOf(timeLogin).Date;

    public bool IsNewWeek(long timeLogin)
    {
        // Both dates get the present offset, since IsLaterWeek looks only at the dates it is
        // given. At +7 hours, Sunday 20:00 UTC is Monday 03:00, so a login at Sunday 10:00 UTC is
        // 1 day back with 0 days since Monday: a new week, which UTC would not see yet.
        var offset = timeType == TimeType.Local ? Time.Zone.GetUtcOffset(Time.UtcNow) : TimeSpan.Zero;
        return TimeHelper.IsLaterWeek(TimeHelper.Now + offset, TimeHelper.PastDate(timeLogin) + offset);
    }

    public bool IsNewMonth(long timeLogin) => TimeHelper.IsLaterMonth(Now, DateOf(timeLogin));

    public bool IsNewYear(long timeLogin) => Now.Year > DateOf(timeLogin).Year;

    DateTime DateOf(long stamp) =>
        TimeZoneInfo.ConvertTimeFromUtc(TimeHelper.PastDate(stamp), timeType == TimeType.Local ? Time.Zone : TimeZoneInfo.Utc);
}
