/*
 * Turns a solid model into the views, preview, scenery and items of a room, by overriding the
 * steps of RoomBuilder. The constructor writes the parts and keeps their elements in a dictionary
 * that later steps draw on: parts that are no items go into the scenery, while an item's element
 * is wrapped with its component and given a slot. Those elements are changed in place, not copied.
 * Views, preview and the check of item sizes measure in the camera's axes, which they reach by
 * undoing the tilt.
 */
using System.Xml.Linq;
using SkiaSharp;

namespace Nookery.ContentBuilder;

/// <summary>Builds a room from its list of shapes, in front of the drawing beside it. The room turns about the list's origin.</summary>
sealed class SolidRoomBuilder : RoomBuilder
{
    public const string ShapesFile = "shapes.xml";

    // The free band between HUD and tray lies above the middle of the screen, by this many units of the wide view.
    const float Lift = 1.2f;
    const float CloseShare = 0.7f;

    // A smaller item cannot be recognised, nor its place be seen.
    const int SmallestItemPixels = 80;

    // The game's camera draws back this much further than a solid room's wide view.
    const float ViewMargin = 1.1f;

    static readonly Quaternion tilt = Maths.Euler(Stage.SolidTilt, 0, 0);

    readonly SolidModel model;
    readonly Cutout? backdrop;
    readonly Dictionary<SolidPart, XElement> objects = [];
    /// <summary>
    /// Measured on first use and then kept, so mesh entries that reach the job later do not change
    /// it.
    /// </summary>
    Bounds? seen;

    public SolidRoomBuilder(ImportJob job, RoomPlan plan) : base(job, plan)
    {
        model = SolidModel.Read(job, job.Beside(ShapesFile));
        backdrop = Drawing.Load(job, job.Key + ".svg").CutBackground();
        foreach (var part in model.Items.Prepend(model.Background))
            objects[part] = model.Write(part, KeyOf(part), plan.PathOf(part.Name));
    }

    /// <summary>What the camera sees of the room's meshes, in its own axes.</summary>
    Bounds Seen => seen ??=
        SeenOf(Meshes(isFurnished: true).SelectMany(each => each.Mesh.Vertices.Select(vertex => vertex.Position + each.At)));

    protected override (Bounds Close, Bounds Wide) ViewsOf(SourceElement phase)
    {
        var seen = Seen;
        // A point at height y on the vertical axis appears at y * cos(tilt) in the camera's axes,
        // so the division turns a seen height back into a room height. At a tilt of 60 degrees, a
        // seen centre of 2.2 gives (2.2 - 1.2) / 0.5 = 2.
        var middle = new Vector3(0, (seen.Center.Y - Lift) / MathF.Cos(Stage.SolidTilt * Maths.ToRadians), 0);
        var size = new Vector3(seen.Size.X * 1.04f, seen.Size.Y, seen.Size.X);
        return (new(middle, size * CloseShare), new(middle, size));
    }

