/*
 * Checks which object a finger reaches and the order in which that object hears of it. Tests spawn
 * a pad, with or without a button on it, feed touches through the host, and compare the words a
 * Listener has recorded or the clicks a button has counted. Others ask Pointers directly what lies
 * under a point. The later tests add an object of the room, which is hit through its collider, and
 * change the target in the middle of a drag.
 */
namespace Nookery.Engine.Tests;

public class PointerTests : CanvasStage
{
    const string Pad = """<object name="pad" rect="center 0 0 400 400"><Image /></object>""";

    const string ButtonOnPad = """
        <object name="pad" rect="center 0 0 400 400">
          <Image />
          <object name="button" rect="center 0 0 200 200">
            <Button face="pad/button/face" sink="12" />
            <object name="face" rect="fill"><Image /></object>
          </object>
        </object>
        """;

    [Fact]
    public void The_click_of_a_drag_comes_before_its_end()
    {
        Show(Pad);
        var heard = Listen("pad");

        Swipe(0, 0, 60, 0, frames: 2);

        // Released over the pad itself, the drag still counts as a click, which arrives after the
        // release and before the drag's end.
        Assert.Equal("enter down begin drag drag up click end", heard.Told);
    }

    [Fact]
    public void A_press_and_release_between_two_frames_is_a_click()
    {
        Show(ButtonOnPad);
        var clicks = CountClicks("pad/button");

        // Both touches are fed before any frame runs, so the press must not be lost although the
        // finger is already up when the frame looks.
        Input.Feed(TouchPhase.Began, At(0, 0));
        Input.Feed(TouchPhase.Ended, At(0, 0));
        Host.Run(0.1f);

        Assert.Equal(1, clicks());
    }

    [Fact]
    public void A_lost_touch_ends_its_drag_without_a_click()
    {
        Show(Pad);
        var heard = Listen("pad");

        Press(0, 0);
        Move(50, 0);
        // Losing the focus takes the touch away: release and drag end as cancelled, and no click
        // follows.
        Host.SetFocus(false);
        Host.Step();

        Assert.Equal("enter down begin drag up(cancelled) end(cancelled) exit", heard.Told);
    }

    [Fact]
    public void A_button_sinks_while_it_is_held_and_letting_go_beside_it_is_no_click()
    {
        Show(ButtonOnPad);
        var clicks = CountClicks("pad/button");
        var face = Get<CanvasRect>("pad/button/face");

        Press(0, 0);
        Assert.Equal(-12, face.position.Y, 0.01f);

        // The button reaches 100 from the middle, so 150 is beside it yet still on the pad. The
        // short run gives the face time to rise again.
        Move(150, 0);
        Host.Run(0.2f);
        Assert.Equal(0, face.position.Y, 0.01f);

        Host.Release();
        Assert.Equal(0, clicks());
    }

