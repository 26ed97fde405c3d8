/*
 * Plays through whole stretches of the game: starting, winning rooms, receiving grants,
 * subscribing, and moving or losing a save. GameRun starts the full game and its helpers wait for
 * rooms, home and popups, while the last test makes do with CoreRun's bare managers. Player and
 * SavePath come from CoreRun through the static using. Many tests restart the game as a kill, so
 * what they then read must already have been on disk. A new player owns 50 gold, the base of the
 * sums expected below.
 */
using static Nookery.Game.Tests.CoreRun;

namespace Nookery.Game.Tests;

public class GameFlowTests
{
    /// <summary>
    /// Owned reads gold, hints and unlimited hearts in this same order, so paying the gift once to
    /// a new player gives (150, 2, 900).
    /// </summary>
    static readonly DataResource[] gift = [new(RES_type.GOLD, 100), new(RES_type.HINT, 2), new(RES_type.HEART_UNLIMITED, 900)];

    static GameManager Game => GameManager.Instance;
    static (int, int, int) Owned => (DataManager.Gold, GameRes.getRes(RES_type.HINT), DataManager.HeartUnlimited);

    [Theory]
    [InlineData(1, true)]
    [InlineData(0, false)]
    public void A_new_player_begins_in_the_first_room_unless_that_is_switched_off(int isOn, bool isInRoom)
    {
        using var game = new GameRun(new() { Level = 1, Prefs = { ["cf_fist_play_lv_tut"] = isOn } });

        Assert.Equal((isInRoom, !isInRoom, 50), (game.IsInRoom, game.IsHome, DataManager.Gold));
    }

    [Fact]
    public void The_record_is_loaded_before_any_other_manager_starts()
    {
        using var game = new GameRun();
        var scene = Scenes.Roots.Single(root => root.GetInChildren<GameManager>() is not null);

        // GetInChildren returns the first component it meets, so this pins the order within the
        // scene. A manager placed ahead of LocalSaveManager would start without the record.
        Assert.IsType<LocalSaveManager>(scene.GetInChildren<Component>());
    }

    [Fact]
    public void Only_a_win_at_the_front_raises_the_reached_level_and_it_outlives_a_crash()
    {
        using var game = new GameRun();
        DataManager.SetLevel(2);
        DataManager.curLevel = 1;
        Game.NextLevel();
        // Room 1 lies behind the reached level 2, so winning it moves the current level on and
        // leaves the reached one alone. The next win is at the front and raises it to 3.
        Assert.Equal((2, 2), (DataManager.curLevel, DataManager.Level));

        Player.FinishLevel(77);
        Game.NextLevel();
        // The win has a tenth of a second to reach the disk before the kill.
        game.Run(0.1f);
        game.Restart(killed: true);
        Assert.Equal((3, true), (DataManager.Level, Player.IsLevelFinished(77)));
    }

    [Fact]
    public void A_win_at_the_first_try_scores_in_full()
    {
        using var game = new GameRun();
        // Taken before the win, because the score is filed under the level that was played and
        // winning may move it.
        var level = DataManager.Level;
        game.StartRoom(Player.LastLevel());
        game.Controller.OnLevelWin();

        Assert.Equal(100, SaveSystem.LoadRecord<UserPersonalizeInfo>("personalize.info")!.listLevelScore[level]);
    }

    [Fact]
    public void A_message_of_the_downloads_can_be_closed_over_the_curtain()
    {
        using var game = new GameRun();
        var notice = ContentDownloadManager.Instance.notificationUI;
        // The curtain stays down because of lift: false, so the notice lies over it and its button
        // must still receive the tap.
        UIManager.Instance.ShowPopup<UILoadingPopup>().WhenDown(() => notice.Show(Languages.Get("download_failed")), lift: false);
        game.Run(2);
        game.Tap(notice.Object.GetAllInChildren<Button>().Single(button => button.Name == "ok"));
        game.Run(0.5f);

        Assert.False(notice.Object.IsActive);
    }

    [Fact]
    public void A_VIP_room_opens_only_for_its_owner_and_the_end_of_the_list_leads_home()
    {
        using var game = new GameRun();
        var room = Player.listLevelsGame.First(level => level.levelType == LevelType.Vip);
        // Tries a VIP room that is not owned, then the place just behind the last room. Both must
        // lead home without a level.
        foreach (var place in new[] { room.index, Player.GetTotalLevel() + 1 })
        {
            DataManager.curLevel = place;
            Game.LoadLevel("home");
            game.WaitForHome();
            Assert.Null(game.Controller.currentLevel);
            game.ClosePopups();
        }

        Player.AddBuyLevel(room.id);
        DataManager.curLevel = room.index;
        Game.LoadLevel("home");
        game.WaitForRoom();
        Player.AddBuyItemVip(2, "sofa");
        // The item is kept under the number given with it, so owning the sofa under 2 says nothing
        // about 1.
        Assert.Equal((true, false), (Player.CheckIsBuyItemVip(2, "sofa"), Player.CheckIsBuyItemVip(1, "sofa")));
    }

