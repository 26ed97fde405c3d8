/*
 * Makes views from templates under one parent and parks closed ones for reuse. Obtain looks among
 * the parent's children before it spawns from a template, and PutAway either destroys a closing
 * view or deactivates and caches it. A view that opens again has to pass through TakeFromCache, or
 * a later Release would destroy it while it is in use.
 */
namespace Nookery.Game;

/// <summary>A canvas that makes views from its templates and keeps closed ones for the next time.</summary>
public abstract class StackManager : Component
{
    public Canvas canvas;
    public SceneObject parent;
    public List<Template> templates = [];

    readonly List<StackedView> cache = [];
    int defaultSortingOrder;

    /// <summary>
    /// An override has to call this, or ResetOrder would set the canvas to 0.
    /// </summary>
    protected override void OnCreated() => defaultSortingOrder = canvas.sortingOrder;

    protected override void OnStarted() => canvas.matchHeight = SdkUtil.isiPad() ? 1 : 0;

    public bool Contains<T>() where T : StackedView => TemplateOf<T>() is not null;

    public void SetSortingOrder(int order) => canvas.sortingOrder = order;

    public void ResetOrder() => SetSortingOrder(defaultSortingOrder);

    public void SetCameraDepth(int depth) => canvas.Camera.depth = depth;

    /// <summary>Destroys the cached views that do not insist on staying.</summary>
    public void Release()
    {
        foreach (var view in cache.FindAll(view => !view.isFixedCache))
            view.Object.Destroy();
        // Fixed views stay listed; those destroyed elsewhere drop out too.
        cache.RemoveAll(view => !view.Exists());
    }

    internal void TakeFromCache(StackedView view) => cache.Remove(view);

    internal void PutAway(StackedView view)
    {
        // One closing view undoes any SetSortingOrder, even while others remain open.
        ResetOrder();
        if (!view.isCache)
        {
            view.Object.Destroy();
            return;
        }

        view.Object.SetActive(false);
        if (cache.Contains(view))
            Log.Info($"tesskit: {(view is BasePopup ? "popup" : "screen")} Destroy {view.Name}, cache follow err");
        else
            cache.Add(view);
    }

    /// <summary>The view of a class that is open or cached, else a new one.</summary>
    protected T Obtain<T>() where T : StackedView => parent.GetInChildren<T>()
        ?? TemplateOf<T>()?.Spawn<T>(parent)
        ?? throw new InvalidOperationException($"{Name} has no template for {typeof(T).Name}.");

    protected static T Create<T>(string key) where T : StackManager
    {
        var manager = Content.Require<Template>(key).Spawn<T>();
        manager.Object.Name = $"[{key}]";
        manager.Object.SurvivesScenes = true;
        return manager;
    }

    /// <summary>
    /// The class must sit on the template's root; one on a child is not found.
    /// </summary>
    Template? TemplateOf<T>() where T : StackedView => templates.Find(template => template.Root.Get<T>() is not null);
}
