namespace Nookery.Game;

/// <summary>The sums of the ladder: what a win pays in paint rollers, and which steps those fill.</summary>
public static class StarStreak
{
    public static InfoRewardData[] Steps => DataCSV.Instance.rewardStarStreakData;

    /// <summary>The step that is being climbed.</summary>
    public static InfoRewardData Step => DataCSV.Instance.GetRewardStarByIdx(DataManager.idxRewardStarStreak - 1);

    public static int Rollers => GameRes.getRes(RES_type.PAINT_ROLLER);

    /// <summary>The rollers that the steps below the current one have taken.</summary>
    public static int RollersSpent => Steps.Take(DataManager.idxRewardStarStreak - 1).Sum(step => step.paintroller);

    public static int[] Bonuses => ConfigManager.Instance.GetStreakWinBonusPaintRoller();

    /// <summary>The rollers of the win that follows so many wins in a row.</summary>
    public static int BonusAfter(int wins) => Bonuses[Math.Clamp(wins, 0, Bonuses.Length - 1)];

    /// <summary>Only the newest normal level pays rollers, and only it can break the run.</summary>
    public static bool CountsFor(InfoLevel level) =>
        level.levelType == LevelType.Normal && DataManager.curLevel >= DataManager.Level && DataManager.CheckActiveRollerStreak();

    public static void CountWin()
    {
        DataManager.AddPaintRoller(BonusAfter(DataManager.countStreak), "win_level");
        DataManager.AddStreakWin(1);
    }

    /// <summary>When the ladder closes. Its days begin when it is first looked at, and again once an unset clock has been set.</summary>
    public static DateTime PrepareEndTime()
    {
        if (!DataManager.CheckActiveRollerStreak())
            DataManager.dateStarStreak = 0;
        else if (TimeHelper.FromBinary(DataManager.dateStarStreak) is not { } end || TimeHelper.IsFromUnsetClock(end))
            DataManager.dateStarStreak = (TimeHelper.Now + DataManager.StarStreakTime).ToBinary();

        return TimeHelper.EndOf(DataManager.dateStarStreak, DataManager.StarStreakTime, static end => DataManager.dateStarStreak = end);
    }

    /// <summary>Moves past every step that is full and gives those, for the caller to pay. After the last one the pause begins.</summary>
    public static List<InfoRewardData> ClimbFullSteps()
    {
        List<InfoRewardData> climbed = [];
        while (DataManager.CheckActiveRollerStreak() && Rollers - RollersSpent >= Step.paintroller)
        {
            climbed.Add(Step);
            DataManager.AddIdxRewardStarStreak();
        }

        return climbed;
    }

    public static DataResource[] RewardsOf(IEnumerable<InfoRewardData> steps) =>
        steps.SelectMany(step => step.GetListRewardData()).Merged().ToResources();

    public static float Share(float rollers, int needed) => needed > 0 ? Math.Clamp(rollers / needed, 0, 1) : 1;
}
