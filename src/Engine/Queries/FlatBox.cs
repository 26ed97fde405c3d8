namespace Nookery.Engine;

/// <summary>A flat collider in the shape of a rectangle around its object.</summary>
public sealed class FlatBox : FlatCollider
{
    public Vector2 size = Vector2.One;

    private protected override int CornerCount => 4;

    private protected override Vector2 Corner(int index) => size / 2 * new Vector2(index is 1 or 2 ? 1 : -1, index < 2 ? -1 : 1);
}
