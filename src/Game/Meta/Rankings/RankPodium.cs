namespace Nookery.Game;

/// <summary>The first three of a week on their steps, each with what that place wins.</summary>
public sealed class RankPodium : Component
{
    public UIPlayerRankInfo[] topPlayers = [];
    public ListResUI[] topPlayerRewards = [];

    /// <summary>Places beyond the list stay empty.</summary>
    public void Show(IReadOnlyList<UserRankData> list)
    {
        foreach (var (i, place) in topPlayers.Index())
        {
            place.Object.SetActive(false);
            if (i < list.Count)
                place.Setup(list[i], i, list[i].IsPlayer);
        }

        foreach (var (i, prize) in topPlayerRewards.Index())
            prize.Init(RankingManager.Instance.GetRewardWeeklyRank(i + 1).rewards);
    }
}
