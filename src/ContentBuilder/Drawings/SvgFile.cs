using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace Nookery.ContentBuilder;

/// <summary>A drawing as it was written: its path, its XML and the elements that have an id.</summary>
sealed class SvgFile(string path, XElement root)
{
    static readonly Regex Mention = new(@"#([\w.-]+)");

    public string Path => path;

    public XElement Root => root;

    public ILookup<string, XElement> Ids { get; } =
        root.Descendants().Where(element => element.Attribute("id") is not null).ToLookup(element => element.Attribute("id")!.Value);

    public Problem ProblemAt(XObject place, string message) => new(path, ((IXmlLineInfo)place).LineNumber, message);

    /// <summary>An element and all that it refers to, directly or not.</summary>
    public List<XElement> Reach(XElement start)
    {
        List<XElement> reached = [start];
        for (var i = 0; i < reached.Count; i++)
        {
            var mentions = reached[i].DescendantsAndSelf().Attributes().SelectMany(attribute => Mention.Matches(attribute.Value));
            reached.AddRange(mentions.SelectMany(match => Ids[match.Groups[1].Value]).Except(reached).ToList());
        }

        return reached;
    }
}
