/*
 * Reads a tree of shape elements into a tree of SolidParts. ReadElement is the centre of the
 * recursion: Enter applies an element's transform and colours, Name opens a part for its id, and
 * then the element either adds a surface to the current part or reads children under a changed
 * Place. Place is immutable, so what an element sets reaches its descendants but not its siblings.
 * Faults are mostly reported on the element while reading goes on, with white in place of a
 * missing colour. The shape count, the library and the set of open pieces belong to the reader and
 * outlast a single call.
 */
using SkiaSharp;

namespace Nookery.ContentBuilder;

/// <summary>Walks a list of shapes and gathers the triangles of each named part.</summary>
sealed class ShapeReader(ImportJob job)
{
    public const string LibraryFolder = "library/solids";

    /// <summary>
    /// Sizes and scales below this are turned down, as a 0 would flatten a shape.
    /// </summary>
    const float Least = 0.001f;
    const int MostShapes = 20_000;

    static readonly string[] Elements = ["box", "cylinder", "ball", "turned", "extrude", "group", "repeat", "mirror", "piece"];

    /// <summary>
    /// The pieces being read at this moment, from the outermost to the innermost; meeting one of
    /// them again means that it includes itself.
    /// </summary>
    readonly HashSet<SourceElement> openPieces = [];
    /// <summary>
    /// Null until the first &lt;piece&gt; asks for it.
    /// </summary>
    Dictionary<string, SourceElement>? library;
    int shapes;

    /// <summary>All that an element inherits from those around it.</summary>
    /// <param name="Copy">Which round of the innermost repetition this is; it picks from lists of colours.</param>
    /// <param name="Suffix">What repetitions add to a name; null inside a piece without one, whose named groups stay plain groups.</param>
    sealed record Place(SolidPart Part, Matrix4x4 Matrix, Palette Colours, SKColor? Fill, int Copy, string? Suffix);

    public SolidPart Read(SourceElement list)
    {
        var root = new SolidPart("", list, null);
        ReadChildren(list, Enter(list, new Place(root, Matrix4x4.Identity, new(), null, 0, "")));
        return root;
    }

    /// <summary>Reads a piece of the library by itself, as an item, so that its faults show before a room uses it.</summary>
    public void CheckPiece(SourceElement piece)
    {
        piece.Text("id");
        ReadElement(piece, new Place(new SolidPart("", piece, null), Matrix4x4.Identity, new(), null, 0, ""));
    }

    void ReadChildren(SourceElement element, Place place)
    {
        foreach (var child in element.Children(Elements))
            ReadElement(child, place);
    }

    void ReadElement(SourceElement element, Place outer)
    {
        // Each visit counts, groups and repetitions included. A repeat of 200 around a repeat of
        // 200 boxes would come to 1 + 200 + 40,000, so it is stopped on the way rather than read
        // to its end.
        if (++shapes > MostShapes)
            throw job.Stop(1, $"the list holds more than {MostShapes} shapes: repeat less");

        // Remembered so that a part left empty by a fault already reported inside it is not
        // reported again as holding no shape.
        var problems = job.Problems.Count;
        var place = Enter(element, outer);
        var id = element.OptionalText("id");
        // The outer suffix decides: it is null inside a piece included without a name, and there
        // an id opens no named part.
        var isNamed = id is not null && outer.Suffix is not null;
        if (id is not null)
            place = Name(element, id, place, isNamed);

        switch (element.Name)
        {
            case "group":
                ReadChildren(element, place);
                break;
            case "repeat":
                Repeat(element, place);
                break;
            case "mirror":
                Mirror(element, place);
                break;
            case "piece":
                // Without a name of its own, the piece passes on a null suffix, so ids inside it
                // cannot clash when it is included several times. The outer place goes along
                // because the colours given on this element are read in the surroundings' palette.
                Include(element, isNamed ? place : place with { Suffix = null }, outer);
                break;
            default:
                AddShape(element, place);
                break;
        }

        // Both checks need the children, so they come after the switch: only now is it known
        // whether the part is empty and where the centre of its bounds lies.
        if (isNamed && job.Problems.Count == problems && place.Part.WithBones().All(part => part.Indices.Count == 0))
            element.Report($"\"{id}\" holds no shape");
        else if (isNamed && place.Part.IsItem && !element.Has("pivot"))
            place.Part.Pivot = place.Part.Bounds.Center;
    }

