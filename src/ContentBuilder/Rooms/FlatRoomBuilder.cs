/*
 * Turns a flat drawing into what the base class asks for: camera views, card previews, scenery,
 * items with their slots, and effects. The constructor loads the drawing and numbers its top
 * groups; the base's Build then calls the overrides in a fixed order. AddScenery notes in
 * followers what lies over each item, Furnish reads that and fills itemComponents, and Place,
 * which runs once the phases are built, adds effects to those components. Pictures gather in the
 * shared atlas on the way, so it is written last.
 */
using System.Xml.Linq;
using SkiaSharp;

namespace Nookery.ContentBuilder;

/// <summary>Builds a room from its drawing: each named group is cut out and stands where it was drawn, in the order of painting.</summary>
sealed class FlatRoomBuilder : RoomBuilder
{
    // Shares of the screen's height that the HUD above and the tray below keep for themselves.
    const float HudShare = 240f / Screen.MinHeight;
    const float TrayShare = 480f / Screen.MinHeight;

    // A room opens on this share of its wide view, and the player can zoom in as far.
    const float CloseShare = 0.62f;

    readonly Drawing drawing;
    readonly SpriteAtlas atlas;
    readonly FigureBuilder figures;
    readonly Dictionary<DrawingGroup, int> orders = [];

    // Scenery painted over an item, which must go to the back with it when a later phase begins.
    readonly Dictionary<string, List<string>> followers = [];
    readonly Dictionary<string, XElement> itemComponents = [];

    public FlatRoomBuilder(ImportJob job, RoomPlan plan) : base(job, plan)
    {
        drawing = Drawing.Load(job, job.Key + ".svg");
        atlas = new(job, job.Key);
        figures = new(job, atlas, drawing);

        // What is painted before the first item stays behind the items of every phase.
        var order = BackmostOrder;
        foreach (var group in drawing.TopGroups)
        {
            // Items start at 1 or above, while whatever precedes the first item counts up from
            // -10000; each group asks for at least one more than the last. Two scenery groups, an
            // item and another scenery group thus default to -9999, -9998, 1 and 2. An authored
            // order pushes the later groups up with it.
            var asked = plan.Find(group.Name) is { } item
                ? item.Source.Whole("order", Math.Max(order, 0) + 1, min: Math.Max(order + 1, 1))
                : plan.FindPart(group.Name)?.Source.Whole("order", order + 1, min: order + 1) ?? order + 1;
            orders[group] = order = asked;
        }
    }

    public override XElement Build()
    {
        var root = base.Build();
        // The base's Build adds pictures through Renderer, so the atlas can be written only after
        // it.
        atlas.Write();
        return root;
    }

    protected override (Bounds Close, Bounds Wide) ViewsOf(SourceElement phase)
    {
        var wide = WideView(phase);
        // By default the close view sits a little above the middle: a wide view of 1000 by 2000 at
        // the origin gives 620 by 1240 around (500, 940).
        var close = phase.Area("close", Rect.Around(wide.At(new(0.5f, 0.47f)), wide.Size * CloseShare));
        return (drawing.ToUnits(close), drawing.ToUnits(wide));
    }

    protected override void DrawPreview(SKCanvas canvas, bool isFurnished)
    {
        var items = drawing.TopGroups.Where(group => !isFurnished && ComesLater(group));
        var width = MathF.Min(drawing.Box.Width, Screen.Width);
        // Keeping the card's proportions avoids stretching: a width of 1000 gives a height of 750.
        var usual = Rect.Around(drawing.Box.At(new(0.5f)), new(width, width * Card.Size.Height / Card.Size.Width));
        var area = Plan.Source.Area("preview", usual);
        // Both cards use the same area, so checking it for the furnished one alone reports a bad
        // preview once.
        if (isFurnished && Plan.Source.Has("preview") && drawing.Box.Intersect(area) != area)
            Plan.Source.Report("the preview reaches beyond the drawing, which would leave holes in the card");

        drawing.CutBackground(items).DrawInto(canvas, area);
    }

    protected override void AddScenery(XElement root)
    {
        foreach (var (after, picture) in drawing.CutScenery())
        {
            // Scenery with no group before it becomes the backdrop. The rest shares the order of
            // the group it was painted after, which leaves the small negative depth to set it in
            // front.
            if (after is null)
                Scenery.Add(Backdrop.Write(Job, picture, BackmostOrder));
            else
                AddOver(after, $"over-{after.Name}", Still($"over-{after.Name}", picture, orders[after], depth: -0.01f));
        }

        foreach (var stranger in Plan.Parts.Where(part => Plan.Find(part.Name) is not null || TopGroup(part.Source, "name") is null))
            stranger.Source.Refuse("a part is a named group of the drawing that is no item");

        // AddLooks draws these groups as children of their item, so they must not turn up as
        // scenery too.
        var looks = Plan.Items.SelectMany(item => item.Source.Children("look")).Select(look => look.OptionalText("group")).ToHashSet();
        foreach (var group in drawing.TopGroups.Where(group => Plan.Find(group.Name) is null && !looks.Contains(group.Name)))
        {
            var source = Plan.FindPart(group.Name)?.Source;
            // A mark has no picture to send back with an item, so it goes past AddOver and is not
            // noted as a follower.
            if (MarkOf(group.Name) is { } points)
                AddPart(group.Name, Mark(group, points, source));
            else if (Part(group, source) is { } part)
                AddOver(group, group.Name, part);
        }
    }

