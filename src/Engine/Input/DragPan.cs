namespace Nookery.Engine;

/// <summary>Moves a camera in x and y so that the room follows a drag.</summary>
public sealed class DragPan : TouchCamera
{
    /// <summary>Two fingers, or the right button, always pan. One does too, unless it is busy turning a room.</summary>
    public bool takesOneFinger = true;

    /// <summary>Raised in each frame in which the camera is moved.</summary>
    public Signal onPanned = new();

    readonly Gesture gesture = new();
    Vector2 left;

    protected override void OnDisabled()
    {
        gesture.Drop();
        left = default;
    }

    protected override void OnLateFrame()
    {
        var drag = gesture.Drag(isActive && takesOneFinger && !DragRotate.IsAnyListening);
        if (!isActive || View is not { } view)
        {
            left = default;
            return;
        }

        if (Input.Pan != default && !Pointers.IsOverCanvas(Input.PinchCenter))
            drag += Input.Pan;

        left -= drag / view.PixelSize * view.ViewSize;
        if (left == default)
            return;

        var step = left.Length() < 0.001f ? left : left * Catching(damping);
        left -= step;
        Shift(view, step, keepsDepth: true);
        onPanned.Invoke();
    }
}
