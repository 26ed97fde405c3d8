namespace Nookery.Game;

/// <summary>The shop's stored times: 64-bit binary date-times, read and written in the game's time zone and by the game's clock.</summary>
public static class ShopTime
{
    const long UtcKind = 1L << 62;
    const long LocalKind = 1L << 63;

    public static DateTime Now => TessTime.Instance.Now;

    /// <summary>This moment as it is stored.</summary>
    public static long Stamp => StampIn(TimeSpan.Zero);

    /// <summary>The midnight that began this day, as it is stored.</summary>
    public static long StampOfToday => StartOf(Now).Ticks | Kind;

    public static TimeZoneInfo Zone => IsLocal ? Time.Zone : TimeZoneInfo.Utc;

    static bool IsLocal => TessTime.Instance.timeType == TessTime.TimeType.Local;

    static long Kind => IsLocal ? LocalKind : UtcKind;

    /// <summary>The instant of the midnight that begins a date of the player's clock.</summary>
    public static DateTime StartOf(DateTime date)
    {
        var midnight = DateTime.SpecifyKind(date.Date, DateTimeKind.Unspecified);
        return TimeHelper.TicksToDateTime((midnight - Zone.GetUtcOffset(midnight)).Ticks);
    }

    public static long StampIn(TimeSpan span) => (TimeHelper.Now + span).Ticks | Kind;

    /// <summary>What the player's clock showed at a stored past time; the earliest date for 0 and for a number that is no time.</summary>
    public static DateTime ToDate(long stamp) =>
        TimeHelper.FromBinary(stamp) is not { } date ? DateTime.MinValue
        : (stamp & (LocalKind | UtcKind)) == 0 ? new(date.Ticks)
        : TimeZoneInfo.ConvertTimeFromUtc(TimeHelper.Past(date), Zone);

    /// <summary><see cref="TimeHelper.HasMoved(ref DateTime)"/> for a stored past time.</summary>
    public static bool HasMoved(ref long stamp)
    {
        if (TimeHelper.FromBinary(stamp) is not { } date || !TimeHelper.HasMoved(ref date))
            return false;

        stamp = date.Ticks | Kind;
        return true;
    }
}
