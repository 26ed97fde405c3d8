namespace Nookery.Engine;

// All running tweens: making them, finding them by id or target, and stepping them.
public abstract partial class Tween
{
    static readonly List<Tween> Running = [];

    /// <summary>The ease of every tween that names none.</summary>
    public static Ease DefaultEase { get; set; } = Ease.OutQuad;

    /// <summary>Calls back after some seconds of real time, unless told <see cref="InGameTime"/>.</summary>
    public static Tween Delay(float seconds, Action? action) => Interval(seconds).InRealTime().Then(action);

    /// <summary>Starts an empty sequence, which ends with its target when it has one.</summary>
    public static Sequence Sequence(object? target = null) => new(target);

    /// <summary>Hands every number on the way from one to another to a callback.</summary>
    public static Tween Number(float from, float to, float seconds, Action<float> write, object? target = null) =>
        Value(target, () => from, write, to, seconds);

    /// <summary>Changes a value of the target from what it is when the tween begins.</summary>
    public static Tween Value(object? target, Func<float> read, Action<float> write, float to, float seconds) =>
        new ValueTween<float>(target, seconds, read, (from, t) => write(from * (1 - t) + to * t));

    public static Tween Value(object? target, Func<Vector2> read, Action<Vector2> write, Vector2 to, float seconds) =>
        new ValueTween<Vector2>(target, seconds, read, (from, t) => write(from * (1 - t) + to * t));

    public static Tween Value(object? target, Func<Color> read, Action<Color> write, Color to, float seconds) =>
        new ValueTween<Color>(target, seconds, read, (from, t) => write(t == 1 ? to : Color.Lerp(from, to, t)));

    /// <summary>Kills every tween that has this id or target, or is this tween; null matches none.</summary>
    public static void Kill(object? key, bool complete = false) =>
        ForEach(key, complete ? static tween => tween.Kill(complete: true) : static tween => tween.Kill());

    public static void Pause(object? key) => ForEach(key, static tween => tween.Pause());

    public static void Resume(object? key) => ForEach(key, static tween => tween.Resume());

    /// <summary>Whether a tween with this id or target is alive and not paused.</summary>
    public static bool IsRunning(object? key)
    {
        foreach (var tween in Running)
        {
            if (tween.AnswersTo(key) && tween.IsPlaying && !tween.IsOrphaned)
                return true;
        }

        return false;
    }

    internal static void KillStartedBy(SceneThing starter, bool complete)
    {
        for (int i = 0, count = Running.Count; i < count; i++)
        {
            if (Running[i] is { Parent: null } tween && (tween.AnswersTo(starter) || tween.Starter == starter))
                tween.Kill(complete);
        }
    }

    /// <summary>A tween that only lets time pass.</summary>
    internal static Tween Interval(float seconds) => new ValueTween<bool>(null, seconds, static () => false, static (_, _) => { });

    internal static void Step() => Advance(late: false);

    internal static void LateStep()
    {
        Advance(late: true);
        Running.RemoveAll(static tween => !tween.IsAlive || tween.Parent is not null);
    }

    // Tweens that a callback adds lie beyond the count and wait for the next frame.
    static void Advance(bool late)
    {
        for (int i = 0, count = Running.Count; i < count; i++)
        {
            var tween = Running[i];
            if (tween.isLate != late || tween.Parent is not null)
                continue;

            if (tween.IsPlaying && !tween.IsHeld)
                tween.GoTo(tween.clock + (tween.usesRealTime ? Time.RealDelta : Time.Delta));
            else if (tween.IsOrphaned)
                tween.Kill();
        }
    }

    static void ForEach(object? key, Action<Tween> action)
    {
        for (int i = 0, count = Running.Count; i < count; i++)
        {
            if (Running[i].AnswersTo(key))
                action(Running[i]);
        }
    }

    bool AnswersTo(object? key) => key is not null && IsAlive && Parent is null && (key == this || key == Target || key.Equals(Id));
}
