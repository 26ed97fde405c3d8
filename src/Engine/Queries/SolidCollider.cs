namespace Nookery.Engine;

/// <summary>A shape in space that rays can meet, from either side of its surface.</summary>
public abstract class SolidCollider : Collider
{
    public override Bounds Bounds => LocalBounds.Transformed(Object.ToWorld);

    internal static Roster<SolidCollider> Running { get; } = new();

    private protected abstract Bounds LocalBounds { get; }

    /// <summary>Three corners to a triangle.</summary>
    private protected abstract ReadOnlySpan<int> Indices { get; }

    protected override void OnEnabled() => Running.Add(this);

    protected override void OnDisabled() => Running.Remove(this);

    /// <summary>How far a ball of this radius travels along a ray until it touches the surface; infinitely far if it never does.</summary>
    internal float DistanceAlong(Ray ray, float radius)
    {
        var bounds = Bounds;
        var approach = SolidGeometry.ToBall(ray.Origin, ray.Direction, bounds.Center, bounds.Extents.Length() + radius + 0.01f);
        if (float.IsInfinity(approach))
            return approach;

        // Cameras stand hundreds of units away; measuring from close by keeps small triangles exact.
        var start = ray.At(approach);
        var least = float.PositiveInfinity;
        var indices = Indices;
        for (var i = 0; i + 2 < indices.Length; i += 3)
        {
            var distance = SolidGeometry.ToTriangle(start, ray.Direction, radius, At(indices[i]), At(indices[i + 1]), At(indices[i + 2]));
            least = MathF.Min(least, distance);
        }

        return approach + least;
    }

    private protected abstract Vector3 Corner(int index);

    Vector3 At(int index) => Object.ToWorldPoint(Corner(index));
}
