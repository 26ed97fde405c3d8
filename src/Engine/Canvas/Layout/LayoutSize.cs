namespace Nookery.Engine;

/// <summary>Tells the layout above how large this part wants to be, or to leave it alone.</summary>
public class LayoutSize : Component, ICanvasPart
{
    /// <summary>Negative: no wish, the layout asks the part's content.</summary>
    public float preferredWidth = -1;

    public float preferredHeight = -1;

    /// <summary>The part's weight when a row or column shares out its spare room. Negative: as the layout says.</summary>
    public float grow = -1;

    public bool ignored;

    /// <summary>The size that a part would like: its own wish, else what its layout or graphic needs, else the size that it has.</summary>
    public static Vector2 PreferredBy(CanvasRect part)
    {
        var needed = part.Extent;
        if (part.Object.Get<ChildLayout>() is { Enabled: true } layout)
            needed = layout.PreferredSize;
        else if (part.Object.Get<Graphic>() is { Enabled: true } graphic)
            needed = graphic.PreferredSize;

        return Of(part.Object)?.Or(needed) ?? needed;
    }

    internal static LayoutSize? Of(SceneObject part) => part.Get<LayoutSize>() is { Enabled: true } wish ? wish : null;

    internal Vector2 Or(Vector2 other) =>
        new(preferredWidth < 0 ? other.X : preferredWidth, preferredHeight < 0 ? other.Y : preferredHeight);
}
