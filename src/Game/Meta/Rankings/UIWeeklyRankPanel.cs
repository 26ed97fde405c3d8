namespace Nookery.Game;

/// <summary>The board of the week: a podium with its prizes, and the list from the fourth place on.</summary>
public sealed class UIWeeklyRankPanel : UIRankTabPanel
{
    public RankPodium podium;

    public override void Active()
    {
        base.Active();
        podium.Show([]);
        Load(RankingManager.Instance.GetWeeklyRank);
    }

    protected override void InitRank(List<UserRankData> list, int rank)
    {
        podium.Show(list);
        ShowRows(list, RankingManager.Podium, rank);
        if (list.Count <= RankingManager.Podium)
            ShowNote("home_ranking_hint");
    }
}
