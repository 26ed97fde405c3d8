/*
 * Opens an update notice or a late order's rewards at an awkward moment, and checks that the game
 * holds still beneath it and goes on once it is closed. OpenUnasked raises the popup directly,
 * without a tap by the player. The tests differ in when that happens: in a running room or search,
 * behind the curtain, between the curtain and the room's start, or over a lesson.
 */
using static Nookery.Game.Tests.Shopping;

namespace Nookery.Game.Tests;

/// <summary>Popups that come by themselves, over whatever the player is doing.</summary>
public class UnaskedPopupTests
{
    [Theory]
    [InlineData(false, false)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void No_clock_runs_under_an_update_or_the_rewards_of_a_late_order(bool isSearch, bool isUpdate)
    {
        using var game = isSearch ? SearchTests.Open() : new GameRun(new() { Level = 12 });
        // A search brings its own clock, while a room's timer has to be started here, or the later
        // check that time moves again would fail.
        if (!isSearch)
            game.StartRoom(8).StartTimer();

        OpenUnasked(isUpdate);
        // Read after the popup has opened, so two seconds of play must leave exactly this value.
        var clock = Clock();
        game.Run(2);
        Assert.Equal(clock, Clock());

        if (isUpdate)
            game.Tap(Scenes.Find<UpdateGameController>()!.btClose);
        else
            game.Collect();
        game.Run(1);
        Assert.True(Clock() < clock);

        // Both values count down, which is why going on means a smaller number than before.
        float Clock() => isSearch ? MiniGameCtrl.Instance.minigameObj!.timePlay : game.Level.countdown;
    }

    [Theory]
    [InlineData(8, false)]
    [InlineData(8, true)]
    [InlineData(100, false)]
    public void What_opens_behind_the_curtain_holds_the_room_from_its_first_moment(int room, bool isUpdate)
    {
        using var game = new GameRun(new() { Level = 12 });
        // Loaded directly, as StartRoom is not used here: the popup has to come before WaitForRoom
        // returns.
        game.Controller.LoadLevel(DataManager.Instance.GetInfoLevelById(room)!, "home");
        game.Run(1.1f);
        OpenUnasked(isUpdate);
        game.WaitForRoom();
        Assert.True(game.Level.IsPaused);

        if (isUpdate)
            game.Tap(Scenes.Find<UpdateGameController>()!.btClose);
        else
            game.Collect();
        Assert.False(game.Level.IsPaused);
        game.Place();
    }

    [Fact]
    public void A_room_runs_after_an_update_that_opened_between_the_curtain_and_its_start_and_closed_after_that()
    {
        using var game = new GameRun(new() { Level = 31 });
        DataManager.streakWin = 3;
        game.Controller.LoadLevel(DataManager.Instance.GetInfoLevelById(31)!, "home");
        game.RunUntil(() => game.Controller.HasCurtainLifted);
        OpenUnasked(isUpdate: true);
        game.WaitForRoom();
        Assert.True(game.Level.IsPaused);

        game.Tap(Scenes.Find<UpdateGameController>()!.btClose);
        Assert.False(game.Level.IsPaused);
    }

    [Fact]
    public void A_lesson_goes_on_holding_the_room_when_a_popup_over_it_has_closed()
    {
        using var game = new GameRun(new() { Level = 12 });
        game.StartRoom(8);
        game.Hud.btnHint.TutBooster(0.1f);
        OpenUnasked(isUpdate: false);
        game.Run(1);
        // Closing the popup lifts one of two holds; the lesson's own lasts until Deactive.
        game.Collect();
        Assert.True(game.Level.IsPaused);

        TutorialCtrl.Instance.Deactive();
        Assert.False(game.Level.IsPaused);
    }

    static void OpenUnasked(bool isUpdate)
    {
        // The update is announced as one version above the running one.
        if (isUpdate)
            SDKManager.Instance.showUpdate(AppConfig.verapp + 1, 1, "", "https://a.example/new", "", "");
        else
            Packs.ReceiveWhenOff("level_rescue");
    }
}
