/*
 * Checks the star streak: wins in a row earn rollers, the bar at home counts them and pays for
 * each step reached, and prizes and offers have to wait their turn behind that count. Tests get
 * rollers by winning rooms or straight from DataManager, then let WatchTheBar play the count to
 * its end. The progress lives in static fields of DataManager, which some tests set by hand before
 * the game returns home. Killing the game or moving the clock in the middle of a count shows that
 * steps are paid once.
 */
namespace Nookery.Game.Tests;

public sealed class StarStreakTests
{
    static ProcesStarStreak Bar => Gifts.Home.procesStarStreak;

    [Fact]
    public void New_wins_in_a_row_pay_more_and_more_and_a_loss_starts_over()
    {
        using var game = Start();
        // Running totals: the three wins bring 1, 5 and 10 rollers.
        foreach (var rollers in (int[])[1, 6, 16])
        {
            game.StartRoom(DataManager.Instance.LastLevel());
            game.Tap(game.Win().btnHome);
            game.WaitForHome();
            Assert.Equal(rollers, StarStreak.Rollers);
            WatchTheBar(game);
        }

        // The first three steps use up 11 of the 16 rollers, which leaves 5 towards the 25 of the
        // fourth.
        Assert.Equal(("5/25", 3, 900), (Bar.txtProcess.text, DataManager.idxRewardStarStreak, DataManager.HeartUnlimited));

        // A room already won: playing it again adds no rollers and neither lengthens nor breaks
        // the streak.
        game.StartRoom(DataManager.Instance.GetLevelByIdx(DataManager.Level - 1)!);
        game.Tap(game.Win().btnHome);
        game.WaitForHome();
        Assert.Equal((16, 3), (StarStreak.Rollers, DataManager.countStreak));

        game.StartRoom(DataManager.Instance.LastLevel());
        game.Lose();
        // A loss takes back no rollers; only the count of wins returns to 0.
        Assert.Equal((16, 0), (StarStreak.Rollers, DataManager.countStreak));
    }

    [Theory]
    [InlineData(0.1f)]
    [InlineData(4.5f)]
    [InlineData(9f)]
    public void Steps_are_paid_once_whenever_the_game_ends(float seconds)
    {
        using var game = Start();
        // Passes four steps, 11 + 25 = 36 rollers, and leaves 4 of the next 50.
        Earn(40);
        game.Run(seconds);
        // The three times end the game at different points of the count. What was not yet paid
        // must follow after the restart, and what was paid must not come again.
        game.Restart(killed: true);
        WatchTheBar(game);

        Assert.Equal(((50, 0, 0, 1, 900), "4/50"), (Gifts.Purse, Bar.txtProcess.text));
    }

    [Fact]
    public void The_last_step_begins_a_days_pause_and_then_the_ladder_starts_over()
    {
        using var game = Start();
        Earn(5000);
        WatchTheBar(game);
        Assert.Equal((1150, 0, false), (DataManager.Gold, StarStreak.Rollers, Bar.Object.IsActive));

        game.Restart(after: TimeSpan.FromHours(25));
        // One day of pause has passed and one hour of the new ladder, which runs four days: 96 - 1
        // = 95 hours, or 3 days and 23 hours. The gold shows that nothing was paid anew.
        Assert.Equal((true, "0/1", "03D 23h", 1150), (Bar.Object.IsActive, Bar.txtProcess.text, Bar.txtTime.text, DataManager.Gold));
    }

    [Fact]
    public void Time_that_runs_out_during_the_count_still_pays_and_resets_once()
    {
        using var game = Start();
        Earn(11);
        // The ladder's four days run out while the bar is still counting the 11 rollers, which
        // complete three steps.
        Time.UtcNow += TimeSpan.FromDays(4);
        WatchTheBar(game);
        var pause = DataManager.datePauseStarStreak;
        game.Run(2);

        Assert.Equal((50, 0, false), (DataManager.Gold, StarStreak.Rollers, Bar.Object.IsActive));
        // A second reset would set a new pause, so the value must stay the same two seconds later.
        Assert.True(pause > 0 && pause == DataManager.datePauseStarStreak);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(5)]
    [InlineData(5000)]
    public void The_offers_of_a_return_come_after_the_bar_whatever_it_had_to_count(int rollers)
    {
        using var game = Start(level: 12);
        (DataManager.idxRewardStarStreak, DataManager.countRollerOld) = (2, 1);
        // With 0 the total equals the old count of 1 and the bar has nothing to move; with 5000 it
        // goes past the end of the ladder.
        DataManager.AddPaintRoller(1 + 2 * rollers, "");
        GameManager.Instance.BackToMenu();
        game.WaitForHome();

        // Whatever is on sale comes first; the VIP room that the player has passed is the last of the offers.
        for (var second = 0; second < 30 && game.Popup<UIVipPromoPopup>() is null; second++)
        {
            // Closes whatever is open and gives the next popup a second to come, for at most 30
            // rounds.
            game.Popup<PopupUI>()?.Hide();
            game.Run(1);
        }

        Assert.NotNull(game.Popup<UIVipPromoPopup>());
        Assert.False(Bar.IsCounting);
    }

