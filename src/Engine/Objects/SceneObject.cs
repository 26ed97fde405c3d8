namespace Nookery.Engine;

/// <summary>A named place in the scene's tree, with a pose, children in order and the components that give it behaviour.</summary>
public sealed partial class SceneObject : SceneThing
{
    readonly List<SceneObject> children = [];
    readonly List<Component> components = [];
    bool isDying;

    /// <summary>Makes an empty object in the running scene.</summary>
    public SceneObject(string name, SceneObject? parent = null) : this(name, parent, isLive: parent?.IsLive ?? true)
    {
    }

    internal SceneObject(string name, SceneObject? parent, bool isLive)
    {
        Name = name;
        Parent = parent;
        Layer = parent?.Layer ?? Layer.Default;
        IsLive = isLive;
        IsActiveInScene = isLive && (parent?.IsActiveInScene ?? true);
        Siblings?.Add(this);
        parent?.Raise(Moment.ChildrenChanged);
    }

    public string Name { get; set; }
    public string Tag { get; set; } = "";
    public Layer Layer { get; set; }
    public SceneObject? Parent { get; private set; }
    public SceneObject Root => Parent?.Root ?? this;
    public string Path => Parent is null ? Name : $"{Parent.Path}/{Name}";

    /// <summary>Walk this by index in per-frame code, and over a copy when the walk destroys or moves children.</summary>
    public IReadOnlyList<SceneObject> Children => children;

    public IReadOnlyList<Component> Components => components;

    /// <summary>The rectangle of a canvas part; null for an object of the room.</summary>
    public CanvasRect? Rect { get; private set; }

    /// <summary>The object's own switch.</summary>
    public bool IsActive { get; private set; } = true;

    /// <summary>True while the object and all its parents are switched on.</summary>
    public bool IsActiveInScene { get; private set; }

    /// <summary>While this is set, the whole branch stands still: its frames, routines, tweens, figures, clips and particles.</summary>
    public bool IsHeld { get; set; }

    /// <summary>True while the object or one above it is held.</summary>
    public bool IsHeldInScene => IsHeld || (Parent?.IsHeldInScene ?? false);

    /// <summary>False for a template's own objects and for a copy that is still being put together: no moment reaches those.</summary>
    public bool IsLive { get; private set; }

    /// <summary>A root with this set outlives a change of scene.</summary>
    public bool SurvivesScenes { get; set; }

    public int SiblingIndex
    {
        get => Siblings?.IndexOf(this) ?? 0;
        set
        {
            if (Siblings is not { } siblings || !siblings.Remove(this))
                return;

            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
            Parent?.Raise(Moment.ChildrenChanged);
        }
    }

    List<SceneObject>? Siblings => Parent?.children ?? (IsLive ? Scenes.RootList : null);

    public void MakeFirst() => SiblingIndex = 0;

    public void MakeLast() => SiblingIndex = int.MaxValue;

    public void SetActive(bool isActive)
    {
        if (IsActive == isActive || isDying)
            return;

        IsActive = isActive;
        SpreadActivity();
        Parent?.Raise(Moment.ChildrenChanged);
    }

    /// <summary>Moves the object under another one, or to the top. It stays where it is in the world, or keeps its local pose.</summary>
    public void SetParent(SceneObject? parent, bool keepWorldPose = true)
    {
        if (parent == Parent || isDying)
            return;
        if (parent is not null && (parent.IsDestroyed || parent.IsWithin(this)))
            throw new InvalidOperationException($"{Path} cannot go under {parent.Path}.");

        var (position, rotation, scale) = (Position, Rotation, WorldScale);
        var former = Parent;
        Siblings?.Remove(this);
        Parent = parent;
        Siblings?.Add(this);
        PoseChanged();
        Rect?.Refit();

        if (keepWorldPose)
            (Position, Rotation, WorldScale) = (position, rotation, scale);

        SpreadActivity();
        former?.Raise(Moment.ChildrenChanged);
        parent?.Raise(Moment.ChildrenChanged);
        if (IsLive)
            Moments.Run(ComponentsOfBranch(), Moment.ParentChanged);
    }

    /// <summary>True for the branch's root itself and for everything below it.</summary>
    public bool IsWithin(SceneObject branch) => this == branch || (Parent?.IsWithin(branch) ?? false);

    public void SetBranchLayer(Layer layer)
    {
        foreach (var member in Branch())
            member.Layer = layer;
    }

    /// <summary>The object and everything below it, parents first.</summary>
    public IEnumerable<SceneObject> Branch()
    {
        var pending = new Stack<SceneObject>([this]);
        while (pending.TryPop(out var member))
        {
            yield return member;
            for (var i = member.children.Count - 1; i >= 0; i--)
                pending.Push(member.children[i]);
        }
    }

