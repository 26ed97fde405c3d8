/*
 * Rewrites a drawing's XML as a new tree of plain SVG, leaving the source elements as they are.
 * Expand goes through them one by one: it makes the plain element, copies attributes, includes a
 * piece where one is placed, descends through AddChildren and adds blur or drop shadow last. A
 * Place is handed down by value, so what an element changes holds for its inside and not for its
 * siblings. Definitions and Groups are not emptied between calls, so a second drawing on the same
 * instance adds to the first. Mistakes in a drawing are reported to the job and the walk goes on.
 */
using System.Xml.Linq;
using SkiaSharp;
using static System.FormattableString;

namespace Nookery.ContentBuilder;

/// <summary>Turns a drawing as it was written into plain SVG: checks it, includes the pieces, works out colours and shorthands.</summary>
sealed class SvgExpander(ImportJob job, Func<string, SKColor?>? recolour = null)
{
    /// <summary>
    /// These are dealt with outside CopyAttribute, which would report them as unknown because
    /// SvgRules does not list them.
    /// </summary>
    static readonly string[] Shorthands = ["id", "colours", "hidden", "blur", "drop-shadow"];
    static readonly string[] GroupSettings = ["pivot", "box", "border", "density", "outline", "foot"];
    static readonly string[] PieceSettings = ["name", "x", "y", "scale", "flip", "rotate"];

    /// <summary>
    /// Elements being expanded at this moment, pieces and targets of references alike; meeting one
    /// again means a circle. An entry leaves when its expansion ends, so a piece or gradient may be
    /// used many times side by side.
    /// </summary>
    readonly HashSet<XElement> underWay = [];

    public SvgDefinitions Definitions { get; } = new();

    /// <summary>The named groups in painting order.</summary>
    public List<DrawingGroup> Groups { get; } = [];

    public XElement Expand(SvgFile file)
    {
        // Skip(1) passes over the first holder of an id, so three equal ids give two reports.
        foreach (var twin in file.Ids.SelectMany(sameId => sameId.Skip(1)).Where(twin => !IsInsideDifferentPiece(file, twin)))
            job.Report(file.ProblemAt(twin, $"the id \"{twin.Attribute("id")!.Value}\" is used twice"));

        // An empty prefix, unlike null, lets groups have names. The stroke width of 1 is the
        // default of SVG.
        var plain = Expand(file.Root, new Place(file, new Palette(), Matrix3x2.Identity, StrokeWidth: 1, Group: null, Prefix: ""));
        // The renaming waits until the walk is over, because the rules accept viewBox and size on
        // svg but not on g. They are then removed, as a group has no page.
        plain.Name = SvgDefinitions.Svg + "g";
        plain.Attributes().Where(IsOfPage).Remove();
        return plain;
    }

    /// <summary>Says something about the sheet that a drawing is on, and nothing about its paint.</summary>
    static bool IsOfPage(XAttribute attribute) => attribute.Name.LocalName is "viewBox" or "width" or "height" or "version";

    /// <summary>Two pieces of one library file may each have a "leg".</summary>
    static bool IsInsideDifferentPiece(SvgFile file, XElement twin) =>
        IsLibrary(file) && twin.Parent != file.Root && file.Ids[twin.Attribute("id")!.Value].Count(other => Top(other) == Top(twin)) == 1;

    static bool IsLibrary(SvgFile file) => file.Path.StartsWith(Library.Folder + "/", StringComparison.Ordinal);

    /// <summary>
    /// The ancestor directly under the root, or the element itself if it stands there; null for the
    /// root. With a "leg" under "chair" and another under "table" the tops differ, so the two ids
    /// do not clash in a library file.
    /// </summary>
    static XElement? Top(XElement element) => element.AncestorsAndSelf().FirstOrDefault(above => above.Parent is { Parent: null });

