using System.Xml.Linq;
using SkiaSharp;

namespace Nookery.ContentBuilder;

/// <summary>Reads groups that are drawn only for their geometry: spots, a way to go, the edge of a floor.</summary>
static class Marks
{
    // In drawing pixels, between the points that stand for a curve.
    const float CurveStep = 20;

    public static bool IsMark(DrawingGroup group) => group.Source.Flag("data-mark");

    /// <summary>In the drawing's pixels and the order of the file: the middles of circles, and the corners of all else.</summary>
    public static IEnumerable<Vector2> PointsOf(DrawingGroup mark) =>
        from shape in mark.Plain.Descendants()
        let toDrawing = shape.AncestorsAndSelf().Aggregate(Matrix3x2.Identity, (matrix, each) =>
            matrix * (SvgRules.ParseTransform(each.Attribute("transform")?.Value) ?? Matrix3x2.Identity))
        from point in PointsOf(shape)
        select Vector2.Transform(point, toDrawing);

    static List<Vector2> PointsOf(XElement shape)
    {
        float N(string name) => SourceElement.ParseNumber(shape.Attribute(name)?.Value ?? "") ?? 0;
        var (left, top, right, bottom) = (N("x"), N("y"), N("x") + N("width"), N("y") + N("height"));

        return shape.Name.LocalName switch
        {
            "circle" or "ellipse" => [new(N("cx"), N("cy"))],
            "line" => [new(N("x1"), N("y1")), new(N("x2"), N("y2"))],
            "rect" => [new(left, top), new(right, top), new(right, bottom), new(left, bottom)],
            "polygon" or "polyline" => Along("M" + shape.Attribute("points")?.Value),
            "path" => Along(shape.Attribute("d")?.Value ?? ""),
            _ => [],
        };
    }

    static List<Vector2> Along(string data)
    {
        List<Vector2> points = [];
        using var path = SKPath.ParseSvgPathData(data);
        using var segments = path?.CreateRawIterator();
        var at = new SKPoint[4];
        while (segments?.Next(at) is { } verb and not SKPathVerb.Done)
        {
            var weight = verb == SKPathVerb.Conic ? segments.ConicWeight() : 1;
            var controls = verb switch { SKPathVerb.Close => 0, SKPathVerb.Move => 1, SKPathVerb.Line => 2, SKPathVerb.Cubic => 4, _ => 3 };
            var hull = at[..controls].Select(point => new Vector2(point.X, point.Y)).ToArray();
            var steps = controls < 3 ? Math.Min(controls, 1) : (int)(hull.Zip(hull[1..], Vector2.Distance).Sum() / CurveStep) + 1;
            points.AddRange(Enumerable.Range(1, steps).Select(step => On(hull, weight, (float)step / steps)));
        }

        return points;
    }

    // The third coordinate carries the weight of an arc's middle point.
    static Vector2 On(Vector2[] hull, float weight, float share)
    {
        var left = hull.Select((point, index) => new Vector3(point, 1) * (index == 1 ? weight : 1)).ToArray();
        while (left.Length > 1)
            left = [.. left.Zip(left[1..], (from, to) => Vector3.Lerp(from, to, share))];
        return left[0].XY() / left[0].Z;
    }
}
