/*
 * Supplies the calendar's seven days, sorted by day, from configuration or from the built-in
 * table. The popup picks a day by its place in the array, so order and number matter: Check
 * demands Day1 to Day7 of the built-in table, while ConvertToDailyReward sorts a configured one.
 */
namespace Nookery.Game;

/// <summary>The days of the calendar.</summary>
public enum DayType { Day1 = 1, Day2, Day3, Day4, Day5, Day6, Day7 }

/// <summary>What one day of the calendar gives.</summary>
public sealed class DailyRewardData
{
    public DayType day;
    public RewardData[] rewards = [];

    public int Day => (int)day;

    public RewardData[] RewardData => rewards.InShownOrder();
}

/// <summary>The calendar's built-in table, which a configured one replaces whole.</summary>
public sealed class DailyRewardSO : Record, IChecked
{
    public const int Days = 7;

    public DailyRewardData[] dailyRewards = [];

    public static DailyRewardData[] ConvertToDailyReward(JsonDailyReward jsonDailyReward) =>
    [
        .. jsonDailyReward.dailyRewards.OrderBy(entry => entry.day)
            .Select(entry => new DailyRewardData { day = (DayType)entry.day, rewards = RewardLists.FromPairs(entry.rewards) }),
    ];

    /// <summary>
    /// The built-in table serves whenever ReadOrWarn yields no table. The two are never mixed day
    /// by day.
    /// </summary>
    public DailyRewardData[] GetDailyRewards() =>
        Json.ReadOrWarn<JsonDailyReward>(ConfigManager.CF_DAILY_REWARD, "cf_daily_reward") is { } table
            ? ConvertToDailyReward(table)
            : dailyRewards;

    public IEnumerable<string> Check() => dailyRewards.Select(entry => entry.day).SequenceEqual(Enum.GetValues<DayType>())
        ? dailyRewards.SelectMany(entry => RewardLists.Faults(entry.rewards, drawsBoosters: true))
        : ["expected the days Day1 to Day7, in their order"];
}
