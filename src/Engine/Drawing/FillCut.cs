namespace Nookery.Engine;

/// <summary>The direction in which a partly filled picture grows.</summary>
public enum FillShape { Right, Left, Up, Down, Clockwise, Anticlockwise }

/// <summary>Cuts the quads that a picture is made of down to the filled share of its box.</summary>
public readonly struct FillCut(Rect box, FillShape shape, float fill, float startTurns)
{
    // A quad gains at most one corner from each of the two cuts of a wedge.
    const int MostCorners = 6;

    static readonly int[] fan = [0, 1, 2, 0, 2, 3, 0, 3, 4, 0, 4, 5];

    internal void Quad(DrawList list, Texture? texture, Rect area, Rect uv, in Matrix4x4 toWorld, Color color, in Look look)
    {
        Span<Vector2> corners = stackalloc Vector2[MostCorners];
        Span<Vertex> vertices = stackalloc Vertex[MostCorners];

        // More than half a turn is cut in two pieces, so that each is convex.
        var isRound = shape is FillShape.Clockwise or FillShape.Anticlockwise;
        for (var piece = 0; piece < (isRound && fill > 0.5f ? 2 : 1); piece++)
        {
            ReadOnlySpan<Vector2> quad = [area.Min, area.At(Vector2.UnitX), area.Max, area.At(Vector2.UnitY)];
            var count = isRound ? CutRound(quad, piece / 2f, corners) : CutStraight(quad, corners);
            for (var i = 0; i < count; i++)
                vertices[i] = new(corners[i].WithZ(0), uv.At((corners[i] - area.Min) / area.Size), uint.MaxValue);

            if (count >= 3)
                list.Triangles(texture, vertices[..count], fan.AsSpan(0, 3 * (count - 2)), toWorld, color, look);
        }
    }

    /// <summary>Keeps what lies on the side of a line towards which <paramref name="inwards"/> points.</summary>
    static int Keep(ReadOnlySpan<Vector2> corners, Vector2 onLine, Vector2 inwards, Span<Vector2> kept)
    {
        var count = 0;
        for (var i = 0; i < corners.Length; i++)
        {
            var (here, next) = (corners[i], corners[(i + 1) % corners.Length]);
            var (sideHere, sideNext) = (Vector2.Dot(here - onLine, inwards), Vector2.Dot(next - onLine, inwards));
            if (sideHere >= 0 && count < kept.Length)
                kept[count++] = here;
            if (sideHere * sideNext < 0 && count < kept.Length)
                kept[count++] = Vector2.Lerp(here, next, sideHere / (sideHere - sideNext));
        }

        return count;
    }

    int CutStraight(ReadOnlySpan<Vector2> quad, Span<Vector2> kept)
    {
        var growth = shape switch
        {
            FillShape.Right => Vector2.UnitX,
            FillShape.Left => -Vector2.UnitX,
            FillShape.Up => Vector2.UnitY,
            _ => -Vector2.UnitY,
        };

        return Keep(quad, box.Center + growth * box.Size * (fill - 0.5f), -growth, kept);
    }

    int CutRound(ReadOnlySpan<Vector2> quad, float turnsDone, Span<Vector2> kept)
    {
        var start = shape == FillShape.Clockwise ? startTurns : startTurns - fill;
        Span<Vector2> half = stackalloc Vector2[MostCorners];
        var count = Keep(quad, box.Center, AheadOfHand(start + turnsDone), half);
        return Keep(half[..count], box.Center, -AheadOfHand(start + MathF.Min(fill, turnsDone + 0.5f)), kept);
    }

    /// <summary>The way in which the hand of a clock that is stretched to the box moves on.</summary>
    Vector2 AheadOfHand(float turns) => new(float.CosPi(2 * turns) * box.Height, -float.SinPi(2 * turns) * box.Width);
}
