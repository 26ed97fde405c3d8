/*
 * Rings a flat shape by working on its alpha. Add paints the triangles in white on a small sheet
 * of their own, reads the alpha back as a map of cover, lets Grow widen that map by the reach, and
 * lays what sticks out over the caller's sheet as a tinted texture. Corners must already be in
 * pixels, and there must be at least one.
 */
using SkiaSharp;

namespace Nookery.ContentBuilder;

/// <summary>The ring around the silhouette of flat triangles.</summary>
static class FlatOutline
{
    /// <param name="reach">The ring's width in pixels.</param>
    public static void Add(Sheet sheet, Corner[] corners, int[] indices, Brush brush, float reach)
    {
        var min = corners.Select(corner => corner.At).Aggregate(Vector3.Min) - new Vector3(reach + 1);
        var max = corners.Select(corner => corner.At).Aggregate(Vector3.Max) + new Vector3(reach + 2);
        // A shape just outside the clip can still throw its ring into it, so the clip is widened
        // here. The closing Add cuts back to the true clip.
        var near = SKRectI.Inflate(brush.Clip, (int)reach + 1, (int)reach + 1);
        var area = SKRectI.Intersect(new((int)min.X, (int)min.Y, (int)max.X, (int)max.Y), near);
        if (area.Width <= 0 || area.Height <= 0)
            return;

        var alone = new Sheet(new Texture(area.Width, area.Height));
        var origin = new Vector3(area.Left, area.Top, 0);
        // The origin is a whole pixel, so the samples fall on the triangles just as they do on the
        // caller's sheet.
        var moved = Array.ConvertAll(corners, corner => corner with { At = corner.At - origin, Colour = Vector4.One });
        alone.Add(moved, indices, new Brush(alone.Whole) { Texture = brush.Texture });

        var ring = alone.Paint();
        var shape = Array.ConvertAll(ring.Pixels, pixel => Maths.InverseLerp(Look.SilhouetteFrom, Look.SilhouetteTo, (pixel >> 24) / 255f));
        var grown = Grow(shape, area.Width, reach);

        // The ring reaches under the shape's soft edge, so that no seam shows between them.
        for (var i = 0; i < shape.Length; i++)
            ring.Pixels[i] = Brush.Pack(new(grown[i] * (1 - MathF.Pow(shape[i], 4))));

        var colour = Brush.Unpack(brush.Look.OutlineColor.ToPremultiplied()) * corners.Max(corner => corner.Colour.W);
        sheet.Add(area, colour, new Brush(brush.Clip) { Texture = ring });
    }

    /// <summary>Stamps a soft-edged disc on every pixel of the shape's rim.</summary>
    static float[] Grow(float[] shape, int width, float reach)
    {
        float[] grown = [.. shape];
        var (height, side) = (shape.Length / width, (int)reach + 1);
        for (var i = 0; i < shape.Length; i++)
        {
            var (y, x) = Math.DivRem(i, width);
            // Empty pixels have nothing to stamp, and the inside is skipped to save work. An index
            // off the array counts as not full, which a negative one becomes through the cast to
            // uint.
            if (shape[i] == 0 || (IsFull(i - 1) && IsFull(i + 1) && IsFull(i - width) && IsFull(i + width)))
                continue;

            for (var row = Math.Max(y - side, 0); row <= Math.Min(y + side, height - 1); row++)
            {
                for (var column = Math.Max(x - side, 0); column <= Math.Min(x + side, width - 1); column++)
                {
                    // With a reach of 2, a full pixel gives 1 up to distance 2, about 0.76 at 2.24
                    // and 0 from 3 on. The largest cover wins, so overlapping discs do not add up.
                    var cover = Maths.Clamp01(reach + 1 - new Vector2(column - x, row - y).Length()) * shape[i];
                    grown[row * width + column] = MathF.Max(grown[row * width + column], cover);
                }
            }
        }

        return grown;

        bool IsFull(int index) => (uint)index < shape.Length && shape[index] == 1;
    }
}
