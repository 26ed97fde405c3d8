/*
 * Delivers lifecycle and frame moments to components through Component.Receive, logging what a
 * handler throws. Components enlist when they begin to run and leave when they stop, which keeps
 * the rosters and the queue of newcomers current. Step first starts the newcomers, then walks the
 * roster of its moment; Announce reaches running components of any type instead.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Nookery.Engine;

enum Moment
{
    /// <summary>
    /// These three index the recurring rosters by value, so they stay first, and FindRecurring
    /// builds method names from theirs.
    /// </summary>
    FixedStep, Frame, LateFrame,
    Created, Enabled, Started, Disabled, Destroyed,
    Paused, Resumed, FocusGained, FocusLost, LowMemory, Quit,
    ParentChanged, ChildrenChanged, Resized,
}

/// <summary>Brings the moments to the components, and keeps a fault in one from reaching the next.</summary>
static class Moments
{
    [Shared]
    static readonly ConcurrentDictionary<Type, Moment[]> recurringByType = new();

    // One roster for each moment that comes every frame, holding only the components that override it.
    static readonly Roster<Component>[] recurring = [new(), new(), new()];
    static readonly Queue<Component> unstarted = [];

    public static void Enlist(Component component, bool isRunning)
    {
        if (isRunning && !component.HasStarted)
            unstarted.Enqueue(component);

        foreach (var moment in recurringByType.GetOrAdd(component.GetType(), FindRecurring))
        {
            if (isRunning)
                recurring[(int)moment].Add(component);
            else
                recurring[(int)moment].Remove(component);
        }
    }

    public static void StartNewcomers()
    {
        while (unstarted.TryDequeue(out var component))
        {
            // One switched off before its start is dropped here and queued again by Enlist when it
            // next runs. Off and on again leaves two entries, and HasStarted stops the second.
            if (!component.IsRunning || component.HasStarted)
                continue;

            // Set before the call, so that a handler that switches its component off and on does
            // not queue it again.
            component.HasStarted = true;
            Run(component, Moment.Started);
        }
    }

    public static void Step(Moment moment)
    {
        StartNewcomers();
        foreach (var component in recurring[(int)moment])
        {
            if (!component.Object.IsHeldInScene)
                Run(component, moment);
        }
    }

    /// <summary>
    /// The running components are picked before the first call, so one that an earlier handler
    /// switches off is still told.
    /// </summary>
    public static void Announce(Moment moment) => Run(Scenes.FindAll<Component>().FindAll(component => component.IsRunning), moment);

    public static void Run(List<Component> components, Moment moment)
    {
        foreach (var component in components)
            Run(component, moment);
    }

    public static void Run(Component component, Moment moment)
    {
        try
        {
            component.Receive(moment);
        }
        catch (Exception error)
        {
            Log.Exception(error, component);
        }
    }

    static Moment[] FindRecurring(Type type) =>
    [
        .. new[] { Moment.FixedStep, Moment.Frame, Moment.LateFrame }.Where(moment =>
            type.GetMethod($"On{moment}", BindingFlags.Instance | BindingFlags.NonPublic, [])!.DeclaringType != typeof(Component)),
    ];
}
