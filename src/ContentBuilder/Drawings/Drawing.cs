using System.Xml.Linq;
using SkiaSharp;
using Svg.Skia;
using static System.FormattableString;

namespace Nookery.ContentBuilder;

/// <summary>A checked SVG drawing from which named groups are cut in place. See docs/drawings.md.</summary>
public sealed class Drawing
{
    /// <summary>The longest side of a picture that every graphics card takes.</summary>
    public const int MaxPixels = 4096;

    /// <summary>Marks an element of the plain tree that the finished picture does not show.</summary>
    internal static readonly HiddenMark Hidden = new();

    readonly XElement plain;
    readonly SvgDefinitions definitions;
    readonly SourceElement root;
    readonly SKRect viewBox;

    Drawing(ImportJob job, SvgFile source, Func<string, SKColor?>? recolour = null)
    {
        var expander = new SvgExpander(job, recolour);
        Source = source;
        root = new SourceElement(job, source.Path, source.Root);
        viewBox = ReadBox(root, "viewBox");
        plain = expander.Expand(source);
        definitions = expander.Definitions;
        Groups = expander.Groups;
        Whole = new DrawingGroup(source.Path, -1, null, root, plain, Matrix3x2.Identity, root.Number("density", 1, min: 0.1f, max: 8));
    }

    /// <summary>The viewBox, y down.</summary>
    public Rect Box => new(viewBox.Left, viewBox.Top, viewBox.Width, viewBox.Height);

    /// <summary>All named groups in painting order, nested and hidden ones too.</summary>
    public IReadOnlyList<DrawingGroup> Groups { get; }

    /// <summary>The named groups that lie in no other.</summary>
    public IReadOnlyList<DrawingGroup> TopGroups => [.. Groups.Where(group => group.Parent is null)];

    /// <summary>The root with its own pivot, border, density and "data-" attributes.</summary>
    public DrawingGroup Whole { get; }

    internal SvgFile Source { get; }

    /// <summary>Reads a drawing, by default the job's source. Wrong parts are reported; an unreadable file ends the import.</summary>
    public static Drawing Load(ImportJob job, string? file = null) => From(job, new SvgFile(file ?? job.Path, job.ReadRawXml(file)));

    public DrawingGroup? Find(string name) => Groups.FirstOrDefault(group => group.Name == name);

    /// <summary>A point of the drawing in units from the drawing's middle, y up.</summary>
    public Vector2 ToUnits(Vector2 point) => new Vector2(point.X - viewBox.MidX, viewBox.MidY - point.Y) / Maths.PixelsPerUnit;

    public Bounds ToUnits(Rect area) => Bounds.Of(Rect.Between(ToUnits(area.Min), ToUnits(area.Max)));

    /// <summary>Paints one group alone, as it stands in the drawing, without the hidden groups in it. Null when nothing shows.</summary>
    public Cutout? Cut(DrawingGroup group, IEnumerable<DrawingGroup>? without = null, float? density = null)
    {
        var tree = Copy(group.Plain, without);
        foreach (var ancestor in group.Plain.Ancestors())
            tree = new XElement(ancestor.Name, ancestor.Attributes(), tree);

        return Paint(tree, group, group.FixedBox, density ?? group.Density);
    }

    /// <summary>
    /// Paints a group in layers that give its picture again when they are stacked in order: one for each run of shapes that lie in
    /// the same named group, hidden ones too. <see cref="Cutout.Group"/> tells whose they are.
    /// </summary>
    public List<Cutout> CutLayers(DrawingGroup group, IEnumerable<DrawingGroup>? without = null)
    {
        var named = Groups.ToDictionary(known => known.Plain);
        var leftOut = (without ?? []).Select(other => other.Plain).ToHashSet();
        List<(DrawingGroup Owner, List<XElement> Shapes)> runs = [];
        Gather(group.Plain, group);

        return [.. runs.Select(run => Paint(Only(run.Shapes), run.Owner, null, run.Owner.Density)).OfType<Cutout>()];

        void Gather(XElement parent, DrawingGroup owner)
        {
            foreach (var element in parent.Elements().Except(leftOut).Where(child => named.ContainsKey(child) || !IsHidden(child)))
            {
                if (element.HasElements)
                    Gather(element, named.GetValueOrDefault(element, owner));
                else if (runs.Count > 0 && runs[^1].Owner == owner)
                    runs[^1].Shapes.Add(element);
                else
                    runs.Add((owner, [element]));
            }
        }
    }