    /// <summary>The object at a path of names such as "panel/claim".</summary>
    public SceneObject? Find(string path)
    {
        var found = this;
        foreach (var name in path.Split('/'))
            found = name == "." ? found : found?.children.Find(child => child.Name == name);
        return found;
    }

    public T Add<T>() where T : Component, new() => (T)Attach(new T());

    public Component Add(Type type) => Attach((Component)Activator.CreateInstance(type)!);

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    public T? Get<T>() where T : class
    {
        foreach (var component in components)
        {
            if (component is T match)
                return match;
        }

        return null;
    }

    /// <summary>Looks on the object itself, then upwards.</summary>
    public T? GetInParents<T>() where T : class => Get<T>() ?? Parent?.GetInParents<T>();

    /// <summary>Looks on the object itself, then downwards.</summary>
    public T? GetInChildren<T>(bool includeInactive = true) where T : class
    {
        if (!includeInactive && !IsActive)
            return null;

        var match = Get<T>();
        for (var i = 0; match is null && i < children.Count; i++)
            match = children[i].GetInChildren<T>(includeInactive);
        return match;
    }

    public List<T> GetAllInChildren<T>(bool includeInactive = true) where T : class
    {
        List<T> found = [];
        Collect(found, includeInactive);
        return found;
    }

    /// <summary>Adds every match of the branch to a list that the caller keeps.</summary>
    public void Collect<T>(List<T> found, bool includeInactive = true) where T : class
    {
        if (!includeInactive && !IsActive)
            return;

        foreach (var component in components)
        {
            if (component is T match)
                found.Add(match);
        }

        foreach (var child in children)
            child.Collect(found, includeInactive);
    }

    /// <summary>A copy of the branch with this one's local pose. References within the branch point into the copy.</summary>
    public SceneObject Copy(SceneObject? parent = null) => Copier.Copy(this).Enter(parent);

    /// <summary>Ends the whole branch at once: "disabled" and "destroyed" have run when the call returns.</summary>
    public void Destroy()
    {
        if (isDying)
            return;

        var branch = Branch().ToList();
        var parts = ComponentsOfBranch();
        foreach (var member in branch)
            (member.isDying, member.IsActiveInScene) = (true, false);

        foreach (var part in parts)
            part.FollowSwitches();
        foreach (var part in parts)
            part.End();
        foreach (var member in branch)
            member.IsDestroyed = true;

        Siblings?.Remove(this);
        Parent?.Raise(Moment.ChildrenChanged);
    }

    /// <summary>Destroys the object after some seconds of game time, whether or not it is switched on by then.</summary>
    public void Destroy(float afterSeconds) => Routine.Start(null, Routine.Calls(afterSeconds, null, Destroy));

    public void DestroyChildren()
    {
        foreach (var child in children.ToArray())
            child.Destroy();
    }

    public override string ToString() => Path;

    /// <summary>Brings a finished copy into the scene: "created" runs on all of it, then "enabled" where due.</summary>
    internal SceneObject Enter(SceneObject? parent)
    {
        SetParent(parent, keepWorldPose: false);
        Enter([this]);
        parent?.Raise(Moment.ChildrenChanged);
        return this;
    }

    internal static void Enter(IReadOnlyList<SceneObject> tops)
    {
        List<Component> parts = [];
        foreach (var top in tops)
        {
            foreach (var member in top.Branch())
                member.IsLive = true;
            if (top.Parent is null)
                Scenes.RootList.Add(top);

            top.MarkActivity();
            top.Collect(parts);
        }

        foreach (var part in parts)
            part.Create();
        foreach (var part in parts)
            part.Release();
    }

    internal void Detach(Component component)
    {
        components.Remove(component);
        if (component == Rect)
            Rect = null;
    }

    internal void Raise(Moment moment)
    {
        for (var i = 0; IsLive && i < components.Count; i++)
            Moments.Run(components[i], moment);
    }

    Component Attach(Component component)
    {
        if (component is ICanvasPart && Rect is null)
            Add<CanvasRect>();

        component.Object = this;
        components.Add(component);
        if (component is CanvasRect rect)
        {
            Rect = rect;
            rect.Refit();
        }

        if (isDying)
        {
            component.End();
        }
        else if (IsLive)
        {
            component.Create();
            component.Release();
        }

        return component;
    }

    List<Component> ComponentsOfBranch() => GetAllInChildren<Component>();

    // All flags first, then all moments: a component that wakes up sees its whole branch awake.
    void SpreadActivity()
    {
        if (!MarkActivity())
            return;

        foreach (var component in ComponentsOfBranch())
            component.FollowSwitches();
    }

    bool MarkActivity()
    {
        var isActive = IsLive && IsActive && !isDying && (Parent?.IsActiveInScene ?? true);
        if (isActive == IsActiveInScene)
            return false;

        IsActiveInScene = isActive;
        foreach (var child in children)
            child.MarkActivity();
        return true;
    }
}
