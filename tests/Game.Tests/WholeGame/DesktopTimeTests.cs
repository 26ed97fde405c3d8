/*
 * Moves the game's clock forward and back, across restarts and in an open window, and checks what
 * depends on days: hearts, deals, the daily reward, membership gifts, the weekly points and the
 * star streak. Restart(after: …) shifts the clock between two starts, while adding to Time.UtcNow
 * shifts it under a running game, which then needs a Run to take notice. Member opens a game with
 * a membership just bought, and its later gifts are read from GameManager.daySubClaim. CanClaim,
 * TimeLeft and ClaimToday read or use the daily reward and the deals.
 */
using static System.TimeSpan;
using static Nookery.Game.Tests.Shopping;

namespace Nookery.Game.Tests;

/// <summary>A computer's clock is off by hours or years at times and then set right, and its windows stay open for days.</summary>
public sealed class DesktopTimeTests
{
    [Theory]
    [InlineData(3)]
    [InlineData(24 * 400)]
    public void A_clock_that_was_ahead_makes_nobody_wait_and_pays_nothing_twice(int hoursAhead)
    {
        var ahead = FromHours(hoursAhead);
        using var game = new GameRun(new() { Level = 21, Coins = 0, HasStarStreak = true });
        game.ClosePopups();
        // From here the game lives in the wrong time: hearts are spent, a deal is opened and the
        // reward is claimed by a clock 3 or 9600 hours ahead.
        game.Restart(after: ahead);
        game.ClosePopups();
        DataManager.DecreaseHeart(3, "test");
        Packs.ActivePack(EPackName.StepByStepPack);
        var deal = TimeLeft(EPackName.StepByStepPack);
        ClaimToday(game);
        DataManager.ResetRollerStreak();

        // The negative span sets the clock right again. Stamps made before now lie in the future,
        // and the checks below want them to count as if made just now.
        game.Restart(after: -ahead);
        game.ClosePopups();
        game.Run(1);
        // Three of five hearts were spent, so two are left and the wait for the next shows 29
        // minutes and some seconds, not hours or years. The reward stays claimed.
        Assert.Equal((2, "29", false), (DataManager.Heart, HeartManager.Instance.GetTimeRemainingText()[..2], CanClaim));
        Assert.InRange(TimeLeft(EPackName.StepByStepPack), deal - FromMinutes(1), deal);
        Assert.InRange(GameManager.EndOfGateDay() - TimeHelper.Now, FromHours(20), FromHours(24));

        // A little over a day, enough for the hearts to refill and a new reward to fall due.
        game.Restart(after: FromHours(24.1));
        game.ClosePopups();
        Assert.Equal((5, true, true), (DataManager.Heart, CanClaim, DataManager.CheckActiveRollerStreak()));
        // The week may still end by the fast clock's reckoning, so the upper bound allows for the
        // hours it was ahead.
        Assert.InRange(new DateTime(RankingManager.Instance.TimeWeeklyEnd) - TimeHelper.Now, Zero, FromDays(7) + ahead);

        // Later and smaller corrections wake nothing of the old one.
        Time.UtcNow += FromHours(25);
        // The first question under a key on a new day is answered with true and uses up that day.
        // The same question a second earlier by the clock must not count as another day.
        Assert.True(GameManager.CheckLoginObject("asked just before"));
        Time.UtcNow -= FromSeconds(1);
        Assert.False(GameManager.CheckLoginObject("asked just before"));
        game.Run(5);
        Time.UtcNow -= FromMinutes(1);
        // Since the clock was set right, 24.1 and 25 hours have gone by, 49.1 in all. The steps
        // back of a second and a minute are too small to leave the range of 49 to 50.
        Assert.InRange(TimeLeft(EPackName.StepByStepPack), deal - FromHours(50), deal - FromHours(49));
    }

