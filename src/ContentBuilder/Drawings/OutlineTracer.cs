namespace Nookery.ContentBuilder;

/// <summary>Finds a few simple polygons around the solid paint of a cutout, in its picture pixels.</summary>
static class OutlineTracer
{
    /// <summary>Paint thinner than this is a shadow or a glow.</summary>
    const uint SolidAlpha = 128;

    /// <summary>The grain in drawing pixels; a finger is far coarser.</summary>
    const float Grain = 3;

    static readonly (int X, int Y)[] Steps = [(1, 0), (0, 1), (-1, 0), (0, -1)];

    /// <summary>For each heading, the cell that lies ahead and to the right of a corner of the grid.</summary>
    static readonly (int X, int Y)[] AheadRight = [(0, 0), (-1, 0), (-1, -1), (0, -1)];

    public static List<Vector2[]> Trace(Cutout cutout)
    {
        var cell = Math.Max(1, (int)MathF.Round(Grain * cutout.Density));

        // A thing of glass has no solid paint, yet it must be touched.
        var polygons = Trace(cutout, cell, SolidAlpha);
        return polygons.Count > 0 ? polygons : Trace(cutout, cell, 1);
    }

    static List<Vector2[]> Trace(Cutout cutout, int cell, uint minAlpha)
    {
        // One empty cell all round spares the walk its range checks.
        var solid = new bool[cutout.Width / cell + 3, cutout.Height / cell + 3];
        var pixels = cutout.Pixels;
        for (var y = 0; y < cutout.Height; y++)
        {
            for (var x = 0; x < cutout.Width; x++)
                solid[x / cell + 1, y / cell + 1] |= pixels[y * cutout.Width + x] >> 24 >= minAlpha;
        }

        List<Vector2[]> polygons = [];
        HashSet<(int, int)> walkedTops = [];
        var size = new Vector2(cutout.Width, cutout.Height);
        for (var y = 1; y < solid.GetLength(1); y++)
        {
            for (var x = 1; x < solid.GetLength(0); x++)
            {
                if (solid[x, y] && !solid[x, y - 1] && !walkedTops.Contains((x, y)) && Walk(solid, (x, y), walkedTops) is { } corners)
                    polygons.Add([.. Simplify(corners).Select(corner => Vector2.Min((corner - Vector2.One) * cell, size))]);
            }
        }

        return polygons;
    }

    /// <summary>Walks an edge with the paint on the right hand and gives its corners; null for the edge of a hole.</summary>
    static List<Vector2>? Walk(bool[,] solid, (int X, int Y) start, HashSet<(int, int)> walkedTops)
    {
        List<Vector2> corners = [];
        var (at, heading, turns) = (start, 0, 0);
        bool IsSolid(int towards) => solid[at.X + AheadRight[towards % 4].X, at.Y + AheadRight[towards % 4].Y];

        do
        {
            if (heading == 0)
                walkedTops.Add(at);

            at = (at.X + Steps[heading].X, at.Y + Steps[heading].Y);
            var turn = IsSolid(heading + 3) ? -1 : IsSolid(heading) ? 0 : 1;
            if (turn != 0)
                corners.Add(new Vector2(at.X, at.Y));

            heading = (heading + turn + 4) % 4;
            turns += turn;
        }
        while (at != start || heading != 0);

        return turns > 0 ? corners : null;
    }

    static List<Vector2> Simplify(List<Vector2> corners)
    {
        List<Vector2> kept = [];

        void Keep(int from, int to)
        {
            var (start, line) = (corners[from], corners[to % corners.Count] - corners[from]);
            float Distance(int i)
            {
                var along = line == Vector2.Zero ? 0 : Math.Clamp(Vector2.Dot(corners[i] - start, line) / line.LengthSquared(), 0, 1);
                return Vector2.Distance(corners[i], start + along * line);
            }

            var farthest = Enumerable.Range(from, to - from).MaxBy(Distance);
            if (Distance(farthest) < 0.95f)
            {
                kept.Add(start);
                return;
            }

            Keep(from, farthest);
            Keep(farthest, to);
        }

        Keep(0, corners.Count);
        return kept.Count >= 3 ? kept : corners;
    }
}
