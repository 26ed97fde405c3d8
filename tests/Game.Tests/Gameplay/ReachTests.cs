/*
 * Lets things go where the interface covers them, behind the tray, the buttons or a banner, and
 * then presses at their new place to see whether they can be held again. Screen points grow
 * upwards from the bottom, so a small y is the covered strip. The zoomed cases go through
 * LookAtTheFloor, which leaves the camera close and panned. Waits between the steps give the item
 * time to move before its position is read.
 */
namespace Nookery.Game.Tests;

/// <summary>Wherever the player lets something go, a finger can take it up again.</summary>
public sealed class ReachTests
{
    [Theory]
    [InlineData(1, "")]
    [InlineData(1, "zooms out")]
    [InlineData(1, "lowers the window")]
    [InlineData(1001, "")]
    [InlineData(1001, "zooms out")]
    [InlineData(1001, "lowers the window")]
    public void An_item_that_is_let_go_behind_the_tray_rises_to_where_it_can_be_picked_up_whatever_the_player_does(int room, string next)
    {
        using var game = new GameRun();
        // The window starts at its tallest, so that it can shrink after the item has been let go.
        if (next == "lowers the window")
            Screen.Fit(Screen.Width, Screen.MaxHeight);
        game.StartRoom(room);
        if (next == "zooms out")
            LookAtTheFloor(game);

        // An item that cannot be placed yet is picked on purpose: one that could might drop into a
        // slot and no longer be loose.
        var item = game.Phase.items.First(each => !game.Phase.CheckCanPlace(each));
        game.PickUp(item);
        game.Host.MoveTo(new(540, 900), frames: 10);
        game.Host.MoveTo(new(540, 300), frames: 30);
        game.Host.Release();
        game.Run(0.5f);

        // The view changes only after the release, so a spot that was reachable half a second ago
        // may be covered now.
        if (next == "lowers the window")
            Screen.Fit(Screen.Width, Screen.MinHeight);
        else if (next == "zooms out")
            game.Tap(game.Hud.btnZoom);
        // The item gets time to rise before its screen point is worked out; the press must hit
        // where it is then.
        game.Run(1.2f);

        game.Host.Press(game.ScreenPointOf(item));
        Assert.True(item.IsBeingDragged);
    }

    [Theory]
    [InlineData(17, "spray")]
    [InlineData(18, "sponge")]
    [InlineData(19, "vacuum")]
    [InlineData(20, "broom")]
    [InlineData(28, "old-tin")]
    public void What_is_let_go_behind_the_buttons_or_a_banner_can_be_taken_up_again(int room, string name)
    {
        using var game = new GameRun(new()
        {
            Prefs = { ["cockroach_tutorial"] = 1 },
            Config = { ["ads_region_android"] = AdViewer.Everything },
        });
        var level = game.StartRoom(room);
        // The list pattern matches only a room with exactly one DustBox, which must be tapped
        // before its contents are looked for.
        if (level.Object.GetAllInChildren<DustBox>() is [var box])
            game.Host.Tap(game.ScreenPointOf(box));
        game.Run(2);

        var thing = level.Object.Branch().First(child => child.Name == name && child.IsActiveInScene);
        game.Host.Press(GuideHand.OnScreen(thing.Position));
        game.Host.MoveTo(new(540, 700), frames: 20);
        game.Host.MoveTo(new(324, 60), frames: 20);
        // The thing is held at the bottom edge for half a second before the release, so that it
        // catches up with the finger and is let go there.
        game.Run(0.5f);
        game.Host.Release();
        game.Run(0.5f);

        var place = thing.Position;
        game.Host.Press(GuideHand.OnScreen(place));
        game.Host.MoveTo(Screen.Size / 2, frames: 20);
        // Being pressed is not proof enough. The thing must move more than 3 units from its
        // resting place when the finger goes to the middle of the screen.
        Assert.True(Vector3.Distance(place, thing.Position) > 3, $"{thing} does not follow the finger.");
    }

    /// <summary>
    /// Being outside the zoomed picture is no reason to move: the positions must be exactly equal
    /// before and after the window grows.
    /// </summary>
    [Fact]
    public void What_only_the_close_view_leaves_out_stays_where_it_lies_when_the_window_changes()
    {
        using var game = new GameRun();
        var litter = game.StartRoom(21).Object.GetAllInChildren<ILoose>(includeInactive: false).FindAll(thing => thing.IsLoose);
        var places = litter.ConvertAll(thing => thing.Object.Position);
        LookAtTheFloor(game);

        Screen.Fit(Screen.Width, Screen.MaxHeight);
        game.Run(1);
        Assert.Equal(places, litter.ConvertAll(thing => thing.Object.Position));
    }

    /// <summary>
    /// Needs a started room in its wide view, because the zoom button toggles and would otherwise
    /// zoom out.
    /// </summary>
    static void LookAtTheFloor(GameRun game)
    {
        game.Run(1);
        game.Tap(game.Hud.btnZoom);
        game.Run(1.5f);
        Input.Feed(TouchPhase.Moved, Screen.Size / 2);
        Input.FeedPan(isHeld: true, new(0, 900));
        game.Run(1);
        // The pan is ended explicitly, so that it is no longer held when the test presses the next
        // thing; the last wait lets the camera settle.
        Input.FeedPan(isHeld: false);
        game.Run(0.5f);
    }
}
