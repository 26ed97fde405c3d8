using System.Text.RegularExpressions;
using System.Xml.Linq;
using SkiaSharp;

namespace Nookery.ContentBuilder;

/// <summary>What flat and solid rooms share: the level with its phases, slots and reactions, and the two pictures for its card.</summary>
abstract partial class RoomBuilder(ImportJob job, RoomPlan plan)
{
    protected const int BackmostOrder = -10000;

    // By their paths: the scenery, the phases and the parts, in which further things may stand.
    readonly Dictionary<string, XElement> holders = [];

    protected ImportJob Job => job;
    protected RoomPlan Plan => plan;

    /// <summary>Holds all that is in the room from the start or appears in it: scenery, parts, effects.</summary>
    protected XElement Scenery { get; } = Xml.Object(RoomPlan.Scenery);

    public virtual XElement Build()
    {
        var views = plan.Phases.SelectMany(phase => Enumerable.Repeat(phase, phase.Stops)).Select(ViewsAt).ToList();
        var level = Xml.Make("Level",
            ("phases", plan.Phases.Select(phase => phase.Name)),
            ("viewDefault", views.Select(view => view.Close)),
            ("viewZoom", views.Select(view => view.Wide)),
            ("musicName", plan.Source.OptionalText("music")));
        var root = Xml.Object(Path.GetFileName(Path.GetDirectoryName(job.Path))!).With(level, Scenery);

        WritePreviews();
        holders[RoomPlan.Scenery] = Scenery;
        AddScenery(root);
        foreach (var phase in plan.Phases)
            root.Add(phase.Source.Stamp(phase.IsScripted ? ScriptedPhase(phase) : PlacingPhase(phase)));

        AddContents(RoomPlan.Scenery, plan.Source);
        foreach (var phase in plan.Scripted)
            AddContents(phase.Name, phase.Source);
        foreach (var part in plan.Parts.Where(part => holders.ContainsKey(part.Path) && holders.ContainsKey(part.HolderPath)))
            Describe(part);

        AddComponents(root, plan.Source, level);
        return root;
    }

    protected abstract (Bounds Close, Bounds Wide) ViewsOf(SourceElement phase);

    protected abstract void DrawPreview(SKCanvas canvas, bool isFurnished);

    protected abstract void AddScenery(XElement root);

    /// <summary>The component that runs a phase of this kind of room.</summary>
    protected abstract XElement Controller(RoomPhase phase);

    /// <summary>The item's object, the component on it that is the item, and the object of its slot; null where it is not drawn.</summary>
    protected abstract (XElement Holder, XElement Item, XElement Slot)? Furnish(RoomItem item);

    /// <summary>The attributes of the reaction step that a "play" element stands for.</summary>
    protected abstract XElement PlayStep(SourceElement play, RoomItem item);

    /// <summary>A step that only this kind of room knows; null for any other.</summary>
    protected virtual XElement? OwnStep(SourceElement step) => null;

    /// <summary>Puts an effect where its "at" says, and in its place among the things of the room.</summary>
    protected abstract void Place(XElement effect, SourceElement source, string path);

    /// <summary>The points of a mark of the drawing in the room's units; null where there is none of this name.</summary>
    protected virtual Vector2[]? MarkOf(string name) => null;

    /// <summary>Takes the object of a named group, with its position in the room, to where the rules want it.</summary>
    protected void AddPart(string name, XElement obj)
    {
        if (plan.FindPart(name) is { } part)
            holders[part.Path] = part.Source.Stamp(obj);
        else
            Scenery.Add(obj);
    }

    /// <summary>The pale likeness of an item that its slot shows while it is open. Its rim makes it stand out on any pattern.</summary>
    protected static XElement Ghost(XElement renderer) =>
        Xml.Object("ghost", ("active", false)).With(renderer.Set(("color", "#FFFFFFD0"))
            .With(Xml.Make("material", ("ghost", 1), ("outlineColor", "#FFFFFF"), ("outlineWidth", 0.04f))));

    /// <summary>Twins look alike, so each one's slot takes either.</summary>
    protected int KindOf(RoomItem item) => (plan.Named(item, "twin").FirstOrDefault() ?? item).Id;

