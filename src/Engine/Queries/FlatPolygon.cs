namespace Nookery.Engine;

/// <summary>A flat collider of any outline: hollow, with holes, or in several pieces.</summary>
public sealed class FlatPolygon : FlatCollider
{
    /// <summary>In units around the object.</summary>
    public Vector2[] points = [];

    /// <summary>The indices of the points with which further loops begin, rising. A loop within another is a hole.</summary>
    public int[] loopStarts = [];

    private protected override int CornerCount => points.Length;

    private protected override Vector2 Corner(int index) => points[index];

    private protected override int CornerAfter(int index)
    {
        var (start, end) = (0, points.Length);
        foreach (var next in loopStarts)
            (start, end) = next <= index ? (Math.Max(start, next), end) : (start, Math.Min(end, next));

        return index + 1 < end ? index + 1 : start;
    }
}