    [Fact]
    public void An_offer_waits_for_the_count_the_prize_and_whatever_the_player_opens_after_that()
    {
        using var game = Gifts.Start(new() { Level = 30, HasStarStreak = true, HasOffers = true });
        ComeHomeToAPrize(game);
        game.Tap(Gifts.Home.settingBtn);
        game.Run(5);
        Assert.False(IsOffering(game));

        game.Popup<UISettingPopup>()!.Hide();
        game.RunUntil(() => IsOffering(game), atMost: 2);
    }

    [Fact]
    public void The_offer_of_a_start_waits_for_a_win_that_was_not_counted_before_the_game_closed()
    {
        using var game = Gifts.Start(new() { Level = 30, HasStarStreak = true, HasOffers = true });
        game.StartRoom(DataManager.Instance.LastLevel());
        game.Win();
        // The room was won but the player never came home, so the bar still has to count that win
        // at this start, before the offer.
        game.Restart(after: TimeSpan.FromMinutes(5));

        var prize = game.WaitForPopup<UIReceiveRewardPopup>();
        Assert.False(IsOffering(game));

        game.Tap(prize.closeButton);
        game.RunUntil(() => IsOffering(game), atMost: 6);
    }

    [Fact]
    public void No_offer_follows_a_quick_player_into_a_room()
    {
        using var game = Gifts.Start(new() { Level = 30, HasStarStreak = true, HasOffers = true });
        ComeHomeToAPrize(game);
        GameManager.Instance.StartPlay();
        game.WaitForRoom();

        Assert.False(IsOffering(game));
    }

    [Fact]
    public void A_tooltip_shows_only_its_own_steps_rewards_and_hearts_in_minutes()
    {
        using var game = Start();
        var popup = game.Press<UIStarStreakPopup>(Bar.btnStarStreak);
        string[] Tip(int step)
        {
            // The list is indexed from its end, so step 10 is the tenth entry from the back.
            popup.starStreakRewards[^step].OnClaim();
            return [.. popup.itemChest.Object.GetAllInChildren<PreviewReward>(includeInactive: false).Select(row => row.txtCount.text)];
        }

        Assert.Equal(["x500", "x2", "x1", "x1", "60m"], Tip(10));
        // The same tooltip object showed five rows a moment ago; the three it no longer needs must
        // be hidden.
        Assert.Equal(["x100", "x1"], Tip(4));
        game.Host.Tap(new(540, 1700));
        Assert.False(popup.itemChest.Object.IsActive);
    }

    static GameRun Start(int level = 3) => Gifts.Start(new()
    {
        Level = level,
        Config = { ["cf_game_params"] = """{"levelUnlockRollerStreak":1}""", ["cf_lv_show_rate"] = 999 },
    });

    /// <summary>
    /// CurrentPromo counts as well as the popups, so a promo that has begun without a popup on
    /// screen is caught too.
    /// </summary>
    static bool IsOffering(GameRun game) =>
        IAPManager.Instance.CurrentPromo is not null || game.Popup<UIPackPopup>() is not null || game.Popup<UIVipPromoPopup>() is not null;

    // With the last multiplier reached no marker moves, so the home screen is free as soon as the prize is taken.
    static void ComeHomeToAPrize(GameRun game)
    {
        DataManager.countStreak = 5;
        // The first step needs one roller, so this is just enough for a prize.
        DataManager.AddPaintRoller(1, "");
        GameManager.Instance.BackToMenu();
        var prize = game.WaitForPopup<UIReceiveRewardPopup>();
        Assert.False(IsOffering(game));

        game.Tap(prize.closeButton);
        game.RunUntil(() => !Bar.IsCounting);
        game.RunUntil(() => Reach.Has(Gifts.Home.settingBtn), atMost: 1.2f);
    }

    /// <summary>
    /// Skips the rooms and starts the bar's count at once. It returns before the count is over, so
    /// the caller has to let the game run.
    /// </summary>
    static void Earn(int rollers)
    {
        DataManager.AddPaintRoller(rollers, "");
        Gifts.Home.UpdateProcess();
    }

    // Ends with the home screen in the player's hands, or fails.
    static void WatchTheBar(GameRun game)
    {
        // A prize can open while the bar still counts, so either event ends the wait.
        game.RunUntil(() => !Bar.IsCounting || game.Popup<UIReceiveRewardPopup>() is not null);
        if (game.Popup<UIReceiveRewardPopup>() is not null)
            game.Collect();

        game.Run(3);
        game.ClosePopups();
        game.Press<UISettingPopup>(Gifts.Home.settingBtn);
        game.ClosePopups();
    }
}
