namespace Nookery.Engine;

/// <summary>A solid collider that is exactly the triangles of a mesh.</summary>
public sealed class SolidMesh : SolidCollider
{
    public Mesh? mesh;

    private protected override Bounds LocalBounds => mesh?.Bounds ?? default;

    private protected override ReadOnlySpan<int> Indices => mesh?.Indices;

    private protected override Vector3 Corner(int index) => mesh!.Vertices[index].Position;
}
