/*
 * Builds the tree of non-live objects for one template, making the objects and components first
 * and filling the component fields afterwards. Build hands the outermost template to Expand, which
 * settles its parameters and passes its root element to Describe; Describe applies the attributes
 * and gives the child elements to AddChild, and a use element leads back into Expand on the same
 * object. Components met on the way are queued with their element and scope, and are bound once
 * the tree stands and layers have been handed down. Faults go to the binder. The two collections
 * are not emptied, so each Build needs a builder of its own.
 */
using System.Xml.Linq;

namespace Nookery.Engine;

/// <summary>Makes the objects that a template describes. Fields are bound afterwards, so that a reference may point forwards.</summary>
sealed class TreeBuilder(Binder binder)
{
    /// <summary>
    /// Describe applies these in this order, not in the order written: pivot is set before rect.
    /// They are also the names that a parameter may not have.
    /// </summary>
    static readonly string[] objectAttributes = ["name", "active", "layer", "tag", "pivot", "rect", "position", "rotation", "scale"];

    /// <summary>
    /// A component can stand here more than once. What a used template wrote comes before the
    /// children of the use element, and each entry keeps the scope in which its placeholders and
    /// paths are read.
    /// </summary>
    readonly List<(Component Component, XElement Element, Scope Scope)> unbound = [];
    readonly HashSet<SceneObject> withOwnLayer = [];

    public SceneObject Build(Template template)
    {
        var root = new SceneObject(template.Name, null, isLive: false);
        Expand(template, root, null, null);

        // A layer reaches the grandchildren only if Branch gives a parent before its children. The
        // root is skipped because it has no parent to take one from.
        foreach (var obj in root.Branch().Skip(1).Where(obj => !withOwnLayer.Contains(obj)))
            obj.Layer = obj.Parent!.Layer;
        foreach (var (component, element, scope) in unbound)
            binder.Bind(component, element, scope);

        binder.Finish();
        return root;
    }

    /// <summary>
    /// The use element and the outer scope are both null for the outermost template, and both set
    /// for a used one.
    /// </summary>
    void Expand(Template template, SceneObject obj, XElement? use, Scope? outer)
    {
        var source = template.Source;
        if (source.Name != "object" && source.Name != "use")
        {
            binder.Report(source, "a template begins with <object> or <use>");
            return;
        }

        Dictionary<string, string> parameters = [];
        foreach (var parameter in source.Elements("param"))
        {
            var name = parameter.Attribute("name")?.Value ?? "";
            // A given value is filled in by the scope of the using template: title="{label}" takes
            // that template's label. A default is taken as written.
            var value = use?.Attribute(name) is { } given ? outer!.ValueOf(given) : parameter.Attribute("default")?.Value;
            if (name == "" || objectAttributes.Contains(name))
                binder.Report(parameter, $"a parameter needs a name other than {string.Join(", ", objectAttributes)}");
            else if (value is null)
                binder.Report(use ?? parameter, $"\"{template.Key}\" needs a value for {name}");
            // A reported parameter still gets an empty text, so that its placeholders vanish and
            // the rest of the template can be examined.
            parameters[name] = value ?? "";
        }

        // The first use element on the way in is kept through all deeper levels, so UsedAt points
        // into the outermost template.
        Describe(obj, source, new(template.Key, obj, parameters, outer) { UsedAt = outer?.UsedAt ?? use });
    }

    void Describe(SceneObject obj, XElement element, Scope scope)
    {
        // Use does more than return names: it expands the used template onto the object right
        // here. It must run before the attributes and children below, so that those of the use
        // element override what the template set.
        var allowed = objectAttributes.AsEnumerable();
        if (element.Name == "use")
            allowed = allowed.Concat(Use(obj, element, scope));
        else if (element.Name == "in")
            allowed = allowed.Append("path");

        foreach (var attribute in element.Attributes().Where(each => each.Name != Problem.Stamp && !allowed.Contains(each.Name.LocalName)))
            binder.Report(element, $"<{element.Name}> has no attribute {attribute.Name}; expected one of {string.Join(", ", allowed)}");

        foreach (var name in objectAttributes)
        {
            // An attribute that is empty once filled in is passed over, so a parameter with an
            // empty default leaves the property as it was.
            if (element.Attribute(name) is { } attribute && scope.ValueOf(attribute) is { Length: > 0 } text)
                binder.Try(element, attribute, () => Apply(obj, name, text));
        }

        foreach (var child in element.Elements())
            AddChild(obj, child, scope);
    }

