namespace Nookery.Engine;

/// <summary>How a sprite is made to cover a rectangle.</summary>
public enum ImageMode
{
    /// <summary>Stretched, but the sprite's border, if it has one, keeps its size.</summary>
    Sliced,

    /// <summary>Stretched as a whole.</summary>
    Plain,

    /// <summary>As large as fits without changing its shape, at the pivot's side of the rectangle.</summary>
    KeepAspect,

    /// <summary>Repeated from the lower left corner; the material's offset and scroll slide the pattern.</summary>
    Tiled,
}

/// <summary>A sprite, or a plain colour, in the rectangle of a canvas part.</summary>
public class Image : Graphic
{
    // Tiles grow beyond their size rather than flood the picture with quads.
    const int MostTilesInLine = 128;

    public Sprite? sprite;
    public ImageMode mode;

    /// <summary>The size of a sliced sprite's border, or of a tile, as a multiple of the size at which it was drawn.</summary>
    public float borderScale = 1;

    /// <summary>The share that shows, from 0 to 1.</summary>
    public float fill = 1;

    public FillShape fillShape;

    /// <summary>A bar that fills to the right is shortened instead of cut off, so that its end stays round.</summary>
    public bool keepsEnd;

    /// <summary>Where a round fill begins: degrees clockwise from the top.</summary>
    public float fillStart;

    public override Vector2 PreferredSize => sprite?.Size ?? Rect.Extent;

    /// <summary>Gives the rectangle the size at which the sprite was drawn.</summary>
    public void UseNativeSize() => Rect.Extent = PreferredSize;

    public override void Draw(DrawList list)
    {
        var area = sprite is not null && mode == ImageMode.KeepAspect ? Fitted(sprite.Size) : Rect.Area;
        if (!(fill > 0) || area.IsEmpty || color.A <= 0)
            return;

        if (fill < 1 && keepsEnd)
            area = area with { Width = float.Lerp(MathF.Min(area.Height, area.Width), area.Width, fill) };
        else if (fill < 1)
            list.Cut = new FillCut(area, fillShape, fill, fillStart / 360);

        if (sprite is null)
            list.Quad(null, area, default, Object.ToWorld, color, material.Look);
        else if (mode == ImageMode.Tiled)
            DrawTiles(list, sprite, area);
        else
            list.Sprite(sprite, area, Object.ToWorld, color, material, mode == ImageMode.Sliced ? borderScale : 0);

        list.Cut = null;
    }

    Rect Fitted(Vector2 shape)
    {
        var room = Rect.Extent / shape;
        var size = shape * MathF.Min(room.X, room.Y);
        return new(-Rect.pivot * size, size);
    }

    void DrawTiles(DrawList list, Sprite tile, Rect area)
    {
        var size = Vector2.Max(tile.Size * borderScale, area.Size / MostTilesInLine);
        var offset = material.CurrentOffset;
        var start = area.Min + (offset - Vector2.Round(offset, MidpointRounding.ToPositiveInfinity)) * size;
        for (var y = start.Y; y < area.Max.Y; y += size.Y)
        {
            for (var x = start.X; x < area.Max.X; x += size.X)
            {
                var shown = area.Intersect(new(new(x, y), size));
                var uv = new Rect(tile.Uv.At((shown.Min - new Vector2(x, y)) / size), tile.Uv.Size * shown.Size / size);
                list.Quad(tile.Texture, shown, uv, Object.ToWorld, color, material.Look);
            }
        }
    }
}
