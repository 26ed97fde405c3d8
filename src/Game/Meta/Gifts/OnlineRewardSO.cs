namespace Nookery.Game;

/// <summary>A gift for so many minutes of play in one day.</summary>
public sealed class OnlineRewardData
{
    public float timeReward;
    public RewardData[] rewards = [];

    public float TimeRewardInSecond => timeReward * 60;

    public RewardData[] RewardData => rewards.InShownOrder();
}

/// <summary>The built-in table of the gifts for play time, which a configured one replaces whole.</summary>
public sealed class OnlineRewardSO : Record, IChecked
{
    public OnlineRewardData[] onlineRewards = [];

    public static OnlineRewardData[] ConvertToOnlineReward(JsonOnlineReward jsonOnlineReward) =>
    [
        .. jsonOnlineReward.onlineRewards.OrderBy(gift => gift.timeReward)
            .Select(gift => new OnlineRewardData { timeReward = gift.timeReward, rewards = RewardLists.FromPairs(gift.rewards) }),
    ];

    public OnlineRewardData[] GetOnlineRewards() =>
        Json.ReadOrWarn<JsonOnlineReward>(ConfigManager.CF_ONLINE_REWARD, "cf_online_reward", "Invalid JSON data for online rewards. ")
            is { } table ? ConvertToOnlineReward(table) : onlineRewards;

    public IEnumerable<string> Check() =>
        onlineRewards is [{ timeReward: > 0 }, ..] && onlineRewards.SequenceEqual(onlineRewards.OrderBy(gift => gift.timeReward))
            ? onlineRewards.SelectMany(gift => RewardLists.Faults(gift.rewards))
            : ["expected at least one gift, and minutes that rise"];
}