    [Fact]
    public void A_drag_of_what_lies_around_a_button_takes_its_click_away()
    {
        Show(ButtonOnPad);
        var clicks = CountClicks("pad/button");
        var heard = Listen("pad");

        // A slip of 5 pixels stays a click, while 40 starts a drag of the pad, the parent that
        // listens for drags. The single click counted comes from the first swipe.
        Swipe(0, 0, 5, 0, frames: 1);
        Swipe(0, 0, 40, 0, frames: 1);

        Assert.Equal(1, clicks());
        // No release stands between the drag and its end, because the press belonged to the
        // button.
        Assert.EndsWith("begin drag end", heard.Told);
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void The_click_still_arrives_beside_a_button_that_is_off(bool enabled, bool interactable)
    {
        // The listener sits on the button's own object: switching the button off silences its
        // onClick, not the object's click.
        Show(ButtonOnPad);
        var clicks = CountClicks("pad/button");
        var heard = Listen("pad/button");
        Get<Button>("pad/button").Enabled = enabled;
        Get<Button>("pad/button").interactable = interactable;

        Tap(0, 0);

        Assert.Equal(0, clicks());
        Assert.Contains("click", heard.Told);
    }

    /// <summary>
    /// Being invisible does not let a touch through, but takesTouches set to false does, on the
    /// image or on its group. A canvas of order -1 lies beneath the pad. In the clipped case the
    /// image would reach the middle, but its clipper spans only 75 to 125 across.
    /// </summary>
    [Theory]
    [InlineData("""<Image />""", "cover")]
    [InlineData("""<Image color="#00000000" />""", "cover")]
    [InlineData("""<Image takesTouches="false" />""", "pad")]
    [InlineData("""<Image /><Group takesTouches="false" />""", "pad")]
    [InlineData("""<Image /><Group interactable="false" opacity="0" />""", "cover")]
    [InlineData("""<Image /><Canvas sortingOrder="-1" />""", "pad")]
    [InlineData("""<Clipper /><object name="inner" rect="fill"><Image /></object>""", "inner")]
    [InlineData("""<object rect="center 100 0 50 50"><Clipper /><object rect="fill -400"><Image /></object></object>""", "pad")]
    [InlineData("""<object rect="fill" scale="0 0"><Image /></object>""", "pad")]
    public void A_touch_lands_on_the_topmost_graphic_that_takes_it(string cover, string expected)
    {
        Show($"""{Pad}<object name="cover" rect="fill">{cover}</object>""");

        Assert.Equal(expected, Pointers.GraphicAt(At(0, 0))?.Object.Name);
    }

    [Fact]
    public void Hits_follow_turns_and_ignore_a_depth_scale_of_zero()
    {
        Show("""<object name="bar" rect="center 0 0 400 20"><Image /></object>""");
        Find("bar").LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.PI / 2);
        // A depth scale of zero leaves the transform without an inverse in three dimensions, so
        // hits must be found without one. Turned upright and scaled by 0.9, the bar reaches 180 up
        // and down: 170 hits, 190 misses.
        Find("bar").LocalScale = new Vector3(0.9f, 0.9f, 0);

        Assert.True(Pointers.IsOverCanvas(At(0, 170)));
        Assert.False(Pointers.IsOverCanvas(At(0, 190)));
        Assert.False(Pointers.IsOverCanvas(At(170, 0)));
    }

    [Fact]
    public void A_collider_of_the_room_hears_touches_where_no_graphic_covers_it()
    {
        Show("""<object name="cover" rect="center -200 0 400 400"><Image /></object>""");
        var toy = RoomThing().Add<Listener>();

        // The cover spans -400 to 0 and the toy lies on both sides of 0, so this tap meets the
        // graphic first and the next one meets only the toy.
        Tap(-50, 0);
        Assert.Equal("", toy.Told);

        Tap(50, 0);
        Assert.StartsWith("enter down up click", toy.Told);
    }

    [Fact]
    public void A_held_pointer_goes_on_with_the_object_that_it_is_handed_to()
    {
        Show(Pad);
        var giver = Listen("pad");
        var toy = RoomThing().Add<Listener>();
        // Handed over during the first drag, the toy gets a press and a drag start of its own,
        // although the pad covers it. The giver's part ends as cancelled.
        giver.Dragged = pointer => pointer.HandOver(toy.Object);

        Swipe(0, 0, 0, 60, frames: 2);

        Assert.Equal("enter down begin drag up(cancelled) end(cancelled)", giver.Told);
        Assert.Equal("down begin drag up end", toy.Told);
    }

    [Fact]
    public void A_target_that_is_destroyed_in_mid_drag_hears_no_more()
    {
        Show(Pad);
        var heard = Listen("pad");
        // Destroyed during the first of three frames, the target must hear neither the later moves
        // nor the release; its record can still be read.
        heard.Dragged = _ => heard.Object.Destroy();

        Swipe(0, 0, 0, 90, frames: 3);

        Assert.Equal("enter down begin drag", heard.Told);
    }
}
