namespace Nookery.ContentBuilder;

/// <summary>A point of a flat line, with the direction that points out of the shape there.</summary>
readonly record struct ContourPoint(Vector2 At, Vector2 Normal);

/// <summary>The flat lines that solids are swept from. They run anticlockwise, so the outside lies to their right.</summary>
static class Contour
{
    /// <summary>Replaces each corner by a curve that begins <paramref name="round"/> before it, or halfway along a shorter side.</summary>
    public static List<ContourPoint> Rounded(IReadOnlyList<Vector2> corners, float round, bool closed)
    {
        var points = new List<ContourPoint>();
        for (var i = 0; i < corners.Count; i++)
        {
            var corner = corners[i];
            var toLast = corners[(i + corners.Count - 1) % corners.Count] - corner;
            var toNext = corners[(i + 1) % corners.Count] - corner;
            if (!closed && (i == 0 || i == corners.Count - 1))
            {
                points.Add(new(corner, RightOf(i == 0 ? toNext : -toLast)));
                continue;
            }

            var from = corner + toLast * MathF.Min(round / toLast.Length(), 0.5f);
            var to = corner + toNext * MathF.Min(round / toNext.Length(), 0.5f);
            var steps = StepsFor(Vector2.Distance(from, to) * 0.7f);
            for (var step = 0; step <= steps; step++)
            {
                var t = (float)step / steps;
                var a = Vector2.Lerp(from, corner, t);
                var b = Vector2.Lerp(corner, to, t);
                points.Add(new(Vector2.Lerp(a, b, t), RightOf(b - a)));
            }
        }

        return points;
    }

    /// <summary>How many straight pieces make a quarter circle of this radius look round.</summary>
    public static int StepsFor(float radius) => Math.Clamp((int)MathF.Ceiling(MathF.Sqrt(radius) * 9 - 0.5f), 1, 9);

    /// <summary>Positive for a line that runs anticlockwise.</summary>
    public static float Area(IReadOnlyList<Vector2> corners) =>
        corners.Select((corner, i) => Cross(corner, corners[(i + 1) % corners.Count])).Sum() / 2;

    public static bool CrossesItself(IReadOnlyList<Vector2> corners)
    {
        for (var i = 0; i < corners.Count; i++)
        {
            for (var j = i + 2; j < corners.Count; j++)
            {
                var (a, b, c, d) = (corners[i], corners[i + 1], corners[j], corners[(j + 1) % corners.Count]);
                if (Cross(b - a, c - a) * Cross(b - a, d - a) < 0 && Cross(d - c, a - c) * Cross(d - c, b - c) < 0)
                    return true;
            }
        }

        return false;
    }

    /// <summary>Cuts a closed line into triangles, one protruding corner after the other.</summary>
    public static IEnumerable<(int A, int B, int C)> Triangles(List<ContourPoint> line)
    {
        var left = Enumerable.Range(0, line.Count)
            .Where(i => Vector2.DistanceSquared(line[i].At, line[(i + 1) % line.Count].At) > 1e-10f)
            .ToList();

        while (left.Count > 2)
        {
            var tip = Enumerable.Range(0, left.Count).FirstOrDefault(Protrudes);
            yield return Around(tip);
            left.RemoveAt(tip);
        }

        (int, int, int) Around(int tip) => (left[(tip + left.Count - 1) % left.Count], left[tip], left[(tip + 1) % left.Count]);

        bool Protrudes(int tip)
        {
            var (i, j, k) = Around(tip);
            var (a, b, c) = (line[i].At, line[j].At, line[k].At);
            return Cross(b - a, c - b) >= 0 && !left.Where(other => other != i && other != j && other != k)
                .Select(other => line[other].At)
                .Any(p => Cross(b - a, p - a) > 0 && Cross(c - b, p - b) > 0 && Cross(a - c, p - c) >= 0);
        }
    }

    static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    static Vector2 RightOf(Vector2 along) => along == Vector2.Zero ? Vector2.UnitX : Vector2.Normalize(new(along.Y, -along.X));
}
