namespace Nookery.Game;

/// <summary>What a subscription gives on one of its days.</summary>
public sealed class DailyRewardSubscription
{
    public List<DataResource> reward = [];
}

/// <summary>The gifts of one subscription, day by day.</summary>
public sealed class SubscriptionReward
{
    public PackType packType;
    public DailyRewardSubscription[] dailyGift = [];
}

/// <summary>The gifts of all subscriptions.</summary>
public sealed class SubscriptionRewardSO : Record
{
    public SubscriptionReward[] subscriptionRewards = [];

    /// <summary>A pack that is not listed has no gifts.</summary>
    public SubscriptionReward GetSubscriptionReward(PackType packType) =>
        Array.Find(subscriptionRewards, entry => entry.packType == packType) ?? new() { packType = packType };
}
