namespace Nookery.Engine;

/// <summary>Turns an object with the drag of one finger, as one turns a solid room.</summary>
public sealed class DragRotate : Component
{
    public SceneObject? target;

    /// <summary>While false, drags are ignored and the target is left alone.</summary>
    public bool isActive = true;

    /// <summary>Degrees about x, y and z for each screen pixel to the right.</summary>
    public Vector3 perPixelRight = new(0, -0.15f, 0);

    /// <summary>Degrees about x, y and z for each screen pixel upwards.</summary>
    public Vector3 perPixelUp;

    /// <summary>How quickly the target catches up with the finger; 0 is at once.</summary>
    public float damping = 12;

    /// <summary>Keeps the target's local angles between the two limits.</summary>
    public bool isClamped;

    public Vector3 minAngles;
    public Vector3 maxAngles;

    /// <summary>Raised with the target's new local angles.</summary>
    public Signal<Vector3> onRotated = new();

    static readonly List<DragRotate> running = [];

    readonly Gesture gesture = new();
    Vector3 left;

    internal static bool IsAnyListening => running.Exists(static rotate => rotate.IsListening);

    bool IsListening => isActive && target.Exists();

    protected override void OnEnabled() => running.Add(this);

    protected override void OnDisabled()
    {
        running.Remove(this);
        gesture.Drop();
        left = default;
    }

    protected override void OnLateFrame()
    {
        var drag = gesture.Drag(IsListening);
        left = IsListening ? left + perPixelRight * drag.X + perPixelUp * drag.Y : default;
        if (left == default)
            return;

        // The angles are read anew each time, because a tween may have turned the target meanwhile.
        var angles = target!.LocalAngles;
        angles = new(Maths.TurnBetween(0, angles.X), Maths.TurnBetween(0, angles.Y), Maths.TurnBetween(0, angles.Z));
        if (isClamped)
            left = Vector3.Clamp(angles + left, minAngles, maxAngles) - angles;

        var isLast = left.Length() < 0.01f;
        var step = isLast ? left : left * TouchCamera.Catching(damping);
        left -= step;
        target.LocalAngles = angles + step;
        if (step != default)
            onRotated.Invoke(angles + step);
    }
}