    /// <summary>
    /// A group nested in another gives null. The base also resolves its $name references through
    /// this.
    /// </summary>
    protected override Vector2[]? MarkOf(string name) => drawing.Find(name) is { Parent: null } group && Marks.IsMark(group)
        ? [.. Marks.PointsOf(group).Select(drawing.ToUnits)]
        : null;

    protected override XElement Controller(RoomPhase phase) => Xml.Make("HomeDecorController");

    protected override (XElement, XElement, XElement)? Furnish(RoomItem item)
    {
        if (TopGroup(item.Source, "name") is not { } group)
            return null;

        // The shadow is taken before the cut so that it stays out of the item's picture.
        var shadow = drawing.TakeShadow(group);
        // On null the base skips the item altogether: no object, no slot, no rules.
        if (Cut(group) is not { } picture)
            return null;

        CheckIsInView(item, picture);
        var order = orders[group];
        var foot = picture.Box.At(new(0.5f, 1));
        picture.Pivot = picture.Centre;

        // Renderer, touch shape and this component sit on one object, so the item's own path
        // serves for both references.
        var component = Xml.Make("Item", ("layerID", item.Id), ("spriteRenderer", item.Path), ("poly", item.Path),
                ("anima", $"items/{item.Name}"))
            .With(new XElement("actions"));
        var obj = Xml.Object($"{item.Id}", ("position", Xml.Offset(foot, picture.Centre))).With(
            Renderer(item.Name, picture, order),
            Xml.TouchShape(picture, picture.Centre),
            component);
        var behind = followers.GetValueOrDefault(item.Name, []);

        // KindOf gives look-alikes one id: if item 5 names item 3 as its twin, both yield 3 and
        // the count is 2.
        if (shadow is not null && Plan.Items.Count(other => KindOf(other) == KindOf(item)) > 1)
        {
            // A twin may land in the other's place, so it takes its shadow along.
            obj.Add(Still($"{item.Name}-shadow", shadow, order)
                .Set(("position", Xml.Offset(picture.Centre, shadow.Pivot).WithZ(0.01f)), ("active", false)));
            component.Element("actions")!.Add(Xml.Make("step", ("type", "OpenSprite"), ("openSprite", $"{item.Path}/{item.Name}-shadow")));
        }
        else if (shadow is not null)
        {
            // Without a twin the landing place is known, so the shadow can stand in the scenery.
            // Its path must join the list before the step is made, which reads it from the end.
            Scenery.Add(Still($"{item.Name}-shadow", shadow, order, depth: 0.01f));
            behind.Add($"scenery/{item.Name}-shadow");
            component.Element("actions")!.Add(Xml.Make("step", ("type", "SetActiveObject"), ("objectDone", behind[^1])));
        }

        if (FigureBuilder.Describes(item.Source))
        {
            // PlayStep falls back on this child's path, so renaming it would break play steps that
            // name no figure.
            obj.Add(Figure("figure", group, item.Source, picture.Centre, order).Set(("active", false)));
            component.Set(("skeletonAnimation", $"{item.Path}/figure"));
            behind.Add($"{item.Path}/figure");
        }

        // Place later appends effects to this same element, which is why it is kept by name.
        itemComponents[item.Name] = component.Set(("sRs", behind));
        AddLooks(item, obj, component, picture, order);
        // The names of holder and object must spell out item.Path: a sofa with id 7 lies at
        // items/sofa/7.
        var holder = Xml.Make("use", ("template", "rooms/landing"), ("name", item.Name), ("position", drawing.ToUnits(foot))).With(obj);
        return (holder, component, Slot(item, picture, order));
    }

    protected override XElement PlayStep(SourceElement play, RoomItem item) => Xml.Make("step",
        ("type", "RunAnim"),
        ("anim", play.Text("figure", $"{item.Path}/figure")),
        ("animToRun", play.Text("clip")),
        ("isLoop", play.Flag("loop")),
        ("isRunIdle", play.Has("then")),
        ("isIdleLoop", play.Has("then")),
        ("isRunExact", play.Has("then")),
        ("animIdleToRun", play.OptionalText("then")));

