using System.Globalization;
using System.Xml;
using System.Xml.Linq;

namespace Nookery.ContentBuilder;

/// <summary>An element of a source, read strictly: a wrong value is a problem, and so is whatever nobody asks for.</summary>
/// <remarks>A getter without a fallback demands its attribute. After a problem it returns a harmless value and reading goes on.</remarks>
public sealed class SourceElement(ImportJob job, string file, XElement xml)
{
    readonly HashSet<string> askedAttributes = [];
    readonly HashSet<string> askedChildren = [];
    List<SourceElement>? children;
    bool isReached;
    bool isTextRead;
    bool isAccepted;

    public XElement Xml => xml;

    public string Name => xml.Name.LocalName;

    public string File => file;

    public int Line => ((IXmlLineInfo)xml).LineNumber;

    /// <summary>The text between the tags.</summary>
    public string Body
    {
        get
        {
            isTextRead = true;
            return string.Concat(xml.Nodes().OfType<XText>().Select(text => text.Value));
        }
    }

    List<SourceElement> AllChildren => children ??= [.. xml.Elements().Select(child => new SourceElement(job, file, child))];

    /// <summary>The children with one of these names in their order, or all of them when no name is given.</summary>
    public IReadOnlyList<SourceElement> Children(params string[] names)
    {
        askedChildren.UnionWith(names);
        var found = AllChildren.FindAll(child => names.Length == 0 || names.Contains(child.Name));
        found.ForEach(child => child.isReached = true);
        return found;
    }

    /// <summary>The one child of this name, if there is one.</summary>
    public SourceElement? Child(string name)
    {
        var found = Children(name);
        foreach (var extra in found.Skip(1))
            extra.Refuse($"<{Name}> takes only one <{name}>");

        return found.FirstOrDefault();
    }

    public bool Has(string name) => OptionalText(name) is not null;

    public string? OptionalText(string name)
    {
        askedAttributes.Add(name);
        return xml.Attribute(name)?.Value;
    }

    public string Text(string name, string? fallback = null) => OptionalText(name) ?? fallback ?? Missing(name, "a text", "");

    /// <summary>The words of an attribute, parted by spaces or commas; none when it is absent.</summary>
    public string[] Words(string name) => Split(OptionalText(name) ?? "");

    public float Number(string name, float? fallback = null, float min = float.MinValue, float max = float.MaxValue) =>
        Value(name, fallback, "a number" + Range(min, max), text => ParseNumber(text) is { } n && n >= min && n <= max ? n : null,
            Math.Clamp(0, min, max));

    public int Whole(string name, int? fallback = null, int min = int.MinValue, int max = int.MaxValue) =>
        Value(name, fallback, "a whole number" + Range(min, max),
            text => int.TryParse(text, CultureInfo.InvariantCulture, out var n) && n >= min && n <= max ? n : null,
            Math.Clamp(0, min, max));

    public bool Flag(string name, bool fallback = false) =>
        Value<bool>(name, fallback, "true or false", text => text switch { "true" => true, "false" => false, _ => null });

    /// <summary>A member of an enumeration, whatever its capitals and hyphens: "drop-in" is DropIn.</summary>
    public T Choice<T>(string name, T? fallback = null) where T : struct, Enum =>
        Value(name, fallback, "one of " + string.Join(", ", Enum.GetNames<T>()),
            text => Enum.GetNames<T>().FirstOrDefault(member => member.Equals(text.Replace("-", ""), StringComparison.OrdinalIgnoreCase))
                is { } found ? Enum.Parse<T>(found) : null);

    /// <summary>Any count of numbers; none when the attribute is absent.</summary>
    public float[] Numbers(string name) => ParseNumbers(OptionalText(name) ?? "") ?? Wrong<float[]>(name, "numbers", []);

    public Vector2 Vector2(string name, Vector2? fallback = null) =>
        Value(name, fallback, "two numbers", text => ParseNumbers(text) is [var x, var y] ? new Vector2(x, y) : null);

