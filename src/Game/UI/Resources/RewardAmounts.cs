namespace Nookery.Game;

/// <summary>The ways in which an amount is written beside its icon. Unlimited hearts count in seconds and read as a duration.</summary>
public static class RewardAmounts
{
    /// <summary>"x5", or whole minutes: "90m".</summary>
    public static string InMinutes(RES_type type, int amount, string prefix = "x") =>
        type == RES_type.HEART_UNLIMITED ? $"{amount / 60}m" : $"{prefix}{amount}";

    /// <summary>"x5", or "30m", "02h", "01h:30m".</summary>
    public static string Exact(RES_type type, int amount) =>
        type == RES_type.HEART_UNLIMITED && amount >= 3600 ? $"{amount / 3600:00}h{OddMinutes(amount)}" : InMinutes(type, amount);

    /// <summary>"x5", or the nearest minute or hour: "59m", "2h".</summary>
    public static string Rounded(RES_type type, int amount)
    {
        if (type != RES_type.HEART_UNLIMITED)
            return $"x{amount}";

        var minutes = Math.Round(amount / 60.0);
        return minutes >= 60 ? $"{Math.Round(minutes / 60)}h" : $"{minutes}m";
    }

    /// <summary>"2h", "1h:30m".</summary>
    public static string InHours(int seconds) => $"{seconds / 3600}h{OddMinutes(seconds)}";

    static string OddMinutes(int seconds) => seconds / 60 % 60 is > 0 and var minutes ? $":{minutes:00}m" : "";
}
