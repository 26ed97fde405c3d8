/*
 * Checks playback, mixing, tracks, looks, skins and bone links of a Skeleton, using a small figure
 * built in code by Puppet. The constructor wears the figure directly and also stores it as bytes
 * under the name puppet, for templates that ask for it by name. Completions and events are written
 * to heard in the order they arrive, and ArmX shows what the clips did to the arm. Time moves
 * either by Advance on the skeleton alone or by running the host, which applies time scale and
 * activity too.
 */
namespace Nookery.Engine.Tests;

public sealed class SkeletonTests : IDisposable
{
    /// <summary>
    /// Index of the arm in Puppet's bone list; the tracks and the pose lookups depend on that
    /// order.
    /// </summary>
    const int Arm = 1;

    readonly GameHost host;
    readonly Skeleton skeleton;
    readonly List<string> heard = [];

    public SkeletonTests()
    {
        var content = new MemoryContent().Add("puppet.figure", Bytes(Puppet()));
        host = new GameHost(new() { Assemblies = [typeof(SkeletonTests).Assembly], Content = content });

        skeleton = new SceneObject("puppet").Add<Skeleton>();
        skeleton.figure = Puppet();
        // Without a mix a new clip applies in full at once, which most expected positions here
        // count on.
        skeleton.mix = 0;
        skeleton.Completed += playback => heard.Add($"{playback.Name} done");
        skeleton.EventReached += (_, name) => heard.Add(name);
    }

    /// <summary>
    /// The clip's shift of the arm, without the 100 at which the bone rests.
    /// </summary>
    float ArmX => skeleton.Pose[Arm, BoneChannel.X];

    public void Dispose() => host.Dispose();

    /// <summary>
    /// The same time is covered in 1, 7 and 100 steps and must be heard alike. For 2.75 seconds of
    /// a looping one-second clip that is two full passes and a third up to its middle, even when it
    /// all comes in a single step.
    /// </summary>
    [Theory]
    [InlineData(false, 0.25f, "start")]
    [InlineData(false, 5f, "start, middle, end, slide done")]
    [InlineData(true, 1.25f, "start, middle, end, slide done, start")]
    [InlineData(true, 2.75f, "start, middle, end, slide done, start, middle, end, slide done, start, middle")]
    public void Events_and_completions_come_once_each_pass_whatever_the_step(bool loop, float seconds, string expected)
    {
        foreach (var steps in new[] { 1, 7, 100 })
        {
            heard.Clear();
            skeleton.Play("slide", loop);
            for (var i = 0; i < steps; i++)
                skeleton.Advance(seconds / steps);

            Assert.Equal(expected, string.Join(", ", heard));
        }
    }

    /// <summary>
    /// The swap happens at 0.4, before the middle event at 0.5. The old clip would pass middle and
    /// end during its long fade, but must report neither, nor its completion to the callback.
    /// </summary>
    [Fact]
    public void A_replaced_clip_says_nothing_more_even_while_it_fades_out()
    {
        skeleton.Play("slide").Then(() => heard.Add("callback"));
        skeleton.Advance(0.4f);
        skeleton.Play("far", loop: true, mix: 5);
        skeleton.Advance(0.9f);

        Assert.Equal(["start"], heard);
    }

    /// <summary>
    /// The step of 3 seconds reaches start at once, and the handler swaps the clip. The time left
    /// belongs to the replaced clip, so far stays at 0.
    /// </summary>
    [Fact]
    public void A_handler_that_plays_another_clip_silences_the_rest_of_the_step()
    {
        skeleton.EventReached += (_, _) => skeleton.Play("far");
        skeleton.Play("slide", loop: true);
        skeleton.Advance(3);

        Assert.Equal(["start"], heard);
        Assert.Equal(("far", 0), (skeleton.Current()!.Name, skeleton.Current()!.Time));
    }

    [Fact]
    public void Then_is_called_after_the_first_pass_only()
    {
        var calls = 0;
        skeleton.Play("far", loop: true).Then(() => calls++);
        // Three passes end within 3.5 seconds: heard notes each, while the callback runs for the
        // first alone.
        host.Run(3.5f);

        Assert.Equal((1, 3), (calls, heard.Count));
    }

