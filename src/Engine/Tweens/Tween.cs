namespace Nookery.Engine;

/// <summary>A change that runs by itself over time; it starts when it is made, and its options are chained onto it.</summary>
public abstract partial class Tween
{
    /// <summary>The number of passes of a loop that never ends.</summary>
    public const int Forever = -1;

    /// <summary>Thirty steps of a sixtieth must make half a second, whatever the rounding.</summary>
    private protected const double Tolerance = 1e-5;

    Ease ease;
    Curve? curve;
    float delay;
    int passes = 1;
    bool swings;
    bool usesRealTime;
    bool isLate;
    SceneObject? keeper;
    bool needsKeeperShown;
    Action? started;
    Action? updated;
    Action? completed;

    double clock;
    long pass;
    bool hasBegun;

    private protected Tween(object? target, float seconds)
    {
        Target = target;
        Seconds = Math.Max(0, seconds);
        Running.Add(this);
    }

    /// <summary>What the tween changes; the scene object, where it changes a transform.</summary>
    public object? Target { get; }

    public object? Id { get; private set; }

    /// <summary>The length of one pass.</summary>
    public float Seconds { get; private protected set; }

    /// <summary>The delay and all passes together; infinite for an endless loop.</summary>
    public float TotalSeconds => passes == Forever ? float.PositiveInfinity : delay + Seconds * passes;

    /// <summary>Neither completed nor killed.</summary>
    public bool IsAlive { get; private set; } = true;

    public bool IsPaused { get; private set; }

    public bool IsPlaying => IsAlive && !IsPaused;

    /// <summary>Has reached its end, as opposed to having been killed on the way.</summary>
    public bool IsComplete { get; private set; }

    /// <summary>The sequence that plays this tween instead of the frame.</summary>
    internal Sequence? Parent { get; set; }

    /// <summary>The object or component on which the verb was called.</summary>
    internal SceneThing? Starter { get; init; }

    private protected bool IsStopped => !IsAlive || Parent is { IsStopped: true };

    /// <summary>What it belongs to stands still.</summary>
    bool IsHeld => (Target as SceneThing ?? keeper ?? Id as SceneThing) switch
    {
        SceneObject obj => obj.IsHeldInScene,
        Component component => component.Object.IsHeldInScene,
        _ => false,
    };

    bool IsOrphaned =>
        Target is SceneThing { IsDestroyed: true } || keeper is { IsDestroyed: true } || needsKeeperShown && !keeper!.IsActiveInScene;

    public Tween Eased(Ease ease)
    {
        this.ease = ease;
        curve = null;
        return this;
    }

    public Tween Eased(Curve? curve)
    {
        this.curve = curve;
        return this;
    }

    /// <summary>Waits before it begins; the start value is read after the wait.</summary>
    public Tween After(float seconds)
    {
        delay = Math.Max(0, seconds);
        return this;
    }

    /// <summary>Plays this many passes in all, each from the start.</summary>
    public Tween Repeat(int passes = Forever)
    {
        this.passes = passes < 0 ? Forever : Math.Max(1, passes);
        swings = false;
        return this;
    }

    /// <summary>Plays this many passes in all, every second one backwards: 2 is there and back.</summary>
    public Tween Swing(int passes = Forever)
    {
        Repeat(passes);
        swings = true;
        return this;
    }

    /// <summary>Names the tween by any object or text, for <see cref="Kill(object, bool)"/> and its kin.</summary>
    public Tween WithId(object? id)
    {
        Id = id;
        return this;
    }

    public Tween InRealTime(bool real = true)
    {
        usesRealTime = real;
        return this;
    }

    public Tween InGameTime() => InRealTime(false);

    /// <summary>Steps after the late frame, when everything else has moved.</summary>
    public Tween Late()
    {
        isLate = true;
        return this;
    }

    /// <summary>Is killed when the object is destroyed.</summary>
    public Tween EndsWith(SceneObject obj)
    {
        keeper = obj;
        needsKeeperShown = false;
        return this;
    }

