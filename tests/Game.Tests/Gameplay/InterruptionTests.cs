/*
 * Checks that pausing, popups, leaving, loading and lessons neither lose nor double what the
 * player has done. Each test brings a small room to a critical moment, often with one item left,
 * interrupts it, and then compares progress, hearts, streak or resources. InSmallRoom opens a room
 * of two items for each phase. Results that depend on a flight or a popup are read only after the
 * game has run on.
 */
namespace Nookery.Game.Tests;

/// <summary>What happens to a room when something comes between the player and it.</summary>
public sealed class InterruptionTests
{
    [Fact]
    public void The_countdown_stands_while_the_window_is_minimised()
    {
        using var game = InSmallRoom();
        game.Place();
        var left = game.Level.countdown;

        game.Host.SetPaused(true);
        // 300 frames of 0.3 seconds make 90 seconds, longer than the room's whole minute, so a
        // clock that ran while paused would be noticed.
        for (var frame = 0; frame < 300; frame++)
            game.Host.Step(0.3f);
        Assert.Equal(left, game.Level.countdown);

        game.Host.SetPaused(false);
        game.Run(1);
        // One second after the return only one second may be gone; the time spent minimised must
        // not be charged afterwards.
        Assert.Equal(left - 1, game.Level.countdown, 0.05f);
    }

    [Theory]
    [InlineData("pause", true)]
    [InlineData("buy time", true)]
    [InlineData("give up", false)]
    public void The_compass_waits_with_the_last_item_under_a_popup(string way, bool isWon)
    {
        using var game = InSmallRoom();
        game.Place();
        Assert.True(game.Phase.Hint());
        // The popup opens while the compass is still carrying the last item, so the step is begun
        // but not counted. Progress must stay at 1 for as long as the popup is up.
        PopupUI popup = way == "pause" ? game.Pause() : game.RunOutOfTime();
        game.Run(3);
        Assert.Equal((1, false), (game.Level.idxProcess, game.Level.IsCompleted));

        if (way == "pause")
            popup.Hide();
        else if (way == "buy time")
            ((UITimeOutPopup)popup).OnBuyCoins();
        else
            game.GiveUp((UITimeOutPopup)popup).Hide();

        game.Run(5);
        // Closing the pause or buying time lets the item land and win with 2 of 2. Giving up must
        // leave it at 1, with the level unfinished.
        Assert.Equal((isWon ? 2 : 1, isWon), (game.Level.idxProcess, DataManager.Instance.IsLevelFinished(SmallRoom.Id)));
    }

    [Fact]
    public void A_last_step_that_lands_after_the_time_out_wins_and_takes_the_popup_away()
    {
        using var game = InSmallRoom();
        game.Place();
        var popup = game.RunOutOfTime();

        var item = game.NextItem;
        // Lands the last item while the time-out popup is showing. The loss reported right after
        // it must then have no effect.
        item.Hint(game.SlotOf(item));
        game.Level.NotifyLose();

        // The popup has to go at once, while completion is still to come, so both are false here.
        Assert.False(popup.isShowing || game.Level.IsCompleted);
        game.WaitForPopup<UIWinPopup>();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void No_popup_of_a_level_outlives_it(bool isTimeOut)
    {
        using var game = InSmallRoom();
        PopupUI popup = isTimeOut ? game.RunOutOfTime() : game.Pause();

        GameManager.Instance.BackToMenu();
        game.WaitForHome();

        Assert.False(popup.isShowing);
    }

    [Fact]
    public void A_new_phase_opens_the_hint_button_again()
    {
        using var game = InSmallRoom(phases: 2);
        GameRes.AddRes(RES_type.HINT, 5, "");
        game.Place();
        // One item is left in this phase, so there is only one ghost to show. After that the
        // button must be closed until the next phase.
        for (var tap = 0; tap < 2; tap++)
        {
            game.Tap(game.Hud.btnHint);
            game.Run(2);
        }

        Assert.False(game.Hud.btnHint.button.interactable);
        game.Place();
        game.Run(3);
        game.Tap(game.Hud.btnHint);

        // Index 1 is the second phase, and 3 hints left shows that a tap on the closed button cost
        // nothing.
        Assert.Equal((1, 3), (game.Level.currentIndex, GameRes.getRes(RES_type.HINT)));
    }

    [Theory]
    [InlineData(2, "tut_hint", RES_type.HINT)]
    [InlineData(3, "tut_compass", RES_type.COMPASS)]
    [InlineData(4, "tut_freeze_time", RES_type.FREEZE_TIME)]
    public void A_booster_lesson_waits_until_the_item_is_let_go(int level, string lesson, RES_type booster)
    {
        // A stored 0 marks the lesson as not yet given, and each lesson belongs to its own level:
        // 2, 3 or 4.
        using var game = SmallRoom.Game(setup: new() { Level = level, Prefs = { [lesson] = 0 } });
        GameRes.AddRes(booster, 1, "");
        game.StartRoom(SmallRoom.Entry(seconds: 15));
        var item = game.NextItem;
        game.PickUp(item);
        game.Carry(item, new(540, 700));
        // Six seconds with the item in hand would give the lesson time to start. It must neither
        // take the item away nor open until the release.
        game.Run(6);
        Assert.True(item.IsBeingDragged);

        game.Host.Release();
        game.Run(0.1f);
        Assert.True(TutorialCtrl.Instance.showTut);
    }

    /// <summary>
    /// Leaves at once or half a second into loading, with and without the loading curtain, because
    /// each meets the load at a different point.
    /// </summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(0.5f, true)]
    [InlineData(0.5f, false)]
    public void Going_home_gives_up_a_room_that_is_loading(float after, bool behindCurtain)
    {
        using var game = SmallRoom.Game();
        game.Controller.LoadLevel(SmallRoom.Entry(), "home");
        game.Run(after);
        if (behindCurtain)
            GameManager.Instance.BackToMenu();
        else
            GameManager.Instance.BackToMenuNoLoading();

        game.WaitForHome();
        // No level may remain and all 5 hearts must be there. The room is then started again to
        // show that the abandoned load doesn't block a later one, which costs a heart as usual.
        Assert.Equal((null, 5), (game.Controller.currentLevel, DataManager.Heart));

        game.StartRoom(SmallRoom.Entry());
        game.Place();
        Assert.Equal(4, DataManager.Heart);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_win_counts_once_for_the_streak_even_if_the_celebration_is_cut_short(bool isCutShort)
    {
        using var game = InSmallRoom();
        game.PlaceAll();
        game.RunUntil(() => game.Level.IsCompleted);
        // Cuts in after completion but before the win popup. The streak in memory, the saved
        // streak and the play count must each be 1 either way: not lost by the kill, not counted
        // twice by the popup.
        if (isCutShort)
            game.Restart(killed: true);
        else
            game.WaitForPopup<UIWinPopup>();

        Assert.Equal((1, 1, 1), (DataManager.streakWin, DataManager.Instance.data.streakWin, DataManager.PlayCurrentLevelCount));
    }

    static GameRun InSmallRoom(int phases = 1)
    {
        // The coins are needed by the test that buys time in the time-out popup.
        var game = SmallRoom.Game(phases, setup: new() { Coins = 1000 });
        game.StartRoom(SmallRoom.Entry());
        return game;
    }
}
