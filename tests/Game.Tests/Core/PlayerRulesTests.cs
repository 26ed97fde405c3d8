/*
 * Checks the rules for counters, levels, daily gates, offers, remote settings, the star streak and
 * player types. Settings that the start reads are placed in the action given to CoreRun; others
 * are assigned later and applied by an explicit call. Tests that need no started game use
 * BareHost. Restarts and moved clocks show which results are stored and which end with time.
 */
using R3;
using static Nookery.Game.Tests.CoreRun;
using static System.TimeSpan;

namespace Nookery.Game.Tests;

public class PlayerRulesTests
{
    static ConfigManager Config => ConfigManager.Instance;

    /// <summary>
    /// The counter starts at 50. Spending 80 is reported as not covered, yet still empties the
    /// counter instead of leaving it alone. Adding the largest int to 50 stops at that value rather
    /// than overflowing to a negative one.
    /// </summary>
    [Theory]
    [InlineData(-50, true, 0)]
    [InlineData(-80, false, 0)]
    [InlineData(int.MinValue, false, 0)]
    [InlineData(int.MaxValue, true, int.MaxValue)]
    public void A_counter_and_its_mirror_stay_within_bounds(int change, bool isCovered, int left)
    {
        using var run = new CoreRun();

        Assert.Equal(isCovered, GameRes.AddRes(RES_type.GOLD, change, ""));
        Assert.Equal((left, left), (DataManager.Gold, Player.data.listItem.Single().quantity));
    }

    [Fact]
    public void A_delayed_change_counts_from_the_balance_of_its_own_moment()
    {
        using var run = new CoreRun();
        List<string> heard = [];
        GameRes.AddRes(RES_type.GOLD, 10, "", delayTime: 1, cbAddRes: (before, after) => heard.Add($"{before}>{after}"));
        // The 10 are added to the 30 left when the second is over, not to the 50 at the call. The
        // listener subscribes after this spend and still hears "-20", so notifications go out
        // later than the change; the callback in turn comes before its own notification.
        DataManager.AddCoin(-20);
        using var listening = Observer.GetObservable(ObserverName.resources_changed).Subscribe(change => heard.Add($"{change}"));
        run.Host.Run(1.1f);

        Assert.Equal(["-20", "30>40", "10"], heard);
        Assert.Equal(40, Player.data.listItem.Single().quantity);
    }

    [Fact]
    public void Level_numbers_of_early_versions_are_carried_over()
    {
        using var host = BareHost();
        Prefs.SetInt("game_res_level", 7);
        Prefs.SetInt("game_res_lv_adventure", 4);
        GameRes.transLevelOld2New();
        GameRes.IncreaseLevel(Level_type.Adventure);

        // The adventure number goes from 4 to 5 and answers for Common as well, so 99 does not
        // come back; the plain number stays 7.
        Assert.Equal((7, 5, 5), (GameRes.GetLevel(), DataManager.Level, GameRes.GetLevel(Level_type.Common, 99)));
    }

    [Fact]
    public void The_gate_opens_once_for_each_key_in_24_hours_and_resets_the_daily_allowances()
    {
        using var run = new CoreRun(() => ConfigManager.CF_WatchAds = """{"showFullToLoseCount":2,"heartRewardAdsPerDay":1}""");
        // Each call changes what the next one returns, so ToList runs the calls once and in order
        // before the comparison.
        Assert.Equal([true, true, false], new[] { "a", "b", "a" }.Select(GameManager.CheckLoginObject).ToList());
        Assert.Equal([false, false, true], Enumerable.Range(0, 3).Select(_ => DataManager.isShowFullToLose()).ToList());
        // One use reaches the configured limit of 1 for hearts, while the booster limit, absent
        // from the text, still leaves room.
        DataManager.heartRewardAdsPerDay = DataManager.boosterRewardAdsPerDay = 1;

        run.Restart(after: FromMinutes(24 * 60 - 1));
        Assert.Equal((false, false), (GameManager.CheckLoginObject("a"), DataManager.isHeartRewardAdsPerDay()));
        Assert.True(DataManager.isBoosterRewardAdsPerDay());

        run.Restart(after: FromMinutes(1));
        Assert.Equal((true, true), (GameManager.CheckLoginObject("a"), DataManager.isHeartRewardAdsPerDay()));
    }

    /// <summary>
    /// The level is an upper bound that is itself excluded: the offer runs at 14 and is off at 15.
    /// The purchase blocks it for 2 hours, and the restart after one hour neither lifts nor
    /// prolongs that. A placement missing from the list stays enabled.
    /// </summary>
    [Fact]
    public void A_purchase_switches_an_offer_off_for_its_hours_and_a_start_changes_nothing()
    {
        using var run = new CoreRun(() =>
        {
            ConfigManager.CF_RewardAds = """{"placementInfos":[{"placement":"buy_heart","level":15,"deactiveTimeAfterIAP":2}]}""";
            DataManager.SetLevel(14);
        });
        Assert.True(Config.IsEnableAdReward("buy_heart"));

        Observer.Notify(ObserverName.purchase_success, PackType.WeeklySubPack);
        run.Restart(after: FromHours(1));
        Assert.Equal((false, true), (Config.IsEnableAdReward("buy_heart"), Config.IsEnableAdReward("win_popup")));

        run.Pass(FromHours(1));
        Assert.True(Config.IsEnableAdReward("buy_heart"));

        DataManager.SetLevel(15);
        Assert.False(Config.IsEnableAdReward("buy_heart"));
    }

