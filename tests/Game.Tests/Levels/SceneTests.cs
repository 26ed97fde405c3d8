/*
 * Interrupts opening scenes, by a popup or by leaving the room, and checks that the game can still
 * be played afterwards. An opening counts as running while the level has no CurrentHomeDecor or
 * its index is still 0.
 */
namespace Nookery.Game.Tests;

public sealed class SceneTests
{
    [Fact]
    public void The_scissors_cut_only_while_a_finger_is_down_and_a_pause_ends_the_hold()
    {
        using var game = new GameRun();
        var cutting = (Level23Cut)game.StartRoom(23).phases[0];
        var start = cutting.cutTool.Position;

        game.Run(2);
        Assert.Equal(start, cutting.cutTool.Position);

        game.Host.Press(game.ScreenPointOf(cutting.collider));
        game.Run(0.5f);
        // The popup opens while the finger is down, and the release follows under it. After
        // closing, the tool must rest for 5 seconds, until a new press moves it again.
        UIManager.Instance.ShowPopup<UISettingPopup>();
        var paused = cutting.cutTool.Position;
        game.Host.Release();
        game.ClosePopups();
        game.Run(5);
        Assert.NotEqual(start, paused);
        Assert.Equal(paused, cutting.cutTool.Position);

        game.Host.Press(game.ScreenPointOf(cutting.collider));
        game.RunUntil(() => cutting.IsWin, atMost: 10);
        game.Host.Release();
        game.Run(2);
        game.Place();
    }

    [Theory]
    [InlineData(24)]
    [InlineData(25)]
    [InlineData(31)]
    [InlineData(81)]
    [InlineData(1011)]
    public void An_opening_waits_behind_a_popup_and_goes_on_afterwards(int id)
    {
        using var game = new GameRun();
        game.Controller.LoadLevel(DataManager.Instance.GetInfoLevelById(id)!, "home");
        game.RunUntil(() => game.IsInRoom && !game.Level.IsPaused);
        game.Run(0.2f);

        UIManager.Instance.ShowPopup<UISettingPopup>();
        // Eight seconds behind the popup must not advance the opening; once it closes, the same
        // span must be enough to finish.
        game.Run(8);
        Assert.Equal(0, game.Level.currentIndex);

        game.ClosePopups();
        game.RunUntil(() => game.Level.CurrentHomeDecor is not null, atMost: 8);
    }

    [Theory]
    [InlineData(23)]
    [InlineData(25)]
    [InlineData(27)]
    public void A_room_that_is_left_during_its_opening_leaves_the_next_one_playable(int id)
    {
        using var game = new GameRun();
        // Proves that the room is left in the middle of its opening, before any furnishing could
        // begin.
        Assert.Null(game.StartRoom(id).CurrentHomeDecor);

        game.StartRoom(1);
        game.Run(5);

        Assert.True(game.Hud.Object.IsActive);
        game.Place();
    }
}
