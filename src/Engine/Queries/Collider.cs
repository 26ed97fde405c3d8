namespace Nookery.Engine;

/// <summary>A shape that <see cref="Query"/> can find while it is switched on. It follows its object's place, turn and scale.</summary>
public abstract class Collider : Component
{
    /// <summary>The box around it in the world, also while it is switched off.</summary>
    public abstract Bounds Bounds { get; }

    /// <summary>An object that is scaled to nothing cannot be seen, so it cannot be touched either.</summary>
    internal bool IsOn(Layer layers) => (Object.Layer & layers) != 0 && Object.WorldScale is { X: not 0, Y: not 0 };
}

/// <summary>Where a ray met a collider, and how far it had come.</summary>
public readonly record struct Hit(Collider Collider, Vector3 Point, float Distance)
{
    public SceneObject Object => Collider.Object;
}