    protected override void DrawPreview(SKCanvas canvas, bool isFurnished)
    {
        // The drawing goes first because the meshes are painted over it. Its area is as wide as
        // the backdrop and has the card's proportions: a card of 400 by 300 and a backdrop 800
        // wide give 800 by 600.
        if (backdrop is not null)
            backdrop.DrawInto(canvas,
                Rect.Around(backdrop.Centre, new Vector2(Card.Size.Width, Card.Size.Height) * backdrop.Size.X / Card.Size.Width));

        var list = new DrawList();
        foreach (var (mesh, at) in Meshes(isFurnished))
            list.Mesh(mesh, Matrix4x4.CreateTranslation(at), Color.White);

        // Measured with the items even when the card shows none, so that both cards frame the room
        // alike.
        var seen = Seen;
        var halfHeight = seen.Extents.Y * 0.92f;
        // Turns the room into the camera's axes, centres it and scales it to the card. The
        // height-to-width factor on x keeps shapes undistorted, and the depth ends up between -0.5
        // and 0.5. With 0.92 of the half height, 4% of the room's height is cut off at the top and
        // at the bottom.
        list.EndPass(Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(tilt)) * Matrix4x4.CreateTranslation(-seen.Center) *
            Matrix4x4.CreateScale(Card.Size.Height / (halfHeight * Card.Size.Width), 1 / halfHeight, 1 / seen.Size.Z));
        using var image = Painter.Paint(list, Card.Size.Width, Card.Size.Height).ToImage();
        canvas.DrawImage(image, 0, 0, SKSamplingOptions.Default);
    }

    protected override void AddScenery(XElement root)
    {
        if (backdrop is not null)
        {
            // The backdrop is tilted like the camera, so it faces it squarely. RoomStage takes its
            // camera's position and rotation from the object named "backdrop".
            var middle = ViewsOf(Plan.Source).Wide.Center;
            root.Add(Backdrop.Write(Job, backdrop, BackmostOrder).Set(("position", middle), ("rotation", tilt.ToEuler())));
        }

        foreach (var stranger in Plan.Parts.Where(part => Plan.Find(part.Name) is not null || model.Find(part.Name) is null))
            stranger.Source.Refuse("a part is a named group of the shapes that is no item");

        // Items are left out here because Furnish places them.
        foreach (var (part, obj) in objects.Where(pair => Plan.Find(pair.Key.Name) is null))
        {
            // A part that the plan does not list gives null here, so it loses its SolidMesh just
            // like one without the flag.
            if (Plan.FindPart(part.Name)?.Source.Flag("touch") != true)
                obj.Element(nameof(SolidMesh))?.Remove();
            AddPart(part.Name, obj);
        }
    }

    /// <summary>
    /// The phase of the first item alone names the scenery; for the others the null leaves the
    /// attribute out. The plan must hold at least one item.
    /// </summary>
    protected override XElement Controller(RoomPhase phase) =>
        Xml.Make("HomeDecor3DPhase", ("bgBase", phase == Plan.Items[0].Phase ? "scenery" : null));

    protected override (XElement, XElement, XElement)? Furnish(RoomItem item)
    {
        if (model.Find(item.Name) is not { } part)
        {
            item.Source.Refuse($"the shapes have no group \"{item.Name}\" outside all other named groups");
            return null;
        }

        // This is reported only, and the item is still built.
        if (PixelsOf(part) is var pixels and < SmallestItemPixels)
            item.Source.Report($"\"{item.Name}\" is {pixels} pixels long on the screen: an item needs {SmallestItemPixels}");

        // It stands in the scenery, so that it has turned with the room by the time that its item arrives.
        var foot = part.Pivot with { Y = part.Bounds.Min.Y };
        // The landing has the pivot's x and z but the height of the part's lowest point. Its name
        // must match the path in anim_Parent below.
        Scenery.Add(Xml.Make("use", ("template", "rooms/landing"), ("name", $"{item.Name}-landing"), ("position", foot)));

        var component = Xml.Make("Item3D",
            ("meshCollider", item.Path),
            ("meshRenderer", item.Path),
            ("anim_Parent", $"scenery/{item.Name}-landing"),
            ("animator", item.Source.Xml.Element(nameof(ClipPlayer)) is null ? null : item.Path));
        // This renames the element held in objects from the part's name to the item's id.
        var holder = Xml.Object(item.Name).With(objects[part].Set(("name", item.Id)).With(component));
        var slot = Xml.Object($"{item.Id}", ("position", part.Pivot))
            .With(Xml.Make("Placement3D", ("id", KindOf(item)), ("canOpen", true)));
        var ghost = Xml.Make(nameof(MeshRenderer), ("mesh", KeyOf(part)));
        return (holder, component, slot.With(item.Source.Flag("ghost") ? Ghost(ghost) : null));
    }

    protected override XElement PlayStep(SourceElement play, RoomItem item) =>
        Xml.Make("step", ("type", "RunAnim"), ("animToRun", play.Text("clip")));

    protected override void Place(XElement effect, SourceElement source, string path) => effect.Set(("position", TopOf(source)));

    /// <summary>
    /// The first point starts a box of no size and the others widen it; without points the result
    /// is the default box.
    /// </summary>
    static Bounds SeenOf(IEnumerable<Vector3> points) => points
        .Select(point => Vector3.Transform(point, Quaternion.Conjugate(tilt)))
        .Aggregate((Bounds?)null, (box, point) => box?.Including(point) ?? new(point, default)) ?? default;

    /// <summary>Its longer side in the widest view, on the shortest screen.</summary>
    int PixelsOf(SolidPart part)
    {
        var view = ViewsOf(Plan.Source).Wide.Transformed(Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(tilt))).Size * ViewMargin;
        var size = SeenOf(part.WithBones().SelectMany(each => each.Vertices).Select(vertex => vertex.At)).Size;
        // The tighter direction sets the scale: a view of 11 by 22 units on 1100 by 1760 pixels
        // gives min(100, 80) = 80 pixels a unit, so an item 0.75 long has 60 and is reported.
        return (int)(MathF.Max(size.X, size.Y) * MathF.Min(Screen.Width / view.X, Screen.MinHeight / view.Y));
    }

    Vector3 TopOf(SourceElement effect)
    {
        var part = model.Find(effect.Text("over"));
        if (part is null)
            effect.Report($"the shapes have no group \"{effect.Text("over")}\"");
        // Without the group, the effect's "at" counts from the origin, so building goes on after
        // the report.
        return (part?.Pivot.WithY(part.Bounds.Max.Y) ?? default) + effect.Vector3("at", Vector3.Zero);
    }

    string KeyOf(SolidPart part) => Job.Beside(part == model.Background ? "art/background" : $"art/{part.Name}");

    /// <summary>
    /// Hidden parts and parts without a mesh entry are skipped; KeyOf must therefore give the same
    /// key here as in the constructor.
    /// </summary>
    IEnumerable<(Mesh Mesh, Vector3 At)> Meshes(bool isFurnished) =>
        from part in objects.Keys
        where !part.IsHidden && (isFurnished || Plan.Find(part.Name) is null) && Job.Entries.ContainsKey(KeyOf(part) + ".mesh")
        select (Mesh.Read(Job.Entries[KeyOf(part) + ".mesh"]), part.Pivot);
}
