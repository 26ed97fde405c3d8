namespace Nookery.Engine;

/// <summary>A window onto larger content that the player drags, flings and turns the wheel over.</summary>
public class ScrollView : Component, ICanvasPart, IDragTarget, IWheelTarget, IChecked
{
    const float SpringSeconds = 0.1f;
    const float RestingSpeed = 8;
    const float PixelsPerNotch = 160;

    /// <summary>What moves, anchored at the side from which it grows. Its parent is the viewport, which clips it.</summary>
    public CanvasRect content;

    public bool horizontal;
    public bool vertical;

    /// <summary>Content that is smaller than the viewport rests in the middle instead of at its own side.</summary>
    public bool centersShortContent;

    /// <summary>It can be pulled past its ends and springs back.</summary>
    public bool elastic = true;

    /// <summary>The share of its speed that a flung content still has after one second; 0 for no gliding.</summary>
    public float glide = 0.135f;

    /// <summary>Comes with <see cref="ScrollPosition"/>, at most once in a frame, whoever has moved the content.</summary>
    public Signal<Vector2> onScrolled = new();

    PointerEvent? dragger;
    Vector2 grip;
    Vector2 wheelToGo;
    Vector2 lastPlace;
    Vector2 lastPosition = new(float.NaN);
    Vector2 velocity;

    public CanvasRect Viewport => content.Object.Parent!.Rect!;

    public bool IsDragging => dragger is not null;

    /// <summary>0 shows the left end, 1 the right end.</summary>
    public float HorizontalPosition
    {
        get => PositionOn(0);
        set => SetPositionOn(0, value);
    }

    /// <summary>0 shows the bottom, 1 the top.</summary>
    public float VerticalPosition
    {
        get => PositionOn(1);
        set => SetPositionOn(1, value);
    }

    public Vector2 ScrollPosition
    {
        get => new(HorizontalPosition, VerticalPosition);
        set => (HorizontalPosition, VerticalPosition) = (value.X, value.Y);
    }

    protected override void OnCreated()
    {
        Clipper.MakeWindow(content.Object.Parent!, Object);

        // Content that grew about its middle would carry its first rows out of sight.
        for (var axis = 0; axis < 2; axis++)
        {
            var side = content.anchorMin[axis];
            if (!Scrolls(axis) || side != content.anchorMax[axis] || content.pivot[axis] != 0.5f)
                continue;

            content.pivot = content.pivot.WithElement(axis, side);
            Shift(axis, (side - 0.5f) * content.Extent[axis]);
        }
    }

    protected override void OnEnabled() => Pointers.Pressing += CatchContent;

    protected override void OnDisabled()
    {
        Pointers.Pressing -= CatchContent;
        dragger = null;
        Stop();
    }

    protected override void OnLateFrame()
    {
        // A child that forwards its drag may be hidden before it can forward the end.
        if (dragger is { IsDown: false })
            dragger = null;

        var seconds = Time.RealDelta;
        if (seconds > 0 && IsDragging)
        {
            velocity = Vector2.Lerp(velocity, (content.position - lastPlace) / seconds, Math.Min(1, seconds * 20));
        }
        else if (seconds > 0)
        {
            Coast(0, seconds);
            Coast(1, seconds);
        }

        var position = ScrollPosition;
        var moved = position != lastPosition || content.position != lastPlace;
        (lastPosition, lastPlace) = (position, content.position);
        if (moved)
            onScrolled.Invoke(position);
    }

    /// <summary>A child with drags of its own may call the drag methods to scroll, and <see cref="OnEndDrag"/> at any time.</summary>
    public void OnBeginDrag(PointerEvent pointer)
    {
        if (!IsRunning || dragger is { IsDown: true } && dragger != pointer || PassesOn(pointer, this, horizontal, vertical))
            return;

        Stop();
        dragger = pointer;
        lastPlace = content.position;

        // The content is gripped where the pointer was before this move, and as far out as it was pulled to get where it is.
        grip = Canvas.ScreenToLocal(Viewport.Object, pointer.Position - pointer.Delta) - content.position;
        for (var axis = 0; axis < 2; axis++)
        {
            var beyond = -WayBack(axis, 0);
            grip[axis] -= elastic ? Unstretch(beyond, Viewport.Extent[axis]) - beyond : 0;
        }
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (dragger != pointer)
            return;

        var wanted = pointer.PositionIn(Viewport) - grip - content.position;
        for (var axis = 0; axis < 2; axis++)
        {
            if (!Scrolls(axis))
                continue;

            var back = WayBack(axis, wanted[axis]);
            Shift(axis, wanted[axis] + back + (elastic ? Stretch(-back, Viewport.Extent[axis]) : 0));
        }
    }

    public void OnEndDrag(PointerEvent pointer)
    {
        if (dragger != pointer)
            return;

        dragger = null;
        if (pointer.IsCancelled)
            Stop();
    }

    public void OnWheel(PointerEvent pointer, float notches)
    {
        if (IsDragging)
            return;

        velocity = Vector2.Zero;
        if (vertical)
            wheelToGo.Y -= notches * PixelsPerNotch;
        else if (horizontal)
            wheelToGo.X += notches * PixelsPerNotch;
    }

