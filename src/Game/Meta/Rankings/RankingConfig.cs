namespace Nookery.Game;

/// <summary>From which level the rankings are open, and what the first places of a week win.</summary>
public sealed class RankingConfig : IPlausible
{
    /// <summary>Below 0 the rankings are off.</summary>
    public int levelUnlock;

    public List<RankingManager.RankingReward> rankingReward = [];

    public bool IsPossible() => RewardLists.ArePossible(rankingReward.SelectMany(prize => prize.rewards));
}
