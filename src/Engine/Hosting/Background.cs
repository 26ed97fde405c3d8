namespace Nookery.Engine;

/// <summary>Work on other threads that a run by hand can still repeat exactly: such a step waits for the work due in it.</summary>
public static class Background
{
    static readonly PriorityQueue<Action, (double Due, long Turn)> answers = new();
    static readonly List<Task> busy = [];
    static Task? lastAnswer;
    static long turns;

    /// <summary>Starts work beside the game. Awaiting it resumes on the main thread.</summary>
    public static Task<T> Run<T>(Func<T> work) => RunAsync(() => Task.FromResult(work()));

    /// <summary>The same for work that awaits, such as a web request. It must not wait for the main thread.</summary>
    public static Task<T> RunAsync<T>(Func<Task<T>> work)
    {
        // A task of our own has told its awaiters by the time that the watched one ends.
        var result = new TaskCompletionSource<T>();
        busy.Add(Task.Run(work).ContinueWith(done => result.SetFromTask(done), TaskScheduler.Default));
        return result.Task;
    }

    /// <summary>Answers as the outside world does: late by the engine's real time, on another thread, in order.</summary>
    public static void Answer(float afterSeconds, Action answer) => answers.Enqueue(answer, (Time.Real + afterSeconds, turns++));

    internal static void Step(bool waits)
    {
        while (answers.TryPeek(out _, out var when) && when.Due <= Time.Real)
            Give(answers.Dequeue());

        if (waits && busy.Count > 0)
            Task.WaitAll(busy);
        busy.RemoveAll(static task => task.IsCompleted);
    }

    static void Give(Action answer) =>
        busy.Add(lastAnswer = (lastAnswer ?? Task.CompletedTask).ContinueWith(_ => Log.Guard(answer), TaskScheduler.Default));
}
