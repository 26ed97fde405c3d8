/*
 * Walks an element tree and joins the boxes of its shapes, each grown for its stroke. Of asks
 * Inside for the box in the element's own coordinates and then applies the element's transform;
 * Inside calls Shape and adds room for a filter; Shape goes back to Of for children and used
 * elements. The stroke width travels down as an argument, and null travels up wherever nothing is
 * drawn.
 */
using System.Xml.Linq;
using SkiaSharp;

namespace Nookery.ContentBuilder;

/// <summary>Finds a rectangle that surely holds all the paint of plain SVG; the pixels later tell the exact one.</summary>
static class SvgBounds
{
    /// <summary>In the coordinates around the element; null when it holds no shape.</summary>
    public static SKRect? Of(XElement element, SvgDefinitions definitions, float strokeWidth = 1) =>
        Inside(element, definitions, strokeWidth) is { } box
            ? Map(box, SvgRules.ParseTransform(element.Attribute("transform")?.Value) ?? Matrix3x2.Identity)
            : null;

    /// <summary>
    /// SKMatrix wants the translation in its third column, hence M31 and M32 there. A turned box
    /// gives the upright box around its corners: 10 × 10 turned by 45° becomes about 14.1 wide.
    /// </summary>
    public static SKRect Map(SKRect box, Matrix3x2 m) => new SKMatrix(m.M11, m.M21, m.M31, m.M12, m.M22, m.M32, 0, 0, 1).MapRect(box);

    /// <summary>In the element's own coordinates.</summary>
    public static SKRect? Inside(XElement element, SvgDefinitions definitions, float strokeWidth)
    {
        strokeWidth = Number(element, "stroke-width", strokeWidth);
        var box = Shape(element, definitions, strokeWidth);
        if (box is not { } painted || definitions.Find(element.Attribute("filter")?.Value) is not { } filter)
            return box;

        // Without user space units the box grows by its full size on each side, so 10 wide becomes
        // 30.
        return filter.Attribute("filterUnits")?.Value == "userSpaceOnUse"
            ? SKRect.Union(painted, Area(filter))
            : SKRect.Inflate(painted, painted.Width, painted.Height);
    }

    static SKRect? Shape(XElement element, SvgDefinitions definitions, float strokeWidth)
    {
        float N(string name) => Number(element, name, 0);

        // A mitred corner reaches out by up to twice the stroke's width.
        SKRect Stroked(SKRect box) => SKRect.Inflate(box.Standardized, 2 * strokeWidth, 2 * strokeWidth);
        SKRect Oval(float rx, float ry) => Stroked(new SKRect(N("cx") - rx, N("cy") - ry, N("cx") + rx, N("cy") + ry));

        switch (element.Name.LocalName)
        {
            case "rect":
                return Stroked(Area(element));
            case "circle":
                return Oval(N("r"), N("r"));
            case "ellipse":
                return Oval(N("rx"), N("ry"));
            case "line":
                // The ends may come in any order, since Stroked sorts the edges before growing
                // them.
                return Stroked(new SKRect(N("x1"), N("y1"), N("x2"), N("y2")));
            case "path" or "polygon" or "polyline":
                // Polygons have no "d"; after an "M", further pairs of numbers count as line ends,
                // so their points read as a path.
                using (var path = SKPath.ParseSvgPathData(element.Attribute("d")?.Value ?? "M" + element.Attribute("points")?.Value))
                    return path is null ? null : Stroked(path.Bounds);
            case "use":
                // The shift by x and y comes after the used element's own transform, which Of has
                // applied.
                return definitions.Find(element.Attribute("href")?.Value) is { } used && Of(used, definitions, strokeWidth) is { } box
                    ? SKRect.Create(box.Left + N("x"), box.Top + N("y"), box.Width, box.Height)
                    : null;
            default:
                // Children without shapes are skipped; an empty box for them would stretch the
                // union to the origin.
                var boxes = element.Elements().Select(child => Of(child, definitions, strokeWidth)).OfType<SKRect>().ToList();
                return boxes.Count == 0 ? null : boxes.Aggregate(SKRect.Union);
        }
    }

    static SKRect Area(XElement element) =>
        SKRect.Create(Number(element, "x", 0), Number(element, "y", 0), Number(element, "width", 0), Number(element, "height", 0));

    static float Number(XElement element, string name, float fallback) =>
        SourceElement.ParseNumber(element.Attribute(name)?.Value ?? "") ?? fallback;
}
