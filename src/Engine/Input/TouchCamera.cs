namespace Nookery.Engine;

/// <summary>What zooming and panning a camera by touch have in common: a switch, damping, and a box that the view stays in.</summary>
public abstract class TouchCamera : Component
{
    /// <summary>None is the main camera.</summary>
    public Camera? camera;

    /// <summary>While false, the player's gestures are ignored.</summary>
    public bool isActive = true;

    /// <summary>How quickly the camera catches up with the fingers; 0 is at once.</summary>
    public float damping = 18;

    /// <summary>The view's x and y stay in this box; where it is smaller than the view, the view is centred on it.</summary>
    public Bounds? limit;

    /// <summary>Sets the limit aside, for a shot that leaves the room.</summary>
    public bool ignoresLimit;

    protected Camera? View => camera.OrNull() ?? Camera.Main;

    /// <summary>The share of what is left that is covered in this frame. Fingers live in real time.</summary>
    internal static float Catching(float damping) => damping <= 0 ? 1 : 1 - MathF.Exp(-damping * Time.RealDelta);

    /// <summary>Moves the camera so that the picture shifts by the opposite of <paramref name="across"/>, within the limit.</summary>
    protected void Shift(Camera view, Vector2 across, bool keepsDepth)
    {
        var forward = view.Object.Forward;
        var step = view.Object.Right * across.X + view.Object.Up * across.Y;

        // Sliding along the line of sight changes nothing in the picture, so a tilted camera can keep its z.
        if (keepsDepth && MathF.Abs(forward.Z) > 0.1f)
            step = (step - forward * (step.Z / forward.Z)).WithZ(0);

        var position = view.Object.Position + step;
        if (limit is { } box && !ignoresLimit)
        {
            var play = Vector2.Max(box.Size.XY() - view.ViewSize, Vector2.Zero) / 2;
            position = Vector2.Clamp(position.XY(), box.Center.XY() - play, box.Center.XY() + play).WithZ(position.Z);
        }

        view.Object.Position = position;
    }
}
