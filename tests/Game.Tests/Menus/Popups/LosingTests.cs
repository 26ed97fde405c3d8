/*
 * Follows the ways out of a room that is not won: time running out, giving up, leaving, restarting
 * and replaying. Each test enters through Road, which sets the level, the coins and the saved
 * streak, and then taps through the real popups. The checks compare what the player was warned of
 * with what was really lost, in hearts, coins, streak and progress.
 */
namespace Nookery.Game.Tests;

public class LosingTests
{
    [Fact]
    public void Bought_seconds_land_before_the_room_runs_on()
    {
        // The seconds cost 800, so with 799 coins the button leads to the shop and the room stays
        // paused.
        using var game = Road.InRoom(level: 4, coins: 799);
        var popup = game.RunOutOfTime();
        game.Tap(popup.popups[0].buyCoinBtn);
        game.Tap(game.WaitForPopup<UIShopPopup>().closeBtn);
        game.Run(0.6f);
        Assert.True(game.Level.IsPaused);

        DataManager.AddCoin(801, "");
        // There are 1600 coins now, enough to pay twice. The 800 left at the end show that the
        // second tap bought nothing.
        game.DoubleTap(popup.popups[0].buyCoinBtn);
        game.RunUntil(() => !game.Level.IsPaused);
        Assert.Equal(60, game.Level.countdown, tolerance: 0.2f);

        game.Run(1);
        Assert.Equal(800, DataManager.Gold);
        Assert.False(popup.isShowing || game.Hud.timeOutWarningFX.IsActive);
        game.Place();
    }

    /// <summary>
    /// Level 10 is the reached one, and a running streak adds a third page. Level 9 is a replay,
    /// where the streak is not at stake, so two pages remain.
    /// </summary>
    [Theory]
    [InlineData(10, 0, 2)]
    [InlineData(10, 1, 3)]
    [InlineData(9, 1, 2)]
    public void The_pages_warn_only_of_what_is_at_stake(int played, int streak, int pages)
    {
        using var game = Road.InRoom(level: 10, prefs: ("streakWin", streak));
        var isReplay = played < 10;
        if (isReplay)
            game.StartRoom(DataManager.Instance.GetLevelByIdx(played)!);
        game.Run(4);
        game.Lose();

        var popup = UIManager.Instance.GetPopup<UITimeOutPopup>();
        // indexPopup counts from zero and stays on the last page shown, so one more gives the
        // number of pages.
        Assert.Equal((pages, !isReplay), (popup.indexPopup + 1, popup.popups[1].Object.Find("panel/stage/row/stars")!.IsActive));
        // Losing a replay keeps the streak and counts no loss. Losing the reached level sets the
        // streak to 0 and TempLose to 1.
        Assert.Equal(isReplay ? (streak, 0) : (0, 1), (DataManager.streakWin, DataManager.TempLose));
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(600, false)]
    public void Leaving_and_giving_up_warn_of_a_heart_only_when_one_is_at_stake(int unlimitedSeconds, bool warns)
    {
        using var game = Road.InRoom(level: 4);
        if (unlimitedSeconds > 0)
            DataManager.AddHeart(unlimitedSeconds, true, "");

        game.Tap(game.Pause().homeBtn);
        var warning = game.WaitForPopup<UIWarningPopup>();
        Assert.Equal(warns, warning.heartHolder!.IsActiveInScene);
        game.Tap(warning.btnClose);

        var timeOut = game.RunOutOfTime();
        // Closing the first page turns to the second, which shows the heart.
        game.Tap(timeOut.popups[0].closeBtn);
        game.Run(0.4f);
        Assert.Equal(warns, timeOut.popups[1].Object.Find("panel/stage/row/heart")!.IsActiveInScene);
    }

    [Fact]
    public void A_retry_without_hearts_sells_them_in_the_frame_in_which_the_coins_go()
    {
        using var game = Road.InRoom(level: 4, coins: 1600);
        DataManager.AddHeart(-DataManager.Heart);
        var lost = game.Lose();
        game.Tap(lost.btnRetry);

        game.DoubleTap(game.WaitForPopup<UIBuyMoreHeartPopup>().buyWithGoldButton);
        // The check comes without running the game on, so coins and hearts must change together.
        // Although 1600 coins would pay twice, only 800 may go.
        Assert.Equal((800, 5), (DataManager.Gold, DataManager.Heart));

        game.Run(0.6f);
        game.Tap(lost.btnRetry);
        Assert.False(game.WaitForRoom().IsCompleted);
        // Starting the room again takes one of the five hearts.
        Assert.Equal(4, DataManager.Heart);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Leaving_a_streak_takes_two_confirmations(bool leaves)
    {
        using var game = Road.InRoom(level: 10, prefs: ("streakWin", 2));
        game.Run(4);
        game.Tap(game.Pause().homeBtn);
        var warning = game.WaitForPopup<UIWarningPopup>();
        // Leaving here only leads to the second question about the streak. The room has to stay
        // paused until that is answered.
        game.Tap(warning.btnExit);
        game.Run(2.2f);
        Assert.True(game.Level.IsPaused);

        game.Tap(leaves ? warning.loseStreakWarning!.exitButton! : warning.loseStreakWarning!.closeButton!);
        game.Run(5);

        Assert.Equal((leaves, leaves ? 0 : 2), (game.IsHome, DataManager.streakWin));
        Assert.True(leaves || !game.Level.IsPaused);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void A_restart_goes_through_the_start_popup_or_home_without_a_heart(int hearts)
    {
        using var game = Road.InRoom(level: 4);
        // Adding the difference sets the number of hearts exactly.
        DataManager.AddHeart(hearts - DataManager.Heart);
        var first = game.Level;
        game.Tap(game.Pause().restartBtn);
        game.Tap(game.WaitForPopup<UIWarningPopup>().btnExit);

        if (hearts == 0)
        {
            game.Tap(game.WaitForPopup<UIBuyMoreHeartPopup>().closeButton);
            // Without a heart there is no room to go back to, so declining the offer ends at home.
            game.WaitForHome();
        }
        else
        {
            game.Tap(game.WaitForPopup<UIPlayLevelPopup>().playBtn);
            Assert.NotSame(first, game.WaitForRoom());
            Assert.False(game.Level.IsPaused);
        }
    }

    [Fact]
    public void A_replayed_VIP_room_is_empty_and_costs_no_heart()
    {
        using var game = Road.Start(level: 6, vipAt: 3);
        DataManager.Instance.AddBuyLevel(Street.VipId);
        game.StartRoom(Street.VipId);
        // One placed item gives the room progress, which the replay has to drop.
        game.Place();

        game.Tap(game.Open<UIReplayPopup>().btnReplay);

        Assert.Equal(0, game.WaitForRoom().idxProcess);
        Assert.Equal(("restart_win", 5), (game.Controller.playType, DataManager.Heart));
    }
}