    XElement Expand(XElement source, Place place)
    {
        var name = source.Name.LocalName;
        // A piece and a shadow are not SVG and get a plain name here. The rules are asked about
        // that name, so a shadow may bear what an ellipse may.
        var plain = SvgDefinitions.Make(name switch { "piece" => "g", "shadow" => "ellipse", _ => name });
        var piece = name == "piece" ? FindPiece(source, place) : null;

        // Comes before attributes are read, so an element's own fill can use the colours that it
        // declares itself.
        place = place with { Palette = WithColours(source, place, place.Palette) };
        if (name == "shadow")
        {
            // Sets fill, stroke and opacity before the copying below, so that a stroke or opacity
            // written in the drawing replaces them.
            StartShadow(source, plain, place);
            plain.AddAnnotation(new Drawing.ShadowMark());
        }

        foreach (var attribute in source.Attributes().Where(attribute => !IsTakenElsewhere(attribute, piece)))
            CopyAttribute(attribute, plain, place);

        // Looks at the source and not at plain, so an attribute that was written but refused is
        // not reported as missing too.
        foreach (var missing in SvgRules.DemandedOf(plain.Name.LocalName).Except(source.Attributes().Select(given => given.Name.LocalName)))
            Report(place, source, $"<{name}> needs \"{missing}\"");

        // SVG applies the rightmost step first, so the placing acts before a transform written on
        // the piece.
        if (name == "piece")
            plain.SetAttributeValue("transform", $"{plain.Attribute("transform")?.Value} {Placing(source, place)}".Trim());

        // Reads the transform and stroke width from plain, so it must follow the copying and the
        // placing.
        place = Enter(source, plain, place, piece);
        if (piece is not null)
            plain.Add(Include(piece, source, place));

        // A piece's content is in plain by now, so children written inside <piece> are painted
        // over it. Softness comes after the children because it measures them.
        AddChildren(source, plain, place);
        AddSoftness(source, plain, place);
        return plain;
    }

    /// <summary>Moves the place inside an element, and notes the element if it is a named group.</summary>
    Place Enter(XElement source, XElement plain, Place place, Piece? piece)
    {
        var settings = new SourceElement(job, place.File.Path, source);
        if (settings.Flag("hidden"))
            plain.AddAnnotation(Drawing.Hidden);

        // A row vector meets the left matrix first, so a point goes through this element's
        // transform and then through those around it. Stroke width and density stay as inherited
        // where the element gives none.
        place = place with
        {
            ToDrawing = (SvgRules.ParseTransform(plain.Attribute("transform")?.Value) ?? Matrix3x2.Identity) * place.ToDrawing,
            StrokeWidth = SourceElement.ParseNumber(plain.Attribute("stroke-width")?.Value ?? "") ?? place.StrokeWidth,
            Density = settings.Number("density", place.Density, min: 0.1f, max: 8),
        };

        // A piece without an id makes the prefix null for its inside, so nothing below it is noted
        // as a group. Refer does the same for what it expands.
        if (source.Name.LocalName is not ("g" or "piece") || settings.OptionalText("id") is not { } id || place.Prefix is null)
            return piece is null ? place : place with { Prefix = null };

        // The count before adding is the group's place in painting order, and a parent is noted
        // before its children. Inside a piece with the id "chair" a group "leg" is called
        // "chair/leg".
        var group = new DrawingGroup(place.Prefix + id, Groups.Count, place.Group, settings, plain, place.ToDrawing, place.Density);
        Groups.Add(group);

        // An ordinary group does not lengthen the prefix: a "wheel" within the "leg" of "chair" is
        // "chair/wheel". A top element of a library file does lengthen it, as a placed piece does.
        var namesItsParts = piece is not null || (IsLibrary(place.File) && source.Parent == place.File.Root);
        return place with { Group = group, Prefix = namesItsParts ? group.Name + "/" : place.Prefix };
    }

    void AddChildren(XElement source, XElement plain, Place place)
    {
        if (source.Nodes().OfType<XText>().FirstOrDefault(text => !string.IsNullOrWhiteSpace(text.Value)) is { } stray)
            Report(place, stray, $"stray text \"{stray.Value.Trim()}\" in <{source.Name.LocalName}>");

        // Definitions are passed over in silence, since they reach the output through Refer when
        // something names them.
        foreach (var child in source.Elements())
        {
            var name = child.Name.LocalName;
            if (name is "defs" or "title" or "desc" || SvgRules.IsDefinition(name))
                continue;

            var plainName = name is "piece" or "shadow" ? "g" : name;
            if (SvgRules.AttributesOf(plainName) is null)
                Report(place, child, $"unknown element <{name}>: expected one of piece, shadow, {string.Join(", ", SvgRules.Elements)}");
            else if (!SvgRules.MayHold(plain.Name.LocalName, plainName))
                Report(place, child, $"<{name}> does not belong in <{source.Name.LocalName}>");
            else
                plain.Add(Expand(child, place));
        }
    }