    /// <summary>
    /// Paints all that lies in no named group, in layers: first the whole viewBox with what comes before any shown group,
    /// then each further run of shapes, with the top group that it follows.
    /// </summary>
    public List<(DrawingGroup? After, Cutout Picture)> CutScenery()
    {
        var named = TopGroups.ToDictionary(group => group.Plain);
        List<(DrawingGroup? After, List<XElement> Shapes)> runs = [(null, [])];
        Gather(plain);

        return
        [
            .. from run in runs
               let picture = Paint(Only(run.Shapes), Whole, run.After is null ? viewBox : null, Whole.Density)
               where picture is not null
               select (run.After, picture),
        ];

        void Gather(XElement parent)
        {
            foreach (var element in parent.Elements().Where(child => !IsHidden(child)))
            {
                if (named.TryGetValue(element, out var group))
                    runs.Add((group, []));
                else if (element.HasElements)
                    Gather(element);
                else
                    runs[^1].Shapes.Add(element);
            }
        }
    }

    /// <summary>Takes the shadows that a group begins with out of the drawing and paints them alone. Null when it has none.</summary>
    public Cutout? TakeShadow(DrawingGroup group)
    {
        var shapes = group.Plain.Descendants().Where(element => !element.HasElements);
        var shadows = shapes.TakeWhile(shape => shape.Annotation<ShadowMark>() is not null).ToList();
        var picture = shadows.Count > 0 ? Paint(Only(shadows), Whole, null, density: 1) : null;
        shadows.Remove();
        return picture;
    }

    /// <summary>The same drawing with other values for its named colours, wherever they are declared; null keeps a colour.</summary>
    public Drawing Recoloured(ImportJob job, Func<string, SKColor?> recolour) => new(job, Source, recolour);

    /// <summary>Paints the whole viewBox without hidden groups and without the given ones. Null when nothing shows.</summary>
    public Cutout? CutBackground(IEnumerable<DrawingGroup>? without = null, float? density = null) =>
        Paint(Copy(plain, without), Whole, viewBox, density ?? Whole.Density);

    internal static Drawing From(ImportJob job, SvgFile source) => source.Root.Name.LocalName == "svg"
        ? new Drawing(job, source)
        : throw new ProblemException(source.ProblemAt(source.Root, $"expected <svg>, not <{source.Root.Name.LocalName}>"));

    internal static bool IsHidden(XElement element) => element.Annotation<HiddenMark>() is not null;

    internal static SKRect ReadBox(SourceElement source, string name) => source.Value(name, null, "x, y, width and height",
        text => SourceElement.ParseNumbers(text) is [var x, var y, > 0 and var width, > 0 and var height]
            ? SKRect.Create(x, y, width, height)
            : null,
        SKRect.Create(1, 1));

    static XElement Copy(XElement start, IEnumerable<DrawingGroup>? without)
    {
        var leftOut = (without ?? []).Select(group => group.Plain).ToHashSet();
        XElement Branch(XElement element) =>
            new(element.Name, element.Attributes(), element.Elements().Except(leftOut).Where(child => !IsHidden(child)).Select(Branch));

        return Branch(start);
    }

    XElement Only(List<XElement> shapes)
    {
        var kept = shapes.SelectMany(shape => shape.AncestorsAndSelf()).ToHashSet();
        XElement Branch(XElement element) =>
            new(element.Name, element.Attributes(), element.Elements().Where(kept.Contains).Select(Branch));

        return Branch(plain);
    }

    Cutout? Paint(XElement tree, DrawingGroup group, SKRect? fixedBox, float density)
    {
        if (SvgBounds.Of(tree, definitions) is not { } painted)
            return null;

        // Whole picture pixels, so that neighbours cut from one drawing meet without a seam.
        var scaled = SvgBounds.Map(fixedBox ?? painted, Matrix3x2.CreateScale(density));
        var area = fixedBox is null ? SKRectI.Ceiling(scaled, outwards: true) : SKRectI.Round(scaled);
        if (area.Width > MaxPixels || area.Height > MaxPixels)
        {
            group.Report($"\"{group.Name}\" would be {area.Width} × {area.Height} pixels: expected at most {MaxPixels} each way");
            return null;
        }

        var (width, height) = (Math.Max(area.Width, 1), Math.Max(area.Height, 1));
        var document = SvgDefinitions.Make("svg", ("width", width), ("height", height));
        var placed = SvgDefinitions.Make("g", ("transform", Invariant($"translate({-area.Left},{-area.Top}) scale({density})")));
        placed.Add(tree);
        document.Add(new XElement(SvgDefinitions.Svg + "defs", definitions.UsedBy(tree).Select(used => new XElement(used))), placed);

        using var svg = new SKSvg();
        using var bitmap = new SKBitmap(Cutout.Format(width, height));
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear();
            if (svg.FromSvg(document.ToString(SaveOptions.DisableFormatting)) is { } picture)
                canvas.DrawPicture(picture);
        }

        return Cutout.From(bitmap, area.Location, density, group, trim: fixedBox is null);
    }

    internal sealed class HiddenMark;

    internal sealed class ShadowMark;
}
