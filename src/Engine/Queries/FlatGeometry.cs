namespace Nookery.Engine;

/// <summary>Points, lines and circles in the plane.</summary>
static class FlatGeometry
{
    public static Vector2 NearestOnLine(Vector2 point, Vector2 a, Vector2 b)
    {
        var length = Vector2.DistanceSquared(a, b);
        return length == 0 ? a : Vector2.Lerp(a, b, Math.Clamp(Vector2.Dot(point - a, b - a) / length, 0, 1));
    }

    /// <summary>How many times <paramref name="direction"/> leads from the origin to the line; infinite if it misses.</summary>
    public static float RayToLine(Vector2 origin, Vector2 direction, Vector2 a, Vector2 b)
    {
        var slant = Cross(direction, b - a);
        var distance = Cross(a - origin, b - a) / slant;
        return distance >= 0 && Cross(a - origin, direction) / slant is >= 0 and <= 1 ? distance : float.PositiveInfinity;
    }

    static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
}