    /// <summary>
    /// Tells which attributes CopyAttribute must not be given. For &lt;piece&gt; these include the
    /// colours that the piece declares, which Include reads through Chosen. If the piece was not
    /// found nothing is copied, so one wrong name does not bring a further report for each colour
    /// beside it.
    /// </summary>
    static bool IsTakenElsewhere(XAttribute attribute, Piece? piece)
    {
        var name = attribute.Name.LocalName;
        var element = attribute.Parent!.Name.LocalName;

        return attribute.IsNamespaceDeclaration || Shorthands.Contains(name) || name.StartsWith("data-", StringComparison.Ordinal)
            || (element is "g" or "piece" or "svg" && GroupSettings.Contains(name))
            || (element == "shadow" && name == "fill")
            || (element == "piece" && (piece is null || PieceSettings.Contains(name) || ColourNames(piece).Contains(name)));
    }

    void CopyAttribute(XAttribute attribute, XElement plain, Place place)
    {
        var (element, name, value) = (plain.Name.LocalName, attribute.Name.LocalName, attribute.Value.Trim());
        var known = SvgRules.AttributesOf(element)!;
        if (!known.Contains(name))
        {
            // FindPiece does not fail here, because IsTakenElsewhere holds back the attributes of
            // a piece that was not found.
            var source = attribute.Parent!;
            var piece = source.Name.LocalName == "piece" ? FindPiece(source, place) : null;
            var expected = piece is null ? known : [.. ColourNames(piece), .. PieceSettings];
            Report(place, attribute,
                $"<{source.Name.LocalName}> has no attribute \"{name}\": expected one of {string.Join(", ", expected)}");
        }
        else if (SvgRules.Judge(element, name, value) is { } expected)
        {
            Wrong(place, attribute, expected);
        }
        else
        {
            // A null value leaves the attribute out, which is how a Link or Refer that has already
            // reported a mistake ends. The arm for "none" must stand first, or the word would be
            // read as a colour or a link. A <use> may name whatever a group may hold, a gradient
            // just another gradient.
            plain.SetAttributeValue(name, name switch
            {
                "fill" or "stroke" or "clip-path" or "mask" or "filter" when value == "none" => value,
                "fill" or "stroke" => Paint(attribute, place),
                "stop-color" or "flood-color" => SvgDefinitions.Hex(Colour(attribute, value, place, place.Palette)),
                "clip-path" => Link(attribute, place, "clipPath"),
                "mask" or "filter" => Link(attribute, place, name),
                "href" => Refer(attribute, value, place,
                    kind => element == "use" ? SvgRules.MayHold("g", kind) : kind.EndsWith("Gradient")),
                _ => value,
            });
        }
    }

    string? Paint(XAttribute attribute, Place place)
    {
        // Splits "down(#fff,#000)" into "down" and "#fff,#000". Text without brackets, or with a
        // second opening bracket, is read as a colour.
        if (attribute.Value.Trim().Split('(') is not [var kind, [.. var inside, ')']])
            return SvgDefinitions.Hex(Colour(attribute, attribute.Value, place, place.Palette));

        if (kind == "url")
            return Link(attribute, place, "linearGradient", "radialGradient", "pattern");

        // Empty brackets still give one part, so Gradient gets at least one colour.
        var parts = inside.Split([',', ' '], StringSplitOptions.RemoveEmptyEntries).DefaultIfEmpty("");
        return Definitions.Gradient(kind, [.. parts.Select(part => Colour(attribute, part, place, place.Palette))])
            ?? Wrong(place, attribute, "a colour, none, down(…), across(…), ball(…), glow(…) or url(#id)");
    }

    SKColor Colour(XAttribute attribute, string text, Place place, Palette palette)
    {
        var colour = palette.Read(text);
        if (colour is null)
            Wrong(place, attribute, palette.Expected);

        // Magenta follows a report, so callers have a colour to go on with and need no case for
        // null.
        return colour ?? SKColors.Magenta;
    }

    string? Link(XAttribute attribute, Place place, params string[] kinds)
    {
        // The slice keeps the "#": url(#sun) gives "#sun", the same form as a plain href, which
        // Refer expects.
        if (attribute.Value.Trim() is not ['u', 'r', 'l', '(', .. var id, ')'])
            return Wrong(place, attribute, "url(#id)");

        return Refer(attribute, id, place, kinds.Contains) is { } found ? $"url({found})" : null;
    }

