namespace Nookery.ContentBuilder;

/// <summary>The triangles of one shape, standing on the origin. No edge is quite sharp, so a grown outline never tears open.</summary>
sealed class Surface
{
    const float SharpestEdge = 0.008f;

    public List<(Vector3 At, Vector3 Normal)> Points { get; } = [];
    public List<int> Indices { get; } = [];

    public static Surface Box(Vector3 size, float round)
    {
        var half = size / 2;
        round = MathF.Min(MathF.Max(round, SharpestEdge), MathF.Min(half.X, MathF.Min(half.Y, half.Z)));
        var core = half - new Vector3(round);
        var arc = Circle(Contour.StepsFor(round));
        var rows = arc.Where(point => point.Side.X > 0).OrderBy(point => point.Normal.Y).ThenBy(point => point.Side.Y).ToList();

        // A ball cut into eighths, each pushed out to its corner of the box.
        var box = Grid(rows.Count, arc.Count, (row, column) =>
        {
            var (up, around) = (rows[row], arc[column]);
            var normal = new Vector3(around.Normal.X * up.Normal.X, up.Normal.Y, around.Normal.Y * up.Normal.X);
            return (core * new Vector3(around.Side.X, up.Side.Y, around.Side.Y) + normal * round + Vector3.UnitY * half.Y, normal);
        });

        var quarter = arc.Count / 4;
        foreach (var first in new[] { 0, box.Points.Count - arc.Count })
        {
            box.AddTriangle(first, first + quarter, first + 2 * quarter);
            box.AddTriangle(first, first + 2 * quarter, first + 3 * quarter);
        }

        return box;
    }

    /// <summary>A ball of diameter 1; <paramref name="shownSize"/> is the diameter that it will be stretched to.</summary>
    public static Surface Ball(float shownSize)
    {
        var steps = 2 * (Contour.StepsFor(shownSize / 2) + 1);
        var profile = Enumerable.Range(0, steps + 1)
            .Select(step => Direction(MathF.PI * step / steps - MathF.PI / 2))
            .Select(normal => new ContourPoint((normal + Vector2.UnitY) / 2, normal));
        return Spin([.. profile], shownSize / 2);
    }

    public static Surface Cylinder(float radius, float topRadius, float height, float round) =>
        Turned([.. new Vector2[] { new(0, 0), new(radius, 0), new(topRadius, height), new(0, height) }.Distinct()], round);

    /// <summary>A profile of (radius, height) points spun about the upright axis. One that ends where it began makes a ring.</summary>
    public static Surface Turned(List<Vector2> profile, float round)
    {
        var isRing = profile[0] == profile[^1];
        List<Vector2> corners = isRing ? profile[..^1] : [.. profile];
        if (!isRing && corners[0].X > 0)
            corners.Insert(0, corners[0] with { X = 0 });
        if (!isRing && corners[^1].X > 0)
            corners.Add(corners[^1] with { X = 0 });
        if (Contour.Area(corners) < 0)
            corners.Reverse();

        var line = Contour.Rounded(corners, MathF.Max(round, SharpestEdge), isRing);
        if (isRing)
            line.Add(line[0]);
        return Spin(line, corners.Max(corner => corner.X));
    }

    /// <summary>An outline of (x, y) points given a thickness along z, half of it to each side.</summary>
    public static Surface Extruded(List<Vector2> outline, float depth, float round)
    {
        List<Vector2> corners = [.. outline];
        if (Contour.Area(corners) < 0)
            corners.Reverse();

        round = MathF.Max(round, SharpestEdge);
        var line = Contour.Rounded(corners, round, closed: true);
        var bevel = MathF.Min(MathF.Min(round, depth) / 2, 0.04f);
        var rows = Circle(Contour.StepsFor(bevel)).Where(point => point.Side.X > 0)
            .OrderBy(point => point.Normal.Y).ThenBy(point => point.Side.Y).ToList();

        var slab = Grid(rows.Count, line.Count, (row, column) =>
        {
            var (edge, point) = (rows[row], line[column]);
            var normal = new Vector3(point.Normal * edge.Normal.X, edge.Normal.Y);
            return (new Vector3(point.At - point.Normal * bevel, edge.Side.Y * (depth / 2 - bevel)) + normal * bevel, normal);
        });

        var back = slab.Points.Count - line.Count;
        foreach (var (a, b, c) in Contour.Triangles(line))
        {
            slab.AddTriangle(a, b, c);
            slab.AddTriangle(back + a, back + b, back + c);
        }

        return slab;
    }

    static Surface Spin(List<ContourPoint> profile, float radius)
    {
        var sides = 4 * Math.Max(2, Contour.StepsFor(radius) + (radius > 0.7f ? 4 : 1));
        return Grid(profile.Count, sides, (row, column) =>
        {
            var around = Direction(MathF.Tau * column / sides);
            var (at, normal) = profile[row];
            return (new(at.X * around.X, at.Y, at.X * around.Y), new(normal.X * around.X, normal.Y, normal.X * around.Y));
        });
    }

    /// <summary>Four quarter circles with both their ends, each with the signs of the quarter that it lies in.</summary>
    static List<(Vector2 Normal, Vector2 Side)> Circle(int steps)
    {
        var points = new List<(Vector2, Vector2)>();
        var quarter = Enumerable.Range(0, steps).Select(step => Direction(MathF.PI / 2 * step / steps)).Append(Vector2.UnitY).ToList();
        foreach (var side in new Vector2[] { new(1, 1), new(-1, 1), new(-1, -1), new(1, -1) })
        {
            points.AddRange(quarter.Select(normal => (normal * side, side)));
            quarter.Reverse();
        }

        return points;
    }

    static Vector2 Direction(float radians) => new(MathF.Cos(radians), MathF.Sin(radians));

    /// <summary>Rings of points, each joined to the next.</summary>
    static Surface Grid(int rows, int columns, Func<int, int, (Vector3, Vector3)> point)
    {
        var grid = new Surface();
        for (var i = 0; i < rows * columns; i++)
            grid.Points.Add(point(i / columns, i % columns));

        for (var i = 0; i < (rows - 1) * columns; i++)
        {
            var next = i - i % columns + (i + 1) % columns;
            grid.AddTriangle(i, next, next + columns);
            grid.AddTriangle(i, next + columns, i + columns);
        }

        return grid;
    }

    /// <summary>Winds the triangle so that it faces the way its normals do, and leaves it out if it has no area.</summary>
    void AddTriangle(int a, int b, int c)
    {
        var facing = Vector3.Cross(Points[b].At - Points[a].At, Points[c].At - Points[a].At);
        if (facing.LengthSquared() < 1e-15f)
            return;

        var isOutward = Vector3.Dot(facing, Points[a].Normal + Points[b].Normal + Points[c].Normal) > 0;
        Indices.AddRange(isOutward ? [a, b, c] : [a, c, b]);
    }
}