    // Returns the names that the <use> may carry beside those of any object.
    IEnumerable<string> Use(SceneObject obj, XElement element, Scope scope)
    {
        // Until the template has been expanded, the element's own attributes count as allowed, so
        // a failed use does not also report each of them as unknown.
        IEnumerable<string> names = element.Attributes().Select(attribute => attribute.Name.LocalName);
        binder.Try(element, null, () =>
        {
            var key = element.Attribute("template") is { } attribute
                ? scope.ValueOf(attribute)
                : throw new FormatException("<use> needs a template");
            var template = Content.Require<Template>(key);
            // The scopes outwards are the templates now being expanded. One that came up again
            // among them, as when a uses b and b uses a, would never end; using one twice side by
            // side is fine.
            if (scope.Outwards.Any(outer => outer.Key == template.Key))
                throw new FormatException($"\"{key}\" uses itself");

            // A use element without a parent is the root of a template, and the object keeps the
            // name it had: if the root of a uses b, it stays a. Elsewhere the object is named
            // after the used template, unless that or the use element gives a name.
            var ownName = element.Parent is null ? obj.Name : null;
            obj.Name = template.Name;
            Expand(template, obj, element, scope);
            obj.Name = ownName ?? obj.Name;
            names = template.Source.Elements("param").Select(parameter => parameter.Attribute("name")?.Value ?? "").Append("template");
        });
        return names;
    }

    void AddChild(SceneObject obj, XElement element, Scope scope)
    {
        switch (element.Name.LocalName)
        {
            case "object" or "use":
                Describe(new("object", obj, isLive: false), element, scope);
                break;

            case "in":
                binder.Try(element, null, () =>
                {
                    var path = element.Attribute("path") is { } attribute
                        ? scope.ValueOf(attribute)
                        : throw new FormatException("<in> needs a path");
                    // Without an outer scope the path is sought only from this object down, and
                    // what it names must already have been built. Values inside are still read in
                    // the full scope.
                    Describe((scope with { Root = obj, Outer = null }).Resolve(path), element, scope);
                });
                break;

            // Expand has already read the parameters under the template's root element; deeper
            // ones fall through and are reported as unexpected.
            case "param" when element.Parent!.Parent is null:
                break;

            case var name when KnownClasses.Find(name) is { } type && type.IsAssignableTo(typeof(Component)):
                // Naming a class again where another element brought it changes that component; twice in one element makes two.
                var isRepeat = element.ElementsBeforeSelf(element.Name).Any();
                // The type must match exactly. A repeated CanvasRect element still goes to the one
                // that is there.
                var component = isRepeat && type != typeof(CanvasRect)
                    ? null
                    : obj.Components.FirstOrDefault(each => each.GetType() == type);
                unbound.Add((component ?? Add(obj, type, mayReplace: !isRepeat), element, scope));
                break;

            case var name:
                binder.Report(element, char.IsUpper(name[0])
                    ? $"there is no component class {name}"
                    : $"unexpected <{name}>; expected <object>, <use>, <in> or a component class");
                break;
        }
    }

    /// <summary>A class takes the place of its base class that a used template brought, and with it all that was set there.</summary>
    Component Add(SceneObject obj, Type type, bool mayReplace)
    {
        // The base component is removed before its subclass is added, so the object never holds
        // both.
        var replaced = mayReplace ? obj.Components.FirstOrDefault(each => type.IsSubclassOf(each.GetType())) : null;
        replaced?.Remove();

        var added = obj.Add(type);
        for (var i = 0; i < unbound.Count; i++)
        {
            // What was queued for the base component is now bound to its subclass, ahead of the
            // subclass's own element.
            if (unbound[i].Component == replaced)
                unbound[i] = unbound[i] with { Component = added };
        }

        return added;
    }

    void Apply(SceneObject obj, string name, string text)
    {
        switch (name)
        {
            case "name":
                obj.Name = text;
                break;
            case "active":
                obj.SetActive(Values.Parse<bool>(text));
                break;
            case "layer":
                obj.Layer = Values.Parse<Layer>(text);
                withOwnLayer.Add(obj);
                break;
            case "tag":
                obj.Tag = text;
                break;
            case "pivot":
                obj.GetOrAdd<CanvasRect>().pivot = Values.Parse<Vector2>(text);
                break;
            case "rect":
                RectShorthand.Apply(obj.GetOrAdd<CanvasRect>(), text);
                break;
            case "position":
                obj.LocalPosition = Values.Parse<Vector3>(text);
                break;
            case "rotation":
                // One number turns about z: "90" gives (0, 0, 90), where the vector parser would
                // put 90 on all three axes.
                obj.LocalAngles = Values.Numbers(text) is [var z] ? new(0, 0, z) : Values.Parse<Vector3>(text);
                break;
            case "scale":
                // Two numbers leave z at 1: "2 3" gives (2, 3, 1), where the vector parser would
                // make z 0. A single "2" scales all three axes.
                obj.LocalScale = Values.Numbers(text) is [var x, var y] ? new(x, y, 1) : Values.Parse<Vector3>(text);
                break;
        }
    }
}
