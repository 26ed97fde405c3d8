namespace Nookery.Engine;

/// <summary>A load in the background, and afterwards the hold on what it brought.</summary>
public sealed class ContentHandle<T> where T : class
{
    Action<ContentHandle<T>>? completed;
    Action? release;

    /// <summary>A handle that stands for nothing: it is done, has not succeeded and is not valid.</summary>
    public ContentHandle() => IsDone = true;

    internal ContentHandle(Action release) => this.release = release;

    /// <summary>Raised on the main thread, also after a failure. A handler that comes too late runs at once.</summary>
    public event Action<ContentHandle<T>> Completed
    {
        add
        {
            if (IsDone)
                Log.Guard(value, this);
            else
                completed += value;
        }
        remove => completed -= value;
    }

    /// <summary>False once released.</summary>
    public bool IsValid => release is not null;

    public bool IsDone { get; private set; }
    public T? Result { get; private set; }
    public bool Succeeded => Result is not null;

    /// <summary>Lets the bundle leave memory when no other handle holds it. Copies that are still in play keep working.</summary>
    public void Release()
    {
        release?.Invoke();
        (release, Result) = (null, null);
    }

    internal void Complete(T? result)
    {
        (IsDone, Result) = (true, IsValid ? result : null);
        foreach (var handler in Delegate.EnumerateInvocationList(completed))
            Log.Guard(handler, this);
        completed = null;
    }
}
