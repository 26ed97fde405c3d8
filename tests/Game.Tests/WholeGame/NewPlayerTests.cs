/*
 * Lets a simulated newcomer play through the shipped game and compares what happens with the
 * written plan and the shipped prices. Newcomer does the playing and calls the Looks hook on the
 * way, where the tests note or check what is on screen. The first test uses InSight to record the
 * level at which features first appear and holds that against the table read by Road. The second
 * allows wins as the sole income and checks the coins left at the end.
 */
using Nookery.ContentBuilder;

namespace Nookery.Game.Tests;

/// <summary>One player on the shipped content and configuration, without a server, from the first start to the last room.</summary>
public sealed class NewPlayerTests
{
    /// <summary>
    /// The first text has to match the road's table word for word, as the two are compared
    /// directly; the second is the name of the button's object at home.
    /// </summary>
    static readonly (string Feature, string Name)[] homeButtons =
    [
        ("the calendar", "daily"), ("the gifts for play time", "gifts"), ("the VIP rooms", "vip"), ("the memberships", "club"),
        ("the piece puzzle", "piece-puzzle"), ("the star streak", "star-streak"),
        ("Christmas", "noel"), ("the Lunar New Year", "tet"), ("Valentine's Day", "valentine"), ("Ramadan", "ramadan"),
        ("the Moon Festival", "moon"), ("Halloween", "halloween"),
        ("the starter pack", "starter-offer"), ("the special pack", "special-offer"), ("the lovely pack", "lovely-offer"),
        ("the life boost", "life-offer"), ("the booster hand", "booster-offer"), ("the endless treasure", "endless-offer"),
        ("step by step", "steps-offer"), ("the journey", "journey-offer"), ("ever after", "ever-after-offer"),
    ];

    static DataManager Data => DataManager.Instance;

    [Fact]
    public void Weeks_of_play_meet_no_dead_end_and_everything_opens_where_the_road_says()
    {
        using var game = new GameRun(GameSetup.AsShipped);
        SortedSet<int> visited = [];
        Dictionary<string, int> opened = [];
        var player = new Newcomer(game) { Looks = Look };

        player.PlayUntil(() => game.IsHome && Data.listLevelsGame.TrueForAll(room => room.IsVIP || Data.IsLevelFinished(room.id)));

        // The player is not at home at every level, so a feature is expected at the first level
        // seen there that is not below the planned one. If the plan says 10 and the visits were at
        // 9 and 11, 11 is right. Both lists are compared whole, so a feature missing from either
        // side fails too.
        Assert.Equal(Road().Select(row => (row.Opens, visited.First(level => level >= row.Level))).Order(),
            opened.Select(each => (each.Key, each.Value)).Order());
        Assert.True(player is { Days: >= 14, AdsWatched: >= 10, HasPiecedAPuzzle: true });
        Assert.True(DataManager.dailyRewardComplete);
        Assert.True(DataManager.giftBox > 1);
        Type[] onTheWay =
        [
            typeof(UIWinHolidayEventPopup), typeof(UIWinMiniGamePopup), typeof(UIStarStreakPopup), typeof(UIWeekendDealPopup),
            typeof(UIRateMapVipPopup), typeof(UIStarLightJarPopup), typeof(UIOnlineRewardPopup),
        ];
        // Popups beyond these are fine; the list names the ones that must have been met.
        Assert.Empty(onTheWay.Except(player.PopupsMet));

        void Look()
        {
            if (game.IsHome)
                visited.Add(DataManager.Level);
            // TryAdd keeps the first level at which a feature was seen and ignores later
            // sightings.
            foreach (var feature in InSight(game))
                opened.TryAdd(feature, DataManager.Level);
        }
    }

    [Fact]
    public void Wins_alone_pay_for_every_VIP_room_as_it_unlocks()
    {
        // Streak and gift box are off, so that their rewards cannot hide a shortage.
        using var game = new GameRun(GameSetup.AsShipped with { HasStarStreak = false, HasGiftBox = false });
        // The shop coming up is taken as the sign that the coins did not suffice, and stops the
        // test at that moment.
        var player = new Newcomer(game) { OnlyWins = true, Looks = () => Assert.True(game.Popup<UIShopPopup>() is null, "Out of coins.") };

        player.PlayUntil(() => game.IsHome &&
            Data.listLevelsGame.TrueForAll(room => room.IsVIP ? Data.CheckDoneMapVip(room.id) : Data.IsLevelFinished(room.id)));

        Assert.Equal("Replay", Street.Home.playText.text);

        var rooms = Data.listLevelsGame;
        var earned = rooms.Sum(room => ConfigManager.Instance.GetGoldWin(ConfigManager.Instance.GetLevelInfo(room.id)?.diff ?? 0));
        // Starts from 50 coins, adds one win for each room, VIP rooms included, and takes off the
        // VIP prices. The match is exact, so a win paid twice fails as well. A room without level
        // info counts as difficulty 0.
        Assert.Equal(50 + earned - Data.vipLevelConfigs.VipMapsConfig.Sum(room => room.priceCoin), DataManager.Gold);
    }

    static IEnumerable<string> InSight(GameRun game)
    {
        if (game.IsHome)
        {
            // Goes by the names of active objects anywhere under the home screen, so a button
            // counts as shown even if something covers it.
            var shown = Street.Home.Object.Branch().Where(part => part.IsActive).Select(part => part.Name).ToHashSet();
            foreach (var (feature, _) in homeButtons.Where(button => shown.Contains(button.Name)))
                yield return feature;
        }

        if (game.Popup<UIPlayLevelPopup>() is not null)
            yield return "the start popup";

        if (game.IsInRoom && TutorialCtrl.Instance.showTut && Reach.Has(game.Hud.btnZoom.Get<Button>()))
            yield return "the lesson on zooming";

        // The first word of the gift's title, in lower case, gives the name: "Hint x3" would
        // become "the hint".
        if (game.Popup<UIUnlockBooster>() is { } gift)
            yield return "the " + gift.nameItemTxt.text.Split(' ')[0].ToLowerInvariant();
    }

    /// <summary>
    /// A row such as "| 12 | the calendar | note |" splits into five cells, the outer two empty.
    /// The header and the dashed line drop out because their second cell is no number.
    /// </summary>
    static IEnumerable<(int Level, string Opens)> Road() =>
        from line in File.ReadLines(Path.Combine(Workspace.Find().Sources, "..", "docs", "road.md"))
        let cells = line.Split('|', StringSplitOptions.TrimEntries)
        where cells.Length == 5 && int.TryParse(cells[1], out _)
        select (int.Parse(cells[1]), cells[2]);
}
