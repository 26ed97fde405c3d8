namespace Nookery.Engine;

/// <summary>What the player does in this frame. A window or a test feeds it between frames; the game only reads.</summary>
public static class Input
{
    const float PinchPerNotch = 1.12f;

    static readonly List<Touch> touches = [];
    static readonly List<Touch> gameTouches = [];
    static readonly HashSet<int> hiddenFingers = [];
    static readonly Queue<Touch> fed = [];
    static readonly HashSet<Key> held = [];
    static readonly HashSet<Key> pressed = [];
    static readonly HashSet<Key> fedPresses = [];
    static string fedText = "";
    static float fedWheel;
    static Vector2 fedPan;
    static bool isPanning;

    /// <summary>Oldest first. A touch is listed for the last time in the frame in which it ends.</summary>
    public static IReadOnlyList<Touch> Touches => gameTouches;

    public static Touch? First => gameTouches.Count > 0 ? gameTouches[0] : null;

    /// <summary>With those that began while the game was held, which only the canvas hears of.</summary>
    internal static IReadOnlyList<Touch> AllTouches => touches;

    /// <summary>The touches, or what stands in for them: a right-button drag is two fingers, Control with Shift is three.</summary>
    public static int FingerCount => IsHeld(Key.Control) && IsHeld(Key.Shift) ? 3 : Math.Max(gameTouches.Count, isPanning ? 2 : 0);

    public static bool AllowsSecondTouch { get; set; } = true;

    /// <summary>Where the mouse is, pressed or not.</summary>
    public static Vector2 Pointer { get; private set; }

    /// <summary>The notches that the wheel turned, away from the player being positive.</summary>
    public static float Wheel { get; private set; }

    /// <summary>How much two fingers spread, or the wheel stood in for that: 1 is not at all.</summary>
    public static float Pinch { get; private set; } = 1;

    public static Vector2 PinchCenter { get; private set; }

    /// <summary>How far two fingers moved together, or a right-button drag stood in for that.</summary>
    public static Vector2 Pan { get; private set; }

    public static string TypedText { get; private set; } = "";

    public static bool IsHeld(Key key) => held.Contains(key);

    /// <summary>True in the frame in which the key went down or repeated.</summary>
    public static bool WasPressed(Key key) => pressed.Contains(key);

    /// <summary>A move without a touch only moves the pointer.</summary>
    public static void Feed(TouchPhase phase, Vector2 position, int finger = 0) => fed.Enqueue(new(finger, phase, position, default));

    public static void FeedWheel(float notches) => fedWheel += notches;

    public static void FeedPan(bool isHeld, Vector2 delta = default) => (isPanning, fedPan) = (isHeld, fedPan + delta);

    public static void FeedText(string text) => fedText += text;

    public static void FeedKey(Key key, bool isDown)
    {
        if (isDown)
        {
            held.Add(key);
            fedPresses.Add(key);
        }
        else
        {
            held.Remove(key);
        }
    }

    /// <summary>The window lost the mouse and the keys.</summary>
    public static void CancelAll()
    {
        foreach (var touch in touches.Concat(fed).Reverse().DistinctBy(touch => touch.Finger).ToList())
            Feed(TouchPhase.Cancelled, touch.Position, touch.Finger);
        held.Clear();
        isPanning = false;
    }

    internal static void Step()
    {
        touches.RemoveAll(static touch => touch.IsOver);
        for (var i = 0; i < touches.Count; i++)
            touches[i] = touches[i] with { Phase = TouchPhase.Still, Delta = default };
        while (fed.TryPeek(out var next) && TryApply(next))
            fed.Dequeue();
        KeepFromHeldGame();

        pressed.Clear();
        foreach (var key in fedPresses)
            pressed.Add(key);
        fedPresses.Clear();

        (TypedText, fedText) = (fedText, "");
        (Wheel, fedWheel) = (fedWheel, 0);
        (Pan, fedPan) = (fedPan, default);
        (Pinch, PinchCenter) = (MathF.Pow(PinchPerNotch, Wheel), Pointer);
        if (gameTouches is [{ Phase: not TouchPhase.Began } a, { Phase: not TouchPhase.Began } b])
        {
            var before = Vector2.Distance(a.Position - a.Delta, b.Position - b.Delta);
            Pinch *= before < 1 ? 1 : Vector2.Distance(a.Position, b.Position) / before;
            PinchCenter = (a.Position + b.Position) / 2;
            Pan += (a.Delta + b.Delta) / 2;
        }
    }

    static void KeepFromHeldGame()
    {
        gameTouches.Clear();
        foreach (var touch in touches)
        {
            if (touch.Phase == TouchPhase.Began)
                _ = Time.IsHeld ? hiddenFingers.Add(touch.Finger) : hiddenFingers.Remove(touch.Finger);
            if (!hiddenFingers.Contains(touch.Finger))
                gameTouches.Add(touch);
        }

        if (!Time.IsHeld)
            return;

        fedPresses.Clear();
        (fedText, fedWheel, fedPan) = ("", 0, default);
    }

    // A finger shows one phase in a frame, so a press and its release between two frames are told one after the other.
    static bool TryApply(Touch change)
    {
        var index = touches.Count - 1;
        while (index >= 0 && touches[index].Finger != change.Finger)
            index--;

        if (index >= 0)
        {
            var touch = touches[index];
            if (touch.Phase == TouchPhase.Began || touch.IsOver || (touch.Phase == TouchPhase.Moved && change.IsOver))
                return false;

            var delta = touch.Delta + change.Position - touch.Position;
            var phase = change.IsOver ? change.Phase : delta == default ? TouchPhase.Still : TouchPhase.Moved;
            touches[index] = change with { Phase = phase, Delta = delta };
        }
        else if (change.Phase == TouchPhase.Began && (AllowsSecondTouch || touches.Count == 0))
        {
            touches.Add(change);
        }

        if (change.Finger == 0)
            Pointer = change.Position;
        return true;
    }
}
