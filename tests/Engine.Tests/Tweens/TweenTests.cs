/*
 * Runs tweens on a GameHost in simulated time and checks the values they write and the order of
 * their callbacks. Most tests start tweens on the shared box, let the host run, and then compare
 * the box with a value worked out by hand. Note makes callbacks that add a word to calls, so one
 * list shows what ran, how often and in which order. Where a test needs simple numbers it sets a
 * linear ease, since the default one slows down towards the end.
 */
namespace Nookery.Engine.Tests;

public sealed class TweenTests : IDisposable
{
    readonly GameHost host = new();
    readonly SceneObject box = new("box");
    readonly List<string> calls = [];

    public void Dispose() => host.Dispose();

    [Fact]
    public void The_start_is_read_after_the_delay_and_the_end_is_met_exactly_on_time()
    {
        box.MoveYTo(10.1f, 0.5f).After(0.5f).WhenStarted(Note("started")).Then(Note("done"));
        host.Run(0.25f);
        // Moves the box during the delay. The tween must start from 2.1, and it must leave X at 3
        // because it drives only Y.
        box.Position = new(3, 2.1f, 0);
        Assert.Empty(calls);

        host.Run(0.5f);
        // Half the time has passed, and the default ease has covered 1 - 0.5 * 0.5 = 0.75 of the
        // way: 2.1 + 8 * 0.75 = 8.1.
        Assert.Equal(8.1f, box.Position.Y, 1e-3f);

        host.Run(0.25f);
        Assert.Equal(new(3, 10.1f, 0), box.Position);
        Assert.Equal(["started", "done"], calls);
        Assert.False(Tween.IsRunning(box));
    }

    /// <summary>
    /// A swing runs its even passes backwards: after 5.25 seconds the sixth pass is a quarter done,
    /// at 0.75. Two passes therefore end at the start, and zero passes count as one.
    /// </summary>
    [Theory]
    [InlineData(false, 3, 1.25f, 0.25f)]
    [InlineData(false, 3, 5, 1)]
    [InlineData(true, 2, 1.25f, 0.75f)]
    [InlineData(true, 2, 5, 0)]
    [InlineData(true, Tween.Forever, 5.25f, 0.75f)]
    [InlineData(false, 0, 5, 1)]
    public void Loops_restart_or_swing(bool swings, int passes, float after, float expected)
    {
        var tween = box.MoveYTo(1, 1).Eased(Ease.Linear);
        _ = swings ? tween.Swing(passes) : tween.Repeat(passes);

        host.Run(after);

        Assert.Equal(expected, box.Position.Y, 1e-3f);
    }

    [Fact]
    public void Delays_run_on_real_time_and_tweens_on_game_time_unless_told_otherwise()
    {
        // Game time stands still, so only what runs on real time can finish. The second and fourth
        // lines turn the default of their kind around.
        Time.Scale = 0;
        Tween.Delay(0.1f, Note("delay"));
        Tween.Delay(0.1f, Note("game delay")).InGameTime();
        box.ScaleTo(2, 0.1f).Then(Note("tween"));
        box.MoveYTo(2, 0.1f).InRealTime().Then(Note("real tween"));

        host.Run(1);

        Assert.Equal(["delay", "real tween"], calls);
    }

    [Fact]
    public void Tweens_answer_to_their_id_their_target_and_the_component_that_started_them()
    {
        var sprite = box.Add<SpriteRenderer>();
        // Concat builds the id at run time, so the literal "cut7" below is a different string
        // object and must be matched by its content.
        var move = box.MoveYTo(1, 1).WithId(string.Concat("cut", 7)).Then(Note("moved"));
        var scale = sprite.ScaleTo(2, 1).Then(Note("scaled"));
        var fade = sprite.FadeTo(0, 1);
        var turn = box.TurnBy(90, 1);

        // Null matches nothing, not even the tweens that have no id.
        Tween.Kill(null);
        Tween.Pause("cut7");
        // Ends only what was started through the sprite, so the turn started through the box goes
        // on.
        sprite.KillTweens();
        host.Run(0.5f);
        Assert.Equal((0, false, false, true), (box.Position.Y, scale.IsAlive, fade.IsAlive, turn.IsPlaying));

        // Completing takes the paused move to its end and runs its callback. The scale tween was
        // killed without completing, so "scaled" is never noted.
        Tween.Kill(box, complete: true);
        Assert.Equal((1, true, false), (box.Position.Y, move.IsComplete, turn.IsAlive));
        Assert.Equal(["moved"], calls);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(0)]
    public void A_callback_may_kill_and_complete_its_own_tween_and_start_the_next(float seconds)
    {
        // The kill comes from inside the tween's own update and completes it early, long before
        // its full second. Then kills once more from inside the completion, which must neither
        // note "done" twice nor touch the tween started after it.
        box.MoveYTo(1, seconds).WhenUpdated(() => Tween.Kill(box, complete: true)).Then(() =>
        {
            calls.Add("done");
            box.KillTweens(complete: true);
            box.MoveYTo(2, 0.1f).Then(Note("next"));
        });

        host.Run(0.5f);

        Assert.Equal(["done", "next"], calls);
        Assert.Equal(new(0, 2, 0), box.Position);
    }