    public Vector3 Vector3(string name, Vector3? fallback = null) =>
        Value(name, fallback, "three numbers", text => ParseNumbers(text) is [var x, var y, var z] ? new Vector3(x, y, z) : null);

    public Color Colour(string name, Color? fallback = null) =>
        Value(name, fallback, "a colour like #7FB7A4", text => Color.TryParse(text, out var colour) ? colour : null);

    /// <summary>A value of any other kind; <paramref name="parse"/> answers null for a text that it refuses.</summary>
    public T Value<T>(string name, T? fallback, string expected, Func<string, T?> parse, T harmless = default) where T : struct =>
        OptionalText(name) is { } text
            ? parse(text) ?? Wrong(name, expected, fallback ?? harmless)
            : fallback ?? Missing(name, expected, harmless);

    /// <summary>Notes a problem at this element's line, or so many lines down in its text, and goes on.</summary>
    public void Report(string message, int linesDown = 0) => job.Report(new Problem(file, Line + linesDown, message));

    /// <summary>Notes a problem and spares the reader further ones about the rest of this element.</summary>
    public void Refuse(string message)
    {
        Report(message);
        isAccepted = true;
    }

    /// <summary>A stamped copy of this element for a generated template; the engine's loader judges what is in it.</summary>
    public XElement PassOn()
    {
        isAccepted = true;
        var copy = new XElement(xml);
        foreach (var (original, copied) in xml.DescendantsAndSelf().Zip(copy.DescendantsAndSelf()))
            copied.SetAttributeValue(Problem.Stamp, $"{file}:{((IXmlLineInfo)original).LineNumber}");

        return copy;
    }

    /// <summary>Marks a generated element so that the check blames this line for it.</summary>
    public XElement Stamp(XElement generated)
    {
        generated.SetAttributeValue(Problem.Stamp, $"{file}:{Line}");
        return generated;
    }

    public static float? ParseNumber(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && float.IsFinite(number) ? number : null;

    public static float[]? ParseNumbers(string text)
    {
        var numbers = Array.ConvertAll(Split(text), ParseNumber);
        return numbers.Contains(null) ? null : Array.ConvertAll(numbers, number => number!.Value);
    }

    internal void ReportUnread()
    {
        if (isAccepted)
            return;

        foreach (var attribute in xml.Attributes().Where(a => !a.IsNamespaceDeclaration && !askedAttributes.Contains(a.Name.LocalName)))
            Report($"<{Name}> has no attribute \"{attribute.Name}\"{Expected(askedAttributes)}");

        if (!isTextRead && !string.IsNullOrWhiteSpace(Body))
            Report($"<{Name}> takes no text, but holds \"{Body.Trim()}\"");

        foreach (var child in AllChildren)
        {
            if (child.isReached)
                child.ReportUnread();
            else
                child.Report($"<{child.Name}> does not belong in <{Name}>{Expected(askedChildren)}");
        }
    }

    static string[] Split(string text) => text.Split([' ', ',', '\t', '\r', '\n'], StringSplitOptions.RemoveEmptyEntries);

    static string Expected(HashSet<string> names) => names.Count == 0 ? "" : $": expected one of {string.Join(", ", names)}";

    static string Range(double min, double max) => (min > int.MinValue, max < int.MaxValue) switch
    {
        (true, true) => FormattableString.Invariant($" from {min:0.####} to {max:0.####}"),
        (true, false) => FormattableString.Invariant($" of at least {min:0.####}"),
        (false, true) => FormattableString.Invariant($" of at most {max:0.####}"),
        _ => "",
    };

    T Missing<T>(string name, string expected, T harmless)
    {
        Report($"<{Name}> needs \"{name}\": expected {expected}");
        return harmless;
    }

    T Wrong<T>(string name, string expected, T harmless)
    {
        Report($"{name}=\"{xml.Attribute(name)!.Value}\": expected {expected}");
        return harmless;
    }
}