    /// <summary>Is killed when the object is switched off or destroyed.</summary>
    public Tween EndsWhenHidden(SceneObject obj)
    {
        keeper = obj;
        needsKeeperShown = true;
        return this;
    }

    /// <summary>Calls back once, when the delay is over.</summary>
    public Tween WhenStarted(Action? action)
    {
        started += action;
        return this;
    }

    /// <summary>Calls back after every step.</summary>
    public Tween WhenUpdated(Action? action)
    {
        updated += action;
        return this;
    }

    /// <summary>Calls back when the last pass is complete; never for a killed tween.</summary>
    public Tween Then(Action? action)
    {
        completed += action;
        return this;
    }

    public Tween Pause()
    {
        IsPaused = true;
        return this;
    }

    public Tween Resume()
    {
        IsPaused = false;
        return this;
    }

    /// <summary>Ends the tween where it stands, or with <paramref name="complete"/> at its end.</summary>
    public void Kill(bool complete = false)
    {
        // Asked from a callback of its last step, it is completing already and must not lose the final call.
        if (complete && IsComplete && Parent is null)
            return;

        if (complete)
            Complete();

        IsAlive = false;
    }

    /// <summary>Jumps to the end and calls back; an endless loop has no end and goes on.</summary>
    public void Complete()
    {
        if (passes != Forever)
            GoTo(double.MaxValue);
    }

    /// <summary>Moves to a moment counted from the making of the tween; sequences also move backwards.</summary>
    internal void GoTo(double time, bool quietly = false)
    {
        if (IsAlive && IsOrphaned)
            Kill();

        clock = time;
        var isWaiting = time < delay - Tolerance;

        if (IsStopped || isWaiting && !hasBegun)
            return;

        try
        {
            if (!hasBegun)
            {
                hasBegun = true;
                Log.Guard(started, Target);
                if (IsStopped)
                    return;

                Begin();
            }

            Play(time - delay, quietly || isWaiting);
        }
        catch (Exception error)
        {
            Kill();
            Log.Exception(error, Target);
        }
    }

    /// <summary>Whether a sequence that stands at this moment of the tween has anything to tell it.</summary>
    internal bool IsAffectedBy(double time) =>
        IsComplete ? time < TotalSeconds - Tolerance : time >= -Tolerance || hasBegun && clock >= 0;

    /// <summary>Reads the start values.</summary>
    private protected virtual void Begin()
    {
    }

    /// <summary>Shows the state after a share of one pass, not yet eased.</summary>
    private protected abstract void Show(float share, bool quietly);

    /// <summary>Finishes a pass that the clock has left, so that no step of it is lost.</summary>
    private protected virtual void LeavePass(float lastShare, bool startsOver)
    {
    }

    private protected float Shape(float share) => curve?.Evaluate(share) ?? (ease == Ease.Unset ? DefaultEase : ease).Evaluate(share);

    void Play(double time, bool quietly)
    {
        var atEnd = passes != Forever && time >= (double)Seconds * passes - Tolerance;
        var wasComplete = IsComplete;
        var position = atEnd ? passes : Seconds > 0 ? Math.Max(0, time) / Seconds : 0;
        var newPass = atEnd ? passes - 1 : (long)position;

        // Set before the callbacks, so that one which completes this very tween does not start over.
        IsComplete = atEnd;
        if (atEnd && wasComplete)
            return;

        while (pass < newPass && !quietly && !IsStopped)
            LeavePass(IsBackwards(pass++) ? 0 : 1, startsOver: !swings);

        if (IsStopped)
            return;

        pass = newPass;
        var share = (float)(position - pass);
        Show(IsBackwards(pass) ? 1 - share : share, quietly);

        if (quietly || IsStopped)
            return;

        Log.Guard(updated, Target);
        if (!atEnd || IsStopped)
            return;

        // A step of a sequence lives on, because the sequence may loop.
        IsAlive = Parent is not null;
        Log.Guard(completed, Target);
    }

    bool IsBackwards(long pass) => swings && pass % 2 == 1;
}
