/*
 * Finds a pool by its name, takes a copy of a template from it and returns the component asked
 * for, or hands a copy back to the pool.
 */
namespace Nookery.Game;

/// <summary>Copies from the named pools, by one of their components. The pool must exist.</summary>
public static class FactoryObject
{
    public static T? Spawn<T>(string poolName, string template, Vector3? position = null, Quaternion? rotation = null,
        SceneObject? parent = null) where T : class => PoolOf(poolName).Take(template, position, rotation, parent)?.Get<T>();

    public static T? Spawn<T>(string poolName, Template template, Vector3? position = null, Quaternion? rotation = null,
        SceneObject? parent = null) where T : class => PoolOf(poolName).Take(template, position, rotation, parent).Get<T>();

    public static void Despawn(string poolName, SceneObject obj, float delay = 0, SceneObject? parent = null) =>
        PoolOf(poolName).GiveBack(obj, delay, parent);

    /// <summary>
    /// An unknown name throws here, with the name in the message, before anything is taken or given
    /// back.
    /// </summary>
    static Pool PoolOf(string name) => Pool.Named(name) ?? throw new InvalidOperationException($"There is no pool \"{name}\".");
}
