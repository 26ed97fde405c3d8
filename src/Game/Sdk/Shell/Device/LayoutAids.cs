namespace Nookery.Game;

/// <summary>Keeps the top of its rectangle below a notch or a status bar.</summary>
public sealed class CanvasPropertyOverrider : Component, ICanvasPart
{
    public bool isSafeCanvas = true;

    /// <summary>The pixels that the system's bar hides at the bottom.</summary>
    public static int navigationBarHeight => (int)Screen.Insets.Y;

    public Vector4 offset => new(0, 0, 0, navigationBarHeight);

    protected override void OnStarted() => UpdateCanvasProperty();

    public void UpdateCanvasProperty()
    {
        if (isSafeCanvas)
            Object.Rect!.anchorMax = new(1, Screen.SafeArea.Max.Y / Screen.Height);
    }
}

/// <summary>Lays its object's children out once more, a moment after it has been switched on.</summary>
public sealed class RefreshLayoutGroup : Component
{
    public bool refreshOnEnable;
    public float delay;

    protected override void OnEnabled()
    {
        if (refreshOnEnable)
            Run(Refresh(delay));
    }

    public IEnumerator<Wait> Refresh(float wait)
    {
        yield return Wait.Seconds(wait);
        Layout.Now(Object);
    }
}