    /// <summary>
    /// Each member is judged by itself: a number in quotes is read, a null or a negative price
    /// leaves the built-in value. An empty goldWins does replace the built-in list, and level type
    /// 5 then earns 20 instead of 60.
    /// </summary>
    [Theory]
    [InlineData("""{"heartPrice":100,"goldWins":[]}""", 100, 20)]
    [InlineData("""{"heartPrice":"100","goldWins":null}""", 100, 60)]
    [InlineData("""{"heartPrice":100,"streakWinBonus":[]}""", 100, 60)]
    [InlineData("""{"heartPrice":-100}""", 800, 60)]
    [InlineData("heartPrice", 800, 60)]
    public void Remote_prices_lie_over_the_built_in_ones(string text, int heartPrice, int goldForHardest)
    {
        using var run = new CoreRun();
        (ConfigManager.CF_Game, ConfigManager.CF_HintIndicatorSys) = (text, text);
        Config.OnGetConfigComplete();

        Assert.Equal((heartPrice, goldForHardest, 500), (Config.HeartPrice, Config.GetGoldWin(5), Config.GetPriceHint()));
        // The hint settings received the same text, which has none of their members, so they keep
        // 4 and 10.
        Assert.Equal((4, 10), (ConfigManager.LevelActiveHintTut, ConfigManager.TimeStartHintTut));
    }

    [Fact]
    public void The_star_streak_pauses_for_a_day_after_its_last_reward_and_begins_anew()
    {
        using var run = new CoreRun(() => DataManager.SetLevel(20));
        DataManager.AddPaintRoller(5, "");
        DataManager.SetLevel(21);
        DataManager.AddPaintRoller(7, "");
        // The 5 rollers given at level 20 are not counted; collecting begins at 21, so the sum is
        // 7 and not 12.
        Assert.Equal(7, GameRes.getRes(RES_type.PAINT_ROLLER));

        foreach (var _ in DataCSV.Instance.rewardStarStreakData)
        {
            Assert.True(DataManager.CheckActiveRollerStreak());
            DataManager.AddIdxRewardStarStreak();
        }

        run.Pass(FromHours(23));
        Assert.Equal((false, 0), (DataManager.CheckActiveRollerStreak(), GameRes.getRes(RES_type.PAINT_ROLLER)));

        // Asking after the full day begins the new round: the index is back at 1 and the end lies
        // exactly 4 days from this moment.
        run.Pass(FromHours(1));
        Assert.True(DataManager.CheckActiveRollerStreak());
        Assert.Equal((1, TimeHelper.Now.AddDays(4)), (DataManager.idxRewardStarStreak, DateTime.FromBinary(DataManager.dateStarStreak)));
    }

    /// <summary>
    /// The type is the last poolType bound that the score reaches: 52 lies between 40 and 70 and
    /// gives 1, while 79 and 80 give 2. The 9 starts put in front belong to level 1 and must not
    /// spoil the score.
    /// </summary>
    [Theory]
    [InlineData("1 1 1", 80, 2)]
    [InlineData("1 2 1", 0, 0)]
    [InlineData("1 2 1 4 1", 0, 0)]
    [InlineData("1 2 1 4 1 1", 79, 2)]
    [InlineData("3 0 2 2 3 2", 52, 1)]
    public void The_starts_needed_from_level_2_on_sort_the_player(string starts, int score, int type)
    {
        using var run = new CoreRun(() => ConfigManager.CF_PersonalizeSys = """{"poolType":[0,40,70],"poolScore":[9,5,0]}""");
        foreach (var (place, count) in starts.Split(' ').Select(int.Parse).Prepend(9).Index())
        {
            PersonalizeSystem.Instance.OnCompleteLevel(place + 1, count);
            run.Restart();
            // Finishing the level again with 50 starts must change nothing, even after a restart,
            // because the first result counts.
            PersonalizeSystem.Instance.OnCompleteLevel(place + 1, 50);
        }

        Assert.Equal((score, type), (PersonalizeSystem.CurrentScore, PersonalizeSystem.Instance.GetPlayerType()));
    }

    [Theory]
    [InlineData("12345678", "12345678", true)]
    [InlineData("12345678", "12345679", false)]
    [InlineData("", "", false)]
    public void The_cheat_code_is_compared_once_and_not_kept(string code, string entry, bool isAllowed)
    {
        using var host = BareHost();
        BuildSettings.Set(Setting.CheatCode, code);
        Prefs.SetString("password_cheat", entry);

        // The second read must repeat the answer although the stored entry is gone by then, so the
        // result is remembered and not the entry.
        Assert.Equal((isAllowed, isAllowed), (DataManager.IsPassWordCheat, DataManager.IsPassWordCheat));
        Assert.False(Prefs.Has("password_cheat"));
    }

    /// <summary>
    /// Text that does not parse gives the whole default: the unclosed row does not pass on its type
    /// 3. Otherwise members are replaced one by one, and a list is replaced as a whole, so [4,5]
    /// does not keep the default 2. A null list ends up empty.
    /// </summary>
    [Theory]
    [InlineData("", 1, "2")]
    [InlineData("null", 1, "2")]
    [InlineData("""{"type":3""", 1, "2")]
    [InlineData("""{"type":3,"colour":1}""", 3, "2")]
    [InlineData("""{"type":2,"levelCFHint":[4,5]}""", 2, "4 5")]
    [InlineData("""{"type":2,"levelCFHint":null}""", 2, "")]
    public void An_experiment_lies_over_its_default(string text, int type, string levels)
    {
        using var host = BareHost();
        ABTestConfig.CF_ABTestHint = text;
        var hint = ABTestConfig.Config_AbTestHint();

        Assert.Equal((type, levels), (hint.type, string.Join(' ', hint.levelCFHint)));
    }
}
