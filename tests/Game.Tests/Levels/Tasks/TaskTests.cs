/*
 * Plays the rooms that are won by a task, such as spraying, sweeping, farming or opening doors,
 * and breaks in at moments where a move must be refused or a state kept. The tests share one
 * GameRun field, which is new for each case because xUnit builds a new instance every time. Moves
 * go through GuideHand or the host's pointer where the finger matters, and through AutoPlay where
 * only the outcome does. Several tests end by playing on, to show that the interruption left the
 * room winnable.
 */
namespace Nookery.Game.Tests;

/// <summary>What the rooms' winning does not show: the moments between, and the moves that must lead nowhere.</summary>
public sealed class TaskTests : IDisposable
{
    /// <summary>
    /// The preference is set for every test here; the one about the lesson clears IsWinTutorial
    /// itself before it starts the room.
    /// </summary>
    readonly GameRun game = new(new() { Prefs = { ["cockroach_tutorial"] = 1 } });

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(17, "spray")]
    [InlineData(18, "sponge")]
    [InlineData(19, "vacuum")]
    [InlineData(20, "broom")]
    public void A_pause_ends_the_hold_on_a_tool_and_the_task_can_still_be_done(int id, string name)
    {
        var level = game.StartRoom(id);
        // Where the room has exactly one dust box, it is tapped first; rooms without one go
        // straight on to the tool.
        if (level.Object.GetAllInChildren<DustBox>() is [var box])
            game.Host.Tap(game.ScreenPointOf(box));
        game.Run(2);
        var tool = level.CurrentPhase!.Object.Children.Single(child => child.Name == name);
        var start = tool.Position;
        // The finger stays down after the move, so the pause below falls into a running hold.
        GuideHand.Do(game, new(start, start + new Vector3(-1, 0.5f, 0)), letsGo: false);
        Assert.True(tool.Position.X < start.X - 0.8f, "The tool did not follow the finger.");

        game.Hud.btnPause.onClick.Invoke();
        game.Run(1);
        var left = tool.Position.X;
        // The finger moves once behind the popup and once after it has closed. The tool must
        // follow neither move, so closing does not give the old hold back.
        game.Host.MoveTo(Input.Pointer + new Vector2(-200, 0), frames: 6);
        game.ClosePopups();
        game.Host.MoveTo(Input.Pointer + new Vector2(-100, 0), frames: 6);
        game.Host.Release();

        Assert.Equal(left, tool.Position.X, 0.01f);
        Assert.DoesNotContain(tool.GetAllInChildren<FryingSpraySpark>(), spark => spark.Object.IsActive);
        game.AutoPlay(until: () => level.CurrentHomeDecor is not null);
    }

    [Fact]
    public void The_hunt_is_taught_once_with_the_clock_standing()
    {
        CockroachPhase.IsWinTutorial = false;
        var level = game.StartRoom(17);
        var hunt = (CockroachPhase)level.CurrentPhase!;
        Assert.Empty(hunt.cockroaches);

        // Plays the lesson in half-second turns and gives up after 20 of them, so a lesson that
        // cannot be finished fails below and does not hang.
        for (var second = 0; second < 20 && !CockroachPhase.IsWinTutorial; second++)
        {
            RoomHand.TakeTurns(game);
            game.Run(0.5f);
        }

        game.Run(10);
        // More than ten seconds after the lesson began, the level still counts as not started,
        // while one cockroach for each spawn point is on the floor.
        Assert.False(level.IsStarted);
        Assert.Equal(hunt.spawnPos.Children.Count, hunt.cockroaches.Count);
        Assert.All(hunt.cockroaches, each => Assert.True(hunt.floorCol.Contains(each.Object.Position.XY())));
        // The finished lesson must survive a restart.
        game.Restart();
        Assert.False(((CockroachPhase)game.StartRoom(17).CurrentPhase!).IsOnTutorial);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_cockroaches_are_still_and_silent_from_the_time_out_until_time_is_bought(bool buysTime)
    {
        // The coins are there for the case that buys time.
        DataManager.AddCoin(1000, "");
        var hunt = (CockroachPhase)game.StartRoom(17).CurrentPhase!;
        // Tells whether the first cockroach moved during the given seconds, and asserts on the way
        // that the loop sound plays exactly when it does.
        bool AreAbout(float seconds)
        {
            var before = hunt.cockroaches[0].Object.Position;
            game.Run(seconds);
            Assert.Equal(before != hunt.cockroaches[0].Object.Position, AudioManager.Instance.loopSoundPlayer.IsPlaying);
            return before != hunt.cockroaches[0].Object.Position;
        }

        Assert.True(AreAbout(1));
        var timeOut = game.RunOutOfTime();
        Assert.False(AreAbout(1));

        if (buysTime)
            timeOut.OnBuyCoins();
        else
            game.GiveUp(timeOut);
        // One row expects movement and sound again after buying; the other expects both to stay
        // away for 4 seconds after giving up.
        Assert.Equal(buysTime, AreAbout(4));
    }

    [Fact]
    public void Garbage_that_misses_the_can_jumps_back_and_the_ground_stays_grey_until_the_last_piece()
    {
        var phase = (UpTrashPhase)game.StartRoom(21).CurrentPhase!;
        var (piece, ground) = (phase.pieces[0], phase.BG.GetAllInChildren<SpriteRenderer>()[0]);
        var start = piece.Object.Position;

        // Lets the piece go one unit to the side and four up, which misses the can, so it must lie
        // at its start again a second later.
        GuideHand.Do(game, new(start, start + new Vector3(1, 4, 0)));
        game.Run(1);
        Assert.True(piece.IsLying);
        Assert.Equal(0, Vector3.Distance(start, piece.Object.Position), 0.01f);

        // The grey is checked before each move, the last included, so the colour may return only
        // after the final piece.
        while (phase.NextMove is { } move)
        {
            Assert.Equal(phase.grey, ground.material.grey);
            GuideHand.Do(game, move);
            game.Run(1);
        }

        game.RunUntil(() => phase.IsWin, atMost: 4);
        Assert.Equal(0, ground.material.grey);
    }

    [Theory]
    [InlineData(typeof(Fridge), "milk")]
    [InlineData(typeof(Door), "coat")]
    public void What_belongs_behind_a_door_goes_in_only_while_a_tap_has_opened_it(Type kind, string name)
    {
        var closure = game.StartRoom(26).Object.GetAllInChildren<Closure>().Single(kind.IsInstanceOfType);
        game.Place(ItemNamed("key"));
        var item = ItemNamed(name);
        var slot = game.SlotOf(item);

        // The first try is made with the door shut: the item is let go right over its slot and
        // must not be accepted, and the slot refuses a booster as well.
        game.PickUp(item);
        game.Carry(item, game.ScreenPointOf(slot));
        game.Host.Release();
        game.Run(1);
        Assert.False(item.isDone);
        Assert.False(slot.CheckCanPlace(item.id, isBooster: true));

        // Out of the way, so that the taps reach the door.
        game.PickUp(item);
        game.Carry(item, Screen.Size / 2);
        game.Host.Release();
        // Three taps open, shut and open the door. The last one leaves it open, which the
        // placement at the end needs.
        foreach (var isOpen in (bool[])[true, false, true])
        {
            game.Host.Tap(game.ScreenPointOf(closure));
            game.Run(1);
            Assert.Equal(isOpen, slot.CheckCanPlace(item.id, isBooster: true));
        }

        Assert.True(game.Place(item).isDone);
    }

    [Fact]
    public void The_compass_places_all_that_is_in_reach_and_nothing_behind_a_shut_door()
    {
        game.StartRoom(26);
        var phase = game.Phase;
        // The limit of 60 ends the loop even if hints never run out; the next assertion then
        // fails.
        for (var uses = 0; uses < 60 && phase.Hint(); uses++)
            game.Run(2);

        Assert.False(phase.Hint());
        // The door was never opened, so items with dependent placements must still be waiting, and
        // all the others must be done.
        Assert.All(phase.items, item => Assert.Equal(item.dependentPlacements.Count == 0, item.isDone));
    }

    [Fact]
    public void A_toy_plays_only_once_its_item_is_placed_and_gives_it_back()
    {
        var toy = game.StartRoom(26).Object.GetAllInChildren<TapInteractionItem>().Single();
        game.Host.Tap(game.ScreenPointOf(toy));
        Assert.False(toy.isInteraction);

        // Placing the bell is what enables the toy. While the toy plays, the bell's own object is
        // hidden, and two seconds later it must be back.
        var bell = game.Place(ItemNamed("bell"));
        game.Host.Tap(game.ScreenPointOf(toy));
        Assert.True(toy.isInteraction);
        Assert.False(bell.Object.IsActive);

        game.Run(2);
        Assert.True(bell.Object.IsActive);
    }

    [Fact]
    public void A_pouring_bucket_cannot_be_taken_and_is_offered_again_when_it_is_home()
    {
        var level = game.StartRoom(5032);
        var farm = level.phases.OfType<PlantPhase>().Single();
        game.Cheats().AutoPlayLv();
        game.RunUntil(() => level.CurrentPhase == farm, atMost: 90);
        game.Hud.cheatPanel.SetActive(false);
        var (bucket, home) = (farm.waterBucket, farm.waterBucket.Object.Position);

        GuideHand.Do(game, bucket.NextMove!.Value);
        game.Run(1);
        // Even with dragging switched on by hand, a press on the pouring bucket must not pick it
        // up.
        bucket.ActiveDrag();
        game.Host.Press(game.ScreenPointOf(bucket));
        game.Run(0.1f);
        Assert.False(bucket.IsBeingDragged);
        game.Host.Release();

        // NextMove is null while the bucket is busy; once it offers a move again, it must stand
        // exactly at home, with one field watered.
        game.RunUntil(() => bucket.NextMove is not null, atMost: 4);
        Assert.Equal(home, bucket.Object.Position);
        Assert.Single(farm.farmFields, field => field.currentState == FarmField.FarmState.Small);
    }

    [Fact]
    public void A_farm_reopens_as_far_grown_as_it_was_left_and_counts_each_step_once()
    {
        var level = game.StartRoom(5032);
        // Farm and States read the level variable at each call, so after the restart they look at
        // the reopened room and not at the old one.
        PlantPhase Farm() => level.phases.OfType<PlantPhase>().Single();
        List<FarmField.FarmState> States() => Farm().farmFields.ConvertAll(field => field.currentState);
        game.Cheats().AutoPlayLv();
        game.RunUntil(() => level.CurrentPhase == Farm(), atMost: 90);
        game.Hud.cheatPanel.SetActive(false);
        // Two waterings and one fertilizing must leave the fields in three different states, so
        // the comparison after the restart covers more than one kind. The 5 seconds let a tool
        // finish before the next is used.
        foreach (var tool in (FarmTool[])[Farm().waterBucket, Farm().waterBucket, Farm().fertilizer])
        {
            GuideHand.Do(game, tool.NextMove!.Value);
            game.Run(5);
        }

        var (states, steps) = (States(), level.idxProcess);
        Assert.Equal(3, states.Distinct().Count());

        game.Restart(killed: true);
        level = game.StartRoom(5032);
        Assert.Equal(states, States());
        Assert.Equal(steps, level.idxProcess);
        Assert.NotNull(Farm().fertilizer.NextMove);

        game.AutoPlay();
        // A step counted twice, on reopening or later, would push the progress past its maximum.
        Assert.Equal(level.maxProcess, level.idxProcess);
    }

    [Fact]
    public void Clearing_and_scrubbing_the_shed_are_heard()
    {
        var level = game.StartRoom(28);
        var (clearing, scrubbing) = ((TrashCleanPhase)level.phases[0], (MoveCleanPhase)level.phases[1]);
        // Taken before the clearing starts, so the expected count does not depend on what play
        // does to the list.
        var pieces = clearing.trashPieces.Count;

        game.AutoPlay(until: () => scrubbing.IsWin);

        // Counts how often a sound was played; one is expected for each piece cleared and each
        // spot scrubbed.
        int Heard(Sound? sound) => Audio.Played.Count(each => each.Sound == sound);
        Assert.Equal((pieces, scrubbing.trashes.Count), (Heard(clearing.binSound), Heard(scrubbing.cleanSound)));
    }

    /// <summary>
    /// Goes by the name of the item's parent object and throws unless exactly one item matches.
    /// </summary>
    ItemBase ItemNamed(string name) => game.Phase.items.Single(item => item.Object.Parent!.Name == name);
}
