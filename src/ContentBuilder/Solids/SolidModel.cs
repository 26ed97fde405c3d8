using System.Xml.Linq;

namespace Nookery.ContentBuilder;

/// <summary>A list of shapes, read: its background and its items, ready to be written as meshes and objects of a template.</summary>
public sealed class SolidModel
{
    const int MostVertices = ushort.MaxValue;

    readonly ImportJob job;

    SolidModel(ImportJob job, SolidPart background) => (this.job, Background) = (job, background);

    /// <summary>All that has no id; its pivot is the origin.</summary>
    public SolidPart Background { get; }

    public IReadOnlyList<SolidPart> Items => Background.Children;

    /// <summary>The box around the background and all items.</summary>
    public Bounds Bounds => Items.Aggregate(Background.Bounds, (all, item) => all.Including(item.Bounds));

    /// <summary>Reads a file of shapes, by default the job's source; what is wrong in it goes to the job.</summary>
    public static SolidModel Read(ImportJob job, string? file = null)
    {
        var list = job.ReadXml(file);
        if (list.Name != "shapes")
            list.Report($"<{list.Name}>: expected <shapes>");

        return new(job, new ShapeReader(job).Read(list));
    }

    public SolidPart? Find(string item) => Items.FirstOrDefault(part => part.Name == item);

    /// <summary>
    /// Writes the mesh of an item or of the background under <paramref name="key"/>, and answers with an object that shows it: at its
    /// pivot, with its bones as children, an item with a <see cref="SolidMesh"/> too.
    /// </summary>
    /// <param name="path">Where the object will stand, seen from the template's root; bones are referred to by it.</param>
    public XElement Write(SolidPart part, string key, string path)
    {
        var obj = Object(part, key, path);
        if (part.IsItem)
            obj.AddFirst(new XElement(nameof(SolidMesh), new XAttribute("mesh", key)));

        var bones = part.WithBones().ToList();
        var mesh = Join(bones);
        if (mesh.Vertices.Length > MostVertices)
            part.Source.Report($"the mesh \"{key}\" has {mesh.Vertices.Length} vertices: expected at most {MostVertices}");
        if (mesh.Vertices.Length == 0)
            return obj;

        job.Write(key, "mesh", mesh.Write());
        var renderer = new XElement(bones.Count > 1 ? nameof(SkinRenderer) : nameof(MeshRenderer), new XAttribute("mesh", key));
        if (bones.Count > 1)
        {
            job.Write(key, "skin", Weigh(bones).Write());
            renderer.SetAttributeValue("skin", key);
            renderer.SetAttributeValue("bones", string.Join(' ', bones.Select(bone => path + bone.Path[part.Path.Length..])));
        }

        obj.AddFirst(renderer);
        return obj;
    }

    static Mesh Join(List<SolidPart> bones)
    {
        var toOwn = bones[0].ToOwn;
        List<MeshVertex> vertices = [];
        List<int> indices = [];
        foreach (var bone in bones)
        {
            indices.AddRange(bone.Indices.Select(index => vertices.Count + index));
            vertices.AddRange(bone.Vertices.Select(vertex => new MeshVertex(
                Vector3.Transform(vertex.At, toOwn),
                Vector3.TransformNormal(vertex.Normal, toOwn),
                Color.FromBytes(vertex.Colour.Red, vertex.Colour.Green, vertex.Colour.Blue).ToPremultiplied())));
        }

        return new([.. vertices], [.. indices]);
    }

    static Skin Weigh(List<SolidPart> bones)
    {
        Matrix4x4.Invert(bones[0].ToOwn, out var fromMesh);
        var weights = bones.SelectMany((bone, index) => bone.Vertices.Select(vertex => new SkinWeight(
            (ushort)index,
            (ushort)(index == 0 ? 0 : bones.IndexOf(bone.Parent!)),
            Maths.InverseLerp(bone.Bend, 0, Vector3.Distance(vertex.At, bone.Pivot)))));
        return new([.. bones.Select(bone => fromMesh * bone.ToOwn)], [.. weights]);
    }

    static string Text(Vector3 v) => FormattableString.Invariant($"{v.X:0.#####} {v.Y:0.#####} {v.Z:0.#####}");

    XElement Object(SolidPart part, string key, string path)
    {
        var obj = part.Source.Stamp(new XElement("object", new XAttribute("name", part.Parent is null ? "background" : part.Name)));
        if (part.Parent is not { } parent)
            return obj;

        obj.SetAttributeValue("position", Text(Vector3.Transform(part.Pivot, parent.ToOwn)));
        if (!part.IsItem)
            obj.SetAttributeValue("rotation", Text((Quaternion.Inverse(parent.Rotation) * part.Rotation).ToEuler()));
        if (part.IsHidden)
            obj.SetAttributeValue("active", false);

        foreach (var child in part.Children)
        {
            var (childKey, childPath) = ($"{key}/{child.Name}", $"{path}/{child.Name}");
            obj.Add(child.IsBone ? Object(child, childKey, childPath) : Write(child, childKey, childPath));
        }

        return obj;
    }
}
