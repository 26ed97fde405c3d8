using System.Text;
using System.Xml.Linq;

namespace Nookery.Engine;

/// <summary>Objects described in content, to be copied into play: a room, a popup, a screen, an effect, a whole scene.</summary>
[AssetKind("template")]
public sealed class Template : Asset
{
    SceneObject? root;

    Template(XElement source) => Source = source;

    /// <summary>The objects that copies are made from. They are not in the scene: read them, never change them.</summary>
    public SceneObject Root
    {
        get
        {
            lock (Content.Gate)
            {
                if (root is null)
                {
                    var binder = new Binder(isStrict: false);
                    root = new TreeBuilder(binder).Build(this);
                    binder.LogProblems();
                }

                return root;
            }
        }
    }

    /// <summary>True for one with a parameter that has no default: it can only be used by another template.</summary>
    public bool NeedsParameters => Source.Elements("param").Any(parameter => parameter.Attribute("default") is null);

    internal XElement Source { get; }

    public static Template Read(byte[] xml) => new(ParseXml(xml));

    public static Template Parse(string xml) => Read(Encoding.UTF8.GetBytes(xml));

    /// <summary>A copy in play. "Created" has run on all of it and "enabled" where due; "started" comes with its first frame.</summary>
    public SceneObject Spawn(SceneObject? parent = null) => Root.Copy(parent);

    /// <summary>A copy at a place in the world.</summary>
    public SceneObject Spawn(Vector3 position, SceneObject? parent = null)
    {
        var copy = Copier.Copy(Root);
        copy.SetParent(parent, keepWorldPose: false);
        copy.Position = position;
        return copy.Enter(parent);
    }

    /// <summary>A copy in play, by the component of its root.</summary>
    public T Spawn<T>(SceneObject? parent = null) where T : class =>
        Root.Get<T>() is null ? throw new ContentException($"the template \"{Key}\" has no {typeof(T).Name}") : Spawn(parent).Get<T>()!;

    /// <summary>All that is wrong with the template, missing values and the components' own rules included.</summary>
    public IReadOnlyList<Problem> Check()
    {
        var binder = new Binder(isStrict: true);
        new TreeBuilder(binder).Build(this);
        return binder.Problems;
    }

    /// <summary>All that is wrong with the templates and records of the running host's content.</summary>
    public static List<Problem> CheckAll()
    {
        var records = new Binder(isStrict: true);
        foreach (var key in Content.Keys<Record>())
            records.ReadRecord(ParseXml(Content.Source.Read(key + ".record")));

        var templates = Content.Keys<Template>().Select(Content.Require<Template>).Where(template => !template.NeedsParameters);
        return [.. records.Problems.Concat(templates.SelectMany(template => template.Check())).Distinct()];
    }

    internal static XElement ParseXml(byte[] xml)
    {
        // The reader's own settings refuse document types, and with them entities that reach outside the content.
        using var reader = System.Xml.XmlReader.Create(new MemoryStream(xml), new() { IgnoreWhitespace = true, IgnoreComments = true });
        return XElement.Load(reader, LoadOptions.SetLineInfo);
    }
}
