namespace Nookery.Engine;

/// <summary>How a row or a column finds the width or the height of a child that has no <see cref="LayoutSize"/> wish.</summary>
public enum Sizing
{
    /// <summary>The child keeps the size that it has.</summary>
    Own,

    /// <summary>The child gets what its text, image or layout needs.</summary>
    Preferred,

    /// <summary>Along the line the children share the room evenly; across it each takes all.</summary>
    Fill,
}

/// <summary>Places its children side by side, from left to right.</summary>
public class RowLayout() : LineLayout(along: 0);

/// <summary>Places its children one below the other.</summary>
public class ColumnLayout() : LineLayout(along: 1);

/// <summary>What rows and columns have in common: children in one line along an axis.</summary>
public abstract class LineLayout(int along) : ChildLayout
{
    public float spacing;
    public Sizing childWidth;
    public Sizing childHeight;

    readonly List<Wish> wishes = [];

    protected override void NoteInputs(LayoutInputs inputs)
    {
        base.NoteInputs(inputs);
        inputs.Note(spacing, (int)childWidth, (int)childHeight);

        wishes.Clear();
        for (var i = 0; i < Parts.Count; i++)
        {
            var wish = WishOf(Parts[i]);
            wishes.Add(wish);
            inputs.Note(null, new Vector4(wish.Size, wish.Least, wish.Grow));
            inputs.Note(wish.FillsAcross ? 1 : 0);
        }
    }

    protected override Vector2 PlaceParts()
    {
        var across = 1 - along;
        var gaps = spacing * Math.Max(0, wishes.Count - 1);
        var preferred = Vector2.Zero;
        preferred[along] = gaps;

        var room = Room;
        var spare = room[along] - gaps;
        var weights = 0f;
        foreach (var wish in wishes)
        {
            preferred[along] += wish.Size[along];
            preferred[across] = Math.Max(preferred[across], wish.Size[across]);
            spare -= wish.Least;
            weights += wish.Grow;
        }

        var share = weights > 0 ? Math.Max(0, spare) / weights : 0;
        var lean = align.FromTopLeft();
        var corner = Vector2.Zero;
        corner[along] = (spare - share * weights) * lean[along];

        for (var i = 0; i < wishes.Count; i++)
        {
            var size = wishes[i].Size;
            size[along] = wishes[i].Least + share * wishes[i].Grow;
            if (wishes[i].FillsAcross)
                size[across] = room[across];

            corner[across] = (room[across] - size[across]) * lean[across];
            Place(Parts[i], corner, size);
            corner[along] += size[along] + spacing;
        }

        return preferred;
    }

    Wish WishOf(CanvasRect part)
    {
        var size = part.Extent;
        if (childWidth != Sizing.Own || childHeight != Sizing.Own)
        {
            var preferred = LayoutSize.PreferredBy(part);
            size = new Vector2(childWidth == Sizing.Own ? size.X : preferred.X, childHeight == Sizing.Own ? size.Y : preferred.Y);
        }

        var own = LayoutSize.Of(part.Object);
        var stated = own?.Or(-Vector2.One) ?? -Vector2.One;
        size = own?.Or(size) ?? size;

        var fills = SizingOf(along) == Sizing.Fill;
        var grow = own is { grow: >= 0 } ? own.grow : fills ? 1 : 0;

        // A part that grows starts from nothing: starting from the size that it has would let it grow again in every pass.
        var least = grow > 0 && SizingOf(along) != Sizing.Preferred ? Math.Max(0, stated[along]) : size[along];
        return new Wish(size, least, grow, SizingOf(1 - along) == Sizing.Fill && stated[1 - along] < 0);
    }

    Sizing SizingOf(int axis) => axis == 0 ? childWidth : childHeight;

    readonly record struct Wish(Vector2 Size, float Least, float Grow, bool FillsAcross);
}
