/*
 * Drives the shell through starts, pauses, crashes and ad clicks, and checks the counters, the
 * clock and the event names that it keeps. A `ShellRun` makes its first start in the constructor;
 * `Begin` then runs frames until the game scene has been told to begin and the splash is gone.
 * `Restart` kills the host and starts another on the same data folder, so what is expected after
 * it must outlive the host.
 */
using static Nookery.Game.Tests.ShellRun;

namespace Nookery.Game.Tests;

public class SessionTests
{
    // The first start is at noon.
    [Theory]
    [InlineData(1800, 1, 0, false)]
    [InlineData(1801, 2, 0, false)]
    [InlineData(12 * 3600, 2, 1, true)]
    [InlineData(-24 * 3600, 1, 0, false)]
    [InlineData(36_500 * 86_400L, 2, 36_500, true)]
    public void A_later_start_counts_sessions_and_days(long seconds, int session, int day, bool isNewDay)
    {
        using var run = new ShellRun();
        Assert.Equal((1, 0, true), (Shell.sessionNumber, Shell.dayRR, Shell.flagNewDay));

        run.Restart(TimeSpan.FromSeconds(seconds));
        Assert.Equal((session, day, isNewDay), (Shell.sessionNumber, Shell.dayRR, Shell.flagNewDay));

        // No time passes here, so the session stays and the flag falls, even where the start
        // before had raised it.
        run.Restart();
        Assert.Equal((session, false), (Shell.sessionNumber, Shell.flagNewDay));
    }

    [Fact]
    public void A_shortage_of_memory_is_reported()
    {
        using var run = new ShellRun().Begin();
        run.Host.ReportLowMemory();
        Assert.Single(Events, "app_low_mem");
    }

    [Fact]
    public void A_night_in_the_background_opens_a_session_and_a_day()
    {
        using var run = new ShellRun().Begin();
        run.Host.Run(10);

        // Or an ad would greet the return and hold the game.
        AdsHelper.Instance.IsDisabled = true;
        run.Host.SetPaused(true);
        Time.UtcNow += TimeSpan.FromDays(1);
        run.Host.SetPaused(false);
        run.Host.Run(5.1f);

        // The 10 s before the pause and the 5.1 s after it make about 15.1; the day in between is
        // not counted.
        Assert.Equal((2, 1, 0f), (Shell.sessionNumber, Shell.dayRR, Shell.timeEnterSession));
        Assert.InRange(Shell.timeEnterGame, 14.9, 15.2);
    }

    [Theory]
    [InlineData(30_000, 0)]
    [InlineData(120_000, 120_000)]
    [InlineData(400 * 86_400_000L, 400 * 86_400_000L)]
    public void A_moved_clock_stays_moved_after_a_restart(long ahead, long offset)
    {
        using var run = new ShellRun();
        GameHelper.setCustomTime(Time.UnixMilliseconds + ahead);
        run.Host.Step();

        // An offset of 30 s is gone after this, while one of 120 s comes back to the millisecond.
        run.Restart();
        Assert.Equal(offset, GameHelper.CurrentTimeMilisReal() - Time.UnixMilliseconds);

        GameHelper.setCustomTime(0);
        Assert.Equal(Time.UnixMilliseconds, GameHelper.CurrentTimeMilisReal());
    }

    [Fact]
    public void A_level_counts_its_running_seconds_and_a_crash_closes_it()
    {
        using var run = new ShellRun().Begin();
        Shell.onPlayGame(12, LevelPassStatus.PlayAgain, "home", "daily", TypeDif.Hard);
        run.Host.Run(3.5f);
        // At scale 0 the next 5 s add nothing, so 3.5 s give the 3 expected below. The scale is
        // not set back here, so the second in level 7 is not counted either.
        Time.Scale = 0;
        run.Host.Run(5);
        Shell.onEndGame(LevelPassStatus.WinAgain, "win");
        Shell.onPlayGame(7, LevelPassStatus.Play, "home", "", TypeDif.Easy);
        run.Host.Run(1);
        Assert.Equal(
            ["level_daily_012_play", "level_daily_012_playagain", "level_daily_012_win", "level_daily_012_winagain", "level_007_play"],
            Events.Where(name => name.StartsWith("level_")));

        // Level 7 is still open when the host is killed, so its end can only be reported by the
        // next start.
        run.Restart();
        run.Begin();

        Assert.Contains("level_007_endother", Events);
        Assert.Equal((3, 0), (Shell.totalTimePlayGame, Shell.statusCheckFollowPlay));
    }

    [Theory]
    [InlineData(false, 2.6f)]
    [InlineData(true, 0.4f)]
    public void An_ad_click_keeps_the_app_open_ad_away_for_a_moment(bool leavesTheGame, float seconds)
    {
        using var run = new ShellRun().Begin();
        Shell.onClickAd();
        if (leavesTheGame)
        {
            run.Host.SetPaused(true);
            run.Host.Run(5);
            run.Host.SetPaused(false);
        }

        // Looks at both sides of the limit: 2.4 s and 2.6 s after the click, or 0.2 s and 0.4 s
        // after the return.
        run.Host.Run(seconds - 0.2f);
        Assert.False(GameHelper.Instance.isAlowShowAppOpenAd);
        run.Host.Run(0.2f);
        Assert.True(GameHelper.Instance.isAlowShowAppOpenAd);
    }
}
