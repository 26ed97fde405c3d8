using System.Xml.Linq;
using SkiaSharp;

namespace Nookery.ContentBuilder;

/// <summary>A named group of a drawing: an item, a bone, a sprite. Its points count in the drawing's pixels, y down.</summary>
public sealed class DrawingGroup
{
    readonly List<DrawingGroup> children = [];

    internal DrawingGroup(
        string name, int order, DrawingGroup? parent, SourceElement source, XElement plain, Matrix3x2 toDrawing, float density)
    {
        (Name, Order, Parent, Source, Plain, ToDrawing, Density) = (name, order, parent, source, plain, toDrawing, density);
        parent?.children.Add(this);

        IsHidden = Drawing.IsHidden(plain);
        WantsOutline = source.Flag("outline");
        Pivot = source.Has("pivot") ? Vector2.Transform(source.Vector2("pivot"), toDrawing) : null;
        FixedBox = source.Has("box") ? SvgBounds.Map(Drawing.ReadBox(source, "box"), toDrawing) : null;
        Border = source.Value<Vector4>("border", Vector4.Zero, "one number, or left, top, right and bottom", text =>
            SourceElement.ParseNumbers(text) switch
            {
                [>= 0 and var all] => new Vector4(all),
                [>= 0, >= 0, >= 0, >= 0] sides => new Vector4(sides),
                _ => null,
            });
    }

    public string Name { get; }

    /// <summary>Its place among all named groups in painting order.</summary>
    public int Order { get; }

    /// <summary>The nearest named group around it.</summary>
    public DrawingGroup? Parent { get; }

    public IReadOnlyList<DrawingGroup> Children => children;

    /// <summary>Its element as it was written, for typed "data-" attributes and its line.</summary>
    public SourceElement Source { get; }

    /// <summary>Turns the group's own coordinates into the drawing's.</summary>
    public Matrix3x2 ToDrawing { get; }

    public bool IsHidden { get; }

    public bool WantsOutline { get; }

    public float Density { get; }

    /// <summary>Null unless the group names one.</summary>
    public Vector2? Pivot { get; }

    /// <summary>The nine-slice border: left, top, right, bottom.</summary>
    public Vector4 Border { get; }

    internal SKRect? FixedBox { get; }

    internal XElement Plain { get; }

    /// <summary>The value of the attribute "data-name".</summary>
    public string? Data(string name) => Source.OptionalText("data-" + name);

    public void Report(string message) => Source.Report(message);
}