    [Fact]
    public void Setting_the_time_jumps_without_the_events_in_between()
    {
        // The time 7.6 lies in the eighth pass, at 0.6, where the slide from 0 to 100 stands at
        // 60.
        skeleton.Play("slide", loop: true).Time = 7.6f;
        Assert.Equal(60, ArmX, 0.01f);

        skeleton.Advance(0.1f);
        Assert.Empty(heard);
    }

    [Fact]
    public void A_queued_clip_takes_over_at_the_end_of_the_pass_with_the_time_left_over()
    {
        skeleton.Play("far", loop: true);
        skeleton.Advance(1.5f);
        skeleton.Queue("slide");
        // The pass under way has 0.5 seconds to go, which leaves 0.25 of this step for slide: its
        // start event is heard and the arm is at 25.
        skeleton.Advance(0.75f);

        Assert.Equal(["far done", "far done", "start"], heard);
        Assert.Equal(25, ArmX, 0.01f);
    }

    /// <summary>
    /// Both delays run from the moment of queueing, not one after the other. The checks fall at
    /// 0.9, 1.1, 2.9 and 3.1 seconds, just beside the changes at 1 and 3.
    /// </summary>
    [Fact]
    public void Queued_delays_count_from_the_call()
    {
        skeleton.Queue("far", loop: true, after: 1);
        skeleton.QueueRest(after: 3);

        List<float> seen = [];
        foreach (var seconds in new[] { 0.9f, 0.2f, 1.8f, 0.2f })
        {
            skeleton.Advance(seconds);
            seen.Add(ArmX);
        }

        Assert.Equal([0, 200, 200, 0], seen);
        Assert.Null(skeleton.Current());
    }

    /// <summary>
    /// Half a second into the fade, the arm's 200 has lost 0.5 / 1, 0.5 / 2 or 0.5 / 5 of itself,
    /// leaving 100, 150 or 180. The first clip counts in full after only 0.1 seconds, so a clip on
    /// an empty track does not fade in.
    /// </summary>
    [Theory]
    [InlineData(null, null, 100)]
    [InlineData(2f, null, 150)]
    [InlineData(2f, 5f, 180)]
    public void The_playbacks_mix_beats_the_pairs_which_beats_the_skeletons(float? pair, float? own, float expected)
    {
        skeleton.mix = 1;
        if (pair is { } seconds)
            skeleton.SetMix("far", "lift", seconds);

        skeleton.Play("far");
        skeleton.Advance(0.1f);
        // The playback's own mix is set after Play has begun the change and still has to count.
        skeleton.Play("lift").Mix = own;
        skeleton.Advance(0.5f);

        Assert.Equal(expected, ArmX, 0.01f);
    }

    [Fact]
    public void Higher_tracks_win_only_where_they_move_something()
    {
        skeleton.Play("far", track: 4);
        skeleton.Play("slide", track: 0);
        skeleton.Play("lift", track: 2);
        skeleton.Advance(0.5f);
        // X comes from track 4: 100 at rest plus 200 makes 3 units. Y comes from track 2, since
        // the higher clip leaves that channel alone.
        Assert.Equal(new Vector3(3, 0.5f, 0), skeleton.PositionOf("arm"));

        skeleton.ClearTrack(4);
        // With track 4 gone, lift on track 2 has no say in X, so slide on track 0 shows through at
        // its halfway value, with no further Advance.
        Assert.Equal(50, ArmX);
    }

    [Fact]
    public void Clips_wait_while_the_skeleton_is_off_and_follow_both_time_scales()
    {
        skeleton.Object.SetActive(false);
        var playback = skeleton.Play("far", loop: true);
        host.Run(1);
        Assert.Equal(0, playback.Time);

        skeleton.Object.SetActive(true);
        (skeleton.speed, Time.Scale) = (0.5f, 4);
        host.Run(1);
        // One second times 4 times 0.5 gives 2, and a looping playback's time runs on past the
        // clip's length.
        Assert.Equal(2, playback.Time, 0.05f);
    }

