namespace Nookery.Game;

/// <summary>The calendar's table as configuration writes it.</summary>
public sealed class JsonDailyReward : IPlausible
{
    public List<JsonReward> dailyRewards = [];

    public bool IsPossible() => dailyRewards.Count == DailyRewardSO.Days && dailyRewards.All(day => RewardLists.ArePossible(day.rewards));
}

/// <summary>One day of that table.</summary>
public sealed class JsonReward
{
    public int day;
    public int[]?[] rewards = [];
}