    /// <summary>
    /// PathOf finds the group wherever it ends up, be it an item, a part or plain scenery.
    /// </summary>
    protected override XElement? OwnStep(SourceElement step) => step.Name == "switch" && TopGroup(step, "to") is { } group
        ? Xml.Make("step", ("type", "SwitchSprite"), ("changeSprite", Plan.PathOf(group.Name)))
        : null;

    protected override void Place(XElement effect, SourceElement source, string path)
    {
        // This is a position in the room; the base makes it relative to the holder afterwards.
        effect.Set(("position", drawing.ToUnits(source.Vector2("at")).WithZ(-0.1f)));
        // An effect that names no group goes over the one painted last.
        var over = source.Has("over") ? TopGroup(source, "over") : drawing.TopGroups.LastOrDefault();
        effect.Add(Xml.Make(nameof(BranchSorting), ("sortingOrder", over is null ? 0 : orders[over])));
        // The paths form a list parted by spaces; Trim drops the leading space when this is the
        // first.
        if (over is not null && ItemUnder(over) is { } under && itemComponents.TryGetValue(under.Name, out var item))
            item.Set(("effects", $"{item.Attribute("effects")?.Value} {path}".Trim()));
    }

    /// <summary>An object without a picture in the middle of a mark, with a child at each of its points.</summary>
    static XElement Mark(DrawingGroup group, Vector2[] points, SourceElement? source)
    {
        if (points.Length == 0 || !group.IsHidden)
            group.Report("a mark is a hidden group of circles, lines, rectangles or paths");

        // The middle of the bounding box: points (0, 0) and (4, 2) give (2, 1), with children at
        // (-2, -1) and (2, 1). Aggregate throws on an empty array, hence the default.
        var middle = points.Length > 0 ? (points.Aggregate(Vector2.Min) + points.Aggregate(Vector2.Max)) / 2 : default;
        return Xml.Object(group.Name, ("position", middle)).With(
            source?.Flag("touch") == true ? Xml.Make(nameof(FlatPolygon), ("points", points.Select(point => point - middle))) : null,
            points.Select((point, index) => Xml.Object($"{group.Name}-{index + 1}", ("position", point - middle))));
    }

    /// <summary>
    /// A part without an "active" attribute counts as present from the start, and so does a group
    /// that the rules do not mention.
    /// </summary>
    bool ComesLater(DrawingGroup group) =>
        Plan.Find(group.Name) is not null || Plan.FindPart(group.Name)?.Source.Flag("active", true) == false;

    Rect WideView(SourceElement phase) => phase.Area("view", drawing.Box);

    DrawingGroup? TopGroup(SourceElement source, string attribute)
    {
        var name = source.Text(attribute);
        var group = drawing.TopGroups.FirstOrDefault(group => group.Name == name);
        if (group is null)
            source.Refuse($"the drawing has no group \"{name}\" outside all other named groups");
        return group;
    }

    /// <summary>
    /// An empty group is reported here, so callers need only skip a null.
    /// </summary>
    Cutout? Cut(DrawingGroup group)
    {
        var picture = drawing.Cut(group);
        if (picture is null)
            group.Report($"\"{group.Name}\" shows nothing");
        return picture?.WithRim();
    }

    void CheckIsInView(RoomItem item, Cutout picture)
    {
        var view = WideView(item.Phase.Source);
        // A view too wide for the screen's shape is shown with more height. If Screen.MinHeight
        // were 2400, a height of 2000 around y = 1000 would leave 200 to 1600 free. The whole
        // picture must fit between these, but sideways only its centre must be in view.
        var screenHeight = MathF.Max(view.Height, view.Width * Screen.MinHeight / Screen.Width);
        var top = view.Center.Y - screenHeight * (0.5f - HudShare);
        var bottom = view.Center.Y + screenHeight * (0.5f - TrayShare);
        if (picture.Box.Y < top || picture.Box.Max.Y > bottom || picture.Centre.X < view.X || picture.Centre.X > view.Max.X)
            item.Source.Report(
                $"\"{item.Name}\" is out of view or under the HUD or the tray: expected it between y = {top:0} and {bottom:0}");
    }

    XElement Renderer(string name, Cutout picture, int order)
    {
        // Slot refers to an item's sprite by this same key without adding it, so the two must
        // change together.
        atlas.Add(Job.Beside($"art/{name}"), picture);
        return Xml.Make(nameof(SpriteRenderer), ("sprite", Job.Beside($"art/{name}")), ("sortingOrder", order));
    }

    XElement Still(string name, Cutout picture, int order, float depth = 0) =>
        Xml.Object(name, ("position", drawing.ToUnits(picture.Pivot).WithZ(depth))).With(Renderer(name, picture, order));

