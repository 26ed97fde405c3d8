using System.Runtime.CompilerServices;

namespace Nookery.Engine.Windowing;

/// <summary>A mesh's copy on the graphics card.</summary>
sealed class GpuMesh : IDisposable
{
    readonly GpuTriangles triangles = new(Unsafe.SizeOf<MeshVertex>(), (3, Gl.Float, 0), (3, Gl.Float, 12), (4, Gl.UnsignedByte, 24));
    int version;
    int indexCount;

    /// <summary>True where some corner's own colour lets light through, as a pane of glass does.</summary>
    public bool HasClearParts { get; private set; }

    public GpuMesh Follow(Mesh mesh)
    {
        if (version != mesh.Version)
        {
            triangles.Upload<MeshVertex>(mesh.Vertices, mesh.Indices, version == 0 ? Gl.StaticDraw : Gl.StreamDraw);
            HasClearParts = Array.Exists(mesh.Vertices, static vertex => vertex.Color < 0xFF000000);
            (version, indexCount) = (mesh.Version, mesh.Indices.Length);
        }

        return this;
    }

    public void Draw() => triangles.Draw(0, indexCount);

    public void Dispose() => triangles.Dispose();
}
