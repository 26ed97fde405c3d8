namespace Nookery.Engine;

/// <summary>Later layers are drawn over earlier ones. "BG" holds the loose items, which show over the furnished room.</summary>
public enum SortingLayer { Default, BG, UI }

/// <summary>A component that puts something into the picture: by sorting layer, then order, then depth, the farthest first.</summary>
public abstract class Renderer : Component
{
    public SortingLayer sortingLayer;
    public int sortingOrder;
    public Color color = Color.White;
    public Material material = new();

    public float Opacity
    {
        get => color.A;
        set => color = color.WithAlpha(value);
    }

    /// <summary>What it covers around its own object, before that is moved, turned and scaled.</summary>
    public virtual Bounds LocalBounds => default;

    /// <summary>What it covers in the world.</summary>
    public Bounds Bounds => LocalBounds.Transformed(Object.ToWorld);

    public abstract void Draw(DrawList list);

    public void SetSorting(SortingLayer layer, int order) => (sortingLayer, sortingOrder) = (layer, order);
}
