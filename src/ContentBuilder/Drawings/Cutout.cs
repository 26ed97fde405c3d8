using System.Runtime.InteropServices;
using SkiaSharp;

namespace Nookery.ContentBuilder;

/// <summary>The pixels of a part of a drawing, and where in the drawing they belong (in its pixels, y down).</summary>
public sealed class Cutout
{
    readonly uint[] pixels;

    Cutout(uint[] pixels, SKRectI area, float density, DrawingGroup group)
    {
        (this.pixels, Width, Height, Density, Group) = (pixels, area.Width, area.Height, density, group);
        Corner = new Vector2(area.Left, area.Top) / density;
        Pivot = group.Pivot ?? Centre;
        WantsOutline = group.WantsOutline;
    }

    public DrawingGroup Group { get; }

    /// <summary>In picture pixels.</summary>
    public int Width { get; }

    /// <summary>In picture pixels.</summary>
    public int Height { get; }

    /// <summary>Picture pixels for each drawing pixel.</summary>
    public float Density { get; }

    /// <summary>The upper left corner.</summary>
    public Vector2 Corner { get; }

    public Vector2 Size => new Vector2(Width, Height) / Density;

    public Vector2 Centre => Corner + Size / 2;

    public Rect Box => new(Corner.X, Corner.Y, Size.X, Size.Y);

    /// <summary>The point of the drawing at which the sprite's object stands: the group's pivot, or else the centre.</summary>
    public Vector2 Pivot { get; set; }

    /// <summary>Whether the sprite carries its traced outline.</summary>
    public bool WantsOutline { get; set; }

    /// <summary>Premultiplied RGBA, rows from the top.</summary>
    public ReadOnlySpan<uint> Pixels => pixels;

    /// <summary>Polygons around the solid paint, without holes, in the drawing's pixels.</summary>
    public Vector2[][] TraceOutline() =>
        [.. OutlineTracer.Trace(this).Select(polygon => Array.ConvertAll(polygon, point => Corner + point / Density))];

    /// <summary>The same with a clear rim, without which a straight edge turns jagged when the sprite is tilted.</summary>
    public Cutout WithRim()
    {
        const int Rim = 2;
        var corner = Vector2.Round(Corner * Density);
        var area = SKRectI.Inflate(SKRectI.Create((int)corner.X, (int)corner.Y, Width, Height), Rim, Rim);
        var larger = new uint[area.Width * area.Height];
        for (var y = 0; y < Height; y++)
            Pixels.Slice(y * Width, Width).CopyTo(larger.AsSpan((y + Rim) * area.Width + Rim));

        return new(larger, area, Density, Group) { Pivot = Pivot, WantsOutline = WantsOutline };
    }

    public SKImage ToImage() => SKImage.FromPixelCopy(Format(Width, Height), MemoryMarshal.AsBytes(Pixels));

    internal static SKImageInfo Format(int width, int height) => new(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);

    /// <summary>The rectangle around all pixels that are not empty; null when there are none.</summary>
    internal static SKRectI? PaintedArea(ReadOnlySpan<uint> pixels, int width, uint empty)
    {
        var (first, last) = (pixels.IndexOfAnyExcept(empty), pixels.LastIndexOfAnyExcept(empty));
        if (first < 0)
            return null;

        var area = new SKRectI(width, first / width, 0, last / width + 1);
        for (var y = area.Top; y < area.Bottom; y++)
        {
            var row = pixels.Slice(y * width, width);
            if (row.IndexOfAnyExcept(empty) is >= 0 and var left)
                (area.Left, area.Right) = (Math.Min(area.Left, left), Math.Max(area.Right, row.LastIndexOfAnyExcept(empty) + 1));
        }

        return area;
    }

    internal static Cutout? From(SKBitmap bitmap, SKPointI corner, float density, DrawingGroup group, bool trim)
    {
        var all = MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());
        var width = bitmap.Width;
        if (PaintedArea(all, width, empty: 0) is not { } painted)
            return null;

        var kept = trim ? painted : SKRectI.Create(width, bitmap.Height);
        var pixels = new uint[kept.Width * kept.Height];
        for (var y = 0; y < kept.Height; y++)
            all.Slice((kept.Top + y) * width + kept.Left, kept.Width).CopyTo(pixels.AsSpan(y * kept.Width));

        kept.Offset(corner);
        return new Cutout(pixels, kept, density, group);
    }
}