    /// <summary>Passes the components among an element's children on. One of a class that is there already is laid over that.</summary>
    protected void AddComponents(XElement obj, SourceElement source, XElement? replaceable = null)
    {
        if (replaceable is not null && source.OptionalText("class") is { } name)
            replaceable.Name = name;

        var classes = source.Xml.Elements().Select(child => child.Name.LocalName).Where(name => char.IsUpper(name[0])).ToArray();
        foreach (var authored in classes.Length > 0 ? source.Children(classes).Select(component => PassOn(component, obj)) : [])
        {
            if (obj.Element(authored.Name) is { } generated)
                generated.Adopt(authored);
            else
                obj.Add(authored);
        }
    }

    /// <summary>What happens when an item lands, or when one of its looks is put on: in its calls "@look" is that look.</summary>
    protected List<XElement> StepsOf(SourceElement holder, RoomItem item, string lookPath = "") =>
        [.. holder.Children("play", "show", "hide", "switch", "run", "wait").Select(step => Step(step, item, lookPath))];

    [GeneratedRegex(@"@(?<name>[\w-]+)(?<slot>\.slot)?")]
    private static partial Regex ItemReference();

    [GeneratedRegex(@"\$(?<name>[\w-]+)(?:\.(?<form>local|box|objects))?")]
    private static partial Regex MarkReference();

    static Vector3 PositionOf(XElement obj) => Values.Parse<Vector3>(obj.Attribute("position")?.Value ?? "0 0 0");

    static Vector3 OriginOf(XElement obj) => obj.AncestorsAndSelf().Aggregate(Vector3.Zero, (sum, each) => sum + PositionOf(each));

    /// <summary>Makes an object a child and leaves it where it is in the room.</summary>
    static void Attach(XElement obj, XElement holder) => holder.Add(obj.Set(("position", PositionOf(obj) - OriginOf(holder))));

    void Describe(RoomPart part)
    {
        var obj = holders[part.Path].Set(("layer", part.Source.OptionalText("layer")), ("tag", part.Source.OptionalText("tag")));
        Attach(obj, holders[part.HolderPath]);
        AddComponents(obj, part.Source);
        AddContents(part.Path, part.Source);
    }

    void AddContents(string path, SourceElement source)
    {
        var holder = holders[path];
        foreach (var effect in source.Children("effect"))
            AddEffect(effect, path);

        holder.Add(source.Children("object", "use").Select(obj => PassOn(obj, holder)));
    }

    XElement PassOn(SourceElement source, XElement holder)
    {
        var copy = source.PassOn();
        foreach (var attribute in copy.DescendantsAndSelf().Attributes())
            attribute.Value = WithMarks(WithItemPaths(attribute.Value, source), source, OriginOf(holder).XY());
        return copy;
    }

    string WithMarks(string text, SourceElement source, Vector2 origin) => MarkReference().Replace(text, match =>
    {
        var (name, form) = (match.Groups["name"].Value, match.Groups["form"].Value);
        if (MarkOf(name) is not [var first, ..] points)
        {
            source.Report($"\"{match.Value}\": the drawing has no such mark");
            return "0 0";
        }

        var from = form == "local" ? origin : default;
        return Xml.TextOf(form switch
        {
            "box" => Bounds.Of(Rect.Between(points.Aggregate(Vector2.Min), points.Aggregate(Vector2.Max))),
            "objects" => points.Select((_, index) => $"{plan.PathOf(name)}/{name}-{index + 1}"),
            _ => points.Length == 1 ? first - from : points.Select(point => point - from),
        })!;
    });

    string WithItemPaths(string text, SourceElement source) => ItemReference().Replace(text, match =>
    {
        if (plan.Find(match.Groups["name"].Value) is { } item)
            return match.Groups["slot"].Success ? item.SlotPath : item.Path;

        source.Report($"\"{match.Value}\": there is no such item");
        return ".";
    });

    void WritePreviews()
    {
        Card.Write(job, job.Beside("before"), canvas => DrawPreview(canvas, isFurnished: false));
        Card.Write(job, job.Beside("after"), canvas => DrawPreview(canvas, isFurnished: true));
    }

    // A script without a view of its own shows what the placing phase after it will.
    (Bounds Close, Bounds Wide) ViewsAt(RoomPhase phase) => ViewsOf(phase.Source.Has("view") || phase.Source.Has("close")
        ? phase.Source
        : (plan.Phases.SkipWhile(other => other != phase).FirstOrDefault(other => !other.IsScripted) ?? phase).Source);

