using System.Globalization;

namespace Nookery.Game;

// The record: how it is loaded, and how a snapshot of prefs goes into it for each save.
public sealed partial class DataManager
{
    public const string DATAPATH = "player_data";

    /// <summary>The record once more, for the day when its file is damaged: bought rooms stand nowhere else.</summary>
    public const string SparePath = DATAPATH + ".spare";

    const int StartingGold = 50;
    const string StartingGoldKey = "gift_coin_first";

    /// <summary>The prefs that travel with the record. The default also tells the type in which each is restored.</summary>
    static readonly (string Key, object Default)[] TravellingPrefs =
    [
        (HeartManager.RefillKey, ""), (HeartManager.UnlimitedKey, ""), ("CurrentDay", 1), ("dlrw_claimable", 0),
        ("daily_reward_complete", 0), ("is_click_join_facebook", 0), ("is_Claimed_join_facebook", 0),
        ("gift_starx2", 0), ("gift_magicwand", 0), ("gift_timebuffer", 0), (OwedKey, ""), (InappHelper.GrantedKey, ""),
    ];

    Dictionary<string, string?> userDicDataPref = [];

    /// <summary>The live record. It is there from the start of the <see cref="LocalSaveManager"/>, which comes before all others.</summary>
    public PlayerData data { get; private set; }

    /// <summary>Keeps a value in the record itself, so that it follows the player to another device.</summary>
    public void SetString(string key, string newValue)
    {
        userDicDataPref[key] = newValue;
        MarkDirty();
    }

    public void SetInt(string key, int newValue) => SetString(key, newValue.ToString(CultureInfo.InvariantCulture));

    public string GetString(string key, string defaultValue = "") => userDicDataPref.GetValueOrDefault(key) ?? defaultValue;

    public int GetInt(string key, int defaultValue = 0) =>
        int.TryParse(GetString(key), CultureInfo.InvariantCulture, out var value) ? value : defaultValue;

    public void ModifyItemData(ItemData itemData) =>
        Put(data.listItem, itemData, item => item.id == itemData.id && item.itemType == itemData.itemType);

    /// <summary>Reads the record or its spare, or begins a fresh one. An unreadable file is kept aside.</summary>
    public void LoadData()
    {
        if (ReadRecord() is { } saved)
        {
            (data, saved.timeSaveAt) = (saved, default);
            userDicDataPref = Json.ReadOrWarn<Dictionary<string, string?>>(saved.prefData, "prefData",
                "[DataManager] Failed to deserialize prefData. ") ?? [];
            DebugSystem.Log(() => $"Load: level {saved.level}, {saved.levelData.Count} levels, {saved.levelVips.Count} VIP rooms");
        }
        else
        {
            (data, userDicDataPref) = (new() { userID = Helper.GenerateUniqueId() }, []);
            SetPlayerData(data);
            DataCollection.CollectAllResourceData();
        }

        GiveStartingGold();
        DataCSV.Current?.LoadData();

        // In early versions only a bought room had an entry.
        if (flagConvertLevelVip == 0)
        {
            data.levelVips.ForEach(room => room.isOwned = true);
            flagConvertLevelVip = 1;
            MarkDirty();
        }
    }

    /// <summary>
    /// Saves the record in one commit with all else that this frame changes. False when that was impossible, which is logged;
    /// the old file is then still whole.
    /// </summary>
    public bool SaveData()
    {
        try
        {
            WriteRecord(TakeSnapshot());
            return true;
        }
        catch (Exception error)
        {
            Log.Error($"[DataManager] The player record was not saved. {error}");
            return false;
        }
    }

    /// <summary>Brings the record up to date with prefs, and gives its text.</summary>
    public string TakeSnapshot()
    {
        SetPlayerData(data);

        // A kill may have come between a counter's commit and the save of the record.
        DataCollection.CollectAllResourceData();
        data.prefData = Json.Write(userDicDataPref);
        return Json.Write(data);
    }

    /// <summary>Takes the snapshot of prefs.</summary>
    public void SetPlayerData(PlayerData record)
    {
        record.level = Level;
        record.userName = UserName;
        record.streakWin = streakWin;
        record.countStreak = countStreak;
        record.avatarId = GetCurrentItemEquiped(ItemType.Avatar);
        record.frameId = GetCurrentItemEquiped(ItemType.AvatarFrame);
        record.pointsWeekly = RankingManager.WeeklyPoint;
        record.pointsTotal = RankingManager.TotalPoint;
        record.timeSaveAt = TessTime.Instance.Now;
        record.timeWeeklyEnd = RankingManager.Current?.TimeWeeklyEnd ?? 0;
        record.idxRewardStarStreak = idxRewardStarStreak;
        record.countRollerOld = countRollerOld;
        record.dateStarStreak = dateStarStreak;
        record.datePauseStarStreak = datePauseStarStreak;

        foreach (var (key, otherwise) in TravellingPrefs)
        {
            if (otherwise is int number)
                SetInt(key, Prefs.GetInt(key, number));
            else
                SetString(key, Prefs.GetString(key));
        }

        if (SaveSystem.LoadRecord<DayChecker>(DayChecker.FileName) is { } today)
            SetString(DayChecker.FileName, Json.Write(today));
    }

    static PlayerData? ReadRecord()
    {
        const string Warning = "[DataManager] Failed to parse save data. ";
        if (SaveSystem.LoadRecord<PlayerData>(DATAPATH, Warning) is { } record)
            return record;

        // The cloud may hold the best copy now, which a spare or a fresh record must not replace unasked.
        ServerCopy.Forget();
        MarkDirty();
        return SaveSystem.LoadRecord<PlayerData>(SparePath, Warning);
    }

    static void WriteRecord(string text)
    {
        SaveSystem.SaveWithPrefs(DATAPATH, text);
        SaveSystem.SaveWithPrefs(SparePath, text);
    }

    /// <summary>Puts an entry in the place of the first that it stands for, or at the end.</summary>
    static void Put<T>(List<T> list, T entry, Predicate<T> standsFor)
    {
        if (list.FindIndex(standsFor) is >= 0 and var place)
            list[place] = entry;
        else
            list.Add(entry);
        MarkDirty();
    }

    static void GiveStartingGold()
    {
        if (Prefs.GetInt(StartingGoldKey) >= 1)
            return;

        Prefs.SetInt(StartingGoldKey, 1);
        AddCoin(StartingGold, "gift_coin_first");
        LogEarning([new(RES_type.GOLD, StartingGold)], "reward", "default_coin");
    }
}
