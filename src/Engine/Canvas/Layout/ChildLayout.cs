namespace Nookery.Engine;

/// <summary>A layout that places the shown children of its object: the base of rows, columns and grids.</summary>
public abstract class ChildLayout : Layout
{
    /// <summary>Left, top, right, bottom.</summary>
    public Vector4 padding;

    /// <summary>Where the children stand when they do not fill the box.</summary>
    public Alignment align = Alignment.Center;

    /// <summary>The last child comes first.</summary>
    public bool reversed;

    readonly List<CanvasRect> parts = [];

    /// <summary>The size that holds all children and the padding, as of the last pass.</summary>
    public Vector2 PreferredSize { get; private set; }

    /// <summary>The children that take part, in the order in which they are placed.</summary>
    public IReadOnlyList<CanvasRect> Parts => parts;

    /// <summary>The box inside the padding.</summary>
    protected Vector2 Room => Rect.Extent - Margins;

    Vector2 Margins => new(padding.X + padding.Z, padding.Y + padding.W);

    protected override void NoteInputs(LayoutInputs inputs)
    {
        parts.Clear();
        for (var i = 0; i < Object.Children.Count; i++)
        {
            var child = Object.Children[i];
            if (child.IsActive && LayoutSize.Of(child) is not { ignored: true } && child.Rect is { } part)
                parts.Add(part);
        }

        if (reversed)
            parts.Reverse();

        inputs.Note(null, padding);
        inputs.Note(Rect.Extent.X, Rect.Extent.Y, (int)align);

        // Positions are no input: the game may slide a child about until something else changes.
        foreach (var part in parts)
            inputs.Note(part, new Vector4(part.Extent, part.pivot.X, part.pivot.Y));
    }

    protected sealed override void Arrange() => PreferredSize = PlaceParts() + Margins;

    /// <summary>Places every part and returns the size that they would like together.</summary>
    protected abstract Vector2 PlaceParts();

    /// <summary>Puts a part's top left corner so far to the right of and below the corner of <see cref="Room"/>.</summary>
    protected void Place(CanvasRect part, Vector2 corner, Vector2 size)
    {
        part.anchorMin = Vector2.UnitY;
        part.anchorMax = Vector2.UnitY;
        part.Extent = size;
        part.position = new Vector2(padding.X + corner.X + size.X * part.pivot.X, -padding.Y - corner.Y - size.Y * (1 - part.pivot.Y));
    }
}
