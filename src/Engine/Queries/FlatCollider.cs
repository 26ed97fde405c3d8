namespace Nookery.Engine;

/// <summary>A shape in the plane of x and y; its depth only decides which of several lies on top.</summary>
/// <remarks>Every flat shape is some loops of corners with a radius around them: a circle is one corner, a box has no radius.</remarks>
public abstract class FlatCollider : Collider
{
    /// <summary>Moves the shape within its object.</summary>
    public Vector2 offset;

    /// <summary>Makes it watch, in each fixed step, for flat colliders of other objects that come to touch it.</summary>
    public bool isTrigger;

    /// <summary>Raised with each collider that a trigger touches and did not touch in the step before.</summary>
    public Signal<FlatCollider> onEntered = new();

    List<FlatCollider>? touching;
    (Vector2 From, Vector2 To)[] sides = [];

    public override Bounds Bounds
    {
        get
        {
            var first = Sides() is [var side, ..] ? side.From : Object.Position.XY();
            var area = new Rect(first, Vector2.Zero);
            foreach (var (corner, _) in sides)
                area = area.Union(new(corner, Vector2.Zero));

            return Bounds.Of(area.Grown(WorldRadius)) with { Center = area.Center.WithZ(Object.Position.Z) };
        }
    }

    internal static Roster<FlatCollider> Running { get; } = new();

    private protected abstract int CornerCount { get; }

    private protected virtual float WorldRadius => 0;

    protected override void OnEnabled() => Running.Add(this);

    protected override void OnDisabled()
    {
        Running.Remove(this);
        touching?.Clear();
    }

    protected override void OnFixedStep()
    {
        if (!isTrigger)
            return;

        touching ??= [];
        for (var i = touching.Count - 1; i >= 0; i--)
        {
            if (!touching[i].IsRunning || !Touches(touching[i]))
                touching.RemoveAt(i);
        }

        foreach (var other in Running)
        {
            if (IsRunning && other.Object != Object && !touching.Contains(other) && Touches(other))
            {
                touching.Add(other);
                onEntered.Invoke(other);
            }
        }
    }

    public bool Contains(Vector2 point) => Nearest(point) == point;

    /// <summary>The point of the shape that is nearest to a point of the world: that point itself if it lies inside.</summary>
    public Vector2 Nearest(Vector2 point)
    {
        var nearest = Object.Position.XY();
        var least = float.PositiveInfinity;
        var isInside = false;
        foreach (var (from, to) in Sides())
        {
            if (from.Y > point.Y != to.Y > point.Y && point.X < from.X + (to.X - from.X) * (point.Y - from.Y) / (to.Y - from.Y))
                isInside = !isInside;

            var onSide = FlatGeometry.NearestOnLine(point, from, to);
            if (Vector2.Distance(point, onSide) is var distance && distance < least)
                (nearest, least) = (onSide, distance);
        }

        var radius = WorldRadius;
        return isInside || least <= radius ? point : Vector2.Lerp(nearest, point, radius / least);
    }

    public float DistanceTo(Vector2 point) => Vector2.Distance(point, Nearest(point));

    public bool Touches(FlatCollider other)
    {
        if (!IsOn(Layer.All) || !other.IsOn(Layer.All) || !Bounds.Flat.Overlaps(other.Bounds.Flat))
            return false;
        if (HasCornerIn(other) || other.HasCornerIn(this))
            return true;

        // Two bars can cross without a corner of one in the other.
        foreach (var (from, to) in sides)
        {
            foreach (var (a, b) in other.sides)
            {
                if (FlatGeometry.RayToLine(from, to - from, a, b) <= 1)
                    return true;
            }
        }

        return false;
    }

    private protected abstract Vector2 Corner(int index);

    private protected virtual int CornerAfter(int index) => (index + 1) % CornerCount;

    bool HasCornerIn(FlatCollider other)
    {
        foreach (var (corner, _) in Sides())
        {
            if (other.DistanceTo(corner) <= WorldRadius)
                return true;
        }

        return false;
    }

    /// <summary>The sides as they lie in the world at this moment.</summary>
    (Vector2 From, Vector2 To)[] Sides()
    {
        if (sides.Length != CornerCount)
            sides = new (Vector2, Vector2)[CornerCount];

        for (var i = 0; i < sides.Length; i++)
            sides[i].From = Vector2.Transform(Corner(i) + offset, Object.ToWorld);
        for (var i = 0; i < sides.Length; i++)
            sides[i].To = sides[CornerAfter(i)].From;

        return sides;
    }
}