    [Fact]
    public void An_unknown_clip_is_logged_and_the_old_one_plays_on()
    {
        var playback = skeleton.Play("far");
        skeleton.Play("dance");

        Assert.Same(playback, skeleton.Current());
        Assert.Contains("no clip \"dance\"", Assert.Single(Log.TakeErrors()));
    }

    [Fact]
    public void Slots_keep_what_is_set_on_them_until_the_pose_is_reset()
    {
        skeleton.SetLook("arm", "fist");
        skeleton.SetSlotAlpha("root", 0.5f);
        // An unknown slot is ignored.
        skeleton.SetSlotAlpha("no such slot", 0);
        skeleton.Play("slide");
        host.Run(0.5f);
        // Palm and fist are alternative looks of the arm: the one not chosen has alpha 0, and the
        // chosen one takes on the root's 0.5. Playing a clip does not undo either setting.
        Assert.Equal((0, 0.5f), (skeleton.SlotAlpha("palm"), skeleton.SlotAlpha("fist")));

        skeleton.SetLook("arm", null);
        // A null look shows neither of them.
        Assert.Equal((0, 0), (skeleton.SlotAlpha("palm"), skeleton.SlotAlpha("fist")));

        skeleton.ResetPose();
        Assert.Equal(("palm", 1), (skeleton.LookOf("arm"), skeleton.SlotAlpha("palm")));
    }

    [Fact]
    public void An_index_beyond_the_skins_keeps_the_skin_and_a_new_figure_starts_afresh()
    {
        skeleton.WearSkin(1);
        // The figure has two skins, so index 2 is out of range and night stays on.
        skeleton.WearSkin(2);
        skeleton.Play("far");
        Assert.Equal("night", skeleton.Skin.Name);

        skeleton.SetFigure(Puppet());
        Assert.Equal(("day", null), (skeleton.Skin.Name, skeleton.Current()));
    }

    [Fact]
    public void In_a_canvas_it_counts_in_pixels()
    {
        var panel = new SceneObject("panel");
        panel.Add<CanvasRect>();
        skeleton.Object.SetParent(panel, keepWorldPose: false);
        // Under a canvas the arm's rest distance stays 100 instead of becoming 1 unit, and the
        // flip turns it negative.
        skeleton.flipX = true;

        Assert.Equal(-100, skeleton.Object.ToLocalPoint(skeleton.PositionOf("arm")).X, 0.01f);
    }

