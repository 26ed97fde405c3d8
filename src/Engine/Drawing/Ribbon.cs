namespace Nookery.Engine;

/// <summary>A band through points of the world that faces the camera: the shape of lines, trails and the tails of particles.</summary>
static class Ribbon
{
    /// <summary>A point of a band, with its width and colour there.</summary>
    public readonly record struct Knot(Vector3 Position, float Width, Color Color);

    /// <summary>Adds the band; a sprite is stretched along it from its left edge to its right.</summary>
    public static void Draw(DrawList list, ReadOnlySpan<Knot> knots, Sprite? sprite, Color tint, in Look look)
    {
        var forward = list.Camera.Object.Forward;
        var uv = sprite?.Uv ?? default;
        Span<Vertex> corners = stackalloc Vertex[4];

        for (var i = 0; i < knots.Length; i++)
        {
            var (position, width, color) = knots[i];
            var before = Vector3.Cross(forward, position - knots[Math.Max(0, i - 1)].Position).Unit();
            var after = Vector3.Cross(forward, knots[Math.Min(knots.Length - 1, i + 1)].Position - position).Unit();

            // A bend is widened to keep the band even, but not so far that a sharp one grows a spike.
            var side = (before + after).Unit();
            side *= width / 2 / Math.Max(0.5f, Math.Max(Vector3.Dot(side, before), Vector3.Dot(side, after)));

            var along = i / Math.Max(1f, knots.Length - 1);
            corners[2..].CopyTo(corners);
            corners[2] = new(position - side, uv.At(new(along, 0)), color.ToPremultiplied());
            corners[3] = new(position + side, uv.At(new(along, 1)), color.ToPremultiplied());

            if (i > 0)
                list.Triangles(sprite?.Texture, corners, [0, 1, 2, 1, 3, 2], Matrix4x4.Identity, tint, look);
        }
    }

    /// <summary>How large a unit of an effect is in the world. On a canvas, whose parts count in pixels, it stays 100 of them.</summary>
    public static float UnitAt(SceneObject obj)
    {
        var scale = Vector3.Abs(obj.WorldScale);
        return (scale.X + scale.Y) / 2 * (obj.GetInParents<CanvasRect>() is null ? 1 : Maths.PixelsPerUnit);
    }
}
