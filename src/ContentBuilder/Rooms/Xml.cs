using System.Xml.Linq;

namespace Nookery.ContentBuilder;

/// <summary>Writes the elements of a generated template.</summary>
static class Xml
{
    /// <summary>Attributes without a value are left out.</summary>
    public static XElement Make(string name, params (string Name, object? Value)[] attributes) => new XElement(name).Set(attributes);

    public static XElement Object(string name, params (string Name, object? Value)[] attributes) =>
        Make("object", [("name", name), .. attributes]);

    public static XElement Set(this XElement element, params (string Name, object? Value)[] attributes)
    {
        foreach (var (name, value) in attributes)
            element.SetAttributeValue(name, TextOf(value));
        return element;
    }

    public static XElement With(this XElement element, params object?[] children)
    {
        element.Add(children);
        return element;
    }

    /// <summary>Lays what the author wrote over a generated component: its class, its attributes and further children.</summary>
    public static void Adopt(this XElement generated, XElement authored)
    {
        generated.Name = authored.Name;
        foreach (var attribute in authored.Attributes())
            generated.SetAttributeValue(attribute.Name, attribute.Value);
        generated.Add(authored.Elements());
    }

    /// <summary>From one point of a drawing to another, in units.</summary>
    public static Vector2 Offset(Vector2 from, Vector2 to) => new Vector2(to.X - from.X, from.Y - to.Y) / Maths.PixelsPerUnit;

    /// <summary>The collider that follows a picture's outline, for an object that stands at a point of the drawing.</summary>
    public static XElement TouchShape(Cutout picture, Vector2 origin)
    {
        var outline = picture.TraceOutline();
        return Make(nameof(FlatPolygon),
            ("points", outline.SelectMany(loop => loop).Select(point => Offset(origin, point))),
            ("loopStarts", outline.Skip(1).Select((_, before) => outline[..(before + 1)].Sum(loop => loop.Length))));
    }

    /// <summary>A rectangle of a drawing that an attribute may give.</summary>
    public static Rect Area(this SourceElement source, string name, Rect usual) =>
        source.Has(name) && Drawing.ReadBox(source, name) is var box ? new(box.Left, box.Top, box.Width, box.Height) : usual;

    public static string? TextOf(object? value) => value switch
    {
        null => null,
        string text => text,
        bool flag => flag ? "true" : "false",
        float number => FormattableString.Invariant($"{number:0.####}"),
        Vector2 v => Join(v.X, v.Y),
        Vector3 v => Join(v.X, v.Y, v.Z),
        Bounds box => Join(box.Center, box.Size),
        System.Collections.IEnumerable list =>
            string.Join(", ", list.Cast<object>().Select(TextOf)) is { Length: > 0 } all ? all + "," : null,
        _ => FormattableString.Invariant($"{value}"),
    };

    static string Join(params object[] parts) => string.Join(' ', parts.Select(TextOf));
}
