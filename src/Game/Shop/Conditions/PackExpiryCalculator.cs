/*
 * Computes when an active package ends and puts the time left into words. GetNextExpiryTime takes
 * the earlier of the time limit and the first midnight that begins a day not allowed; null means
 * that neither applies. GetTimeUntilExpiry subtracts the shop's clock from that and stops at zero,
 * and FormatTimeRemaining accepts its result, null included.
 */
namespace Nookery.Game;

/// <summary>Finds the moment at which an active package ends: when its time is up, or its days of the week are over.</summary>
public static class PackExpiryCalculator
{
    public static DateTime? GetNextExpiryTime(List<ActiveConditionWrapper> activeConditions,
        List<DeactiveConditionWrapper> deactiveConditions, DateTime activationTime)
    {
        var duration = deactiveConditions.Find(rule => rule.type == EDeactiveConditionType.TimeExpire)?.activeDuration;
        DateTime? timeLimit = duration is { } seconds ? activationTime.AddSeconds(seconds) : null;
        if (activeConditions.Find(rule => rule.type == EActiveConditionType.DayOfWeek)?.allowedDays is not [_, ..] days)
            return timeLimit;

        var day = (ShopTime.Now > activationTime ? ShopTime.Now : activationTime).Date;
        // The bound stops the loop even when all seven days are allowed; without a time limit the
        // answer is then 365 days after today's midnight.
        var bound = timeLimit ?? day.AddDays(365);
        // On a Monday at 10:00, with Monday and Tuesday allowed and a limit on Friday, day stops
        // at Wednesday 0:00. If today is not allowed, it stays at today's midnight, which leaves
        // no time.
        while (day <= bound && days.Contains(day.DayOfWeek))
            day = day.AddDays(1);
        return day < bound ? day : bound;
    }

    public static TimeSpan? GetTimeUntilExpiry(List<ActiveConditionWrapper> activeConditions,
        List<DeactiveConditionWrapper> deactiveConditions, DateTime activationTime) =>
        GetNextExpiryTime(activeConditions, deactiveConditions, activationTime) - ShopTime.Now is { } left
            ? TimeSpan.FromTicks(Math.Max(0, left.Ticks))
            : null;

    /// <summary>
    /// The arms run from large units to small, and the first match wins: 26 hours give "1d 2h 0m",
    /// half a second gives "0s".
    /// </summary>
    public static string FormatTimeRemaining(TimeSpan? remaining) => remaining switch
    {
        null => "No expiry",
        { Ticks: <= 0 } => "Expired",
        { Days: >= 1 } left => $"{left.Days}d {left.Hours}h {left.Minutes}m",
        { Hours: >= 1 } left => $"{left.Hours}h {left.Minutes}m {left.Seconds}s",
        { Minutes: >= 1 } left => $"{left.Minutes}m {left.Seconds}s",
        { } left => $"{left.Seconds}s",
    };
}
