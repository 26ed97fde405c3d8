namespace Nookery.Engine;

/// <summary>Turns touches into presses, clicks and drags on the graphics, and the colliders of the room, that lie under them.</summary>
public static class Pointers
{
    /// <summary>How many screen pixels a pointer moves before its press becomes a drag.</summary>
    public const float DragThreshold = 10;

    const int MouseId = 0;

    static readonly List<PointerEvent> known = [];

    /// <summary>While it is off, no new press, hovering or wheel is delivered; gestures under way run to their end.</summary>
    public static bool Enabled { get; set; } = true;

    /// <summary>Every press, wherever it lands, before its target hears of it.</summary>
    public static event Action<PointerEvent>? Pressing;

    /// <summary>The topmost takesTouches graphic at a point of the screen.</summary>
    public static Graphic? GraphicAt(Vector2 screenPoint) => CanvasHits.TopmostAt(screenPoint);

    public static bool IsOverCanvas(Vector2 screenPoint) => GraphicAt(screenPoint) is not null;

    /// <summary>What a press at a point of the screen lands on: a graphic, else a collider of the room.</summary>
    public static SceneObject? ObjectAt(Vector2 screenPoint) => GraphicAt(screenPoint)?.Object ?? ColliderAt(screenPoint);

    /// <summary>The nearest object, from this one upwards, with a switched-on component that is a <typeparamref name="T"/>.</summary>
    public static SceneObject? TargetFrom<T>(SceneObject? start)
    {
        for (var obj = start; obj.Exists(); obj = obj.Parent)
        {
            for (var i = 0; i < obj.Components.Count; i++)
            {
                if (obj.Components[i] is T and Component { IsRunning: true })
                    return obj;
            }
        }

        return null;
    }

    internal static void Step()
    {
        var mouseIsTouching = false;
        for (var i = 0; i < Input.AllTouches.Count; i++)
        {
            var touch = Input.AllTouches[i];
            mouseIsTouching |= touch.Finger == MouseId;
            Follow(PointerOf(touch.Finger), touch);
        }

        foreach (var pointer in known)
        {
            if (pointer.IsDown && !IsTouching(pointer.Id))
                Release(pointer, cancelled: true);
        }

        if (!mouseIsTouching)
            FollowMouse(PointerOf(MouseId));
    }

    internal static void HandOver(PointerEvent pointer, SceneObject? heir)
    {
        if (!pointer.IsDown)
            return;

        pointer.HandOvers++;
        pointer.IsCancelled = true;
        EndPress(pointer);
        EndDrag(pointer);
        pointer.IsCancelled = false;

        pointer.DragTarget = TargetFrom<IDragTarget>(heir);
        pointer.PressTarget = TargetFrom<IPressTarget>(heir);
        Send<IPressTarget>(pointer.PressTarget, pointer, static (target, p) => target.OnPointerDown(p));
        BeginDrag(pointer);
    }

    static void Follow(PointerEvent pointer, Touch touch)
    {
        if (touch.Phase == TouchPhase.Began && pointer.IsDown)
            Release(pointer, cancelled: true);

        MoveTo(pointer, touch.Position);
        if (touch.Phase == TouchPhase.Began)
            Press(pointer);
        else if (pointer.IsDown && touch.Phase != TouchPhase.Cancelled && pointer.Delta != Vector2.Zero)
            Drag(pointer);

        if (touch.IsOver)
            Release(pointer, cancelled: touch.Phase == TouchPhase.Cancelled);
    }

    static void FollowMouse(PointerEvent mouse)
    {
        // A resting mouse looks again only while it is over something that may have gone.
        var stale = mouse.Over is not null && !(mouse.Over.Exists() && mouse.Over.IsActiveInScene);
        if (Input.Pointer != mouse.Position || Input.Wheel != 0 || stale)
            MoveTo(mouse, Input.Pointer);

        if (Input.Wheel != 0)
            Send<IWheelTarget>(TargetFrom<IWheelTarget>(mouse.Over), mouse, static (target, p) => target.OnWheel(p, Input.Wheel));
    }

    static void MoveTo(PointerEvent pointer, Vector2 position)
    {
        pointer.Delta = position - pointer.Position;
        pointer.Position = position;
        Hover(pointer, Enabled || pointer.IsDown ? ObjectAt(position) : null);
    }

