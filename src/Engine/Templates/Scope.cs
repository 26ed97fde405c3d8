using System.Xml.Linq;

namespace Nookery.Engine;

/// <summary>
/// One template while it is put together: the root that its paths start from, its parameters, and the template that uses it.
/// </summary>
sealed record Scope(string Key, SceneObject Root, Dictionary<string, string> Parameters, Scope? Outer)
{
    /// <summary>The element of the outermost template by which this one came in; null for the outermost itself.</summary>
    public XElement? UsedAt { get; init; }

    /// <summary>This scope, then those around it: a path handed in as a parameter belongs to an outer one.</summary>
    public IEnumerable<Scope> Outwards => Outer?.Outwards.Prepend(this) ?? [this];

    /// <summary>The attribute's value with each declared "{name}" filled in.</summary>
    public string ValueOf(XAttribute attribute)
    {
        var text = attribute.Value;
        return text.Contains('{') ? Parameters.Aggregate(text, (filled, pair) => filled.Replace($"{{{pair.Key}}}", pair.Value)) : text;
    }

    /// <summary>The object at a path from the root; the path may also start at any object whose name is there only once.</summary>
    public SceneObject Resolve(string path)
    {
        foreach (var scope in Outwards)
        {
            if (scope.Root.Find(path) is { } direct)
                return direct;

            var matches = scope.Root.Branch().Select(start => start.Find(path)).OfType<SceneObject>().Take(2).ToList();
            if (matches is [var first, var second])
                throw new FormatException($"\"{path}\" may be {first.Path} or {second.Path}: give more of the path");
            if (matches is [var only])
                return only;
        }

        throw new FormatException($"there is no object \"{path}\"");
    }
}
