namespace Nookery.Engine;

/// <summary>One behaviour of an object. Its public fields are what a template sets; it overrides only the moments that it needs.</summary>
public abstract class Component : SceneThing
{
    bool isSwitchedOn = true;
    bool isCreated;
    bool isReleased;
    bool isEnding;

    public SceneObject Object { get; internal set; }

    /// <summary>The name of the object.</summary>
    public string Name => Object.Name;

    /// <summary>The component's own switch.</summary>
    [Authored]
    public bool Enabled
    {
        get => isSwitchedOn;
        set
        {
            isSwitchedOn = value;
            FollowSwitches();
        }
    }

    /// <summary>True between "enabled" and "disabled": the component is switched on and its object is active in the scene.</summary>
    public bool IsRunning { get; private set; }

    internal bool HasStarted { get; set; }

    internal int RoutineCount { get; set; }

    /// <summary>Once, when the object enters the scene, even switched off. Its fields are set; others may not be created yet.</summary>
    protected virtual void OnCreated() { }

    protected virtual void OnEnabled() { }

    /// <summary>Once, before the first frame in which the component runs.</summary>
    protected virtual void OnStarted() { }

    protected virtual void OnFixedStep() { }

    protected virtual void OnFrame() { }

    /// <summary>After routines, tweens and skeletons have moved everything: the place for followers.</summary>
    protected virtual void OnLateFrame() { }

    protected virtual void OnDisabled() { }

    protected virtual void OnDestroyed() { }

    /// <summary>The window was minimised. Losing the focus is not this.</summary>
    protected virtual void OnPaused() { }

    protected virtual void OnResumed() { }

    protected virtual void OnFocus(bool hasFocus) { }

    protected virtual void OnLowMemory() { }

    protected virtual void OnQuit() { }

    /// <summary>The object, or one above it, went under another parent.</summary>
    protected virtual void OnParentChanged() { }

    /// <summary>A child came, went, changed its place among the others or was switched.</summary>
    protected virtual void OnChildrenChanged() { }

    /// <summary>The object's <see cref="CanvasRect"/> has another size or pivot.</summary>
    protected virtual void OnResized() { }

    public T? Get<T>() where T : class => Object.Get<T>();

    /// <summary>Runs a routine up to its first wait. It ends when the object is switched off or the component destroyed.</summary>
    public Routine Run(IEnumerator<Wait> steps) => Routine.Start(this, steps);

    /// <summary>A routine that calls once, after some seconds of game time.</summary>
    public Routine CallAfter(float seconds, Action action) => Run(Routine.Calls(seconds, null, action));

    public Routine CallEvery(float seconds, Action action, float firstAfter = 0) => Run(Routine.Calls(firstAfter, seconds, action));

    public void StopRoutines() => Routine.StopAll(this);

    /// <summary>Destroys this component and leaves its object.</summary>
    public void Remove()
    {
        End();
        Object.Detach(this);
    }

    public override string ToString() => $"{Object?.Path}:{GetType().Name}";

    internal void Create()
    {
        if (isCreated || isEnding)
            return;

        isCreated = true;
        Moments.Run(this, Moment.Created);
    }

    /// <summary>Lets "enabled" come: held back until everything that entered the scene with this has been created.</summary>
    internal void Release()
    {
        isReleased = true;
        FollowSwitches();
    }

    internal void FollowSwitches()
    {
        if (RoutineCount > 0 && !Object.IsActiveInScene)
            StopRoutines();

        var shouldRun = isReleased && isSwitchedOn && !isEnding && Object.IsActiveInScene;
        if (shouldRun == IsRunning)
            return;

        IsRunning = shouldRun;
        Moments.Enlist(this, shouldRun);
        Moments.Run(this, shouldRun ? Moment.Enabled : Moment.Disabled);
    }

    internal void End()
    {
        if (isEnding)
            return;

        isEnding = true;
        FollowSwitches();
        Moments.Run(this, Moment.Destroyed);
        StopRoutines();
        IsDestroyed = true;
    }

    internal void Receive(Moment moment)
    {
        if (!isCreated || IsDestroyed)
            return;

        switch (moment)
        {
            case Moment.Created: OnCreated(); break;
            case Moment.Enabled: OnEnabled(); break;
            case Moment.Started: OnStarted(); break;
            case Moment.FixedStep: OnFixedStep(); break;
            case Moment.Frame: OnFrame(); break;
            case Moment.LateFrame: OnLateFrame(); break;
            case Moment.Disabled: OnDisabled(); break;
            case Moment.Destroyed: OnDestroyed(); break;
            case Moment.Paused: OnPaused(); break;
            case Moment.Resumed: OnResumed(); break;
            case Moment.FocusGained: OnFocus(true); break;
            case Moment.FocusLost: OnFocus(false); break;
            case Moment.LowMemory: OnLowMemory(); break;
            case Moment.Quit: OnQuit(); break;
            case Moment.ParentChanged: OnParentChanged(); break;
            case Moment.ChildrenChanged: OnChildrenChanged(); break;
            case Moment.Resized: OnResized(); break;
        }
    }
}