    static Place Enter(SourceElement element, Place outer, Func<string, SKColor?>? changed = null)
    {
        var scale = element.Value("scale", Vector3.One, "one or three numbers above 0", ParseSize);
        // The leftmost matrix acts first: a point is scaled, turned, moved, and then placed by the
        // surroundings. With scale 2 and at 3 0 0, the point 1 0 0 lands at 5 0 0.
        var place = outer with
        {
            Matrix = Matrix4x4.CreateScale(scale) * Rotation(element, "rotate") * Translation(element, "at") * outer.Matrix,
            Colours = WithColours(element, outer.Colours, changed),
        };

        // The fill is picked from the new place, so it can use colours that the same element
        // defines.
        return element.Has("fill") ? place with { Fill = Pick(element, "fill", place) } : place;
    }

    static Place Name(SourceElement element, string id, Place place, bool isNamed)
    {
        var matrix = place.Matrix;
        // The matrix already holds the element's own transform, so the pivot is given in the
        // element's own axes and defaults to its origin. In the second round of a repetition,
        // "leg" becomes "leg_2".
        var part = new SolidPart(id + place.Suffix, element, place.Part)
        {
            Pivot = Vector3.Transform(element.Vector3("pivot", Vector3.Zero), matrix),
            IsHidden = element.Flag("hidden"),
            Bend = element.Number("bend", 0, min: 0),
        };
        // An unnamed element opens a part only when hidden. That part is not added to the
        // children, which keeps its shapes out of the visible part around it.
        if (!isNamed)
            return part.IsHidden ? place with { Part = part } : place;

        if (id.Length == 0 || !id.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '_' or '-'))
            element.Report($"id=\"{id}\": expected letters, digits, \"_\" and \"-\"");
        if (place.Part.Children.Exists(other => other.Name == part.Name))
            element.Report($"the id \"{part.Name}\" is used twice");

        if (!part.IsItem)
        {
            // CreateWorld normalises the axes and rebuilds x from y and z, so neither scale nor
            // mirroring gets into the rotation: a matrix flipped on x still gives a proper turn.
            var axes = Matrix4x4.CreateWorld(Vector3.Zero, -matrix.Z.AsVector3(), matrix.Y.AsVector3());
            part.Rotation = Quaternion.CreateFromRotationMatrix(axes);
        }

