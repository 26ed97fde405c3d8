using System.Collections.Concurrent;

namespace Nookery.Engine;

/// <summary>The way back to the game from any other thread. Awaited work resumes through it, too.</summary>
public static class MainThread
{
    // Each host has its own, so that an answer for an ended host never reaches the next.
    static Inbox inbox = new();

    public static bool IsCurrent => Environment.CurrentManagedThreadId == inbox.ThreadId;

    /// <summary>Runs the action early in the next frame, after all that was posted before it.</summary>
    public static void Post(Action action) => inbox.Actions.Enqueue(action);

    /// <summary>Lets a task run on with nobody awaiting it; its error, if any, lands in the log.</summary>
    public static async void Forget(this Task task)
    {
        try
        {
            await task;
        }
        catch (OperationCanceledException)
        {
            // Being cancelled is how such a task is meant to be stopped.
        }
        catch (Exception error)
        {
            Log.Exception(error);
        }
    }

    internal static void Adopt() => SynchronizationContext.SetSynchronizationContext(inbox = new());

    /// <summary>A test runner may swap the thread's context between calls, and awaited work would then resume on any thread.</summary>
    internal static void Reclaim() => SynchronizationContext.SetSynchronizationContext(inbox);

    internal static void Step()
    {
        for (var due = inbox.Actions.Count; due > 0 && inbox.Actions.TryDequeue(out var action); due--)
            Log.Guard(action);
    }

    sealed class Inbox : SynchronizationContext
    {
        public ConcurrentQueue<Action> Actions { get; } = [];
        public int ThreadId { get; } = Environment.CurrentManagedThreadId;

        public override void Post(SendOrPostCallback callback, object? state) => Actions.Enqueue(() => callback(state));

        public override SynchronizationContext CreateCopy() => this;
    }
}
