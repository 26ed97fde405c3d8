using System.Runtime.InteropServices;

namespace Nookery.Engine;

/// <summary>A corner of a solid shape. Its colour is in the form of <see cref="Color.ToPremultiplied"/>.</summary>
public record struct MeshVertex(Vector3 Position, Vector3 Normal, uint Color);

/// <summary>A solid shape: coloured triangles, whose front is the side to which (b - a) × (c - a) points.</summary>
[AssetKind("mesh")]
public sealed class Mesh : Asset
{
    public Mesh(MeshVertex[] vertices, int[] indices)
    {
        (Vertices, Indices) = (vertices, indices);
        MarkChanged();
    }

    public MeshVertex[] Vertices { get; }
    public int[] Indices { get; }
    public Bounds Bounds { get; private set; }

    /// <summary>Rises with every change, so that a painter knows when to upload again.</summary>
    public int Version { get; private set; }

    public static Mesh Read(byte[] bytes)
    {
        var split = sizeof(int) + BitConverter.ToInt32(bytes);
        var vertices = MemoryMarshal.Cast<byte, MeshVertex>(bytes.AsSpan(sizeof(int)..split)).ToArray();
        var indices = MemoryMarshal.Cast<byte, int>(bytes.AsSpan(split)).ToArray();
        return indices.All(index => (uint)index < vertices.Length) ? new(vertices, indices) : throw new InvalidDataException("not a mesh");
    }

    public byte[] Write()
    {
        var vertices = MemoryMarshal.AsBytes(Vertices.AsSpan());
        return [.. BitConverter.GetBytes(vertices.Length), .. vertices, .. MemoryMarshal.AsBytes(Indices.AsSpan())];
    }

    public void MarkChanged()
    {
        Vector3 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (var vertex in Vertices)
            (min, max) = (Vector3.Min(min, vertex.Position), Vector3.Max(max, vertex.Position));

        Bounds = Vertices.Length == 0 ? default : Bounds.Between(min, max);
        Version++;
    }
}
