namespace Nookery.Game;

/// <summary>Knows the root canvases, so that nested canvases and effects can keep their order above the one they are in.</summary>
public class SortIdParticleManager : Singleton<SortIdParticleManager>
{
    public Canvas[] roots = [];

    public int GetSortingOrder(SceneObject child) => Array.Find(roots, root => child.IsWithin(root.Object))?.sortingOrder ?? 0;
}

/// <summary>Makes the orders of some renderers count from that of their root canvas.</summary>
public abstract class SortedAboveRoot : Component
{
    int idxRoot;

    protected abstract Renderer?[] Renderers { get; }

    protected override void OnEnabled()
    {
        if (SortIdParticleManager.Current is not { } manager)
            return;

        var rootOrder = manager.GetSortingOrder(Object);
        foreach (var renderer in Renderers)
            renderer?.sortingOrder += rootOrder - idxRoot;

        idxRoot = rootOrder;
    }
}

/// <summary>Keeps a nested canvas above its root.</summary>
public class ControlSortIdCanvas : SortedAboveRoot
{
    /// <summary>Its own when unset.</summary>
    public Canvas? canvas;

    protected override Renderer?[] Renderers => [canvas ?? Get<Canvas>()];
}

/// <summary>Keeps effects above their root canvas.</summary>
public class ControlSortIdParticle : SortedAboveRoot
{
    public ParticleEmitter[] fx = [];

    protected override Renderer?[] Renderers => fx;
}
