namespace Nookery.Game;

/// <summary>The sums by which a dragged thing follows the finger, stays on the screen, and lies in reach once it is let go.</summary>
public static class DragFollow
{
    /// <summary>The share of the screen that stays free at its edges.</summary>
    public const float Margin = 0.02f;

    /// <summary>The share of the screen's height above which the top bar begins.</summary>
    public const float TopLine = 0.875f;

    const float FlatBottom = 0.05f;

    // What covers the lower end of a room: the tray, or without one the boosters.
    const float TrayPixels = 500;
    const float ButtonPixels = 270;

    const float ReturnSeconds = 0.2f;

    /// <summary>How far above the finger a flat thing floats: the smaller, the higher.</summary>
    public static float LiftOf(Sprite? sprite) => sprite?.Size switch
    {
        { X: < 500, Y: < 500 } => 3.5f,
        { X: < 750, Y: < 750 } => 2.5f,
        _ => 0,
    };

    /// <summary>A lifted thing floats above the finger wherever it was grabbed; one without lift keeps its grab offset.</summary>
    public static Vector3 FlatStep(Vector3 current, Vector3 touch, Vector2 grabOffset, float lift, float speed, float nearEnough)
    {
        var target = new Vector3(touch.X + grabOffset.X, touch.Y + (lift > 0 ? lift : grabOffset.Y), current.Z);
        return Vector3.Distance(current, target) < nearEnough ? target : CustomLerp(current, target, speed, Time.Delta);
    }

    /// <summary>Each axis of <paramref name="wanted"/> that lies outside the screen's band keeps its current value.</summary>
    public static Vector3 FlatInsideScreen(Camera camera, Vector3 current, Vector3 wanted)
    {
        var seen = camera.WorldToViewport(wanted);
        return new(
            seen.X is >= Margin and <= 1 - Margin ? wanted.X : current.X,
            seen.Y is >= FlatBottom and <= TopLine ? wanted.Y : current.Y,
            current.Z);
    }

    /// <summary>This frame's step towards a screen point, whose z is its distance from the camera.</summary>
    public static Vector3 SolidStep(Camera camera, Vector3 current, Vector3 onScreen, float lift, float speed)
    {
        var target = camera.ScreenToWorld(onScreen) + camera.Object.Up * lift;
        var seen = camera.WorldToViewport(CustomLerp(current, target, speed, Time.Delta));
        return camera.ViewportToWorld(Vector2.Clamp(seen.XY(), new(Margin), new(1 - Margin)).WithZ(seen.Z));
    }

    /// <summary>The nearest place at which nothing covers a thing, neither in the present view nor in the widest.</summary>
    public static Vector3 InReach(Vector3 position)
    {
        var hasTray = GameManager.Current?.levelController.currentLevel.OrNull()?.CurrentHomeDecor is not null;
        var bottom = (SafeArea.Current?.GetHeightBanner() ?? 0) + (hasTray ? TrayPixels : ButtonPixels) / Screen.Height;
        return CamCtrl.Instance.Confine(position, new(Margin, bottom), new(1 - Margin, TopLine));
    }

    /// <summary>Brings a thing into reach if it is not, and then lets it rest.</summary>
    public static void Settle(Component thing, Action? rest = null)
    {
        var place = InReach(thing.Object.Position);
        if (place == thing.Object.Position)
            rest?.Invoke();
        else
            thing.MoveTo(place, ReturnSeconds).Then(rest);
    }

    /// <summary>A step of exponential smoothing, which covers the same way in a second at any frame rate.</summary>
    public static Vector3 CustomLerp(Vector3 start, Vector3 end, float speed, float deltaTime) =>
        Vector3.Lerp(start, end, Math.Clamp(1 - MathF.Exp(-speed * deltaTime), 0, 1));
}
