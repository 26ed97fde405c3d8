namespace Nookery.Game;

/// <summary>A panel that the <see cref="SafeArea"/> fits to the screen.</summary>
public class SafeAreaPanel : Component, ICanvasPart
{
    /// <summary>Its lower edge sits on top of the banner.</summary>
    public bool isSetBanner;

    SafeArea? fitter;

    public CanvasRect Rect => Object.Rect!;

    protected override void OnStarted()
    {
        fitter = SafeArea.Current;
        fitter?.AddPanel(this);
    }

    protected override void OnDestroyed() => fitter.OrNull()?.RemovePanel(this);
}
