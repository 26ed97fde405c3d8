/*
 * Sorts triangles into horizontal strips as they are added and colours nothing until Paint. Each
 * strip keeps its triangles in the order of the Add calls, which decides what lies over what.
 * Paint starts from the pixels the target already has and does not empty the lists, so a second
 * call would lay everything down again.
 */
using SkiaSharp;

namespace Nookery.ContentBuilder;

/// <summary>Gathers triangles for a texture, then paints them in strips side by side on all processors.</summary>
sealed class Sheet(Texture target)
{
    /// <summary>
    /// Rounded up, so 20 rows at 8 to a strip make 3 strips, the last with 4 rows.
    /// </summary>
    readonly List<Triangle>[] strips =
        [.. Enumerable.Range(0, (target.Height + Strip.Height - 1) / Strip.Height).Select(_ => new List<Triangle>())];

    public Texture Target => target;

    public SKRectI Whole => new(0, 0, target.Width, target.Height);

    /// <param name="side">1 keeps the triangles that face the viewer, -1 those that face away, 0 both.</param>
    public void Add(Corner[] corners, ReadOnlySpan<int> indices, Brush brush, int side = 0)
    {
        for (var i = 0; i + 2 < indices.Length; i += 3)
        {
            var (a, b, c) = (indices[i], indices[i + 1], indices[i + 2]);
            var (p, q, r) = (corners[a].At, corners[b].At, corners[c].At);
            var facing = Math.Sign(Edge.Area(p, q, r));
            // Triangles without area must go, because Strip.Fill divides by it.
            if (facing == 0 || facing == -side || !float.IsFinite((p + q + r).Length()))
                continue;

            var top = (int)MathF.Max(MathF.Min(p.Y, MathF.Min(q.Y, r.Y)), brush.Clip.Top);
            var bottom = (int)MathF.Min(MathF.Max(p.Y, MathF.Max(q.Y, r.Y)), brush.Clip.Bottom - 1);
            // A triangle joins each strip it touches: rows 5 to 17 go into strips 0, 1 and 2. The
            // clip must lie within the target, or the index leaves the array. Corners running the
            // other way are swapped, since Fill needs them clockwise.
            for (var strip = top / Strip.Height; top <= bottom && strip <= bottom / Strip.Height; strip++)
                strips[strip].Add(facing > 0 ? new(corners, a, b, c, brush) : new(corners, a, c, b, brush));
        }
    }

    /// <summary>Adds a rectangle of whole pixels that shows all of the brush's texture.</summary>
    public void Add(SKRectI area, Vector4 colour, Brush brush)
    {
        Corner At(int x, int y) => new(new(area.Left + x * area.Width, area.Top + y * area.Height, 0), colour, new(x, y));
        Add([At(0, 0), At(1, 0), At(1, 1), At(0, 1)], [0, 1, 2, 0, 2, 3], brush);
    }

    public Texture Paint()
    {
        var pixels = target.Pixels;
        // Each worker reuses a Strip of its own, and no two strips share a row, so the pixel array
        // needs no lock.
        Parallel.For(0, strips.Length, () => new Strip(pixels, target.Width), (index, _, strip) =>
        {
            strip.Load(index * Strip.Height);
            foreach (var (corners, a, b, c, brush) in strips[index])
                strip.Fill(corners[a], corners[b], corners[c], brush);

            strip.Store();
            return strip;
        }, _ => { });

        target.MarkChanged();
        return target;
    }

    readonly record struct Triangle(Corner[] Corners, int A, int B, int C, Brush Brush);
}
