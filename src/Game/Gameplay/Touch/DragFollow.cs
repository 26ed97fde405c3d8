namespace Nookery.Game;

/// <summary>The sums by which a dragged thing follows the finger and stays on the screen.</summary>
public static class DragFollow
{
    const float Margin = 0.02f;
    const float FlatBottom = 0.05f;
    const float FlatTop = 0.875f;

    /// <summary>This frame's step from <paramref name="current"/> towards <paramref name="target"/>.</summary>
    public static Vector3 Towards(Vector3 current, Vector3 target, float speed) =>
        Vector3.Lerp(current, target, Math.Clamp(1 - MathF.Exp(-speed * Time.Delta), 0, 1));

    /// <summary>How far above the finger a flat thing floats: the smaller, the higher.</summary>
    public static float LiftOf(Sprite? sprite) => sprite?.Size switch
    {
        { X: < 500, Y: < 500 } => 3.5f,
        { X: < 750, Y: < 750 } => 2.5f,
        _ => 0,
    };

    /// <summary>A lifted thing floats above the finger wherever it was grabbed; one without lift keeps its grab offset.</summary>
    public static Vector3 FlatTarget(Vector3 touch, Vector2 grabOffset, float lift, float z) =>
        new(touch.X + grabOffset.X, touch.Y + lift + (lift > 0 ? 0 : grabOffset.Y), z);

    /// <summary>Each axis of <paramref name="wanted"/> that lies outside the screen's band keeps its current value.</summary>
    public static Vector3 FlatInsideScreen(Camera camera, Vector3 current, Vector3 wanted)
    {
        var seen = camera.WorldToViewport(wanted);
        return new(
            seen.X is >= Margin and <= 1 - Margin ? wanted.X : current.X,
            seen.Y is >= FlatBottom and <= FlatTop ? wanted.Y : current.Y,
            current.Z);
    }

    public static Vector3 SolidInsideScreen(Camera camera, Vector3 wanted)
    {
        var seen = camera.WorldToViewport(wanted);
        return camera.ViewportToWorld(Vector2.Clamp(seen.XY(), new(Margin), new(1 - Margin)).WithZ(seen.Z));
    }
}
