using static Nookery.Game.PrefsOf<Nookery.Game.RankingManager>;

namespace Nookery.Game;

/// <summary>Keeps the player's ranking points, posts them, and closes each week with a prize for its first three.</summary>
public sealed partial class RankingManager : Singleton<RankingManager>, IChecked
{
    public const string fileName = "ranking_system_data.dt";
    public const string fileConfigName = "ranking_config.dt";
    public const string PrizeName = "top_rank";
    public const int Podium = 3;

    const int FewestRivalsForPrize = 5;
    const int PointsToJoinInPlay = 1000;
    const string UserKey = "update_user";

    public RankingConfig rankingConfig = new();

    RankingData? rankingData;
    bool isUpdated;

    // Won in a week that has closed, and not yet handed over.
    (DataResource[] Prize, List<UserRankData> Top)? unseenPrize;

    // Who waits for the post that is under way.
    List<Action<bool>?>? waitingForPost;

    [Pref("total_rank_point")] public static int TotalPoint { get => Int(); set => Store(value); }
    [Pref("weekly_rank_point")] public static int WeeklyPoint { get => Int(); set => Store(value); }

    /// <summary>1 once the player's entry has reached the service.</summary>
    [Pref("flag_unlock")] public static int flagUnlocked { get => Int(); set => Store(value); }

    public static string CF_RankSys { get => SaveSystem.LoadFile(fileConfigName); set => SaveSystem.SaveFile(fileConfigName, value); }

    /// <summary>The coming Monday at 00:00; on a Monday, the next.</summary>
    public static DateTime NextWeekEnd => EndOfWeek(TimeHelper.Now);

    /// <summary>Below 0 rankings are off.</summary>
    public int levelUnlock { get; private set; } = -1;

    /// <summary>The end of the ranking week in ticks, or 0 while no ranking is loaded.</summary>
    public long TimeWeeklyEnd => rankingData?.timeWeeklyEnd ?? 0;

    public bool HasUnseenPrize => unseenPrize is not null;

    protected override void OnDestroyed() => DataManager.OnLevelSet -= LevelChange;

    public static UserRankData GetUserRankData() => new()
    {
        userid = DataManager.Instance.GetUserID(),
        level = DataManager.Level,
        point = TotalPoint,
        weeklyPoint = WeeklyPoint,
        avatar = DataManager.GetCurrentItemEquiped(ItemType.Avatar),
        frameAvatar = DataManager.GetCurrentItemEquiped(ItemType.AvatarFrame),
        countryCode = APIClient.CountryOr("VN"),
        userName = DataManager.UserName,
        packageName = AppConfig.appid,
    };

    /// <summary>Takes the end of a week in ticks.</summary>
    public static bool IsWeekOpen(long weekEnd) => !TimeHelper.IsClockSet ||
        (TimeHelper.FromBinary(weekEnd - 7 * TimeSpan.TicksPerDay) is { } start && EndOfWeek(TimeHelper.Past(start)) > TimeHelper.Now);

    public void Initialize()
    {
        SaveSystem.TryDisk(fileConfigName,
            () => rankingConfig = Json.ReadOrWarn<RankingConfig>(CF_RankSys, "cf_ranking_sys") ?? rankingConfig);
        levelUnlock = rankingConfig.levelUnlock;
        if (levelUnlock < 0)
            return;

        LoadData();
        CheckEndWeek();
        ShowPrize();
        DataManager.OnLevelSet += LevelChange;
    }

    public bool IsActiveAndEnable() => levelUnlock >= 1 && DataManager.Level >= levelUnlock;

    public void AddPoint(int point)
    {
        CheckEndWeek();
        TotalPoint += point;
        WeeklyPoint += point;
    }

    /// <summary>Posts the player's entry, unless that has been done since the start or within two hours.</summary>
    public void UpdateUser(Action<bool>? callback)
    {
        if (isUpdated)
            callback?.Invoke(true);
        else
            UpdateServerData(callback);
    }

