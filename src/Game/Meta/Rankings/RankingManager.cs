namespace Nookery.Game;

/// <summary>Keeps the player's ranking points. There is no board to stand on yet, so rankings never open.</summary>
public sealed class RankingManager : Singleton<RankingManager>
{
    public static int TotalPoint
    {
        get => Prefs.GetInt("total_rank_point");
        set => Prefs.SetInt("total_rank_point", value);
    }

    public static int WeeklyPoint
    {
        get => Prefs.GetInt("weekly_rank_point");
        set => Prefs.SetInt("weekly_rank_point", value);
    }

    /// <summary>Below 1 rankings are off.</summary>
    public int levelUnlock => -1;

    /// <summary>The end of the ranking week as a binary date, or 0 while no ranking is loaded.</summary>
    public long TimeWeeklyEnd => 0;

    public void Initialize() { }

    public bool IsActiveAndEnable() => levelUnlock >= 1 && DataManager.Level >= levelUnlock;

    public void AddPoint(int points)
    {
        TotalPoint += points;
        WeeklyPoint += points;
    }

    public void UpdateUser(Action<bool>? onDone) => onDone?.Invoke(false);
}