    [Fact]
    public void A_dead_target_or_keeper_ends_a_tween_but_a_dead_id_does_not()
    {
        var shelf = new SceneObject("shelf");
        box.MoveYTo(1, 0.2f).Then(Note("target"));
        Tween.Delay(0.2f, Note("keeper")).EndsWith(box);
        // The book itself stays active and is hidden only through its parent, the shelf.
        Tween.Delay(0.2f, Note("hidden")).EndsWhenHidden(new("book", shelf));
        // An id is a mere label here, so destroying the box does not end this delay.
        Tween.Delay(0.2f, Note("id")).WithId(box);

        box.Destroy();
        shelf.SetActive(false);
        host.Run(1);

        Assert.Equal(["id"], calls);
    }

    [Fact]
    public void A_fault_is_logged_once_and_the_other_tweens_go_on()
    {
        host.ExpectsErrors = true;
        // Would throw at each update for a whole second, but may log only one error. The delay
        // below adds the second.
        Tween.Number(0, 1, 1, _ => throw new InvalidOperationException("broken"));
        Tween.Delay(0, () => throw new InvalidOperationException("broken"));
        Tween.Delay(0, Note("sound"));

        host.Run(0.5f);

        Assert.Equal(2, Log.TakeErrors().Count);
        Assert.Equal(["sound"], calls);
    }

    [Theory]
    [InlineData(1 / 60f)]
    [InlineData(30)]
    public void A_looping_sequence_loses_no_call_however_long_the_frames(float frame)
    {
        Tween.Sequence()
            .Call(Note("("))
            .Append(box.MoveYTo(1, 0.3f).Then(Note("a")))
            .Join(box.ScaleTo(2, 0.1f))
            .Wait(0.1f)
            .Append(Tween.Sequence().Append(box.MoveYTo(2, 0.7f)).Call(Note("b")))
            .Call(Note(")"))
            .Repeat(2).InRealTime().Then(Note("!"));

        for (var time = 0f; time < 3; time += frame)
            host.Step(frame);

        Assert.Equal("(ab)(ab)!", string.Concat(calls));
        Assert.Equal(2, box.Position.Y, 1e-4f);
    }

    [Theory]
    [InlineData(true, 2.5f, 2)]
    [InlineData(true, 3.5f, 0.5f)]
    [InlineData(true, 5.5f, 2)]
    [InlineData(false, 2.5f, 0.5f)]
    public void Steps_that_share_a_value_hand_it_on_in_both_directions(bool swings, float after, float expected)
    {
        // The first step goes from 0 to 1 and the second from 1 to 3. Swinging, 3.5 seconds are
        // 1.5 into the way back, halfway through the first step, at 0.5. Repeating, the first step
        // must begin again at 0 and not at the 3 left behind.
        var sequence = Tween.Sequence().Append(box.MoveYTo(1, 1).Eased(Ease.Linear)).Append(box.MoveYTo(3, 1).Eased(Ease.Linear));
        _ = swings ? sequence.Swing() : sequence.Repeat();

        host.Run(after);

        Assert.Equal(expected, box.Position.Y, 1e-3f);
    }

    [Fact]
    public void A_sequence_killed_from_inside_runs_nothing_further()
    {
        // The id is given last but is known by the time the first call runs. The kill must also
        // stop the zero-length move, which is due at the same moment.
        Tween.Sequence().Call(() => Tween.Kill("intro")).Call(Note("step")).Append(box.MoveYTo(1, 0)).WithId("intro").Then(Note("done"));

        host.Run(0.1f);

        Assert.Empty(calls);
        Assert.Equal(0, box.Position.Y);
    }