    XElement PlacingPhase(RoomPhase phase)
    {
        XElement items = Xml.Object("items"), slots = Xml.Object("slots");
        foreach (var item in phase.Items)
        {
            if (Furnish(item) is not var (holder, component, slot))
                continue;

            AddRules(item, component);
            AddComponents(component.Parent!, item.Source);
            items.Add(item.Source.Stamp(holder));
            slots.Add(item.Source.Stamp(slot));
        }

        var groups = phase.Groups.Select(group =>
            Xml.Make("group", ("items", group.Select(plan.Find).OfType<RoomItem>().Select(item => item.Path))));

        // A mouse hides nothing, so a dragged item stays where it was gripped instead of floating above the pointer.
        var controller = Controller(phase).Set(
            ("coefficientDistance", 0),
            ("boxPoint", $"{phase.Name}/box"),
            ("items", phase.Items.Select(item => item.Path)),
            ("placements", phase.Items.Select(item => item.SlotPath)),
            ("hardItems", phase.Items.Where(item => item.Source.Flag("hard")).Select(item => item.SlotPath)));
        var box = Xml.Object("box", ("position", ViewsOf(phase.Source).Wide.Center));
        var obj = Xml.Object(phase.Name).With(controller.With(new XElement("spawnOrders", groups)), box, slots, items);
        holders[phase.Name] = obj;

        AddComponents(obj, phase.Source, controller);
        return obj;
    }

    XElement ScriptedPhase(RoomPhase phase)
    {
        var obj = holders[phase.Name] = Xml.Object(phase.Name);
        AddComponents(obj, phase.Source);
        if (obj.Elements().FirstOrDefault() is not { } script)
            phase.Source.Report("a phase needs items, or the component of a script");
        else if (phase.Stops == 0 && phase.Source.Has("close") && ViewsOf(phase.Source) is var (close, wide))
            script.Set(("viewDefault", close), ("viewZoom", wide));
        return obj;
    }

    void AddRules(RoomItem item, XElement component)
    {
        var needed = plan.Named(item, "needs").Select(other => other.SlotPath).Concat(plan.DoorsOf(item).Select(door => door.Path));
        var opened = plan.Named(item, "opens").ConvertAll(other => other.SlotPath);
        var steps = StepsOf(item.Source, item);
        var actions = component.Element("actions") ?? component.With(new XElement("actions")).Element("actions")!;

        actions.Add(opened.Count > 0 ? Xml.Make("step", ("type", "OpenPlacement"), ("placements", opened)) : null, steps);
        component.Set(
            ("id", KindOf(item)),
            ("soundType", item.Source.Text("sound", "Wood")),
            ("dependentPlacements", needed));

        if (item.Source.Child("won")?.Children("play", "run") is [var last])
            component.Add(new XElement("actionsEnd", Step(last, item).Attributes()));
        else
            item.Source.Child("won")?.Report("expected one <play> or <run> in it");
    }

    XElement Step(SourceElement step, RoomItem item, string lookPath = "") => step.Stamp(OwnStep(step) ?? step.Name switch
    {
        "play" => PlayStep(step, item),
        "wait" => Xml.Make("step", ("type", "None"), ("timeDelay", step.Number("seconds", min: 0))),
        "run" => Run(
            WithItemPaths(lookPath == "" ? step.Text("call") : step.Text("call").Replace("@look)", $"{lookPath})"), step)),
        "show" or "hide" => Run(string.Join("; ", step.Words("part").Select(part =>
            $"{WithItemPaths(part, step)}:SetActive({(step.Name == "show" ? "true" : "false")})"))),
        _ => Refused(step),
    });

    static XElement Run(string calls) => Xml.Make("step", ("type", "RunMethod"), ("eventOnDone", calls));

    static XElement Refused(SourceElement step)
    {
        step.Refuse($"this kind of room has no <{step.Name}>");
        return new("step");
    }

    void AddEffect(SourceElement source, string holderPath)
    {
        var effect = source.Stamp(Xml.Make("use",
            ("template", source.Text("template")),
            ("name", source.Text("name")),
            ("active", !source.Flag("hidden")),
            ("scale", source.OptionalText("scale")),
            ("rotation", source.OptionalText("rotation"))));
        Place(effect, source, $"{holderPath}/{source.Text("name")}");
        Attach(effect, holders[holderPath]);
        AddComponents(effect, source);
    }
}
