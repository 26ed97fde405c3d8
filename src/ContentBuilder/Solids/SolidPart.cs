using SkiaSharp;

namespace Nookery.ContentBuilder;

/// <summary>A named group of a list of shapes, or the list itself. All its points count from the list's origin.</summary>
public sealed class SolidPart(string name, SourceElement source, SolidPart? parent)
{
    public string Name => name;

    public SourceElement Source => source;

    public SolidPart? Parent => parent;

    public List<SolidPart> Children { get; } = [];

    /// <summary>The point that it hangs on and turns around; for an item, where its slot is.</summary>
    public Vector3 Pivot { get; internal set; }

    /// <summary>How its axes lie. An item's are the room's, because a placed item takes the room's rotation.</summary>
    public Quaternion Rotation { get; internal set; } = Quaternion.Identity;

    public bool IsHidden { get; internal set; }

    /// <summary>Whether it is a named group at the top of the list.</summary>
    public bool IsItem => parent is { Parent: null };

    /// <summary>Whether it moves a part of another one's mesh instead of having its own.</summary>
    public bool IsBone => parent is not null && !IsItem && !IsHidden;

    /// <summary>Its names from the item downwards: "cat/head".</summary>
    public string Path => parent is null || IsItem ? name : $"{parent.Path}/{name}";

    /// <summary>The box around its mesh, bones included.</summary>
    public Bounds Bounds
    {
        get
        {
            var points = WithBones().SelectMany(part => part.Vertices).Select(vertex => vertex.At).DefaultIfEmpty(Pivot).ToList();
            var (min, max) = (points.Aggregate(Vector3.Min), points.Aggregate(Vector3.Max));
            return new Bounds((min + max) / 2, max - min);
        }
    }

    /// <summary>Within this distance of the pivot a bone's shapes also follow the part above it.</summary>
    internal float Bend { get; set; }

    internal List<(Vector3 At, Vector3 Normal, SKColor Colour)> Vertices { get; } = [];

    internal List<int> Indices { get; } = [];

    /// <summary>Turns the list's points into its own.</summary>
    internal Matrix4x4 ToOwn => Matrix4x4.CreateTranslation(-Pivot) * Matrix4x4.CreateFromQuaternion(Quaternion.Inverse(Rotation));

    /// <summary>Itself, then every part whose shapes are in its mesh.</summary>
    internal IEnumerable<SolidPart> WithBones() => Children.Where(child => child.IsBone).SelectMany(bone => bone.WithBones()).Prepend(this);

    internal void Add(Surface surface, Matrix4x4 matrix, SKColor colour)
    {
        Matrix4x4.Invert(matrix, out var inverse);
        var forNormals = Matrix4x4.Transpose(inverse);
        var first = Vertices.Count;
        foreach (var (at, normal) in surface.Points)
            Vertices.Add((Vector3.Transform(at, matrix), Vector3.Normalize(Vector3.TransformNormal(normal, forNormals)), colour));

        // A mirror turns every triangle inside out; reading them backwards undoes that.
        var indices = matrix.GetDeterminant() < 0 ? Enumerable.Reverse(surface.Indices) : surface.Indices;
        Indices.AddRange(indices.Select(index => first + index));
    }
}