    static void Hover(PointerEvent pointer, SceneObject? over)
    {
        pointer.Over = over;
        var entered = pointer.Entered;
        for (var i = entered.Count - 1; i >= 0; i--)
        {
            var obj = entered[i];
            if (obj.Exists() && over.Exists() && over.IsWithin(obj))
                continue;

            entered.RemoveAt(i);
            Send<IHoverTarget>(obj, pointer, static (target, p) => target.OnPointerExit(p));
        }

        var outer = entered.Count;
        for (var obj = TargetFrom<IHoverTarget>(over); obj.Exists(); obj = TargetFrom<IHoverTarget>(obj.Parent))
        {
            if (entered.Contains(obj))
                continue;

            entered.Insert(outer, obj);
            Send<IHoverTarget>(obj, pointer, static (target, p) => target.OnPointerEnter(p));
        }
    }

    static void Press(PointerEvent pointer)
    {
        pointer.IsDown = true;
        pointer.IsCancelled = false;
        pointer.Delta = Vector2.Zero;
        pointer.PressPosition = pointer.Position;

        var handOvers = pointer.HandOvers;
        Log.Guard(Pressing, pointer);
        if (handOvers != pointer.HandOvers)
            return;

        pointer.PressTarget = TargetFrom<IPressTarget>(pointer.Over);
        pointer.ClickTarget = TargetFrom<IClickTarget>(pointer.Over);
        pointer.DragTarget = TargetFrom<IDragTarget>(pointer.Over);
        Send<IPressTarget>(pointer.PressTarget, pointer, static (target, p) => target.OnPointerDown(p));
    }

    static void Drag(PointerEvent pointer)
    {
        var way = Vector2.Distance(pointer.Position, pointer.PressPosition);
        if (!pointer.IsDragging && pointer.DragTarget.Exists() && way >= DragThreshold)
        {
            // A list that starts to scroll takes the pointer away from the button on it.
            if (pointer.ClickTarget != pointer.DragTarget)
                pointer.ClickTarget = null;

            if (pointer.PressTarget.Exists() && !pointer.DragTarget.IsWithin(pointer.PressTarget))
                SendUp(pointer);

            BeginDrag(pointer);
        }

        if (pointer.IsDragging)
            Send<IDragTarget>(pointer.DragTarget, pointer, static (target, p) => target.OnDrag(p));
    }

    static void BeginDrag(PointerEvent pointer)
    {
        pointer.IsDragging = pointer.DragTarget.Exists();
        Send<IDragTarget>(pointer.DragTarget, pointer, static (target, p) => target.OnBeginDrag(p));
    }

    static void Release(PointerEvent pointer, bool cancelled)
    {
        var clicked = !cancelled && pointer.ClickTarget == TargetFrom<IClickTarget>(pointer.Over) ? pointer.ClickTarget : null;
        pointer.IsDown = false;
        pointer.IsCancelled = cancelled;

        EndPress(pointer);
        Send<IClickTarget>(clicked, pointer, static (target, p) => target.OnPointerClick(p));
        EndDrag(pointer);

        // A mouse stays where it is; a finger is gone.
        if (cancelled || pointer.Id != MouseId)
            Hover(pointer, null);
    }

    static void EndPress(PointerEvent pointer)
    {
        pointer.ClickTarget = null;
        SendUp(pointer);
    }

    static void SendUp(PointerEvent pointer)
    {
        var pressed = pointer.PressTarget;
        pointer.PressTarget = null;
        Send<IPressTarget>(pressed, pointer, static (target, p) => target.OnPointerUp(p));
    }

    static void EndDrag(PointerEvent pointer)
    {
        var dragged = pointer.IsDragging ? pointer.DragTarget : null;
        pointer.DragTarget = null;
        Send<IDragTarget>(dragged, pointer, static (target, p) => target.OnEndDrag(p));
        pointer.IsDragging = false;
    }

    static void Send<T>(SceneObject? obj, PointerEvent pointer, Action<T, PointerEvent> call)
    {
        if (!obj.Exists() || !obj.IsActiveInScene)
            return;

        // The object is asked only once whether it shows: a button that hides itself must not rob its other components of the click.
        var count = obj.Components.Count;
        for (var i = 0; i < count && i < obj.Components.Count; i++)
        {
            var component = obj.Components[i];
            if (component is not T target || !component.Enabled || !component.Exists())
                continue;

            try
            {
                call(target, pointer);
            }
            catch (Exception error)
            {
                Log.Exception(error, component);
            }
        }
    }

    static SceneObject? ColliderAt(Vector2 screenPoint) => Camera.Main is { } camera ? Query.Under(camera, screenPoint)?.Object : null;

    static bool IsTouching(int id)
    {
        for (var i = 0; i < Input.AllTouches.Count; i++)
        {
            if (Input.AllTouches[i].Finger == id)
                return true;
        }

        return false;
    }

    static PointerEvent PointerOf(int id)
    {
        foreach (var pointer in known)
        {
            if (pointer.Id == id)
                return pointer;
        }

        known.Add(new PointerEvent { Id = id });
        return known[^1];
    }
}