    [Fact]
    public void A_bent_bone_carries_its_children_along_an_arc()
    {
        skeleton.Play("curl");

        // A quarter circle as long as the arm.
        var radius = 1 / (MathF.PI / 2);
        Assert.True(Vector3.Distance(new(1 + radius, radius, 0), skeleton.PositionOf("palm")) < 0.001f);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_link_follows_its_bone_and_then_drives_it_from_there(bool isMirrored)
    {
        var link = new SceneObject("ring").Add<BoneLink>();
        (link.skeleton, link.bone, skeleton.flipX) = (skeleton, "palm", isMirrored);
        skeleton.Play("curl");
        host.Step();
        Assert.Equal(skeleton.PositionOf("palm"), link.Object.Position);
        // Comparing by turn keeps -90 and 270 equal; a mirrored skeleton bends the other way.
        Assert.Equal(0, Maths.TurnBetween(isMirrored ? -90 : 90, link.Object.Angles.Z), 0.01f);

        // From here the link moves the bone. It takes over where the bone stood, so moving and
        // scaling the link must leave the palm's own turn at 0.
        link.Drive();
        link.Object.Position = new(3, 2, 0);
        link.Object.LocalScale = new(0.5f);
        host.Step();
        Assert.True(Vector3.Distance(new(3, 2, 0), skeleton.PositionOf("palm")) < 0.001f);
        // Index 2 is the palm.
        Assert.Equal(0.5f, skeleton.Pose[2, BoneChannel.ScaleX]);
        Assert.Equal(0, Maths.TurnBetween(0, skeleton.Pose[2, BoneChannel.Turn]), 0.01f);

        link.Follow();
        host.Step();
        // Following again drops the scale given while driving.
        Assert.Equal(1, link.Object.LocalScale.X);
    }

    [Fact]
    public void A_template_starts_its_clip_and_binds_its_events()
    {
        var copy = Template.Parse("""
            <object>
              <Skeleton figure="puppet" clip="slide" skin="night"><cues><cue name="middle" call="Puppeteer.Bow()"/></cues></Skeleton>
              <Puppeteer puppet="."/>
            </object>
            """).Spawn();
        // The clip named in the template repeats, so middle, at 0.5, comes twice in 2 seconds and
        // the cue bows twice.
        host.Run(2);

        Assert.Equal((2, "night"), (copy.Get<Puppeteer>()!.Bows, copy.Get<Skeleton>()!.Skin.Name));
    }

    [Theory]
    [InlineData("clip='dance'", "", "no clip \"dance\": expected one of slide, far")]
    [InlineData("skin='dusk'", "", "no skin \"dusk\"")]
    [InlineData("", "<BoneLink skeleton='.' bone='leg'/>", "no bone \"leg\"")]
    [InlineData("", "<Puppeteer puppet='.' act='far dance'/>", "act: the figure \"puppet\" has no clip \"dance\"")]
    public void A_template_that_names_what_the_figure_lacks_fails_the_check(string settings, string other, string expected)
    {
        // Check finds the wrong names in the parsed template, with nothing spawned. In the last
        // case act is read as two names, and only dance is reported because far exists.
        var problems = Template.Parse($"<object><Skeleton figure='puppet' {settings}/>{other}</object>").Check();

        Assert.Contains(expected, Assert.Single(problems).Message);
    }

    static Figure Puppet()
    {
        // Parents are given by index, -1 for the root. The arm carries palm and fist at its far
        // end, 100 from its start.
        FigureBone[] bones =
        [
            new("root", -1, default, false, default),
            new("arm", 0, new(100, 0), false, new(100, 0)),
            new("palm", Arm, new(100, 0), true, default),
            new("fist", Arm, new(100, 0), true, default),
        ];
        // Eight numbers for each bone, in channel order. The last is the look: the arm's 2 is the
        // index of palm, which ResetPose brings back.
        float[] rest = [.. bones.SelectMany(bone => new float[] { 0, 0, 0, 0, 1, 1, 1, bone.Name == "arm" ? 2 : -1 })];
        // All clips last 1 second. Slide moves evenly from 0 to 100; the others have a single key
        // at 0, whose value holds throughout.
        FigureClip[] clips =
        [
            new("slide", 1, [new(Arm, BoneChannel.X, [new(0, 0), new(1, 100)])], [new("start", 0), new("middle", 0.5f), new("end", 1)]),
            new("far", 1, [new(Arm, BoneChannel.X, [new(0, 200)])], []),
            new("lift", 1, [new(Arm, BoneChannel.Y, [new(0, 50)])], []),
            new("curl", 1, [new(Arm, BoneChannel.Bend, [new(0, 90)])], []),
        ];
        return new Figure(bones, rest, [new("day", []), new("night", [])], clips, new(200, 100));
    }

    static byte[] Bytes(Figure figure)
    {
        using var bytes = new MemoryStream();
        figure.Write(new BinaryWriter(bytes));
        return bytes.ToArray();
    }
}

/// <summary>
/// Used by templates only: a cue calls Bow, and act lets the check compare clip names with a
/// figure.
/// </summary>
public sealed class Puppeteer : Component
{
    public Skeleton puppet;

    /// <summary>
    /// Names the field that holds the skeleton, so the check knows whose clips the names in act
    /// must match.
    /// </summary>
    [ClipOf(nameof(puppet))]
    public List<string> act = [];

    public int Bows { get; set; }

    public void Bow() => Bows++;
}
