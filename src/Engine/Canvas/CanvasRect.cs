namespace Nookery.Engine;

/// <summary>A component that needs a <see cref="CanvasRect"/>; its object gets one by itself.</summary>
public interface ICanvasPart;

/// <summary>The rectangle of a canvas part, in pixels, tied by its anchors to the rectangle of its parent.</summary>
public sealed class CanvasRect : Component
{
    Vector2 anchorPoint;

    /// <summary>Shares of the parent's rectangle. Where the two anchors differ, the rectangle stretches with the parent.</summary>
    [Authored]
    public Vector2 anchorMin { get; set => Change(ref field, value); } = new(0.5f);

    [Authored]
    public Vector2 anchorMax { get; set => Change(ref field, value); } = new(0.5f);

    /// <summary>The share of the rectangle at which its object stands, and about which it turns and scales.</summary>
    [Authored]
    public Vector2 pivot { get; set => Change(ref field, value); } = new(0.5f);

    /// <summary>The size beyond what the anchors span: the whole size where they coincide.</summary>
    [Authored]
    public Vector2 size { get; set => Change(ref field, value); } = new(100);

    /// <summary>The anchored position: from the anchors to the pivot.</summary>
    [Authored]
    public Vector2 position
    {
        get => Object.LocalPosition.XY() - anchorPoint;
        set => Object.LocalPosition = (anchorPoint + value).WithZ(Object.LocalPosition.Z);
    }

    /// <summary>The rectangle around the object's own position.</summary>
    public Rect Area { get; private set; }

    /// <summary>The real size, whatever the anchors.</summary>
    public Vector2 Extent
    {
        get => Area.Size;
        set => size = value - ParentArea.Size * (anchorMax - anchorMin);
    }

    /// <summary>The upright rectangle that it covers in the world.</summary>
    public Rect WorldArea => Bounds.Of(Area).Transformed(Object.ToWorld).Flat;

    Rect ParentArea => Object.Parent?.Rect?.Area ?? default;

    /// <summary>Sets the distances from the anchors to the lower left and the upper right corner.</summary>
    public void SetOffsets(Vector2 min, Vector2 max)
    {
        size = max - min;
        position = min + size * pivot;
    }

    /// <summary>Follows the parent's rectangle, keeping the anchored position.</summary>
    internal void Refit()
    {
        var parent = ParentArea;
        var anchored = position;
        anchorPoint = parent.At(anchorMin + (anchorMax - anchorMin) * pivot);
        position = anchored;

        var extent = parent.Size * (anchorMax - anchorMin) + size;
        var area = new Rect(-pivot * extent, extent);
        if (area == Area)
            return;

        Area = area;
        for (var i = 0; i < Object.Children.Count; i++)
            Object.Children[i].Rect?.Refit();
        Object.Raise(Moment.Resized);
    }

    void Change(ref Vector2 current, Vector2 value)
    {
        if (current == value)
            return;

        current = value;
        Refit();
    }
}