    [Theory]
    [InlineData(0, "failed")]
    [InlineData(2, "rewarded")]
    public void A_rewarded_ad_that_never_shows_leaves_the_clock_running(int removedAds, string outcome)
    {
        using var game = new GameRun(new() { Prefs = { ["key_mem_rm_ads"] = removedAds } });
        var heard = "";
        // Both callbacks add to the same text, so calling both, or one twice, would show in it.
        // With ads removed, the reward is paid without an ad.
        Game.ShowAdsGift("win_popup", 1, () => heard += "rewarded", () => heard += "failed");

        Assert.Equal((outcome, false), (heard, GameManager.IsPause));
    }

    /// <summary>
    /// Null kills the game while the popup is still open. The other times fall from the moment of
    /// closing to well after it.
    /// </summary>
    [Theory]
    [InlineData(null)]
    [InlineData(0f)]
    [InlineData(0.6f)]
    [InlineData(1.5f)]
    [InlineData(10f)]
    public void A_grant_is_paid_exactly_once_whenever_the_game_is_killed(float? secondsAfterClosing)
    {
        using var game = new GameRun();
        GameEvent.NotifyReceiveResources(ETypeReceiveGiftt.popup, "reward", "test", null, gift);
        var popup = game.WaitForPopup<UIReceiveRewardPopup>();
        // Nothing is paid while the popup shows, so a kill at this point leaves the grant to the
        // next start.
        Assert.Equal((50, 0, 0), Owned);

        if (secondsAfterClosing is { } seconds)
        {
            popup.Hide();
            game.Run(seconds);
        }

        game.Restart(killed: true);
        // The first start may have paid a grant left open. The second shows that it was then
        // struck off, or the player would have 250 gold.
        game.Restart(killed: true);
        Assert.Equal((150, 2, 900), Owned);
        Assert.True(HeartManager.Instance.HasUnlimitedHeart(out _));
    }

    [Fact]
    public void Rewards_that_fly_when_the_player_leaves_home_are_paid_all_the_same()
    {
        using var game = new GameRun();
        // The callback comes before the payment: it must still find the 50 gold of a new player.
        GameEvent.NotifyReceiveResources(ETypeReceiveGiftt.none, "reward", "test", () => Assert.Equal(50, DataManager.Gold), gift);
        // Takes away the screen the rewards are flying over; the 7 s that follow are enough for
        // them to be paid.
        UIManager.Instance.CurrentScreen!.Deactive();
        game.Run(7);

        Assert.Equal((150, 2, 900), Owned);
    }

    [Fact]
    public void The_community_reward_is_granted_once_however_often_the_game_resumes()
    {
        using var game = new GameRun();
        DataManager.isClickJoinFacebook = true;
        for (var round = 0; round < 3; round++)
        {
            game.Host.SetPaused(true);
            game.Host.SetPaused(false);
            game.Run(1);
        }

        game.ClosePopups();
        game.Run(7);
        // 50 of the start and 50 of the reward. Granted in all three rounds, it would make 200.
        Assert.Equal(100, DataManager.Gold);
    }

    [Fact]
    public void A_reward_that_comes_with_the_focus_holds_the_room_only_while_it_shows()
    {
        using var game = new GameRun(new() { Level = 1 });
        DataManager.isClickJoinFacebook = true;
        game.Host.SetFocus(false);
        game.Host.SetFocus(true);
        game.WaitForPopup<UIReceiveRewardPopup>();
        // The popup opened over a running room, so the room has to wait, and closing the popup
        // must release it again.
        Assert.True(game.Level.IsPaused);

        game.ClosePopups();
        Assert.Equal((false, 100), (game.Level.IsPaused, DataManager.Gold));
    }

    [Fact]
    public void Running_subscriptions_pay_the_gifts_of_their_day_as_one_grant_and_open_VIP_rooms()
    {
        using var game = new GameRun(new() { Prefs = { ["day_sub_claim"] = 4 } });
        // The claim counter of 4 wraps around the three days: 4 mod 3 is 1, the second entry, with
        // 100 gold and 2 hints. The monthly pack has a single day, which comes round each time.
        Sell(PackType.WeeklySubPack, [[new(RES_type.GOLD, 1)], [new(RES_type.GOLD, 100), new(RES_type.HINT, 2)], []]);
        Sell(PackType.MonthlySubPack, [[new(RES_type.GOLD, 50)]]);
        // This pack is set up but not bought, so its 9000 gold must not turn up in the sum.
        Sell(PackType.YearlySubPack, [[new(RES_type.GOLD, 9000)]]);
        Game.ClaimDailySub();
        // Without a subscription, a claim neither uses up the day nor shows a popup.
        Assert.Equal((4, false), (GameManager.daySubClaim, UIManager.Instance.HasPopupShowing()));

        HandleSub.Instance.onBuySubSuccess(InappHelper.Instance.listCurr.listWithId["club_week"]);
        HandleSub.Instance.onBuySubSuccess(InappHelper.Instance.listCurr.listWithId["club_month"]);
        Game.ClaimDailySub();
        // The gold of both packs is merged into one item, with the hints as the other.
        Assert.Equal(2, game.WaitForPopup<UIReceiveRewardPopup>().Object.GetAllInChildren<UIRewardItemInfo>().Count);
        game.ClosePopups();
        game.Run(7);
        // 50 + 100 + 50 makes 200 gold, and the counter has moved on by one day.
        Assert.Equal(((200, 2, 0), 5), (Owned, GameManager.daySubClaim));

        DataManager.curLevel = Player.listLevelsGame.First(level => level.IsVIP).index;
        Game.LoadLevel("home");
        // The VIP room was never bought; the running subscription alone lets the player in.
        game.WaitForRoom();

        static void Sell(PackType pack, List<List<DataResource>> days)
        {
            var table = Player.subscriptionReward;
            DailyRewardSubscription[] gifts = [.. days.Select(day => new DailyRewardSubscription { reward = [.. day] })];
            table.GetSubscriptionReward(pack).dailyGift = gifts;
        }
    }