    /// <summary>
    /// Closes the week once its Monday has come. Whatever fetches, posts or adds to a week asks first, since the game may run for days.
    /// </summary>
    public void CheckEndWeek()
    {
        if (rankingData is not { } data || IsWeekOpen(data.timeWeeklyEnd))
            return;

        // One that began by an unset clock is the present week.
        if (TimeHelper.FromBinary(data.timeWeeklyEnd) is { } end && TimeHelper.IsFromUnsetClock(end))
        {
            data.timeWeeklyEnd = NextWeekEnd.Ticks;
            SaveData();
            return;
        }

        var top = WithPlayer(data.weeklyRank, isWeekly: true).Take(Podium).ToList();
        var place = data.weeklyRank.Count >= FewestRivalsForPrize ? top.FindIndex(row => row.IsPlayer) : -1;
        var prize = place < 0 ? [] : GetRewardWeeklyRank(place + 1).rewards;
        if (prize.Length > 0)
            unseenPrize = (prize, top);

        DataManager.Instance.Promise(PrizeName, prize);
        WeeklyPoint = 0;
        data.weeklyRank = [];
        data.timeWeeklyEnd = NextWeekEnd.Ticks;
        SaveData();

        isUpdated = false;
        APIClient.Instance.ForgetLists();
        UpdateServerData(null);
    }

    /// <summary>Hands over the prize of a closed week. One whose popup never comes is paid at the next start.</summary>
    public void ShowPrize()
    {
        if (unseenPrize is var (prize, top))
            UIManager.Instance.ShowPopup<UIRankingRewardPopup>().Setup(prize, top);
        unseenPrize = null;
    }

    /// <summary>Takes a rank from 1; one without a prize has no rewards.</summary>
    public RankingReward GetRewardWeeklyRank(int rank) => rankingConfig.rankingReward.Find(prize => prize.rank == rank) ?? new();

    public IEnumerable<string> Check() => rankingConfig.rankingReward.SelectMany(prize =>
        RewardLists.Faults([.. prize.rewards.Select(reward => new RewardData(reward.dataTypeResource.type, reward.amount))]));

    static DateTime EndOfWeek(DateTime moment) => moment.Date.AddDays(7 - ((int)moment.DayOfWeek + 6) % 7);

    static bool Refresh(string key) => GameHelper.HasPassed(2 * TimeSpan.MillisecondsPerHour,
        since: TimeHelper.TicksToTimestamp(Prefs.GetLong("time_refresh_" + key)));

    static void LockAPI(string key) => Prefs.SetLong("time_refresh_" + key, TimeHelper.Now.Ticks);

    void LoadData()
    {
        rankingData = new() { timeWeeklyEnd = NextWeekEnd.Ticks };
        if (DataManager.Level < levelUnlock)
            return;

        if (SaveSystem.LoadRecord<RankingData>(fileName) is { } saved)
        {
            rankingData = saved;
            return;
        }

        UpdateServerData(null);
        SaveData();
    }

    void SaveData() => SaveSystem.SaveRecord(fileName, rankingData);

    void LevelChange(int level)
    {
        if (flagUnlocked == 0 && level >= levelUnlock && TotalPoint >= PointsToJoinInPlay)
            LoadData();
    }

    void UpdateServerData(Action<bool>? callback)
    {
        CheckEndWeek();
        if (waitingForPost is not null)
        {
            waitingForPost.Add(callback);
            return;
        }

        if (!Refresh(UserKey))
        {
            callback?.Invoke(true);
            return;
        }

        var waiting = waitingForPost = [callback];
        APIClient.Instance.UpdatePlayerData(GetUserRankData(), succeeded =>
        {
            waitingForPost = null;
            if (succeeded)
            {
                (flagUnlocked, isUpdated) = (1, true);
                LockAPI(UserKey);
            }

            waiting.ForEach(each => each?.Invoke(succeeded));
        });
    }

    /// <summary>What one rank of a week wins.</summary>
    public sealed class RankingReward
    {
        public int rank;
        public DataResource[] rewards = [];
    }
}
