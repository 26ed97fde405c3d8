namespace Nookery.Game.Tests;

/// <summary>A game with a catalogue of any length: levels 1, 2, 3 and so on, and the VIP room 5036 at a given place.</summary>
static class Street
{
    public const int VipId = 5036;
    public const int VipPrice = 200;

    public static UIMainMenuTabScreen Home => UIManager.Instance.GetScreen<UIMainMenuTabScreen>();

    public static List<PreviewLevel> DrawnCards => Home.Object.GetAllInChildren<PreviewLevel>(includeInactive: false);

    public static IEnumerable<int> Ids => DataManager.Instance.listLevelsGame.Select(level => level.id);

    /// <summary>Even levels show one room and odd levels another. All below the player's level are finished.</summary>
    public static GameRun Start(int levels, int level, int vipAt = 99, int coins = 0, Dictionary<string, object>? prefs = null)
    {
        var game = new GameRun(new() { Level = level, Coins = coins, Prefs = prefs ?? [], BeforeStart = () => Fill(levels, vipAt) });
        game.ClosePopups();

        var finished = DataManager.Instance.listLevelsGame.Take(level - 1).Where(entry => !entry.IsVIP);
        DataManager.Instance.ModifyListDataLevel(finished.Select(entry => new DataMap(entry.id) { isFinished = true }));
        DataManager.SetLevel(level);
        DataManager.CurrentLevelID = DataManager.Instance.LastLevel().id;
        UIManager.Instance.ShowScreen<UIMainMenuScreen>();
        game.Run(0.5f);
        return game;
    }

    public static void OpenTab(this GameRun game, int index)
    {
        game.Tap(Home.menuTabSystem.tabButtons[index]);
        game.Run(0.5f);
    }

    static void Fill(int levels, int vipAt)
    {
        var catalogue = Content.Record<LevelContainerSO>()!;
        var normal = Enumerable.Range(1, levels).Select(id => new InfoLevel
        {
            id = id,
            timeLevel = 200,
            downloadInfo = new() { key = id % 2 == 0 ? "rooms/Level1/room" : "rooms/Level1001/room" },
        });
        catalogue.infoLevels = [.. normal, catalogue.GetLevelById(VipId)!];

        // The shipped table would make some of these ids hard levels.
        if (ConfigManager.CF_LevelInfo == "")
            ConfigManager.CF_LevelInfo = """{"levelInfos":[]}""";

        var vip = Content.Record<VipLevelConfig>()!;
        var room = vip.GetMapVipInfo(VipId)!;
        (room.order, room.priceCoin) = (vipAt, VipPrice);
        vip.VipMapsConfig = [room];
    }
}