    [Fact]
    public void A_lost_save_costs_no_room_and_skips_none()
    {
        using var game = new GameRun(new() { Level = 3 });
        var (won, next) = (Player.listLevelsGame[1].id, Player.LastLevel().id);
        LocalSaveManager.Instance.SaveData();
        // JSON that breaks off cannot be read, so the finished rooms have to be worked out again
        // from what else was kept.
        File.WriteAllText(SavePath, "{\"level\":");
        game.Restart(killed: true);

        // The room won before still counts as finished, and the player goes on at the very room
        // that was next.
        Assert.Equal((next, true, false), (Player.LastLevel().id, Player.IsLevelFinished(won), Player.IsLevelFinished(next)));
    }

    [Fact]
    public void A_room_begun_from_home_is_counted_under_its_type()
    {
        using var game = new GameRun();
        Game.StartPlay();
        game.WaitForRoom();

        Assert.Equal(1, Prefs.GetInt("qzv_play_index_normal_2"));
    }

    [Fact]
    public void A_text_is_set_in_the_chosen_language_and_its_font()
    {
        using var game = new GameRun();
        var text = new SceneObject("label").Add<Text>();
        var thai = Player.selectableLanguages.GetSelectableLanguage(SupportedLanguage.Thai)!;
        Player.SetLanguage(thai);
        Player.SetLanguageFirstGame();
        GameManager.SetTextMutil(text, "claim");

        Assert.Equal((thai.Font, Languages.TableOf("th")["claim"]), (text.font, text.text));
    }

    [Fact]
    public void A_player_moves_to_another_device_with_counters_timers_and_the_day()
    {
        string copy;
        // The block ends the first game before the second begins, so the string is what passes
        // between them.
        using (new GameRun(new() { Coins = 70 }))
        {
            DataManager.SetLevel(DataManager.curLevel = 12);
            (DataManager.UserName, DataManager.streakWin, DataManager.giftStarX2, RankingManager.WeeklyPoint) = ("Ann", 3, 1, 40);
            DataManager.DecreaseHeart(2, "test");
            DataManager.AddHeart(3600, true);
            // Stored in the record under the same key the store uses for hints. After the move it
            // must read 999 there, while the player's real hints stay at 0.
            Player.SetString("game_res_hint", "999");
            GameManager.CheckLoginObject("daily_reward");
            LocalSaveManager.Instance.SaveData();
            copy = LocalSaveManager.Instance.GetLocalDataString();
        }

        using var game = new GameRun(new() { Coins = 5000 });
        // The timers must lose the ten minutes the move took: the hour becomes 3600 - 600 = 3000
        // s, with 20 s of slack, and the next heart is just under 20 minutes away.
        Time.UtcNow += TimeSpan.FromMinutes(10);
        LocalSaveManager.Instance.ReplaceLocalDataWithServer(copy);
        game.WaitForHome();

        Assert.Equal(("Ann", 12, 3), (DataManager.UserName, DataManager.Level, DataManager.streakWin));
        Assert.Equal((1, 40), (DataManager.giftStarX2, RankingManager.WeeklyPoint));
        Assert.Equal(((70, 0, 3600), 3, 999), (Owned, DataManager.Heart, Player.GetInt("game_res_hint")));
        Assert.StartsWith("19:5", HeartManager.Instance.GetTimeRemainingText());
        Assert.InRange(HeartManager.Instance.GetTimeRemainingInSecond(), 2980, 3000);
        // The first device already made this check today, and the day moves with the player.
        Assert.False(GameManager.CheckLoginObject("daily_reward"));
    }

    [Theory]
    [InlineData("{\"level\":")]
    [InlineData("[]")]
    [InlineData("null")]
    public void An_unreadable_server_copy_changes_nothing(string copy)
    {
        using var run = new CoreRun();
        var (record, file) = (Player.data, File.ReadAllBytes(SavePath));

        Assert.ThrowsAny<Exception>(() => LocalSaveManager.Instance.ReplaceLocalDataWithServer(copy));
        Log.TakeErrors();
        // The same object, not an equal one: the copy must be read in full before anything of the
        // old record is replaced.
        Assert.Same(record, Player.data);
        Assert.Equal(file, File.ReadAllBytes(SavePath));
    }
}
