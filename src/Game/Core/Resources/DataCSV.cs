namespace Nookery.Game;

/// <summary>The two reward tables: the general one, found by key, and that of the star streak, found by position.</summary>
public sealed class DataCSV : Singleton<DataCSV>, IChecked
{
    public string pathDataReward = "CSV/Reward";
    public string pathDataRewardStarStreak = "CSV/RewardStarStreak";

    /// <summary>For the star-streak rows with several rewards, in their order; the last serves all that remain.</summary>
    public Sprite[] sprChests = [];

    public InfoRewardData[] rewardDataList { get; private set; } = [];
    public InfoRewardData[] rewardStarStreakData { get; private set; } = [];

    public void LoadData()
    {
        rewardDataList = CsvReader.Load<InfoRewardData>(pathDataReward) ?? rewardDataList;
        rewardStarStreakData = CsvReader.Load<InfoRewardData>(pathDataRewardStarStreak) ?? rewardStarStreakData;

        foreach (var (number, row) in rewardStarStreakData.Where(row => row.ManyRes()).Index())
            row.SetSprite(sprChests.ElementAtOrDefault(Math.Min(number, sprChests.Length - 1)));
    }

    public InfoRewardData? GetRewardDataByKey(string key) => InfoRewardData.Find(rewardDataList, key);

    public InfoRewardData GetRewardStarByIdx(int idx) => rewardStarStreakData[Math.Clamp(idx, 0, rewardStarStreakData.Length - 1)];

    public IEnumerable<string> Check() => new[] { pathDataReward, pathDataRewardStarStreak }.Select(FaultOf).OfType<string>();

    static string? FaultOf(string table)
    {
        try
        {
            return CsvReader.Read<InfoRewardData>(Content.Require<TextAsset>(table).Text).Length > 0 ? null : $"{table} has no rows";
        }
        catch (Exception error) when (error is FormatException or ContentException)
        {
            return $"{table}: {error.Message}";
        }
    }
}
