namespace Nookery.Game;

/// <summary>Corners and turns of boxes.</summary>
public static class BoundsExtensions
{
    public static Vector3[] GetBoundsCorners(this Bounds box) => [.. Enumerable.Range(0, 8).Select(box.Corner)];

    /// <summary>The box that encloses this one when it is turned about z.</summary>
    public static Bounds RotateBounds(this Bounds box, float angleDegrees, Vector3? pivot = null) =>
        box.Transformed(Matrix4x4.CreateRotationZ(angleDegrees * Maths.ToRadians, pivot ?? box.Center));
}

/// <summary>Tests that numbers are finite.</summary>
public static class AABBValidator
{
    public static bool IsFloatValid(float value) => float.IsFinite(value);

    public static bool IsVector3Valid(Vector3 vector) => IsFloatValid(vector.X) && IsFloatValid(vector.Y) && IsFloatValid(vector.Z);

    public static bool IsAABBValid(Bounds box) => IsVector3Valid(box.Center) && IsVector3Valid(box.Size);

    public static bool IsRectTransformAABBValid(CanvasRect? rect) =>
        rect.Exists() && IsAABBValid(Bounds.Of(rect.Area)) && IsVector3Valid(rect.Object.Position) &&
            IsVector3Valid(rect.Object.WorldScale);
}

/// <summary>A shape with four corners in the plane.</summary>
public readonly record struct Quadrangle(Vector2 up, Vector2 down, Vector2 left, Vector2 right)
{
    public Quadrangle(Vector2 center) : this(center + Vector2.UnitY, center - Vector2.UnitY, center - Vector2.UnitX, center + Vector2.UnitX)
    {
    }

    /// <summary>Strict: segments that run along one line do not cross.</summary>
    public static bool LineSegmentsIntersect(Vector2 lineOneA, Vector2 lineOneB, Vector2 lineTwoA, Vector2 lineTwoB) =>
        TurnsLeft(lineOneA, lineTwoA, lineTwoB) != TurnsLeft(lineOneB, lineTwoA, lineTwoB) &&
        TurnsLeft(lineOneA, lineOneB, lineTwoA) != TurnsLeft(lineOneA, lineOneB, lineTwoB);

    /// <summary>True when the shape lies above, below and to both sides of the point.</summary>
    public bool IsContains(Vector2 point) =>
        Meets(point, Vector2.UnitY) && Meets(point, Vector2.UnitX) && Meets(point, -Vector2.UnitY) && Meets(point, -Vector2.UnitX);

    public bool CheckLineIntersectWithShape(Vector2 pointOne, Vector2 pointTwo) =>
        LineSegmentsIntersect(pointOne, pointTwo, right, up) || LineSegmentsIntersect(pointOne, pointTwo, up, left) ||
        LineSegmentsIntersect(pointOne, pointTwo, left, down) || LineSegmentsIntersect(pointOne, pointTwo, down, right);

    /// <summary>A quadrangle is flat, and by convention meets no box.</summary>
    public bool IsIntersect(Bounds box) => false;

    // In doubles, because the rays are as long as a float can be.
    static bool TurnsLeft(Vector2 p, Vector2 q, Vector2 r) =>
        ((double)r.Y - p.Y) * ((double)q.X - p.X) > ((double)q.Y - p.Y) * ((double)r.X - p.X);

    bool Meets(Vector2 point, Vector2 direction) => CheckLineIntersectWithShape(point, point + direction * float.MaxValue);
}
