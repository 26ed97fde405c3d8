/*
 * Decides which elements, attributes, nestings and values a drawing may use; SvgExpander asks
 * before it copies anything. Names are looked up in tables, nesting is answered by MayHold, and
 * values go through Judge, which turns to ParseTransform and IsPath for the longer kinds. Judge
 * answers with the words for what was expected instead of throwing, so the caller can report the
 * line and carry on. ParseTransform also gives the expander the matrices with which it works out
 * positions.
 */
using System.Text.RegularExpressions;
using SkiaSharp;

namespace Nookery.ContentBuilder;

/// <summary>The part of SVG that drawings may use. The painter skips in silence what it cannot read, so all is judged here first.</summary>
static class SvgRules
{
    /// <summary>
    /// The lists are joined as text and split at spaces later, so each must keep its space at the
    /// end or two names would run together. The word "fill" in this one is also what IsPainted
    /// looks for.
    /// </summary>
    const string Painted = "fill fill-opacity fill-rule stroke stroke-width stroke-opacity stroke-linecap stroke-linejoin "
        + "stroke-miterlimit stroke-dasharray stroke-dashoffset opacity transform clip-path clip-rule mask filter paint-order ";

    const string Area = "x y width height ";
    const string Gradient = "gradientUnits gradientTransform spreadMethod href ";
    const string Effect = Area + "in result color-interpolation-filters ";