    [Fact]
    public void A_clock_that_is_behind_until_it_is_set_pays_nothing_twice()
    {
        using var game = new GameRun(new() { Level = 15, Coins = 0 });
        game.ClosePopups();
        ClaimToday(game);

        // The game starts with a date 2000 days before the claim it has saved.
        game.Restart(after: FromDays(-2000));
        Assert.True(GameManager.CheckLoginObject("asked for the first time today"));
        Time.UtcNow += FromDays(2000);
        game.Run(1);
        // The one claim paid 100 coins. Neither the old date nor the jump back to the true one may
        // open the reward again.
        Assert.Equal((100, false), (DataManager.Gold, CanClaim));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Evenings_that_begin_by_an_empty_battery_close_no_week_or_ladder_and_double_no_gift(bool areBothNew)
    {
        using var game = Member(level: 21);
        RankingManager.Instance.AddPoint(35);
        DataManager.AddPaintRoller(1, "test");
        DataManager.countRollerOld = 1;
        if (areBothNew)
        {
            // In this variant the ladder's date and the saved ranking are taken away before the
            // first wrong start, and the same points and rollers are still expected afterwards.
            DataManager.dateStarStreak = 0;
            File.Delete(SaveSystem.GetSavePath(RankingManager.fileName));
        }

        // The true time is kept apart, because Time.UtcNow is thrown back to 2019 at the starts
        // below and could not serve as the base for the next day.
        var evening = Time.UtcNow;
        for (var day = 1; day <= 3; day++)
        {
            evening += FromDays(1);
            for (var start = 1; start <= 2; start++)
            {
                // The difference from the present clock makes the start land on the same minute in
                // 2019, on both tries and on all three evenings.
                game.Restart(after: new DateTime(2019, 1, 1, 0, 4, 0) - Time.UtcNow);
                game.ClosePopups();
                game.Run(1);
                // Under the wrong date no gift is paid, so the count is still that of the evening
                // before.
                Assert.Equal((day - 1, 35), (GameManager.daySubClaim, RankingManager.WeeklyPoint));
            }

            Time.UtcNow = evening;
            game.Run(2);
            game.ClosePopups();
            // Once the clock is right the day's gift comes, one for two starts, with points and
            // roller untouched.
            Assert.Equal((day, 35, 1), (GameManager.daySubClaim, RankingManager.WeeklyPoint, StarStreak.Rollers));
        }
    }

    [Fact]
    public void By_a_clock_that_was_never_right_days_weeks_and_ladders_end_as_by_any_other()
    {
        // The clock runs 2000 days late from the first start and is not set right, so its days
        // have to be taken as they come.
        using var game = Member(level: 21, behind: FromDays(2000));
        RankingManager.Instance.AddPoint(35);
        DataManager.AddPaintRoller(1, "test");
        DataManager.countRollerOld = 1;
        for (var day = 1; day <= 6; day++)
        {
            game.Restart(after: FromDays(1));
            game.ClosePopups();
            game.Run(1);
            Assert.Equal(day, GameManager.daySubClaim);
        }

        // Six days on, both the week and the ladder have run out and been emptied, unlike in the
        // test with the passing wrong date.
        Assert.Equal((0, 0), (RankingManager.WeeklyPoint, StarStreak.Rollers));
    }

    [Fact]
    public void A_member_who_starts_a_little_earlier_each_evening_gets_every_days_gift()
    {
        using var game = Member();
        for (var day = 1; day <= 5; day++)
        {
            // Twelve minutes earlier than the evening before: less than 24 hours have passed, yet
            // it is another calendar day and its gift is due.
            game.Restart(after: FromHours(23.8));
            game.ClosePopups();
            Assert.Equal(day, GameManager.daySubClaim);
            // A second start on the same day must not add to the count.
            game.Restart();
            Assert.Equal(day, GameManager.daySubClaim);
        }
    }

    [Theory]
    [InlineData(7.5, 0)]
    [InlineData(400, -399)]
    public void A_membership_goes_on_after_a_sleep_past_its_renewal_and_after_a_fast_clock(double days, double daysBack)
    {
        // The first case sleeps 7.5 days and needs the store to renew. The second jumps 400 days
        // ahead and 399 back, one day in all, with no renewal to help it.
        using var game = Member(renews: daysBack == 0);
        Time.UtcNow += FromDays(days);
        game.Run(8);
        Time.UtcNow += FromDays(daysBack);
        game.Run(8);
        // One gift in both cases: the days slept through are not paid one by one.
        Assert.Equal((true, 1), (GameManager.Instance.HasAnySubActivated(), GameManager.daySubClaim));
    }

    [Theory]
    [InlineData(2, 0)]
    [InlineData(13, 1)]
    [InlineData(25, 1)]
    public void An_update_neither_costs_nor_doubles_a_members_gift(int hours, int gifts)
    {
        using var game = Member();

        // What an earlier version left at a start at noon.
        Prefs.Delete("day_sub_settled_at");
        Prefs.SetLong("day_sub_settled", GameManager.EndOfGateDay().Ticks);
        // Counted from noon, 2 hours later is still the same day, 13 hours later is one o'clock
        // the next morning, and 25 hours later is that same next day. So the gifts are 0, 1 and 1,
        // and the second start may not add another.
        game.Restart(after: FromHours(hours));
        game.Restart();
        Assert.Equal(gifts, GameManager.daySubClaim);
    }

    [Fact]
    public void A_window_that_stays_open_gets_the_new_day_when_the_player_stands_at_home()
    {
        using var game = Member();
        game.ClosePopups();
        ClaimToday(game);
        DataManager.heartRewardAdsPerDay = DataManager.boosterRewardAdsPerDay = DataManager.bonusTimeRewardAdsPerDay = 3;
        Assert.False(Gifts.Home.notifyDailyReward.IsActive);

        game.StartRoom(8);
        Time.UtcNow += FromHours(24.5);
        game.Run(2);
        // In the room the day has changed by the clock, but nothing is reset, paid or shown until
        // the player is back at home.
        Assert.Equal((3, 0, false), (DataManager.heartRewardAdsPerDay, GameManager.daySubClaim, UIManager.Instance.HasPopupShowing()));

        GameManager.Instance.BackToMenu();
        game.WaitForPopup<UIReceiveRewardPopup>();
        Assert.Equal((0, 0, 0), (DataManager.heartRewardAdsPerDay, DataManager.boosterRewardAdsPerDay, DataManager.bonusTimeRewardAdsPerDay));
        Assert.Equal((1, true), (GameManager.daySubClaim, Gifts.Home.notifyDailyReward.IsActive));

        game.Collect();
        var calendar = game.Press<UIDailyRewardPopup>(Gifts.Home.dailyRewardBtn);
        game.Tap(calendar.claimBtn);
        game.Collect();
        calendar = game.Press<UIDailyRewardPopup>(Gifts.Home.dailyRewardBtn);
        Assert.False(calendar.claimBtn.interactable);
        // The calendar is left open across midnight this time, so its button has to come alive
        // without being opened anew.
        Time.UtcNow += FromHours(24.5);
        game.Run(0.1f);
        Assert.True(calendar.claimBtn.interactable);
    }

    [Fact]
    public void The_new_day_begins_at_midnight_also_when_the_one_before_had_23_hours()
    {
        using var game = Member(zone: "America/New_York");
        // Five hours behind UTC this is 00:03 in New York, just after midnight.
        game.Restart(after: new DateTime(2026, 3, 8, 5, 3, 0) - Time.UtcNow);
        game.ClosePopups();
        var gifts = GameManager.daySubClaim;

        // Summer time has begun at two.
        Time.UtcNow = new(2026, 3, 9, 4, 3, 0);
        game.Run(2);
        Assert.Equal(gifts + 1, GameManager.daySubClaim);
    }

    [Fact]
    public void The_weekend_deal_comes_back_in_a_window_that_stays_open()
    {
        using var game = new GameRun(OnAFriday with { Level = 25, HasOffers = true });
        // The days add up: Friday, then Monday, then the next Friday.
        foreach (var (days, isOnSale) in new[] { (0, true), (3, false), (4, true) })
        {
            Time.UtcNow += FromDays(days);
            game.Run(1);
            game.ClosePopups();
            game.Run(1);
            Assert.Equal(isOnSale, Packs.GetPackStatus(EPackName.WeekendPack) == EPackStatus.Active);
        }
    }

    static bool CanClaim
    {
        get
        {
            // CheckDay brings the flag up to date with the clock; without it the flag could be
            // left from an earlier look.
            UIDailyRewardPopup.CheckDay();
            return UIDailyRewardPopup.ClaimableFlag == 1;
        }
    }

    /// <summary>
    /// Goes by the stored moment of activation, so it shows whether a change of the clock has moved
    /// that stamp along.
    /// </summary>
    static TimeSpan TimeLeft(EPackName pack) =>
        Packs.GetIAPPackageInfo(pack).GetTimeExpire(Packs.GetPackageData(pack).activeTime) - ShopTime.Now;

    static void ClaimToday(GameRun game)
    {
        game.Tap(game.Press<UIDailyRewardPopup>(Gifts.Home.dailyRewardBtn).claimBtn);
        game.Collect();
    }

    /// <summary>Bought on this day, and so with its first gift paid.</summary>
    static GameRun Member(bool renews = false, string zone = "UTC", int level = 9, TimeSpan behind = default)
    {
        var game = new GameRun(new()
        {
            Level = level,
            Coins = 0,
            HasStarStreak = true,
            BeforeStart = () =>
            {
                // Set before the start, so that the first day is already reckoned in this zone.
                Time.Zone = TimeZoneInfo.FindSystemTimeZoneById(zone);

                // The next starts go on from there.
                Time.UtcNow -= behind;
                behind = Zero;
            },
        });
        // Decided before the purchase, so the store has its answer by the time the membership runs
        // out.
        Store.Renews = renews;
        game.Buy(Open<UIMembershipPromoPopup>(game).membershipPacks[0].buyButton);
        game.ClosePopups();
        game.Run(2);
        return game;
    }
}