    public IEnumerable<string> Check()
    {
        if (content is not null && content.Object.Parent?.Rect is null)
            yield return "the content needs a parent with a rect, which is the viewport";
        if (!horizontal && !vertical)
            yield return "expected horizontal or vertical to be true";
    }

    /// <summary>Ends gliding.</summary>
    public void Stop()
    {
        velocity = Vector2.Zero;
        wheelToGo = Vector2.Zero;
    }

    /// <summary>The <see cref="ScrollPosition"/> that brings a part of the content as near to the middle as the ends allow.</summary>
    public Vector2 PositionOf(CanvasRect part)
    {
        var middle = Viewport.Object.ToLocalPoint(part.Object.ToWorldPoint(part.Area.Center.WithZ(0)));
        var shift = Viewport.Area.Center - middle.XY();
        return Vector2.Clamp(new Vector2(PositionOn(0, shift.X), PositionOn(1, shift.Y)), Vector2.Zero, Vector2.One);
    }

    /// <summary>Gives a drag that runs across a view's only axis to a view further out, if there is one.</summary>
    internal static bool PassesOn(PointerEvent pointer, Component view, bool horizontal, bool vertical)
    {
        var way = Vector2.Abs(pointer.Position - pointer.PressPosition);
        if ((way.X > way.Y ? horizontal : vertical) || pointer.DragTarget != view.Object)
            return false;

        var outer = Pointers.TargetFrom<IDragTarget>(view.Object.Parent);
        if (outer is not null)
            pointer.HandOver(outer);

        return outer is not null;
    }

    // The further the content is pulled past its end, the less it follows; it never leaves the viewport.
    static float Stretch(float pull, float span) => span > 0 ? pull / (2 + 2 * Math.Abs(pull) / span) : 0;

    static float Unstretch(float shown, float span) => span > 0 ? 2 * shown / Math.Max(0.05f, 1 - 2 * Math.Abs(shown) / span) : 0;

    void CatchContent(PointerEvent pointer)
    {
        if (pointer.Over.Exists() && pointer.Over.IsWithin(Object))
            Stop();
    }

    void Coast(int axis, float seconds)
    {
        if (!Scrolls(axis))
        {
            velocity[axis] = 0;
            return;
        }

        var back = WayBack(axis, 0);
        if (Math.Abs(back) > 0.01f)
        {
            var speed = velocity[axis];
            var step = elastic ? Maths.Follow(0, back, ref speed, SpringSeconds, seconds) : back;
            var arrived = !elastic || Math.Abs(back - step) < 0.1f;
            Shift(axis, arrived ? back : step);
            velocity[axis] = arrived ? 0 : speed;
            wheelToGo[axis] = 0;
        }
        else if (wheelToGo[axis] != 0)
        {
            var step = Math.Abs(wheelToGo[axis]) < 1 ? wheelToGo[axis] : wheelToGo[axis] * Math.Min(1, seconds * 16);
            var refused = WayBack(axis, step);
            wheelToGo[axis] = refused == 0 ? wheelToGo[axis] - step : 0;
            Shift(axis, step + refused);
        }
        else if (velocity[axis] != 0)
        {
            velocity[axis] = Math.Abs(velocity[axis]) < RestingSpeed ? 0 : velocity[axis] * MathF.Pow(glide, seconds);
            var step = velocity[axis] * seconds;
            Shift(axis, elastic ? step : step + WayBack(axis, step));
        }
    }

    bool Scrolls(int axis) => axis == 0 ? horizontal : vertical;

    void Shift(int axis, float pixels) => content.position += Vector2.Zero.WithElement(axis, pixels);

    /// <summary>The shifts of the content that would show its far end (right or top) and its near end.</summary>
    (float Far, float Near) Ends(int axis)
    {
        var place = content.Object.LocalPosition[axis];
        var scale = content.Object.LocalScale[axis];
        var far = Viewport.Area.Max[axis] - place - content.Area.Max[axis] * scale;
        var near = Viewport.Area.Min[axis] - place - content.Area.Min[axis] * scale;
        if (far > near)
            far = near = float.Lerp(near, far, centersShortContent ? 0.5f : content.pivot[axis]);

        return (far, near);
    }

    float WayBack(int axis, float afterShift)
    {
        var (far, near) = Ends(axis);
        return Math.Clamp(afterShift, far, near) - afterShift;
    }

    float PositionOn(int axis, float afterShift = 0)
    {
        var (far, near) = Ends(axis);
        return near - far > 0.01f ? (near - afterShift) / (near - far) : axis;
    }

    void SetPositionOn(int axis, float position)
    {
        if (!float.IsFinite(position))
            return;

        // Rows that were added in this frame count already.
        Layout.Now();
        var (far, near) = Ends(axis);
        Shift(axis, float.Lerp(near, far, position));
        velocity[axis] = 0;
        wheelToGo[axis] = 0;
    }
}
