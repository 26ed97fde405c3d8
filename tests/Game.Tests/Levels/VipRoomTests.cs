/*
 * Checks VIP rooms where running figures, timed zooms and the placing of items overlap. All tests
 * but the replay one begin with Reopen, which saves items as placed before the room opens, so the
 * room starts at or just before its last move. They then play on and compare clips, slot alphas,
 * sorting orders or progress. The replay test marks its room as done instead and loads it through
 * the controller, which shows it as a preview.
 */
namespace Nookery.Game.Tests;

public sealed class VipRoomTests
{
    [Theory]
    [InlineData(5016, "swinging", 0, "swing")]
    [InlineData(5017, "prison", 0, "pick")]
    [InlineData(5020, "flight", 1, "wave")]
    public void Who_waits_for_another_still_comes_when_a_replay_has_switched_the_script_off(int id, string name, int track, string clip)
    {
        using var game = new GameRun();
        DataManager.Instance.SetMapVIpDone(id);
        game.Controller.LoadLevel(DataManager.Instance.GetInfoLevelById(id)!, "home");
        // The pattern also fails while currentLevel is null, so this wait covers the loading as
        // well.
        game.RunUntil(() => game.Controller.currentLevel is { isPreview: true });
        var figure = game.Level.Object.GetAllInChildren<Skeleton>().Single(each => each.Name == name);

        // The first of the two is still arriving when the last item has been replayed.
        figure.speed = 0;
        // The figure stands still until the last phase's object is inactive. What follows its
        // arrival therefore has to work without that object.
        game.RunUntil(() => !game.Level.phases[^1].Object.IsActive);
        figure.speed = 1;
        game.Run(6);

        Assert.Equal(clip, figure.Current(track)?.Name);
    }

    /// <summary>The item is already gone then, so a bone that faded in would let the room blink through.</summary>
    [Theory]
    [InlineData(5002, 10, "helpers")]
    [InlineData(5004, 19, "block")]
    [InlineData(5005, 6, "riders")]
    [InlineData(5006, 8, "wagon")]
    [InlineData(5009, 16, "parcel")]
    public void What_a_running_figure_takes_over_shows_in_it_at_once(int id, int last, string bone)
    {
        using var game = new GameRun();
        // With all other items restored, NextItem is the one that was left out, and placing it
        // triggers the take-over.
        Reopen<VipEnding>(game, id, without: last);
        var figure = game.Level.Object.GetAllInChildren<Skeleton>().Single(each => each.HasSlot(bone));
        var item = game.NextItem;
        game.PickUp(item);
        game.Carry(item, game.ScreenPointOf(game.SlotOf(item)));
        game.Host.Release();

        // The wait ends in the first frame in which the slot is visible at all. A fade would be
        // caught there at a fraction such as 0.1, so the alpha must already be 1.
        game.RunUntil(() => figure.SlotAlpha(bone) > 0);
        Assert.Equal(1, figure.SlotAlpha(bone));
    }

    [Fact]
    public void The_tournament_is_won_although_the_zoom_to_the_king_stops_the_zoom_out()
    {
        using var game = new GameRun();
        var tournament = Reopen<Level5022>(game, 5022, without: 19);

        // The horse runs for three seconds, so it arrives in the middle of the zoom-out.
        tournament.timeEnding = new(1, 1.5f, 2);
        game.AutoPlay();

        // The second zoom cuts off the first, so a win that hung on the end of the zoom-out would
        // not arrive here.
        Assert.True(tournament.IsWin);
    }

    [Fact]
    public void The_fox_loops_on_its_own_track_and_leaves_the_rabbit_its_loop()
    {
        using var game = new GameRun();
        var jungle = Reopen<Level5029>(game, 5029, without: 100);
        game.Run(2);

        // Item 100 is still missing, so track 0 has to be empty. The wag runs on track 1 and may
        // not occupy the other one.
        Assert.Equal((null, "wag"), (jungle.animRabbitAndFox.Current(0)?.Name, jungle.animRabbitAndFox.Current(1)?.Name));
    }

    [Fact]
    public void Candy_land_plays_its_ending()
    {
        using var game = new GameRun();
        var land = Reopen<Level5031>(game, 5031);

        // The wait is the check itself: every item is restored, so the ending has to begin without
        // a move within three seconds.
        game.RunUntil(() => land.animEnding!.Current()?.Name == land.animNameEnding[0], atMost: 3);
    }

    [Fact]
    public void A_reopened_octopus_passes_behind_the_mast_and_an_accepted_pearl_stays()
    {
        using var game = new GameRun();
        var sea = Reopen<Level5007>(game, 5007);

        // Each restored item of its group has reported. One more makes their number even, and two flips for one event would cancel out.
        sea.RunAnimOctopus(sea.octopusAnim.Object.GetInParents<Item>()!);
        List<int> orders = [];
        // Three distinct numbers make it visible which layer was used.
        sea.octopusLayer = [31, 32, 33];
        sea.octopusAnim.EventReached += (_, name) => orders.AddRange(name == sea.octopusEven[0] ? [sea.octopusAnim.sortingOrder] : []);
        game.RunUntil(() => orders.Count == 2);
        // Sorting makes the check independent of which side comes first. Two equal orders, or the
        // middle value 32, would fail.
        Assert.Equal([31, 33], orders.Order());

        RoomHand.TakeTurns(game);
        game.RunUntil(() => game.Level.idxProcess == game.Level.maxProcess);
        // With the progress already full, a drag of 300 pixels to the left must neither move the
        // pearl nor change the count.
        game.Host.Press(game.ScreenPointOf(sea.pearl));
        game.Host.MoveTo(Input.Pointer - new Vector2(300, 0), frames: 10);
        game.Host.Release();
        game.Run(0.5f);

        Assert.Equal(sea.mermaid.Position, sea.pearl.Object.Position);
        Assert.Equal(game.Level.maxProcess, game.Level.idxProcess);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_room_that_is_restarted_or_left_right_after_its_last_move_can_still_be_won(bool isRestarted)
    {
        using var game = new GameRun();
        var sea = Reopen<Level5007>(game, 5007);
        RoomHand.TakeTurns(game);
        var menu = game.Pause();
        // Ten seconds in the pause menu must not carry the ending through, so the room is not yet
        // recorded as done.
        game.Run(10);
        Assert.False(DataManager.Instance.CheckDoneMapVip(5007));

        game.Tap(isRestarted ? menu.restartBtn : menu.homeBtn);
        game.RunUntil(() => !sea.Exists());
        var level = isRestarted ? game.WaitForRoom() : game.StartRoom(5007);
        // A restart drops the progress to 0. Leaving keeps the restored items but not the last
        // move, so the room reopens one short of its maximum.
        Assert.Equal(isRestarted ? 0 : level.maxProcess - 1, level.idxProcess);
        game.AutoPlay();
        game.WaitForPopup<UIWinPopup>();
    }

    /// <summary>Opens a room in which all items, or all but one, were placed earlier.</summary>
    static T Reopen<T>(GameRun game, int id, int? without = null) where T : VipEnding
    {
        // The names come from the room's template because they have to be saved before the room is
        // opened. When without is null, the comparison holds for every id and no item is left out.
        var items = Content.Require<Template>($"rooms/Level{id}/room").Root.GetAllInChildren<Item>().Where(item => item.id != without);
        DataManager.Instance.SaveLevel(id, [.. items.Select(item => item.Name)], 0);
        return (T)game.StartRoom(id).phases[^1];
    }
}