    XElement Figure(string name, DrawingGroup group, SourceElement source, Vector2 parentAt, int order)
    {
        var key = Job.Beside($"art/{group.Name}");
        // The skeleton is placed by the origin that comes back, measured from the parent. Part has
        // no item for a parent and passes the middle of the drawing.
        var origin = figures.Build(key, group, source);
        return Xml.Object(name, ("position", Xml.Offset(parentAt, origin)))
            .With(Xml.Make(nameof(Skeleton), ("figure", key), ("sortingOrder", order)));
    }

    XElement? Part(DrawingGroup group, SourceElement? source)
    {
        var isFigure = source is not null && FigureBuilder.Describes(source);
        var part = isFigure ? Figure(group.Name, group, source!, drawing.Box.Center, orders[group])
            : Cut(group) is { } picture ? Still(group.Name, picture, orders[group]) : null;
        if (part is null)
            return null;

        if (isFigure)
            part.Element(nameof(Skeleton))!.Set(("clip", source!.OptionalText("clip")));
        // A figure leaves no picture at hand, so the touch shape comes from a cut of the whole
        // group.
        if (source?.Flag("touch") == true && Cut(group) is { } whole)
            part.Add(Xml.TouchShape(whole, whole.Pivot));

        // An authored "active" wins; otherwise a group hidden in the drawing starts inactive.
        return part.Set(("active", source?.Flag("active", !group.IsHidden) ?? !group.IsHidden));
    }

    /// <summary>
    /// An item counts as under itself. Scenery painted before the first item has none under it and
    /// gives null.
    /// </summary>
    DrawingGroup? ItemUnder(DrawingGroup place) =>
        drawing.TopGroups.LastOrDefault(group => group.Order <= place.Order && Plan.Find(group.Name) is not null);

    void AddOver(DrawingGroup place, string name, XElement part)
    {
        AddPart(name, part);
        // The list is made on first use. Furnish reads it, so followers must be noted before the
        // phases are built.
        if (ItemUnder(place) is { } item)
            (followers[item.Name] = followers.GetValueOrDefault(item.Name, [])).Add(Plan.PathOf(name));
    }

    // The first look is the item's own picture, and its element, if it needs one, names no group. Each further one is a hidden group.
    void AddLooks(RoomItem item, XElement obj, XElement component, Cutout picture, int order)
    {
        var sources = item.Source.Children("look").ToList();
        if (sources.Count == 0)
            return;

        if (FigureBuilder.Describes(item.Source))
            item.Source.Report("an item with looks cannot be a figure: it would show beside the chosen look");

        // If the first element names a group, the item's own picture still is the first look, only
        // without steps: two such elements make three looks.
        var ownSource = sources[0].Has("group") ? null : sources[0];
        List<(SourceElement? Source, XElement Look)> looks =
            [(ownSource, Xml.Object("").With(new XElement(obj.Element(nameof(SpriteRenderer))!)))];
        foreach (var source in sources.Where(source => source != ownSource))
        {
            if (TopGroup(source, "group") is not { } group)
                continue;

            // The result is dropped on purpose: taking the shadow only keeps it out of the look's
            // picture.
            drawing.TakeShadow(group);
            if (Cut(group) is { } cut)
                looks.Add((source, Xml.Object("", ("position", Xml.Offset(picture.Centre, cut.Pivot = cut.Centre)), ("active", false))
                    .With(Renderer(group.Name, cut, order))));
        }

        // Numbered after unusable looks have dropped out, so there are no gaps: item 7 gets 7.1,
        // 7.2 and so on.
        var paths = looks.Select((_, index) => $"{item.Path}/{item.Id}.{index + 1}").ToList();
        foreach (var ((source, look), path) in looks.Zip(paths))
        {
            var steps = new XElement("actions", source is null ? null : StepsOf(source, item, path));
            obj.Add(look.Set(("name", Path.GetFileName(path))).With(Xml.Make("ItemVip", ("spriteRenderer", path)).With(steps)));
        }

        component.Set(("itemVips", paths));
    }

    XElement Slot(RoomItem item, Cutout picture, int order)
    {
        var isGuided = item.Phase.Source.Flag("guided");
        var slot = Xml.Object($"{item.Id}", ("position", drawing.ToUnits(picture.Centre))).With(
            Xml.Make(isGuided ? "PlacementLv0" : "Placement", ("id", KindOf(item)), ("layerID", order), ("canOpen", true))
                .Set(("keepsHint", item.Source.Flag("ghost"))));
        // The slot's picture reuses the item's sprite. A guided phase shows it as an outline, even
        // where the item asks for a ghost.
        var likeness = Xml.Make(nameof(SpriteRenderer), ("sprite", Job.Beside($"art/{item.Name}")), ("sortingOrder", order));
        return slot.With(isGuided ? Xml.Object("outline").With(likeness) : item.Source.Flag("ghost") ? Ghost(likeness) : null);
    }
}
