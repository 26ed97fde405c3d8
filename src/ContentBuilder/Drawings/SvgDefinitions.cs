/*
 * Builds gradients and filters as SVG elements, stores each distinct one once, and hands back the
 * reference to write into an attribute. Gradient, Blur and DropShadow assemble an element with
 * Make and pass it to Add, which compares by text, so an element must be complete before it is
 * added. Find resolves such references, and UsedBy follows them to gather what a tree needs.
 */
using System.Xml.Linq;
using SkiaSharp;

namespace Nookery.ContentBuilder;

/// <summary>The gradients, filters, clips and used shapes of one plain drawing, under ids that cannot clash.</summary>
sealed class SvgDefinitions
{
    public static readonly XNamespace Svg = "http://www.w3.org/2000/svg";

    /// <summary>A warm brown: black shadows look dirty on these palettes.</summary>
    public static readonly SKColor ShadowColour = new(0x4A, 0x2B, 0x1C);

    /// <summary>
    /// Keys keep the leading "#", as references do; the "id" attribute has none.
    /// </summary>
    readonly Dictionary<string, XElement> byId = [];
    readonly Dictionary<string, string> idsByText = [];

    public static string Hex(SKColor colour) =>
        $"#{colour.Red:X2}{colour.Green:X2}{colour.Blue:X2}" + (colour.Alpha == 255 ? "" : $"{colour.Alpha:X2}");

    /// <summary>Keeps a definition, or finds its twin, and gives its "#id".</summary>
    public string Add(XElement definition)
    {
        // The text is taken before the new id is set, or equal definitions would never match.
        var text = definition.ToString(SaveOptions.DisableFormatting);
        if (!idsByText.TryGetValue(text, out var id))
        {
            // Entries are only ever added, so the count gives a fresh number: "#_0", then "#_1". A
            // twin is not stored and gets no id.
            idsByText[text] = id = $"#_{byId.Count}";
            definition.SetAttributeValue("id", id[1..]);
            byId[id] = definition;
        }

        return id;
    }

    /// <summary>What an attribute's "#id" or "url(#id)" refers to.</summary>
    public XElement? Find(string? value) =>
        value is null ? null : byId.GetValueOrDefault(value is ['u', 'r', 'l', '(', .. var id, ')'] ? id : value);

    /// <summary>All that a tree refers to, directly or not.</summary>
    public List<XElement> UsedBy(XElement tree)
    {
        List<XElement> reached = [tree];
        HashSet<XElement> seen = [];
        // The list grows while it is walked, which reaches indirect references; seen lets each
        // definition in once, so circles end.
        for (var i = 0; i < reached.Count; i++)
            reached.AddRange(reached[i].DescendantsAndSelf().Attributes().Select(a => Find(a.Value)).OfType<XElement>().Where(seen.Add));

        return reached[1..];
    }

    /// <summary>The paint for down(…), across(…), ball(…) or glow(…); null for any other word.</summary>
    public string? Gradient(string kind, SKColor[] colours)
    {
        // A single colour is spread into tones, but a glow replaces them with fades of the first
        // colour given. An empty array throws at colours[0].
        if (colours is [var only])
            colours = Array.ConvertAll<int, SKColor>(kind == "ball" ? [35, 0, -18] : [14, -10], tone => Palette.Tone(only, tone));
        else
            only = colours[0];

        // A bell curve: a straight fade shows its rim.
        if (kind == "glow")
            colours = [.. new[] { 1, 0.95f, 0.8f, 0.52f, 0.18f, 0 }.Select(share => only.WithAlpha((byte)(only.Alpha * share)))];

        var gradient = kind switch
        {
            "down" => Make("linearGradient", ("x1", 0), ("y1", 0), ("x2", 0), ("y2", 1)),
            "across" => Make("linearGradient", ("x1", 0), ("y1", 0), ("x2", 1), ("y2", 0)),
            "ball" => Make("radialGradient", ("cx", 0.38f), ("cy", 0.3f), ("r", 0.8f)),
            "glow" => Make("radialGradient", ("cx", 0.5f), ("cy", 0.5f), ("r", 0.5f)),
            _ => null,
        };

        // There are at least two colours by now, so the division is sound: three give offsets 0,
        // 0.5 and 1. Alpha goes into the opacity, leaving the stop colour opaque.
        gradient?.Add(colours.Select((colour, i) => Make("stop",
            ("offset", i / (colours.Length - 1f)), ("stop-color", Hex(colour.WithAlpha(255))), ("stop-opacity", colour.Alpha / 255f))));
        return gradient is null ? null : $"url({Add(gradient)})";
    }

    /// <summary>
    /// A Gaussian blur has all but faded at three deviations; a tighter area would cut it off
    /// visibly. Radius 2 adds 6 on each side.
    /// </summary>
    public string Blur(SKRect painted, float radius) =>
        Filter(SKRect.Inflate(painted, 3 * radius, 3 * radius), Make("feGaussianBlur", ("stdDeviation", radius)));

    public string DropShadow(SKRect painted, Vector2 offset, float radius, float opacity)
    {
        // Later nodes paint over earlier ones, so the shadow must come first.
        var merge = Make("feMerge");
        merge.Add(Make("feMergeNode", ("in", "shadow")), Make("feMergeNode", ("in", "SourceGraphic")));

        // The steps feed each other in order: the flood is the composite's unnamed input and
        // survives only where the blurred, shifted shape is.
        return Filter(
            SKRect.Inflate(painted, 3 * radius + Math.Abs(offset.X), 3 * radius + Math.Abs(offset.Y)),
            Make("feGaussianBlur", ("in", "SourceGraphic"), ("stdDeviation", radius)),
            Make("feOffset", ("dx", offset.X), ("dy", offset.Y), ("result", "shape")),
            Make("feFlood", ("flood-color", Hex(ShadowColour)), ("flood-opacity", opacity)),
            Make("feComposite", ("in2", "shape"), ("operator", "in"), ("result", "shadow")),
            merge);
    }

    /// <summary>
    /// XAttribute writes numbers independently of the machine's culture, so decimals keep their
    /// point.
    /// </summary>
    public static XElement Make(string name, params (string Name, object Value)[] attributes) =>
        new(Svg + name, attributes.Select(attribute => new XAttribute(attribute.Name, attribute.Value)));

    string Filter(SKRect area, params XElement[] steps)
    {
        // The area must be in the coordinates of the element that carries the filter; SvgBounds
        // reads it back from these attributes. SVG filters otherwise compute in linear RGB, which
        // would change the blended colours.
        var filter = Make("filter", ("filterUnits", "userSpaceOnUse"), ("color-interpolation-filters", "sRGB"),
            ("x", area.Left), ("y", area.Top), ("width", area.Width), ("height", area.Height));
        filter.Add(steps);
        return $"url({Add(filter)})";
    }
}
