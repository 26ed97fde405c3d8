namespace Nookery.Engine;

/// <summary>A round flat collider. On a stretched object it stays round and takes the larger scale.</summary>
public sealed class FlatCircle : FlatCollider
{
    public float radius = 0.5f;

    private protected override int CornerCount => 1;

    private protected override float WorldRadius => radius * MathF.Max(MathF.Abs(Object.WorldScale.X), MathF.Abs(Object.WorldScale.Y));

    private protected override Vector2 Corner(int index) => Vector2.Zero;
}