    /// <summary>Expands what a reference names in the colours of the reference, so one gradient serves every recolouring.</summary>
    string? Refer(XAttribute attribute, string id, Place place, Func<string, bool> fits)
    {
        // An id without "#" finds nothing. Where pieces of one file share an id, the one under the
        // same top element as the attribute wins; otherwise the first in the file is taken.
        var candidates = id is ['#', .. var name] ? place.File.Ids[name] : [];
        var target = candidates.FirstOrDefault(candidate => Top(candidate) == Top(attribute.Parent!)) ?? candidates.FirstOrDefault();
        if (target is null)
            return Wrong(place, attribute, "the #id of something in this file");

        if (!fits(target.Name.LocalName is "piece" or "shadow" ? "g" : target.Name.LocalName))
            return Wrong(place, attribute, $"something other than a <{target.Name.LocalName}>");

        // A pattern that holds a shape filled with that same pattern would otherwise be expanded
        // without end.
        if (!underWay.Add(target))
            return Wrong(place, attribute, "something that does not lead back here");

        // Hidden elements within the definition are dropped before it is added; the target itself
        // stays, as Descendants leaves it out.
        var definition = Expand(target, place with { Prefix = null });
        underWay.Remove(target);
        definition.Descendants().Where(Drawing.IsHidden).Remove();
        return Definitions.Add(definition);
    }

    /// <summary>The palette inside an element. A chosen colour wins, and later defaults derive from it.</summary>
    Palette WithColours(XElement source, Place place, Palette outer, Func<string, SKColor?>? chosen = null)
    {
        if (source.Attribute("colours") is not { } attribute)
            return outer;

        var palette = new Palette(outer);
        foreach (var pair in Pairs(attribute))
        {
            // Recolour beats a colour chosen where the piece is placed, and that beats the written
            // default. The default is read with the palette being filled, so a pair can build on
            // those before it but not on those after. When a colour was chosen the default is
            // neither read nor judged.
            if (pair is [var name, var text])
                palette.Set(name, recolour?.Invoke(name) ?? chosen?.Invoke(name) ?? Colour(attribute, text, place, palette));
            else
                Wrong(place, attribute, "pairs like wood:#B57447");
        }

        return palette;
    }

