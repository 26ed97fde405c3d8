namespace Nookery.Engine;

/// <summary>Something that fills the rectangle of a canvas part and that touches can hit.</summary>
public abstract class Graphic : Renderer, ICanvasPart
{
    /// <summary>Switched off, touches go through to whatever lies below.</summary>
    public bool takesTouches = true;

    public CanvasRect Rect => Object.Rect!;

    /// <summary>The size in pixels that a layout should give it.</summary>
    public virtual Vector2 PreferredSize => Rect.Extent;

    public override Bounds LocalBounds => Bounds.Of(Rect.Area);
}
