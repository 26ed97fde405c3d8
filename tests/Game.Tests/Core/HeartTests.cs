/*
 * Checks how hearts are spent, return one per 30 minutes up to the maximum, and are spared while
 * unlimited time runs. Each test opens a CoreRun or GameRun first, changes hearts through
 * DataManager, and reads the count there and the countdown from HeartManager. Time moves through
 * Pass, Restart or Time.UtcNow, so half an hour costs no real waiting. The managers are static,
 * which is why the run must be open before they are touched and is disposed at the end.
 */
using static System.TimeSpan;

namespace Nookery.Game.Tests;

public class HeartTests
{
    static HeartManager Hearts => HeartManager.Instance;

    [Fact]
    public void Hearts_come_back_one_by_one_and_spending_more_does_not_restart_the_wait()
    {
        using var run = new CoreRun();
        Assert.Equal("Full", Hearts.GetTimeRemainingText());

        // The wait begins with the first spent heart: 25 of its 30 minutes are gone at the second
        // spend, so just under 5 are left.
        DataManager.DecreaseHeart(1, "test");
        run.Pass(FromMinutes(25));
        DataManager.DecreaseHeart(1, "test");
        Assert.Equal((3, "04:59"), (DataManager.Heart, Hearts.GetTimeRemainingText()));

        run.Pass(FromMinutes(5));
        Assert.Equal(4, DataManager.Heart);

        // 4 + 3 is cut to 5, which also ends the wait; the -7 below stops at 0 and, taken from a
        // full count, begins a new wait of 30:00.
        run.Pass(FromMinutes(20));
        DataManager.AddHeart(3);
        Assert.Equal(5, DataManager.Heart);

        DataManager.AddHeart(-7);
        Assert.Equal((0, "30:00"), (DataManager.Heart, Hearts.GetTimeRemainingText()));
    }

    /// <summary>
    /// Two hearts are left at the kill. After 65 minutes two more have come, at 30 and 60, and the
    /// next is 25 minutes away. A clock set back by 600 minutes brings no heart and begins the wait
    /// anew.
    /// </summary>
    [Theory]
    [InlineData(20, 2, "09:58")]
    [InlineData(35, 3, "24:58")]
    [InlineData(65, 4, "24:58")]
    [InlineData(100_000_000, 5, "Full")]
    [InlineData(-600, 2, "29:58")]
    public void Hearts_fall_due_while_the_game_is_closed(int minutes, int hearts, string next)
    {
        using var run = new CoreRun();
        DataManager.DecreaseHeart(3, "test");
        run.Host.Step();
        run.Restart(killed: true, FromMinutes(minutes));
        run.Host.Run(1);

        Assert.Equal((hearts, next), (DataManager.Heart, Hearts.GetTimeRemainingText()));
    }

    [Fact]
    public void Unlimited_time_adds_up_spares_the_hearts_and_ends()
    {
        using var run = new CoreRun();
        DataManager.AddHeart(3600, true);
        run.Pass(FromMinutes(30));
        // 30 minutes left plus 60 make 90, shown as hours and minutes; below an hour the text is
        // minutes and seconds.
        DataManager.AddHeart(3600, true);
        DataManager.DecreaseHeart(1, "test");
        Assert.Equal((true, "01:29", 5), (Hearts.HasUnlimitedHeart(out var left), left, DataManager.Heart));

        run.Restart(after: FromMinutes(80));
        Assert.Equal((true, "09:59"), (Hearts.HasUnlimitedHeart(out left), left));

        run.Pass(FromMinutes(10));
        DataManager.DecreaseHeart(1, "test");
        Assert.Equal((4, 0), (DataManager.Heart, DataManager.HeartUnlimited));
    }

    [Fact]
    public void Unlimited_time_outlasts_a_clock_that_is_behind_for_some_minutes()
    {
        using var run = new CoreRun();
        DataManager.AddHeart(3600, true);
        run.Pass(FromMinutes(10));
        TimeHelper.WatchClock();
        // The end of the grant stays put: 60 - 10 - 5 leaves 45 minutes, both on the late clock
        // and once it has caught up.
        run.Restart(after: FromHours(-5));
        run.Pass(FromMinutes(5));
        Assert.Equal((true, "44:59"), (Hearts.HasUnlimitedHeart(out var left), left));

        run.Pass(FromHours(5));
        Assert.Equal((true, "44:59"), (Hearts.HasUnlimitedHeart(out left), left));
    }

    [Fact]
    public void A_grant_after_an_unnoticed_end_counts_in_full()
    {
        using var run = new CoreRun();
        DataManager.AddHeart(60, true);
        run.Pass(FromHours(5));
        // Counted from the end of the first grant, nearly five hours ago, these 900 seconds would
        // already be over.
        DataManager.AddHeart(900, true);

        Assert.Equal(900, Hearts.GetTimeRemainingInSecond(), tolerance: 0.01);
    }

    /// <summary>
    /// One senseless value discards the whole text, so maxHeart 8 does not count beside a recovery
    /// time of 0. A higher maximum adds no hearts at the start: 5 - 1 leaves 4.
    /// </summary>
    [Theory]
    [InlineData("""{"maxHeart":8}""", 8, 4)]
    [InlineData("""{"isEnable":false}""", 5, 5)]
    [InlineData("""{"timeRecoverHeart":0,"maxHeart":8}""", 5, 4)]
    [InlineData("{", 5, 4)]
    public void The_configuration_counts_where_it_makes_sense(string text, int maximum, int afterAStart)
    {
        using var run = new CoreRun(() =>
        {
            HeartManager.CF_HEART_SYSTEM = text;
            // An impossible end of unlimited time must be ignored, or the spend below would be
            // spared.
            Prefs.SetLong(HeartManager.UnlimitedKey, long.MaxValue);
        });
        DataManager.DecreaseHeart(1, "test");

        Assert.Equal((maximum, afterAStart), (HeartManager.MAX_HEART, DataManager.Heart));
    }

    [Theory]
    [InlineData(40, 1, "19:59")]
    [InlineData(70, 2, "19:59")]
    [InlineData(480, 5, "Full")]
    public void Hearts_catch_up_after_a_sleep(int minutes, int hearts, string next)
    {
        using var run = new CoreRun();
        DataManager.DecreaseHeart(5, "test");
        run.Host.SetPaused(true);
        Time.UtcNow += FromMinutes(minutes);
        run.Host.SetPaused(false);
        run.Host.Run(0.5f);

        Assert.Equal((hearts, next), (DataManager.Heart, Hearts.GetTimeRemainingText()));
    }

    [Fact]
    public void Hearts_catch_up_after_a_restore()
    {
        using var game = new GameRun();
        DataManager.DecreaseHeart(5, "test");
        LocalSaveManager.Instance.SaveData();
        var copy = LocalSaveManager.Instance.GetLocalDataString();
        Time.UtcNow += FromHours(8);

        LocalSaveManager.Instance.ReplaceLocalDataWithServer(copy);
        game.Run(0.5f);

        Assert.Equal(5, DataManager.Heart);
    }

    [Fact]
    public void A_refill_costs_nothing_once_the_last_heart_has_come()
    {
        using var game = new GameRun(new() { Coins = 900 });
        DataManager.DecreaseHeart(1, "test");
        var popup = game.Open<UIBuyMoreHeartPopup>();
        // The heart returns while the popup is open, so the tap must not take the coins for it.
        Time.UtcNow += FromMinutes(30);
        game.Run(0.5f);

        game.Tap(popup.buyWithGoldButton);

        Assert.Equal((900, 5, false), (DataManager.Gold, DataManager.Heart, popup.isShowing));
    }
}
