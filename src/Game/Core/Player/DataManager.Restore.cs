using System.Globalization;

namespace Nookery.Game;

// Taking over the player of a server copy, or of the record when prefs have been lost.
public sealed partial class DataManager
{
    /// <summary>Throws, with nothing changed, when the copy cannot be read.</summary>
    public void SyncData(string serverProtoData)
    {
        // The copy is kept beside the live record, which changes as the counters are restored.
        var copy = LocalSaveManager.Instance.DeserializeDataString(serverProtoData);
        WriteRecord(Json.Write(copy));

        // What is open or loading belongs to the player who is being replaced.
        var levels = GameManager.Instance.levelController;
        levels.GiveUpLoad();
        levels.currentLevel?.Abandon();
        LoadData();

        // What is owed to the player who is being replaced goes with him; the copy may bring debts of its own.
        Prefs.Delete(OwedKey);
        TakeOver(copy);
        PayWhatIsOwed();

        GameManager.Instance.BackToMenu();
        Log.Info("[LocalSaveManager] Restore successful from server data.");
        Observer.Notify(ObserverName.resources_changed, null);
    }

    /// <summary>In place of <see cref="LoadData"/> when prefs are new or have lost entries: a sound record gives its player back.</summary>
    public void LoadDataIntoNewPrefs()
    {
        if (ReadRecord() is not { } copy)
        {
            LoadData();
            return;
        }

        // What happens once to a new or an early save has happened to this one.
        Prefs.SetInt(StartingGoldKey, 1);
        flagConvertLevelVip = 1;
        LoadData();
        TakeOver(copy);
        Log.Warning("[DataManager] The settings were lost; the player is taken from the record.");
    }

    // A record names a counter from its first change on, so its player still has the starting amount of any other.
    static void ResetCountersUnknownTo(PlayerData copy)
    {
        var named = copy.listItem.Where(item => item.itemType == ItemType.Resource).Select(item => (RES_type)item.id);
        foreach (var type in Enum.GetValues<RES_type>().Except(named))
        {
            if ((type == RES_type.HEART ? StartingHearts : 0) - GameRes.getRes(type) is not 0 and var change)
                GameRes.AddRes(type, change, "Restore");
        }
    }

    static void RestoreCounters(PlayerData copy)
    {
        foreach (var item in copy.listItem)
        {
            var type = (RES_type)item.id;
            if (item is { itemType: ItemType.Resource, quantity: >= 0 } && Enum.IsDefined(type))
                GameRes.AddRes(type, item.quantity - GameRes.getRes(type), "Restore");
        }
    }

    static void RestoreProgress(PlayerData copy)
    {
        // The game makes no name of such a length, and a board may refuse it.
        UserName = copy.userName is { Length: <= UIExtention.LongestLine } name ? name : "";
        SetLevel(Math.Max(copy.level, 1), "X");
        curLevel = Level;
        streakWin = copy.streakWin;
        countStreak = copy.countStreak;
        idxRewardStarStreak = Math.Max(copy.idxRewardStarStreak, 1);
        countRollerOld = copy.countRollerOld;
        if (copy.dateStarStreak > 0)
            dateStarStreak = copy.dateStarStreak;
        if (copy.datePauseStarStreak > 0)
            datePauseStarStreak = copy.datePauseStarStreak;

        EquipItem(ItemType.Avatar, copy.avatarId);
        EquipItem(ItemType.AvatarFrame, copy.frameId);
    }

    static bool IsOfThisWeek(PlayerData copy)
    {
        if (copy.timeWeeklyEnd >= 1)
            return RankingManager.IsWeekOpen(copy.timeWeeklyEnd);

        var now = TessTime.Instance.Now;
        return !TimeHelper.IsLaterWeek(now, copy.timeSaveAt) && !TimeHelper.IsLaterWeek(copy.timeSaveAt, now);
    }

    void TakeOver(PlayerData copy)
    {
        ResetCountersUnknownTo(copy);
        RestorePrefs();
        RestoreCounters(copy);
        RestoreProgress(copy);
        RankingManager.WeeklyPoint = IsOfThisWeek(copy) ? copy.pointsWeekly : 0;
        RankingManager.TotalPoint = copy.pointsTotal;
    }

    // Only the snapshot's own keys: a copy must not be able to set just any pref.
    void RestorePrefs()
    {
        foreach (var (key, otherwise) in TravellingPrefs)
        {
            if (userDicDataPref.GetValueOrDefault(key) is not { } text)
                continue;

            if (otherwise is string)
                Prefs.SetString(key, text);
            else if (int.TryParse(text, CultureInfo.InvariantCulture, out var number))
                Prefs.SetInt(key, number);
        }

        Owed.Clear();
        Owed.AddRange(ReadOwed());

        if (Json.ReadOrWarn<DayChecker>(GetString(DayChecker.FileName), DayChecker.FileName) is { } day)
            SaveSystem.SaveRecord(DayChecker.FileName, day);
    }
}
