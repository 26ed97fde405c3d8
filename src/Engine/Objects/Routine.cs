/*
 * Runs iterators step by step, each until its next wait. Start registers a routine and advances it
 * at once; after that Step visits the running ones and Advance moves those whose wait is over. An
 * iterator that finishes or throws is stopped, and RoutineCount on the owner follows each start
 * and stop.
 */
namespace Nookery.Engine;

/// <summary>
/// Steps that are spread over frames: a method that yields <see cref="Wait"/>s, started with <see cref="Component.Run"/>.
/// </summary>
public sealed class Routine
{
    static readonly Roster<Routine> running = new();

    readonly Component? owner;
    readonly IEnumerator<Wait> steps;
    int waitingSince;
    double heldSeconds;

    Routine(Component? owner, IEnumerator<Wait> steps) => (this.owner, this.steps) = (owner, steps);

    public bool IsRunning { get; private set; }

    /// <summary>Safe at any time, also from the routine's own steps.</summary>
    public void Stop()
    {
        if (!IsRunning)
            return;

        IsRunning = false;
        running.Remove(this);
        owner?.RoutineCount -= 1;
    }

    internal static Routine Start(Component? owner, IEnumerator<Wait> steps)
    {
        var routine = new Routine(owner, steps);
        // The caller still gets a routine, but none of its steps run and IsRunning stays false.
        if (owner is not null && (owner.IsDestroyed || !owner.Object.IsActiveInScene))
            return routine;

        routine.IsRunning = true;
        // Registered and counted before the first advance, because those steps may already end or
        // stop the routine.
        running.Add(routine);
        owner?.RoutineCount += 1;
        routine.Advance(isFirst: true);
        return routine;
    }

    internal static IEnumerator<Wait> Calls(float firstAfter, float? every, Action action)
    {
        yield return Wait.Seconds(firstAfter);
        action();

        // Without an interval the routine ends after one call; with one it repeats until it is
        // stopped or the action throws.
        while (every is { } seconds)
        {
            yield return Wait.Seconds(seconds);
            action();
        }
    }

    internal static void StopAll(Component owner)
    {
        if (owner.RoutineCount == 0)
            return;

        // Stopping inside the walk is allowed, since the roster only blanks members while it is
        // being walked.
        foreach (var routine in running)
        {
            if (routine.owner == owner)
                routine.Stop();
        }
    }

    internal static void Step(bool isFrameEnd)
    {
        foreach (var routine in running)
        {
            if (routine.steps.Current.IsFrameEnd != isFrameEnd)
                continue;

            // Time spent held is added up and handed to IsOver with the wait. Otherwise an
            // ordinary wait lasts at least until the next frame, while a frame-end wait may finish
            // in the frame it began.
            if (routine.owner is { Object.IsHeldInScene: true })
                routine.heldSeconds += Time.Delta;
            else if (isFrameEnd || routine.waitingSince < Time.Frame)
                routine.Advance(isFirst: false);
        }
    }

    void Advance(bool isFirst)
    {
        try
        {
            // Before the first MoveNext there is no wait to ask.
            if (!isFirst && !steps.Current.IsOver(heldSeconds))
                return;

            (waitingSince, heldSeconds) = (Time.Frame, 0);
            if (!steps.MoveNext())
                Stop();
        }
        catch (Exception error)
        {
            Log.Exception(error, owner);
            Stop();
        }
    }
}
