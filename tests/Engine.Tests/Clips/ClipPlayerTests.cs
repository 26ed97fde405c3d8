/*
 * Plays clips on an object with a lid and a toy, and checks poses, events and the order in which
 * clips complete. The constructor spawns the object in a host that has to exist first, then
 * collects the names given to Completed. Tests start clips by name, flag or trigger and let
 * simulated time pass with host.Run before they look at the parts. Two tests use templates of
 * their own, one for a canvas part and one for faulty markup.
 */
namespace Nookery.Engine.Tests;

public sealed class ClipPlayerTests : IDisposable
{
    readonly GameHost host = new();
    readonly List<string> completed = [];
    readonly ClipPlayer player;
    readonly SceneObject lid;

    /// <summary>
    /// The lid's resting pose of 1 1 7 at scale 3 differs from the defaults, so the tests can tell
    /// keys that add to the pose from keys that replace it.
    /// </summary>
    public ClipPlayerTests()
    {
        player = Template.Parse("""
            <object>
              <ClipPlayer start="Idle">
                <clip name="Idle" loop="true" seconds="1" />
                <clip name="Shake" loop="true" flag="Shake" ease="Linear"><track part="lid" turn="0: 10; 1: 30" /></clip>
                <clip name="Open" trigger="Click" from="Idle" next="Idle" fade="0" ease="Linear">
                  <track part="lid" move="0: 0 0; 1: 0 2" grow="0: 1; 1 InQuad: 2" opacity="0: 1; 1: 0" />
                  <track part="toy" active="0: false; 0.5: true" />
                  <event at="0.5" call="lid:SetActive(false)" />
                </clip>
                <clip name="Aside"><track part="lid" position="5 1" /></clip>
                <clip name="Hasty" seconds="1"><event at="0.1" call="ClipPlayer.Play(Aside)" /><event at="0.1" call="Destroy" /></clip>
              </ClipPlayer>
              <object name="lid" position="1 1 7" scale="3"><object><SpriteRenderer /></object></object>
              <object name="toy" />
            </object>
            """).Spawn<ClipPlayer>();
        lid = player.Object.Find("lid")!;
        player.Completed += completed.Add;
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void A_clip_shows_its_keys_calls_its_events_and_leaves_its_result_to_the_next()
    {
        var toy = player.Object.Find("toy")!;
        player.Play("Open");
        // The toy is hidden before a frame has run, so Play applies the keys at time 0 at once.
        Assert.False(toy.IsActive);

        host.Run(0.25f);
        // The move adds 0.25 * 2 = 0.5 to the resting height of 1. The growth eases in as a
        // square, 1 + 0.25 * 0.25 = 1.0625, and multiplies the scale of 3 to 3.1875. The opacity
        // reaches the renderer in the lid's child.
        Assert.Equal(0, Vector3.Distance(new(1, 1.5f, 7), lid.LocalPosition), 1e-3f);
        Assert.Equal(3.1875f, lid.LocalScale.X, 1e-3f);
        Assert.Equal(0.75f, lid.GetInChildren<SpriteRenderer>()!.Opacity, 1e-3f);
        Assert.Equal(0.75f, player.Remaining, 1e-3f);

        // After 3.25 seconds Open has ended at 1 and Idle has gone round at 2 and 3. Idle has no
        // tracks, so what Open did to the lid and the toy stays until the restart.
        host.Run(3);
        Assert.Equal((true, false, new Vector3(1, 3, 7)), (toy.IsActive, lid.IsActive, lid.LocalPosition));
        Assert.Equal(["Open", "Idle", "Idle"], completed);

        player.Restart();
        Assert.Equal(new(1, 1, 7), lid.LocalPosition);
    }

    [Fact]
    public void A_flag_holds_its_loop_and_a_trigger_waits_for_a_clip_that_it_may_follow()
    {
        player.SetFlag("Shake", true);
        host.Run(0.25f);
        // Open may only follow Idle, so the trigger has to wait while the flag holds Shake. After
        // half a second the turn is midway between 10 and 30.
        player.Trigger("Click");
        host.Run(0.25f);
        Assert.True(player.IsPlayingClip("Shake"));
        Assert.Equal(20, lid.LocalAngles.Z, 0.01f);

        // Dropping the flag frees the way to Open, which takes the waiting trigger. Open has no
        // key for the turn, yet the lid must be upright again.
        player.SetFlag("Shake", false);
        host.Run(0.2f);
        Assert.Equal("Open", player.Current);
        Assert.Equal(0, lid.LocalAngles.Z, 0.01f);

        host.Run(1);
        Assert.Equal("Idle", player.Current);
    }

    [Fact]
    public void A_cross_fade_blends_from_the_present_pose()
    {
        player.CrossFade("Aside", 1);

        host.Run(0.5f);
        // Halfway through the fade the lid is midway between its present 1 and the 5 of Aside.
        Assert.Equal(3, lid.LocalPosition.X, 1e-3f);

        host.Run(0.6f);
        Assert.Equal((new Vector3(5, 1, 7), false), (lid.LocalPosition, player.IsPlaying));
    }

    [Fact]
    public void A_clip_replaced_by_its_own_event_says_nothing_more()
    {
        // Both events are due at 0.1. The first replaces the clip, so the second must not destroy
        // the object, and Hasty must not be told as completed.
        player.Play("Hasty");

        host.Run(2);

        Assert.True(player.Exists());
        Assert.Equal(["Aside"], completed);
    }

    [Fact]
    public void A_canvas_part_is_keyed_from_its_anchors_and_fades_as_a_group()
    {
        var popup = Template.Parse("""
            <object rect="center 0 0 1000 1000">
              <ClipPlayer start="Show">
                <clip name="Show"><track part="panel" position="0: 0 200; 1: 0 -100" size="0: 0; 1: 300 50" opacity="0: 0; 1: 0.5" /></clip>
              </ClipPlayer>
              <object name="panel" rect="top 0 0 10 10"><Group /><Image /></object>
            </object>
            """).Spawn();

        host.Run(1);

        var panel = popup.Children[0];
        // The panel hangs from the top edge, 500 above the centre of its parent, so the key at
        // -100 puts it at 400. The fade goes to the Group, and the Image keeps its own opacity.
        Assert.Equal((new Vector3(0, 400, 0), new Vector2(300, 50)), (panel.LocalPosition, panel.Rect!.Extent));
        Assert.Equal((0.5f, 1f), (panel.Get<Group>()!.opacity, panel.Get<Image>()!.Opacity));
    }

    [Fact]
    public void Playing_makes_no_garbage()
    {
        // The growing list would count as garbage. A new delegate for the same list and method
        // equals the one that was added, so this removes it.
        player.Completed -= completed.Add;
        player.SetFlag("Shake", true);
        // The first round lets what is allocated once be allocated before the measurement.
        host.Run(1.5f);

        Assert.Equal(0, Garbage.Of(() => host.Run(1.5f)));
    }

    /// <summary>
    /// Assert.Single also demands that one mistake gives one message. The cases without a part name
    /// show that a track may leave it out.
    /// </summary>
    [Theory]
    [InlineData("""<clip name="a" next="b" />""", "no clip \"b\"")]
    [InlineData("""<clip name="a" /><clip name="a" />""", "two clips")]
    [InlineData("""<clip name="a"><track part="nobody" scale="1" /></clip>""", "no object")]
    [InlineData("""<clip name="a"><track scale="1: 1; 0: 2" /></clip>""", "times that rise")]
    [InlineData("""<clip name="a"><track scale="0: 1; 1 Wobbly: 2" /></clip>""", "OutBack")]
    [InlineData("""<clip name="a"><track move="0: 1 1; 1: 1 1 1" /></clip>""", "expected 2 numbers")]
    [InlineData("""<clip name="a"><track color="0: 1" /></clip>""", "expected colours")]
    public void Wrong_clips_fail_the_check(string clips, string expected) =>
        Assert.Contains(expected, Assert.Single(Template.Parse($"<object><ClipPlayer>{clips}</ClipPlayer></object>").Check()).Message);
}