    /// <summary>
    /// An element without a row is unknown to drawings. A new one needs a row here and, depending
    /// on its kind, a case in MayHold, IsDefinition or Judge.
    /// </summary>
    static readonly Dictionary<string, string[]> Attributes = new Dictionary<string, string>
    {
        ["svg"] = Painted + "viewBox width height version",
        ["g"] = Painted,
        ["use"] = Painted + "href x y",
        ["rect"] = Painted + Area + "rx ry",
        ["circle"] = Painted + "cx cy r",
        ["ellipse"] = Painted + "cx cy rx ry",
        ["line"] = Painted + "x1 y1 x2 y2",
        ["polyline"] = Painted + "points",
        ["polygon"] = Painted + "points",
        ["path"] = Painted + "d",
        ["linearGradient"] = Gradient + "x1 y1 x2 y2",
        ["radialGradient"] = Gradient + "cx cy r fx fy",
        ["stop"] = "offset stop-color stop-opacity",
        ["pattern"] = Area + "patternUnits patternContentUnits patternTransform viewBox",
        ["clipPath"] = "clipPathUnits transform",
        ["mask"] = Area + "maskUnits maskContentUnits",
        ["filter"] = Area + "filterUnits primitiveUnits color-interpolation-filters",
        ["feGaussianBlur"] = Effect + "stdDeviation",
        ["feOffset"] = Effect + "dx dy",
        ["feFlood"] = Effect + "flood-color flood-opacity",
        ["feColorMatrix"] = Effect + "type values",
        ["feComposite"] = Effect + "in2 operator k1 k2 k3 k4",
        ["feBlend"] = Effect + "in2 mode",
        ["feMorphology"] = Effect + "operator radius",
        ["feTurbulence"] = Effect + "type baseFrequency numOctaves seed",
        ["feDisplacementMap"] = Effect + "in2 scale xChannelSelector yChannelSelector",
        ["feMerge"] = Effect,
        ["feMergeNode"] = "in",
    }.ToDictionary(row => row.Key, row => row.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries));

    /// <summary>
    /// An element that is not listed, such as &lt;line&gt;, demands nothing.
    /// </summary>
    static readonly Dictionary<string, string[]> Demanded = new()
    {
        ["use"] = ["href"],
        ["rect"] = ["width", "height"],
        ["circle"] = ["r"],
        ["ellipse"] = ["rx", "ry"],
        ["polyline"] = ["points"],
        ["polygon"] = ["points"],
        ["path"] = ["d"],
    };

    /// <summary>
    /// \G ties a match to the end of the one before, so matching stops at the first thing that is
    /// no step instead of skipping it. ParseTransform notices this by the length read.
    /// </summary>
    static readonly Regex TransformStep = new(@"\G[\s,]*(\w+)\s*\(([^()]*)\)\s*");

    public static IEnumerable<string> Elements => Attributes.Keys;

    /// <summary>
    /// Null, and not an empty array, marks an unknown element; the expander tests for that.
    /// </summary>
    public static string[]? AttributesOf(string element) => Attributes.GetValueOrDefault(element);

    public static string[] DemandedOf(string element) => Demanded.GetValueOrDefault(element, []);

    /// <summary>
    /// Compares whole names, so &lt;stop&gt; with its stop-color does not count. An unknown element
    /// gives null, which is not equal to true.
    /// </summary>
    public static bool IsPainted(string element) => AttributesOf(element)?.Contains("fill") == true;

    /// <summary>Whether an element shows only where something refers to it.</summary>
    public static bool IsDefinition(string element) =>
        element is "linearGradient" or "radialGradient" or "pattern" or "clipPath" or "mask" or "filter";

    /// <summary>
    /// A shape falls to the last arm and may hold nothing. An &lt;svg&gt; counts as painted but is
    /// refused as a child, so it cannot be nested.
    /// </summary>
    public static bool MayHold(string parent, string child) => parent switch
    {
        "svg" or "g" or "pattern" or "clipPath" or "mask" => child != "svg" && IsPainted(child),
        "linearGradient" or "radialGradient" => child == "stop",
        "filter" => child.StartsWith("fe", StringComparison.Ordinal),
        "feMerge" => child == "feMergeNode",
        _ => false,
    };

    /// <summary>What was expected in place of a wrong value; null when it is right.</summary>
    public static string? Judge(string element, string attribute, string value)
    {
        // A percentage is allowed where the element is not painted: offset="50%" on a stop is
        // judged as 50. On a painted element the sign stays in the text that has to be a number.
        var number = SourceElement.ParseNumber(IsPainted(element) ? value : value.TrimEnd('%'));
        string? OneOf(params string[] words) => words.Contains(value) ? null : "one of " + string.Join(", ", words);

        // A comparison with null is false, so the range arms refuse text that is no number without
        // a test of their own. Points need at least two pairs: four numbers pass, three or five do
        // not. Attributes without an arm, such as fill and href, pass here and are examined by the
        // expander as it copies them.
        return attribute switch
        {
            "x" or "y" or "cx" or "cy" or "fx" or "fy" or "x1" or "y1" or "x2" or "y2" or "dx" or "dy" or "offset" or "stroke-dashoffset" =>
                number is null ? "a number" : null,
            "width" or "height" or "r" or "rx" or "ry" or "stroke-width" or "stroke-miterlimit" =>
                number >= 0 ? null : "a number of at least 0",
            "opacity" or "fill-opacity" or "stroke-opacity" or "stop-opacity" or "flood-opacity" =>
                number is >= 0 and <= 1 ? null : "a number from 0 to 1",
            "points" => SourceElement.ParseNumbers(value) is { Length: >= 4 } all && all.Length % 2 == 0 ? null : "pairs of numbers",
            "stroke-dasharray" or "stdDeviation" or "values" or "radius" or "baseFrequency" or "viewBox" =>
                value == "none" || SourceElement.ParseNumbers(value) is not null ? null : "numbers",
            "transform" or "gradientTransform" or "patternTransform" =>
                ParseTransform(value) is null ? "steps like translate(x,y) rotate(degrees) scale(factor)" : null,
            "d" => IsPath(value) ? null : "a path that starts with M and gives each command all its numbers",
            "stroke-linecap" => OneOf("butt", "round", "square"),
            "stroke-linejoin" => OneOf("miter", "round", "bevel"),
            "fill-rule" or "clip-rule" => OneOf("nonzero", "evenodd"),
            "spreadMethod" => OneOf("pad", "reflect", "repeat"),
            _ when attribute.EndsWith("Units", StringComparison.Ordinal) => OneOf("userSpaceOnUse", "objectBoundingBox"),
            _ => null,
        };
    }

    public static Matrix3x2? ParseTransform(string? text)
    {
        // Null or empty text gives the identity, while null as an answer means that the text could
        // not be read.
        var whole = Matrix3x2.Identity;
        var read = 0;
        foreach (Match match in TransformStep.Matches(text ??= ""))
        {
            // Name and count must both fit: scale takes one number or two, skewX exactly one.
            Matrix3x2? step = (match.Groups[1].Value, SourceElement.ParseNumbers(match.Groups[2].Value)) switch
            {
                ("translate", [var x]) => Matrix3x2.CreateTranslation(x, 0),
                ("translate", [var x, var y]) => Matrix3x2.CreateTranslation(x, y),
                ("scale", [var both]) => Matrix3x2.CreateScale(both),
                ("scale", [var x, var y]) => Matrix3x2.CreateScale(x, y),
                ("rotate", [var angle]) => Matrix3x2.CreateRotation(float.DegreesToRadians(angle)),
                ("rotate", [var angle, var x, var y]) => Matrix3x2.CreateRotation(float.DegreesToRadians(angle), new Vector2(x, y)),
                ("skewX", [var angle]) => Matrix3x2.CreateSkew(float.DegreesToRadians(angle), 0),
                ("skewY", [var angle]) => Matrix3x2.CreateSkew(0, float.DegreesToRadians(angle)),
                ("matrix", [var a, var b, var c, var d, var e, var f]) => new Matrix3x2(a, b, c, d, e, f),
                _ => null,
            };

            if (step is null)
                return null;

            // The new step goes to the left, where a row vector meets it first, because SVG
            // applies the rightmost step first. With "translate(10,0) scale(2)" the point (1,0)
            // becomes (2,0) and then (12,0).
            whole = step.Value * whole;
            read += match.Length;
        }

        // Of "scale(2) oops" 9 characters out of 13 are read, so the whole text is refused and not
        // just its tail.
        return read == text.Length ? whole : null;
    }

    /// <summary>
    /// Skia answers null for data that it cannot parse. The first letter is tested besides, and the
    /// parsed path is disposed of at once.
    /// </summary>
    static bool IsPath(string text)
    {
        using var path = SKPath.ParseSvgPathData(text);
        return path is not null && text.TrimStart() is ['M' or 'm', ..];
    }
}
