/*
 * Sets the anchors and offsets of a CanvasRect from a short text. The first word picks a pair of
 * anchors, and the numbers after it are read by how many axes those anchors span: position and
 * size for none, margins for both, and offset, thickness and margin for one. A wrong count of
 * numbers throws a FormatException that tells the expected form.
 */
namespace Nookery.Engine;

/// <summary>Reads the rect attribute of a canvas part: "top 0 -70 700 130", "fill 20", "bottom-row 150 300".</summary>
static class RectShorthand
{
    /// <summary>
    /// Fractions of the surrounding area, with y pointing up. Apply tells the cases apart by Max
    /// minus Min, so a new entry needs a difference of 0 or 1 on each axis.
    /// </summary>
    static readonly Dictionary<string, (Vector2 Min, Vector2 Max)> anchors = new()
    {
        ["center"] = Point(0.5f, 0.5f),
        ["top"] = Point(0.5f, 1),
        ["bottom"] = Point(0.5f, 0),
        ["left"] = Point(0, 0.5f),
        ["right"] = Point(1, 0.5f),
        ["top-left"] = Point(0, 1),
        ["top-right"] = Point(1, 1),
        ["bottom-left"] = Point(0, 0),
        ["bottom-right"] = Point(1, 0),
        ["top-row"] = (new(0, 1), new(1, 1)),
        ["center-row"] = (new(0, 0.5f), new(1, 0.5f)),
        ["bottom-row"] = (new(0, 0), new(1, 0)),
        ["left-column"] = (new(0, 0), new(0, 1)),
        ["center-column"] = (new(0.5f, 0), new(0.5f, 1)),
        ["right-column"] = (new(1, 0), new(1, 1)),
        ["fill"] = (new(0, 0), new(1, 1)),
    };

    public static void Apply(CanvasRect rect, string text)
    {
        var place = Values.Words(text).FirstOrDefault("");
        if (!anchors.TryGetValue(place, out var anchor))
            throw new FormatException($"expected it to begin with one of {string.Join(", ", anchors.Keys)}");

        (rect.anchorMin, rect.anchorMax) = anchor;
        // The trim keeps leading spaces from shifting the cut behind the first word.
        var n = Values.Numbers(text.TrimStart()[place.Length..]);
        var stretch = anchor.Max - anchor.Min;
        if (stretch == Vector2.One)
        {
            var margin = n.Length is 0 or 1 or 4
                ? n
                : throw new FormatException("expected fill alone, with one margin, or with left bottom right top");
            var m = margin.Length == 4 ? new Vector4(margin) : new Vector4(margin.FirstOrDefault());
            // Right and top are negated because they count inwards from the upper corner: "fill
            // 20" gives (20, 20) and (-20, -20).
            rect.SetOffsets(new(m.X, m.Y), new(-m.Z, -m.W));
        }
        else if (stretch == Vector2.Zero)
        {
            rect.size = n.Length == 4 ? new(n[2], n[3]) : throw new FormatException($"expected {place} x y width height");
            rect.position = new(n[0], n[1]);
        }
        else
        {
            var across = Vector2.One - stretch;
            var margin = n.Length is 2 or 3
                ? n.ElementAtOrDefault(2)
                : throw new FormatException($"expected {place} offset thickness, and a margin if any");
            // With pivot (0.5, 0.5), "bottom-row 150 300 10" has stretch (1, 0) and across (0, 1):
            // min is (10, 150 - 300 * 0.5) = (10, 0), and max is (10 - 20, 0 + 300) = (-10, 300).
            var min = across * (n[0] - n[1] * Vector2.Dot(rect.pivot, across)) + stretch * margin;
            rect.SetOffsets(min, min + across * n[1] - stretch * 2 * margin);
        }
    }

    static (Vector2, Vector2) Point(float x, float y) => (new(x, y), new(x, y));
}
