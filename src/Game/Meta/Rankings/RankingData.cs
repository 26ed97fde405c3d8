namespace Nookery.Game;

/// <summary>The saved boards, each without the player's own row, and the end of the week that they belong to.</summary>
public sealed class RankingData : IPlausible
{
    public List<UserRankData> weeklyRank = [];
    public List<UserRankData> globalRank = [];
    public List<UserRankData> countryRank = [];
    public int userWeeklyRank = 999;
    public int userGlobalRank = 999;
    public int userCountryRank = 999;

    /// <summary>In ticks of the game's clock.</summary>
    public long timeWeeklyEnd;

    public bool IsPossible() => timeWeeklyEnd > 0 && timeWeeklyEnd <= DateTime.MaxValue.Ticks;
}
