namespace Nookery.Game;

/// <summary>The SDK's timer and its way back from other threads: actions run in a frame, in order, once their delay has passed.</summary>
public sealed class AdsProcessCB : Component
{
    static readonly Lock queueLock = new();
    static readonly List<AdsCBPro> _executionQueue = [];
    static AdsProcessCB? _instance;

    protected override void OnCreated()
    {
        if (!Exists())
            _instance = this;
    }

    protected override void OnFrame()
    {
        lock (queueLock)
        {
            if (_executionQueue.Count == 0)
                return;
        }

        var index = 0;
        while (TakeDue(ref index) is { } item)
            Log.Guard(item.cb, this);
    }

    public static bool Exists() => _instance.Exists();

    public static AdsProcessCB Instance() => _instance.OrNull() ?? throw new InvalidOperationException(
        "AdsProcessCB could not find the queue object. Please add the main-thread executor object to the scene.");

    /// <summary>From any thread. The delay counts seconds of the game's clock, whatever the time scale.</summary>
    public void Enqueue(Action? action, float time = 0)
    {
        var item = new AdsCBPro(action, (long)(time * 1000), GameHelper.CurrentTimeMilisReal());
        lock (queueLock)
            _executionQueue.Add(item);
    }

    // One at a time, because an action may add more and must not run under the lock.
    static AdsCBPro? TakeDue(ref int index)
    {
        lock (queueLock)
        {
            for (; index < _executionQueue.Count; index++)
            {
                var item = _executionQueue[index];
                if (item.timeDelay != 0 && !GameHelper.HasPassed(item.timeDelay, since: item.tAddCb))
                    continue;

                _executionQueue.RemoveAt(index);
                return item;
            }

            return null;
        }
    }

    readonly record struct AdsCBPro(Action? cb, long timeDelay, long tAddCb);
}
