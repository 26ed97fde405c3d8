namespace Nookery.Engine;

/// <summary>Zooms a camera with two fingers or the wheel.</summary>
public sealed class PinchZoom : TouchCamera
{
    /// <summary>Keeps <see cref="Zoom"/> between the two sizes, whoever wrote it.</summary>
    public bool isClamped;

    public float minZoom = 1;
    public float maxZoom = 20;

    /// <summary>What lies between the fingers stays there; otherwise the middle of the picture does.</summary>
    public bool isRelative = true;

    /// <summary>The camera moves in x and y only.</summary>
    public bool keepsDepth = true;

    /// <summary>Raised with the camera's new size.</summary>
    public Signal<float> onZoomChanged = new();

    /// <summary>Raised in each frame in which the player pinches.</summary>
    public Signal onPinched = new();

    const float Smallest = 0.01f;

    float? zoom;
    Vector2? pinchedAt;
    float lastSize;

    /// <summary>The size that the camera is heading for: half the height of its view.</summary>
    public float Zoom
    {
        get => zoom ?? View?.size ?? minZoom;
        set => (zoom, pinchedAt) = (value, null);
    }

    protected override void OnLateFrame()
    {
        if (View is not { } view)
            return;

        var target = Zoom;
        var isPinching = isActive && Input.Pinch is > 0 and not 1 && !Pointers.IsOverCanvas(Input.PinchCenter);
        if (isPinching)
            (target, pinchedAt) = (target / Input.Pinch, Input.PinchCenter);

        target = MathF.Max(Smallest, isClamped ? Maths.Clamp(target, minZoom, maxZoom) : target);
        zoom = target;
        Resize(view, Maths.Near(view.size, target, 0.001f) ? target : Maths.Lerp(view.size, target, Catching(damping)));

        if (isPinching)
            onPinched.Invoke();
    }

    /// <summary>Takes a size at once, without damping.</summary>
    public void JumpTo(float size)
    {
        Zoom = size;
        if (View is { } view)
            Resize(view, size);
    }

    void Resize(Camera view, float size)
    {
        if (size == view.size && size == lastSize)
            return;

        var before = view.ViewSize;
        view.size = lastSize = size;
        var fromMiddle = isRelative && pinchedAt is { } point ? point / view.PixelSize - view.Middle : Vector2.Zero;
        Shift(view, fromMiddle * (before - view.ViewSize), keepsDepth);
        onZoomChanged.Invoke(size);
    }
}
