namespace Nookery.Game;

// The order of the levels, and where the player stands in it when that order changes.
public partial class ListPreviewLevel
{
    static DataManager Data => DataManager.Instance;

    public string LastOrderLevel
    {
        get => Prefs.GetString("last_order_level_lxdx");
        set => Prefs.SetString("last_order_level_lxdx", value);
    }

    public string LastListLevelRemove { get => Prefs.GetString("last_list_remove"); set => Prefs.SetString("last_list_remove", value); }

    public string LastVipOrderLevel
    {
        get => Prefs.GetString("last_vip_order_level_dls");
        set => Prefs.SetString("last_vip_order_level_dls", value);
    }

    /// <summary>Orders the catalogue as configured, keeps the player's place in it and makes it the game's level list.</summary>
    public void SortLevelByConfig()
    {
        var order = ABTestConfig.Config_ABTestLevel().configOrders;
        List<int> removals = [.. ABTestConfig.Config_AbTestRemoveLv().levelRemoves];
        DebugSystem.Log("Removed:" + string.Concat(removals.Select(id => $"{id},")));

        var level = DataManager.Level;
        var removedAt = new Dictionary<int, int>();
        infoLevelsSort = Arrange(order, removals, removedAt);
        if (level >= 2)
            CompleteOldSave(level);

        // Each of the three also remembers what it has seen, so none may be skipped.
        var shift = TakeRemovalShift(removals, removedAt, level);
        var hasChanged = TakeOrderChange(order) | TakeVipOrderChange() | shift is not null;
        if (level >= 2 && hasChanged)
            DataManager.SetLevel(PlaceAfterChange(level + (shift ?? 0)), "changesss");

        if (infoLevelsSort.ElementAtOrDefault(DataManager.Level - 1) is { levelType: not LevelType.Normal })
            DataManager.SetLevel(DataManager.Level + 1, "changesss");

        Number();
        Data.SetListLevel(infoLevelsSort);
    }

    static List<InfoLevel> Arrange(IEnumerable<string> order, List<int> removals, Dictionary<int, int> removedAt)
    {
        var catalogue = Data.dataLevel;
        foreach (var (i, entry) in catalogue.infoLevels.Index())
            entry.index = i + 1;

        var listed = order.Select(text => int.TryParse(text, out var id) ? catalogue.GetLevelById(id) : null).OfType<InfoLevel>();
        var levels = new List<InfoLevel>();
        foreach (var (place, entry) in listed.Union(catalogue.infoLevels).Index())
        {
            if (entry.levelType == LevelType.Normal && removals.Contains(entry.id))
                removedAt[entry.id] = place;
            else
                levels.Add(entry);
        }

        levels = catalogue.GetLevelSortVipConfig(levels, removals, out var removedRooms);
        foreach (var room in removedRooms)
            removedAt[room.id] = room.order;

        return levels;
    }

    /// <summary>An early save, or one begun after a lost file, has no records of levels: only the reached one is known.</summary>
    void CompleteOldSave(int level)
    {
        // Prefs that name a level in play are not that old: the reached level is still to be won.
        var won = DataManager.CurrentLevelID == -1 ? level : level - 1;
        if (Data.GetLevelsData().Count == 0)
            Data.ModifyListDataLevel([.. infoLevelsSort.Take(won).Select(entry => new DataMap(entry.id) { isFinished = true })]);

        if (DataManager.CurrentLevelID == -1 && Data.GetLevelsData() is [.., var last])
            DataManager.CurrentLevelID = last.id;
    }

    bool TakeOrderChange(IReadOnlyCollection<string> order)
    {
        var last = LastOrderLevel == "" ? [] : Json.ReadOrWarn<string[]>(LastOrderLevel, "the last level order");
        if (last is null || last.SequenceEqual(order))
            return false;

        LastOrderLevel = Json.Write(order);
        return true;
    }

    bool TakeVipOrderChange()
    {
        var order = Prefs.GetString("vip_level_order");
        if (order == LastVipOrderLevel)
            return false;

        LastVipOrderLevel = order;
        return true;
    }

    /// <summary>How far the player's level moves because levels went or came back; null when the removals are as they were.</summary>
    int? TakeRemovalShift(List<int> removals, Dictionary<int, int> removedAt, int level)
    {
        var last = Json.ReadOrWarn<List<int>>(LastListLevelRemove, "the last removed levels") ?? [];
        if (last.SequenceEqual(removals))
            return null;

        LastListLevelRemove = Json.Write(removals);
        return last.Count > removals.Count
            ? infoLevelsSort.Take(level).Count(entry => last.Contains(entry.id))
            : -removedAt.Count(removed => removed.Value < level && !last.Contains(removed.Key));
    }

    int PlaceAfterChange(int target)
    {
        target = Math.Max(1, Math.Min(target, infoLevelsSort.Count));
        return infoLevelsSort.ElementAtOrDefault(target - 1)?.id == DataManager.CurrentLevelID ? target : FirstUnfinishedFrom(target);
    }

    /// <summary>The first place from this one on with a normal level still to be won, else this one.</summary>
    int FirstUnfinishedFrom(int place)
    {
        for (var i = place - 1; i < infoLevelsSort.Count; i++)
        {
            if (infoLevelsSort[i] is { levelType: LevelType.Normal } entry && !Data.IsLevelFinished(entry.id))
                return i + 1;
        }

        return place;
    }

    void Number()
    {
        var (normals, others) = (0, 0);
        foreach (var (i, entry) in infoLevelsSort.Index())
        {
            var bundle = ConfigManager.Instance.GetLevelBundle(entry.id)?.bundleID ?? 0;
            if (bundle >= 1 && bundle <= entry.otherBundles.Length)
                entry.bundleID = bundle;

            entry.index = i + 1;
            entry.indexDisplay = entry.levelType == LevelType.Normal ? ++normals : ++others;
        }
    }

    void MovePastFinishedLevels()
    {
        foreach (var entry in infoLevelsSort)
            entry.finishLevel = Data.IsLevelFinished(entry.id);

        var level = DataManager.Level;
        var isFinished = infoLevelsSort.ElementAtOrDefault(level - 1) is { finishLevel: true };
        DataManager.SetLevel(isFinished ? FirstUnfinishedFrom(level) : level, "sws");
    }
}
