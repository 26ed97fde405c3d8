/*
 * Feeds the base class's ray test twelve triangles, built from the corners of one local box.
 */
namespace Nookery.Engine;

/// <summary>A solid collider in the shape of a box.</summary>
public sealed class SolidBox : SolidCollider
{
    public Vector3 offset;
    public Vector3 size = Vector3.One;

    private protected override Bounds LocalBounds => new(offset, size);

    /// <summary>
    /// Two triangles to a face, such as 0, 1, 3, 2; this relies on Bounds.Corner numbering
    /// neighbouring corners one bit apart.
    /// </summary>
    private protected override ReadOnlySpan<int> Indices =>
        [0, 1, 3, 0, 3, 2, 4, 5, 7, 4, 7, 6, 0, 1, 5, 0, 5, 4, 2, 3, 7, 2, 7, 6, 0, 2, 6, 0, 6, 4, 1, 3, 7, 1, 7, 5];

    private protected override Vector3 Corner(int index) => LocalBounds.Corner(index);
}
