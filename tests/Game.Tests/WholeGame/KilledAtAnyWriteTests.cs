/*
 * Cuts the game off at moments during an action and checks that things which belong together, such
 * as coins and what they paid for, are never found half changed. Crashes.During collects copies of
 * the data while the action runs, and Crashes.Restart then starts a game on the copies and looks
 * at what they hold. A case in the table supplies the preparation, the action, the look and the
 * permitted results. The last test does the same for the first start of a new day.
 */
namespace Nookery.Game.Tests;

public class KilledAtAnyWriteTests
{
    const int VipRoom = 5036;

    /// <summary>What a player does, what belongs together then, and how that may stand after a kill: as before or as after.</summary>
    static readonly Dictionary<string, (Func<GameRun, Action> Prepare, Func<object> Stand, object[] Allowed)> cases = new()
    {
        ["takes the cloud's save"] = (
            game =>
            {
                // Adding the difference brings the purse to exactly 1000, whatever it held. The
                // copy is taken at that point; the 900 for the room then leave 100, so old and new
                // save differ in all four values.
                DataManager.AddCoin(1000 - DataManager.Gold);
                LocalSaveManager.Instance.SaveData();
                var copy = LocalSaveManager.Instance.GetLocalDataString();
                (DataManager.UserName, DataManager.curLevel) = ("Ann", 15);
                DataManager.SetLevel(15);
                VipRooms.Buy(VipRoom, 900, "");
                game.Run(0.1f);
                return () => LocalSaveManager.Instance.ReplaceLocalDataWithServer(copy);
            },
            () => (DataManager.Level, DataManager.Gold, DataManager.Instance.CheckIsBuy(VipRoom), DataManager.UserName == "Ann"),
            [(15, 100, true, true), (8, 1000, false, false)]),

        ["buys a VIP room"] = (
            _ =>
            {
                DataManager.AddCoin(900 - DataManager.Gold);
                return () => VipRooms.Buy(VipRoom, 900, "");
            },
            () => (DataManager.Gold, DataManager.Instance.CheckIsBuy(VipRoom)), [(900, false), (0, true)]),

        ["buys a look"] = (
            game =>
            {
                game.StartRoom(VipRoom);
                // Needs a piece with three looks and a free place, since the second look is bought
                // from the controller after placing it.
                var item = game.Phase.items.OfType<Item>().First(each => each.itemVips.Count == 3 && each.HasPlacementAvailble());
                game.Place(item);
                DataManager.AddCoin(45 - DataManager.Gold);
                return () => game.Tap(game.Hud.itemVipController.uiItem[1].buyBtn);
            },
            () => (DataManager.Gold, DataManager.Instance.GetDataMapVipById(VipRoom).itemsVip.Sum(item => item.idsBuy.Count)),
            [(45, 0), (0, 1)]),

        ["wins a room"] = (
            game =>
            {
                game.StartRoom(DataManager.Instance.LastLevel());
                // The win gives the finished room, 20 coins and a roller, and these must arrive
                // together.
                return () => game.Level.NotifyWin();
            },
            () => (DataManager.Instance.IsLevelFinished(DataManager.Instance.GetLevelByIdx(8)!.id), DataManager.Gold, StarStreak.Rollers),
            [(false, 50, 0), (true, 70, 1)]),

        ["takes the search's free hints"] = (
            game =>
            {
                MiniGameCtrl.Instance.ChangeType(TypeMiniGame.FindObject);
                MiniGameCtrl.Instance.LoadMiniGame(1);
                var gift = game.WaitForPopup<UIBuyBoosterPopup>();
                return () => game.Tap(gift.claimBtn);
            },
            () => (GameRes.getRes(RES_type.HINT_FINFOBJ), MiniGameCtrl.Instance.giveHint), [(0, 0), (3, 1)]),
    };

    /// <summary>
    /// Pairs the five cases with a plain kill and a power cut, ten runs in all.
    /// </summary>
    public static MatrixTheoryData<string, bool> Cases => new(cases.Keys, [false, true]);

    [Theory, MemberData(nameof(Cases))]
    public void What_belongs_together_has_all_happened_or_not_at_all(string when, bool isPowerCut)
    {
        var (prepare, stand, allowed) = cases[when];
        List<string> copies;
        // The streak is unlocked from level 1, so that the win at level 8 can earn its roller.
        using (var game = new GameRun(new() { Level = 8, Config = { ["cf_game_params"] = """{"levelUnlockRollerStreak":1}""" } }))
        {
            var act = prepare(game);
            game.Run(0.1f);
            // Brings the settings out of their log first. Otherwise deleting the log below would
            // also take the prepared state, and even the "before" result would not be found.
            Prefs.Secure();
            copies = Crashes.During(() =>
            {
                act();
                // Time passes inside the recording, so writes that follow the act a moment later
                // are covered too.
                game.Run(0.1f);
            });
        }

        // Files are forced to the disk, but of the settings a power cut takes what is only in their log.
        if (isPowerCut)
            copies.ForEach(copy => File.Delete(Path.Join(copy, "prefs.db-wal")));

        List<object> stands = [];
        Crashes.Restart(copies, _ => stands.Add(stand()));
        // The tuples compare by value, so what remains is a mixed state. For the VIP room that
        // would be (0, false), paid but not owned, or (900, true), owned but not paid.
        Assert.Empty(stands.Except(allowed));
        // Without this, an act that saved nothing would pass, since the state before it is
        // permitted.
        Assert.Equal(allowed[^1], stands[^1]);
    }

    [Fact]
    public void A_day_begins_whole_whenever_its_first_start_ends()
    {
        const string Gift = "day_dx_claimed_0";
        const string FreePlay = "currentPlayFreeNoelEvent";
        List<string> copies = [];
        using (var game = new GameRun())
        {
            Prefs.SetFlag(Gift, true);
            Prefs.SetInt(FreePlay, 1);
            DataManager.heartRewardAdsPerDay = 1;
            // The handler is hooked in between the two runs, so the copies come from the writes of
            // the new day's first start.
            game.Restart(after: TimeSpan.FromDays(1), between: () => DataFolder.Written += () => copies.Add(Crashes.CopyOfData()));
        }

        // The copies are opened 25 hours after the default start date, on the new day. A start
        // that was cut short must not have marked the day as begun while yesterday's values were
        // still there.
        Crashes.Restart(copies,
            _ => Assert.Equal((false, 0, 0), (Prefs.GetFlag(Gift), Prefs.GetInt(FreePlay), DataManager.heartRewardAdsPerDay)),
            new() { Level = 1, BeforeStart = () => Time.UtcNow = new HostOptions().Date.AddDays(1).AddHours(1) });
    }
}
