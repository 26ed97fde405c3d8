using SkiaSharp;

namespace Nookery.Engine;

/// <summary>A glyph's white picture; <c>Area</c> is in ems around the pen, y up. A space has no texture.</summary>
readonly record struct GlyphPicture(Texture? Texture, Rect Area, Rect Uv);

/// <summary>Paints each glyph once for each size and outline, and keeps the pictures in rows on shared textures.</summary>
static class GlyphAtlas
{
    const int PageSide = 1024;
    const int MostPages = 8;
    const int Margin = 2;
    const float SmallestSize = 12;
    const float LargestSize = 320;
    const float SizesPerDoubling = 3;

    static readonly Dictionary<(Typeface, ushort Glyph, int Size, int Outline), GlyphPicture> pictures = [];
    static Texture? page;
    static int pageCount;
    static int left;
    static int top;
    static int rowHeight;

    /// <summary>Rises when the atlas starts afresh, which lets go of the sizes that a resized window has left behind.</summary>
    public static int Generation { get; private set; }

    /// <summary>
    /// The size at which to paint letters that cover so many real pixels. It is a little larger, because glyphs land between
    /// pixels, and comes in steps, so that a growing text does not fill the atlas.
    /// </summary>
    public static int SizeFor(float realPixels)
    {
        var steps = MathF.Ceiling(MathF.Log2(Math.Clamp(realPixels * 1.25f, SmallestSize, LargestSize)) * SizesPerDoubling);
        return (int)MathF.Round(MathF.Pow(2, steps / SizesPerDoubling));
    }

    /// <summary>The picture of a glyph, grown on every side by <paramref name="outline"/> ems.</summary>
    public static GlyphPicture Get(in Glyph glyph, int size, float outline)
    {
        var quarters = (int)MathF.Round(Math.Min(outline, 0.5f) * size * 4);
        var key = (glyph.Typeface, glyph.Id, size, quarters);
        if (!pictures.TryGetValue(key, out var picture))
            pictures[key] = picture = Paint(glyph, size, quarters / 4f);

        return picture;
    }

    static GlyphPicture Paint(in Glyph glyph, int size, float outline)
    {
        using var path = glyph.Typeface.PathOf(glyph.Id, size);
        if (path is null || path.IsEmpty)
            return default;

        var box = SKRectI.Ceiling(SKRect.Inflate(path.TightBounds, outline + Margin, outline + Margin), outwards: true);
        if (Math.Max(box.Width, box.Height) > PageSide)
            return default;

        using var bitmap = new SKBitmap(box.Width, box.Height, SKColorType.Alpha8, SKAlphaType.Premul);
        using var canvas = new SKCanvas(bitmap);
        using var paint = new SKPaint { IsAntialias = true, StrokeWidth = 2 * outline, StrokeJoin = SKStrokeJoin.Round };
        canvas.Clear();
        canvas.Translate(-box.Left, -box.Top);
        canvas.DrawPath(path, paint);
        paint.IsStroke = true;
        if (outline > 0)
            canvas.DrawPath(path, paint);

        var place = Store(bitmap);
        var area = new Rect(new Vector2(box.Left, -box.Bottom) / size, place.Size / size);
        return new(page, area, new Sprite(page!, place).Uv);
    }

    static Rect Store(SKBitmap coverage)
    {
        if (left + coverage.Width > PageSide)
            (left, top, rowHeight) = (0, top + rowHeight, 0);

        if (page is null || top + coverage.Height > PageSide)
            page = NewPage();

        var source = coverage.GetPixelSpan();
        var pixels = page.Pixels;
        var (width, height, stride) = (coverage.Width, coverage.Height, coverage.RowBytes);
        for (var y = 0; y < height; y++)
        {
            for (var x = 0; x < width; x++)
                pixels[(top + y) * PageSide + left + x] = source[y * stride + x] * 0x01010101u;
        }

        var place = new Rect(left, top, width, height);
        page.MarkChanged(place);
        left += width;
        rowHeight = Math.Max(rowHeight, height);
        return place;
    }

    static Texture NewPage()
    {
        if (++pageCount > MostPages)
        {
            pictures.Clear();
            pageCount = 1;
            Generation++;
        }

        (left, top, rowHeight) = (0, 0, 0);
        return new(PageSide, PageSide);
    }
}
