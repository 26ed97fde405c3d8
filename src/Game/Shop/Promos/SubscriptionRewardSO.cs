namespace Nookery.Game;

/// <summary>What a membership gives on one of its days.</summary>
public sealed class DailyRewardSubscription
{
    public DataResource[] reward = [];
}

/// <summary>The gifts of one membership, day by day.</summary>
public sealed class SubscriptionRewardInfo
{
    public PackType packType;
    public DailyRewardSubscription[] dailyGift = [];
}

/// <summary>The gifts of all memberships.</summary>
public sealed class SubscriptionRewardSO : Record
{
    public SubscriptionRewardInfo[] subscriptionRewards = [];

    /// <summary>A pack that is not listed has no gifts.</summary>
    public SubscriptionRewardInfo GetSubscriptionReward(PackType packType) =>
        Array.Find(subscriptionRewards, entry => entry.packType == packType) ?? new();
}
