namespace Nookery.Engine;

/// <summary>How far a ray of unit direction travels until it meets something. A miss is infinitely far.</summary>
static class SolidGeometry
{
    const float Miss = float.PositiveInfinity;

    /// <summary>A ray that starts inside meets the ball at once.</summary>
    public static float ToBall(Vector3 origin, Vector3 direction, Vector3 centre, float radius)
    {
        var toCentre = centre - origin;
        if (toCentre.LengthSquared() <= radius * radius)
            return 0;

        var along = Vector3.Dot(toCentre, direction);
        var spare = radius * radius - (toCentre - direction * along).LengthSquared();
        return along < 0 || spare < 0 ? Miss : along - MathF.Sqrt(spare);
    }

    /// <summary>A ray with a radius is a ball that rolls along it, and may graze an edge or a corner.</summary>
    public static float ToTriangle(Vector3 origin, Vector3 direction, float radius, Vector3 a, Vector3 b, Vector3 c)
    {
        var face = ToFace(origin, direction, radius, a, b, c);
        if (radius == 0 || face < Miss)
            return face;

        return MathF.Min(
            ToEdge(origin, direction, radius, a, b),
            MathF.Min(ToEdge(origin, direction, radius, b, c), ToEdge(origin, direction, radius, c, a)));
    }

    static float ToFace(Vector3 origin, Vector3 direction, float radius, Vector3 a, Vector3 b, Vector3 c)
    {
        var area = Vector3.Cross(b - a, c - a);
        var normal = Vector3.Normalize(area);
        var height = Vector3.Dot(origin - a, normal);
        var closing = -Vector3.Dot(direction, normal) * MathF.CopySign(1, height);
        var distance = MathF.Abs(height) <= radius ? 0 : (MathF.Abs(height) - radius) / closing;
        if (!(distance >= 0))
            return Miss;

        // A little slack keeps a ray from slipping between two neighbours.
        var point = origin + direction * distance;
        var slack = -1e-4f * area.LengthSquared();
        var isInside = Vector3.Dot(Vector3.Cross(b - a, point - a), area) >= slack
            && Vector3.Dot(Vector3.Cross(c - b, point - b), area) >= slack
            && Vector3.Dot(Vector3.Cross(a - c, point - c), area) >= slack;
        return isInside ? distance : Miss;
    }

    /// <summary>Covers the edge and its first corner; the second one belongs to the next edge.</summary>
    static float ToEdge(Vector3 origin, Vector3 direction, float radius, Vector3 a, Vector3 b)
    {
        var corner = ToBall(origin, direction, a, radius);

        // Seen along the edge, the edge is a point.
        var axis = Vector3.Normalize(b - a);
        var start = origin - a - axis * Vector3.Dot(origin - a, axis);
        var across = direction - axis * Vector3.Dot(direction, axis);
        var distance = ToBall(start, Vector3.Normalize(across), Vector3.Zero, radius) / across.Length();
        var along = Vector3.Dot(origin + direction * distance - a, axis);
        return along >= 0 && along <= Vector3.Distance(a, b) ? MathF.Min(corner, distance) : corner;
    }
}
