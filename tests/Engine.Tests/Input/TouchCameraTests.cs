/*
 * Checks the finger and wheel gestures that zoom, pan and turn the view, and which of them gives
 * way to another. One camera, a PinchZoom and a DragPan stand ready in each test; input is fed
 * through the host or Input, and the host then runs on so that the gesture takes effect before the
 * camera is read.
 */
namespace Nookery.Engine.Tests;

public sealed class TouchCameraTests : IDisposable
{
    readonly GameHost host = new();
    readonly Camera camera = new SceneObject("camera").Add<Camera>();
    readonly PinchZoom pinch = new SceneObject("pinch").Add<PinchZoom>();
    readonly DragPan pan = new SceneObject("pan").Add<DragPan>();

    public void Dispose() => host.Dispose();

    /// <summary>
    /// A world point is noted under the finger first; after zooming there and dragging, it must
    /// appear under the finger's new place to within a pixel. The tilted case also demands that the
    /// camera keeps its Z.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(30)]
    public void What_is_under_the_finger_stays_there_through_a_zoom_and_a_pan(float tilt)
    {
        camera.Object.Angles = new(tilt, 0, 0);
        Vector2 from = new(800, 400), to = new(500, 900);
        var spot = camera.ScreenToWorld(from, 20);
        var (size, pinches) = (0f, 0);
        pinch.onZoomChanged.Add(changed => size = changed);
        pinch.onPinched.Add(() => pinches++);

        Turn(wheel: 4, at: from);
        Assert.Equal((camera.size, 1), (size, pinches));
        Assert.InRange(camera.size, 5, 7);

        host.Drag(from, to);
        host.Run(1);
        Assert.InRange(Vector2.Distance(to, camera.WorldToScreen(spot).XY()), 0, 1);
        Assert.Equal(0, camera.Object.Position.Z);
    }

    /// <summary>
    /// The second half switches the gesture off, so the wheel does nothing, yet the 50 set from
    /// code is still pulled back to 12.
    /// </summary>
    [Fact]
    public void The_zoom_keeps_to_its_limits_whoever_sets_it()
    {
        (pinch.isClamped, pinch.minZoom, pinch.maxZoom) = (true, 6, 12);

        Turn(wheel: 30);
        Assert.Equal(6, camera.size);

        (pinch.isActive, pinch.Zoom) = (false, 50);
        Turn(wheel: 3);
        Assert.Equal((12, 12), (camera.size, pinch.Zoom));
    }

    /// <summary>
    /// The drag of -900, -500 pixels moves a free view by 9, 5, at 100 pixels to the unit. The box
    /// runs from -6 to 8 across, and half the view is 5.4 wide, so x stops at 8 - 5.4 = 2.6. The
    /// view is taller than the box's 10 units, so y rests on the middle, 3.
    /// </summary>
    [Theory]
    [InlineData(false, 2.6, 3)]
    [InlineData(true, 9, 5)]
    public void The_view_stays_in_its_box_and_is_centred_on_a_smaller_one(bool ignoresLimit, float x, float y)
    {
        (pan.limit, pan.ignoresLimit) = (new Bounds(new(1, 3, 0), new(14, 10, 0)), ignoresLimit);

        host.Drag(new(1000, 1000), new(100, 500));
        host.Run(1);

        Assert.InRange(Vector3.Distance(new(x, y, 0), camera.Object.Position), 0, 0.01f);
    }

    [Fact]
    public void A_finger_that_was_busy_with_an_item_does_not_pan_afterwards()
    {
        // The press happens while panning is off, so that touch stays excluded even though panning
        // is on again when it moves.
        pan.isActive = false;
        host.Press(new(500, 500));
        pan.isActive = true;
        host.MoveTo(new(900, 900));

        Assert.Equal(default, camera.Object.Position);
    }

    [Fact]
    public void Gestures_on_a_canvas_leave_the_view_alone()
    {
        Template.Parse("<object><Canvas /><object name='shade' rect='fill'><Image /></object></object>").Spawn();
        var size = camera.size;
        host.Step();

        host.Drag(new(500, 500), new(900, 900));
        Input.FeedPan(isHeld: true, new(100, 0));
        Turn(wheel: 3);

        Assert.Equal((Vector3.Zero, size), (camera.Object.Position, camera.size));
    }

    /// <summary>
    /// The start angle of 350 counts as -10. At 0.15 degrees a pixel, 100 pixels lead to -25, 900
    /// run into the limit at -45, and -100 lead back to -30. The upward part of the drag has no
    /// effect, because both limits for X are 0.
    /// </summary>
    [Fact]
    public void One_finger_turns_a_room_within_its_limits_and_two_still_pan()
    {
        var room = new SceneObject("room") { LocalAngles = new(0, 350, 0) };
        var rotate = room.Add<DragRotate>();
        (rotate.target, rotate.isClamped, rotate.minAngles, rotate.maxAngles) = (room, true, new(0, -45, 0), new(0, 45, 0));

        foreach (var (pixels, angle) in new[] { (100, -25), (900, -45), (-100, -30) })
        {
            host.Drag(new(150, 500), new(150 + pixels, 600));
            host.Run(1.5f);
            Assert.InRange(Vector3.Distance(new(0, angle, 0), room.LocalAngles), 0, 0.01f);
        }

        Assert.Equal(default, camera.Object.Position);

        Input.FeedPan(isHeld: true, new(100, 0));
        host.Run(1);
        Assert.Equal(-1, camera.Object.Position.X, 0.01f);
    }

    void Turn(float wheel, Vector2? at = null)
    {
        // The pointer is placed before the wheel turns, since the zoom holds on to the point
        // beneath it.
        Input.Feed(TouchPhase.Moved, at ?? Screen.Size / 2);
        Input.FeedWheel(wheel);
        host.Run(1);
    }
}
