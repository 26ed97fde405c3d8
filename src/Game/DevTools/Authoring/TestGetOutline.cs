namespace Nookery.Game;

/// <summary>Draws the touch outline of a flat thing, to see whether it fits the picture.</summary>
public class TestGetOutline : Component
{
    public Line line;
    public FlatPolygon collider2D;

    public void GetOutLine() =>
        line.points = [.. collider2D.points.Select(point => (point + collider2D.Object.LocalPosition.XY()).WithZ(0))];
}