    [Fact]
    public void Rotation_takes_the_shortest_way_and_a_turn_the_whole_way()
    {
        var wheel = new SceneObject("wheel");
        // 340 degrees is the same direction as -20, which is nearer, so halfway is -10. TurnBy
        // goes the full 360 and has done a quarter after 0.5 of its 2 seconds.
        box.RotateTo(340, 1).Eased(Ease.Linear);
        wheel.TurnBy(360, 2).Eased(Ease.Linear);

        host.Run(0.5f);

        Assert.Equal(-10, box.Angles.Z, 0.01f);
        Assert.Equal(90, wheel.Angles.Z, 0.01f);
    }

    [Fact]
    public void A_jump_peaks_at_its_height_and_lands_on_its_goal()
    {
        box.JumpTo(new(4, 0, 0), height: 2, seconds: 1, jumps: 2);

        host.Run(0.25f);
        // Each of the two jumps takes half a second, so this is the top of the first, a quarter of
        // the way to X = 4.
        Assert.Equal(0, Vector3.Distance(new(1, 2, 0), box.Position), 1e-3f);

        host.Run(0.75f);
        Assert.Equal(new(4, 0, 0), box.Position);
    }

    [Fact]
    public void Punch_and_shake_keep_within_their_strength_and_end_where_they_began()
    {
        List<float> scales = [], distances = [];
        // Starting away from zero shows that the shake is added to the position and does not
        // replace it.
        box.Position = Vector3.One;
        box.PunchScale(0.2f, 0.5f, vibrato: 10, elasticity: 0.5f).WhenUpdated(() => scales.Add(box.LocalScale.X));
        box.ShakePosition(0.3f, 0.5f).WhenUpdated(() => distances.Add(Vector3.Distance(box.Position, Vector3.One)));

        host.Run(0.5f);

        Assert.Equal(1.2f, scales.Max(), 1e-3f);
        // The swing back under 1 is weaker than the punch: with elasticity 0.5 it stays within
        // half of the 0.2.
        Assert.InRange(scales.Min(), 0.9f, 0.95f);
        Assert.Equal(0.3f, distances.Max(), 1e-3f);
        Assert.Equal((Vector3.One, Vector3.One), (box.Position, box.LocalScale));
    }

    [Fact]
    public void A_path_is_travelled_at_an_even_pace_and_a_curved_one_rounds_its_corners()
    {
        var bird = new SceneObject("bird");
        Vector3[] points = [new(1, 0, 0), new(1, 3, 0)];
        // The path starts at the box, so it is 1 + 3 long and takes 2 seconds at speed 2. After
        // one second 2 units are covered, the first leg and 1 of the second, although the legs
        // differ in length.
        var walk = box.FollowPathAtSpeed(points, speed: 2).Eased(Ease.Linear);
        bird.FollowPath(points, 2, curved: true).Eased(Ease.Linear);

        host.Run(1);
        Assert.Equal(0, Vector3.Distance(new(1, 1, 0), box.Position), 1e-3f);
        // The curve swings out past the corner at X = 1 instead of turning sharply.
        Assert.InRange(bird.Position.X, 1.02f, 1.2f);

        host.Run(1);
        Assert.Equal((points[1], points[1], true), (box.Position, bird.Position, walk.IsComplete));
    }

    [Fact]
    public void Running_tweens_make_no_garbage()
    {
        box.JumpTo(Vector3.One, 1, 0.2f).Swing();
        box.Add<SpriteRenderer>().OutlineTo(Color.Black, 0.3f).Repeat().WhenUpdated(() => Tween.IsRunning("none"));
        Tween.Sequence().Append(box.PunchScale(0.2f, 0.1f)).Join(box.FollowPath([Vector3.One], 0.1f)).Call(() => { }).Repeat();
        // The first second covers what is allocated once, including the first restarts of the
        // loops. All the tweens repeat without end, so they are still running when measured.
        host.Run(1);

        Assert.Equal(0, Garbage.Of(() => host.Run(1)));
    }

    Action Note(string text) => () => calls.Add(text);
}