    /// <summary>
    /// "wood:#B57447 edge:#000" gives two arrays of two, and a missing attribute gives none. A pair
    /// with no colon or with two has another length, which WithColours reports.
    /// </summary>
    static IEnumerable<string[]> Pairs(XAttribute? colours) =>
        (colours?.Value ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(pair => pair.Split(':'));

    /// <summary>
    /// Takes the names from the piece and from the root of its file, because Include builds its
    /// palettes from both.
    /// </summary>
    static IEnumerable<string> ColourNames(Piece piece) =>
        Pairs(piece.Element.Attribute("colours")).Concat(Pairs(piece.File.Root.Attribute("colours"))).Select(pair => pair[0]);

    Piece? FindPiece(XElement source, Place place)
    {
        var name = source.Attribute("name")?.Value ?? "";
        var piece = job.FindPiece(name);
        if (piece is null)
            Report(place, source, $"the library has no piece \"{name}\"");

        return piece;
    }

    /// <summary>
    /// For x=10, y=5, scale=2 and flip the result is "translate(10,5) rotate(0) scale(-2,2)".
    /// Include moves the foot to the origin, which scaling, mirroring and turning leave in place,
    /// so the foot lands on (10,5). Invariant keeps decimal commas out of the SVG.
    /// </summary>
    string Placing(XElement source, Place place)
    {
        var settings = new SourceElement(job, place.File.Path, source);
        var scale = settings.Value<Vector2>("scale", Vector2.One, "one number or two", text => SourceElement.ParseNumbers(text) switch
        {
            [var both] => new Vector2(both),
            [var wide, var high] => new Vector2(wide, high),
            _ => null,
        });

        var (x, y, angle) = (settings.Number("x", 0), settings.Number("y", 0), settings.Number("rotate", 0));
        return Invariant($"translate({x},{y}) rotate({angle}) scale({(settings.Flag("flip") ? -scale.X : scale.X)},{scale.Y})");
    }

    /// <summary>
    /// Gives the piece's content as a group, or null after reporting a piece that contains itself;
    /// adding null to an element adds nothing.
    /// </summary>
    XElement? Include(Piece piece, XElement source, Place place)
    {
        if (!underWay.Add(piece.Element))
        {
            Report(place, source, $"the piece \"{piece.Name}\" includes itself");
            return null;
        }

        // Reads a colour given on <piece> with the palette of the place where it stands. The piece
        // starts from a fresh palette below, so colours from around it enter through these
        // attributes.
        SKColor? Chosen(string name) => source.Attribute(name) is { } given ? Colour(given, given.Value, place, place.Palette) : null;

        // ToDrawing gets the same shift by the foot as the transform set on plain below; the two
        // must stay equal, or groups would be noted in the wrong position. The piece's palette
        // lies on top of its file's, and Chosen can override both.
        var foot = new SourceElement(job, piece.File.Path, piece.Element).Vector2("foot", Vector2.Zero);
        var inside = place with { File = piece.File, ToDrawing = Matrix3x2.CreateTranslation(-foot) * place.ToDrawing };
        var ofFile = WithColours(piece.File.Root, inside, new Palette(), Chosen);
        inside = inside with { Palette = WithColours(piece.Element, inside, ofFile, Chosen) };

        var plain = SvgDefinitions.Make("g");
        foreach (var attribute in piece.Element.Attributes().Where(attribute => !IsTakenElsewhere(attribute, null) && !IsOfPage(attribute)))
            CopyAttribute(attribute, plain, inside);

        plain.SetAttributeValue("transform", Invariant($"translate({-foot.X},{-foot.Y})"));
        AddChildren(piece.Element, plain, inside);
        AddSoftness(piece.Element, plain, inside);
        underWay.Remove(piece.Element);
        return plain;
    }

    void StartShadow(XElement source, XElement plain, Place place)
    {
        var colour = source.Attribute("fill") is { } fill ? Colour(fill, fill.Value, place, place.Palette) : SvgDefinitions.ShadowColour;
        plain.SetAttributeValue("fill", Definitions.Gradient("glow", [colour]));
        plain.SetAttributeValue("stroke", "none");
        plain.SetAttributeValue("opacity", 0.35f);
    }

    void AddSoftness(XElement source, XElement plain, Place place)
    {
        foreach (var attribute in source.Attributes().Where(attribute => attribute.Name.LocalName is "blur" or "drop-shadow"))
        {
            if (plain.Attribute("filter") is not null)
                Report(place, attribute, "an element takes only one of blur, drop-shadow and filter: wrap it in a group");

            // Three numbers such as "2 3 4" give the offset (2,3), a blur of 4 and the opacity
            // 0.3; a fourth number replaces that opacity. A negative blur or a wrong count gives
            // null, and with it no filter.
            var painted = SvgBounds.Inside(plain, Definitions, place.StrokeWidth) ?? SKRect.Empty;
            plain.SetAttributeValue("filter", (attribute.Name.LocalName, SourceElement.ParseNumbers(attribute.Value)) switch
            {
                ("blur", [>= 0 and var radius]) => Definitions.Blur(painted, radius),
                ("blur", _) => Wrong(place, attribute, "a number of at least 0"),
                (_, [var x, var y, >= 0 and var radius]) => Definitions.DropShadow(painted, new Vector2(x, y), radius, 0.3f),
                (_, [var x, var y, >= 0 and var radius, var opacity]) =>
                    Definitions.DropShadow(painted, new Vector2(x, y), radius, opacity),
                _ => Wrong(place, attribute, "x, y, blur and perhaps an opacity"),
            });
        }
    }

    void Report(Place place, XObject at, string message) => job.Report(place.File.ProblemAt(at, message));

    /// <summary>
    /// Returns null so that a caller can report and give up in one expression.
    /// </summary>
    string? Wrong(Place place, XAttribute attribute, string expected)
    {
        var value = attribute.Value.Length > 60 ? attribute.Value[..60] + "…" : attribute.Value;
        Report(place, attribute, $"{attribute.Name.LocalName}=\"{value}\": expected {expected}");
        return null;
    }

    /// <summary>What holds at one place of the tree. Without a prefix, groups here have no names that the drawing knows.</summary>
    readonly record struct Place(
        SvgFile File, Palette Palette, Matrix3x2 ToDrawing, float StrokeWidth, DrawingGroup? Group, string? Prefix, float Density = 1);
}
