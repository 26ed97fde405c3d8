using System.Xml;
using System.Xml.Linq;

namespace Nookery.Engine;

/// <summary>Something wrong in the content, and where it was written.</summary>
public sealed record Problem(string File, int Line, string Message)
{
    /// <summary>The attribute, "file:line", with which the builder marks where an element came from.</summary>
    public const string Stamp = "_at";

    public static Problem At(XElement element, string message)
    {
        var stamp = element.AncestorsAndSelf().Select(each => each.Attribute(Stamp)?.Value).FirstOrDefault(value => value is not null);
        return stamp?.LastIndexOf(':') is int colon and > 0 && int.TryParse(stamp[(colon + 1)..], out var line)
            ? new(stamp[..colon], line, message)
            : new("template", ((IXmlLineInfo)element).LineNumber, message);
    }

    public override string ToString() => $"{File}:{Line}: {Message}";
}

/// <summary>A component or record with rules of its own. The content builder asks once all its fields are set; no moment has run.</summary>
public interface IChecked
{
    /// <summary>One sentence for each thing that is wrong.</summary>
    IEnumerable<string> Check();
}
