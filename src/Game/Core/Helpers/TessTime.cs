namespace Nookery.Game;

/// <summary>The calendar tests of <see cref="TimeHelper"/> in the player's own time zone.</summary>
public sealed class TessTime : Singleton<TessTime>
{
    public enum TimeType { Utc, Local }

    public TimeType timeType = TimeType.Local;

    public DateTime Now => DateOf(GetUtcTime());
    public DateTime NowLocal => TimeZoneInfo.ConvertTimeFromUtc(TimeHelper.Now, Time.Zone);

    public long GetUtcTime() => TimeHelper.GetUtcTime();

    public long GetCurrentTime() => TimeHelper.GetCurrentTime();

    public bool IsNewDay(long timeLogin) => Now.Date > DateOf(timeLogin).Date;

    public bool IsNewWeek(long timeLogin)
    {
        var offset = timeType == TimeType.Local ? Time.Zone.GetUtcOffset(Time.UtcNow) : TimeSpan.Zero;
        return TimeHelper.IsLaterWeek(TimeHelper.Now + offset, TimeHelper.TimestampToDateTime(timeLogin) + offset);
    }

    public bool IsNewMonth(long timeLogin) => TimeHelper.IsLaterMonth(Now, DateOf(timeLogin));

    public bool IsNewYear(long timeLogin) => Now.Year > DateOf(timeLogin).Year;

    DateTime DateOf(long stamp) =>
        TimeZoneInfo.ConvertTimeFromUtc(TimeHelper.TimestampToDateTime(stamp), timeType == TimeType.Local ? Time.Zone : TimeZoneInfo.Utc);
}
