namespace Nookery.Game;

/// <summary>The table of the gifts for play time as configuration writes it.</summary>
public sealed class JsonOnlineReward : IPlausible
{
    public List<JsonOnlineRewardData> onlineRewards = [];

    public bool IsPossible() => onlineRewards.Count > 0 &&
        onlineRewards.All(gift => gift.timeReward >= 0 && float.IsFinite(gift.timeReward) && RewardLists.ArePossible(gift.rewards));
}

/// <summary>One gift of that table.</summary>
public sealed class JsonOnlineRewardData
{
    public float timeReward;
    public int[]?[] rewards = [];
}
