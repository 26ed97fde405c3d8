namespace Nookery.Game;

// The star streak: four days of collecting paint rollers, then a day's pause.
public sealed partial class DataManager
{
    public static readonly TimeSpan StarStreakTime = TimeSpan.FromDays(4);

    static readonly TimeSpan starStreakPause = TimeSpan.FromDays(1);

    /// <summary>Whether the streak runs. The first question after a pause has ended begins the next one.</summary>
    public static bool CheckActiveRollerStreak()
    {
        var pauseEnd = TimeHelper.EndOf(datePauseStarStreak, starStreakPause, static end => datePauseStarStreak = end);
        if (datePauseStarStreak > 0 && pauseEnd <= TimeHelper.Now)
        {
            (datePauseStarStreak, dateStarStreak) = (0, (TimeHelper.Now + StarStreakTime).ToBinary());
            ClearStarStreak();
        }

        return ConfigManager.Instance.GetTurnOnStarStreak() < Level && datePauseStarStreak < 1;
    }

    /// <summary>Moves on to the next reward; after the last one the pause begins.</summary>
    public static void AddIdxRewardStarStreak()
    {
        if (CheckActiveRollerStreak() && ++idxRewardStarStreak > DataCSV.Instance.rewardStarStreakData.Length)
            ResetRollerStreak();
    }

    public static void ResetRollerStreak()
    {
        (datePauseStarStreak, dateStarStreak) = ((TimeHelper.Now + starStreakPause).ToBinary(), 0);
        countRollerOld = 0;
        ClearStarStreak();
    }

    /// <summary>An amount below 1 breaks the run of wins.</summary>
    public static void AddStreakWin(int amount)
    {
        if (CheckActiveRollerStreak())
            countStreak = amount < 1 ? 0 : countStreak + amount;
    }

    public static void AddPaintRoller(int amount, string where)
    {
        if (CheckActiveRollerStreak())
            GameRes.AddRes(RES_type.PAINT_ROLLER, amount, where);
    }

    static void ClearStarStreak()
    {
        (idxRewardStarStreak, countStreak) = (1, 0);
        GameRes.AddRes(RES_type.PAINT_ROLLER, -GameRes.getRes(RES_type.PAINT_ROLLER), "reset_streak");
    }
}