        place.Part.Children.Add(part);
        // The suffix starts afresh, since names need to differ only among siblings: "leg_1" and
        // "leg_2" may each hold a "foot".
        return place with { Part = part, Suffix = "" };
    }

    void Repeat(SourceElement element, Place place)
    {
        var count = element.Whole("count", min: 1, max: 200);
        var step = Rotation(element, "spin") * Translation(element, "step");
        for (var copy = 0; copy < count; copy++)
        {
            ReadChildren(element, Numbered(place, copy));
            // The step is put in front, so each copy moves in the axes of the one before and the
            // spins add up; the first copy stays in place. A spin of 90 with step 1 0 0 puts four
            // copies at the corners of a unit square.
            place = place with { Matrix = step * place.Matrix };
        }
    }

    void Mirror(SourceElement element, Place place)
    {
        var axes = element.Words("axes");
        if (axes.Length == 0 || axes.Any(axis => axis is not ("x" or "y" or "z")) || axes.Distinct().Count() < axes.Length)
        {
            element.Refuse("<mirror> needs \"axes\": expected some of x, y and z");
            return;
        }

        // There is one copy for each combination of flips, 2 to the number of axes, and bit i of
        // the copy flips axis i. For "x z", copy 0 is unflipped, copy 1 flips x, copy 2 flips z
        // and copy 3 both.
        for (var copy = 0; copy < 1 << axes.Length; copy++)
        {
            var flip = Vector3.One;
            for (var i = 0; i < axes.Length; i++)
                flip[axes[i][0] - 'x'] = (copy >> i & 1) == 0 ? 1 : -1;

            // The flip acts before the matrix, so the copies mirror about the element's own
            // origin, not the room's.
            ReadChildren(element, Numbered(place, copy) with { Matrix = Matrix4x4.CreateScale(flip) * place.Matrix });
        }
    }

    /// <summary>
    /// Copies count from 0 but names from 1. Nested repetitions chain their numbers, as in "_2_1",
    /// while Copy keeps the innermost round only.
    /// </summary>
    static Place Numbered(Place place, int copy) =>
        place with { Copy = copy, Suffix = place.Suffix is null ? null : $"{place.Suffix}_{copy + 1}" };

    void Include(SourceElement element, Place place, Place outer)
    {
        library ??= ReadLibrary();
        var name = element.Text("name");
        if (!library.TryGetValue(name, out var piece))
        {
            element.Refuse($"there is no piece \"{name}\" in {LibraryFolder}: expected one of {string.Join(", ", library.Keys.Order())}");
            return;
        }

        if (!openPieces.Add(piece))
        {
            element.Refuse($"the piece \"{name}\" includes itself");
            return;
        }

        // The piece starts with an empty palette, so the room's colour names do not reach into it,
        // though an inherited fill does. A colour that the piece defines can be replaced by an
        // attribute of that name: wood="#804000" on the <piece> overrules its own wood.
        var inner = place with { Colours = new(), Copy = 0 };
        ReadChildren(piece, Enter(piece, inner, colour => element.Has(colour) ? Pick(element, colour, outer) : null));
        // Closed again, so that the same piece may be included once more beside this one.
        openPieces.Remove(piece);
    }

    Dictionary<string, SourceElement> ReadLibrary()
    {
        var pieces = new Dictionary<string, SourceElement>();
        foreach (var file in job.List(LibraryFolder, ".xml"))
        {
            // What nobody reads in a library file is judged when that file is imported.
            foreach (var piece in new SourceElement(job, file, job.ReadRawXml(file)).Children("group"))
            {
                // The first piece with an id is kept; a later one is reported and left out.
                if (!pieces.TryAdd(piece.Text("id"), piece))
                    piece.Report($"the piece \"{piece.Text("id")}\" is also in {pieces[piece.Text("id")].File}");
            }
        }

        return pieces;
    }

    static void AddShape(SourceElement element, Place place)
    {
        if (place.Fill is null)
            element.Report($"<{element.Name}> needs \"fill\", here or on a group around it: expected a colour");

        var matrix = place.Matrix;
        var round = element.Name == "ball" ? 0 : element.Number("round", 0.02f, min: 0);
        Surface? surface;
        switch (element.Name)
        {
            case "box":
                surface = Surface.Box(Size(element), round);
                break;
            case "ball":
                var size = Size(element);
                surface = Surface.Ball(MathF.Max(size.X, MathF.Max(size.Y, size.Z)));
                // The three sizes reach the ball through the matrix, ahead of the element's own
                // transform; Ball itself is told only the largest.
                matrix = Matrix4x4.CreateScale(size) * matrix;
                break;
            case "cylinder":
                var (width, height) = element.Value<(float, float)>("size", null, "a diameter and a height above 0",
                    text => SourceElement.ParseNumbers(text) is [>= Least and var w, >= Least and var h] ? (w, h) : null, (1, 1));
                // Like the width, "top" is a diameter and is halved. It defaults to the width,
                // which gives straight sides, and may be 0.
                surface = Surface.Cylinder(width / 2, element.Number("top", width, min: 0) / 2, height, round);
                break;
            case "turned":
                surface = Line(element, "profile") is { } profile ? Surface.Turned(profile, round) : null;
                break;
            default:
                var depth = element.Number("depth", min: Least);
                surface = Line(element, "outline") is { } outline ? Surface.Extruded(outline, depth, round) : null;
                break;
        }

        // A null surface comes from a line that Line has already reported.
        if (surface is not null)
            place.Part.Add(surface, matrix, place.Fill ?? SKColors.White);
    }

    static List<Vector2>? Line(SourceElement element, string name)
    {
        var numbers = element.Numbers(name);
        // With an odd count the last chunk holds one number, and pair[^1] reads it twice instead
        // of failing; the check below then reports the count.
        var points = numbers.Chunk(2).Select(pair => new Vector2(pair[0], pair[^1])).ToList();
        var isProfile = name == "profile";
        // An outline may repeat its first point to close itself. The repeat is dropped, because
        // the line is closed anyway.
        if (!isProfile && points.Count > 1 && points[0] == points[^1])
            points.RemoveAt(points.Count - 1);

        var least = isProfile ? 2 : 3;
        // The first fault found is the one reported. The order matters: the crossing and area
        // checks run only on lines with enough points.
        var expected =
            numbers.Length % 2 == 1 || points.Count < least ? $"at least {least} points of two numbers"
            : points.Zip(points.Skip(1)).Any(pair => pair.First == pair.Second) ? "no point twice in a row"
            : isProfile && points.Exists(point => point.X < 0) ? "no radius below 0"
            : !isProfile && Contour.CrossesItself(points) ? "a line that does not cross itself"
            : !isProfile && Contour.Area(points) == 0 ? "a line around an area"
            : null;
        if (expected is null)
            return points;

        element.Report($"{name}=\"{element.OptionalText(name)}\": expected {expected}");
        return null;
    }

    static Vector3 Size(SourceElement element) =>
        element.Value<Vector3>("size", null, "one or three numbers above 0", ParseSize, Vector3.One);

    static Vector3? ParseSize(string text) => SourceElement.ParseNumbers(text) switch
    {
        [>= Least and var all] => new Vector3(all),
        [>= Least and var x, >= Least and var y, >= Least and var z] => new Vector3(x, y, z),
        _ => null,
    };

    static Matrix4x4 Translation(SourceElement element, string name) => Matrix4x4.CreateTranslation(element.Vector3(name, Vector3.Zero));

    static Matrix4x4 Rotation(SourceElement element, string name)
    {
        var radians = MathF.PI / 180 * element.Value<Vector3>(name, Vector3.Zero, "degrees about y, or about x, y and z",
            text => SourceElement.ParseNumbers(text) switch
            {
                [var y] => new Vector3(0, y, 0),
                [var x, var y, var z] => new Vector3(x, y, z),
                _ => null,
            });
        // The turn is about z first, then x, then y. A single number is a turn about y, so "90"
        // equals "0 90 0".
        return Matrix4x4.CreateFromYawPitchRoll(radians.Y, radians.X, radians.Z);
    }

    static Palette WithColours(SourceElement element, Palette outer, Func<string, SKColor?>? changed)
    {
        // A copy, so that new names stay within this element. Words are taken in order, each
        // resolved against the palette as filled so far.
        var colours = new Palette(outer);
        foreach (var word in element.Words("colours"))
        {
            // A replacement from outside wins, and then the value written here is not resolved at
            // all.
            if (word.Split(':') is [{ Length: > 0 } name, var value])
                colours.Set(name, changed?.Invoke(name) ?? Resolve(element, value, colours));
            else
                element.Report($"colours holds \"{word}\": expected a name and a colour, like wood:#B9784A");
        }

        return colours;
    }

    /// <summary>Of several colours, each round of a repetition takes the next.</summary>
    static SKColor Pick(SourceElement element, string name, Place place)
    {
        // Each listed colour is resolved, so a bad one is reported even in a round that does not
        // pick it. The default entry keeps the list from being empty, which the remainder below
        // relies on. Two colours over three copies give the first, the second and the first again.
        var colours = element.Words(name).DefaultIfEmpty("").Select(word => Resolve(element, word, place.Colours)).ToList();
        return colours[place.Copy % colours.Count];
    }

    static SKColor Resolve(SourceElement element, string text, Palette colours)
    {
        var colour = colours.Read(text);
        if (colour is null)
            element.Report($"\"{text}\" is no colour: expected {colours.Expected}");
        else if (colour.Value.Alpha < 255)
            element.Report($"\"{text}\" can be seen through: expected a solid colour");

        // A colour that can be seen through is reported but still returned; only an unreadable one
        // becomes white.
        return colour ?? SKColors.White;
    }
}
