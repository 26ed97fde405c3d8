namespace Nookery.Services;

/// <summary>The last few things that a stand-in was given, oldest first. Any thread may add and read.</summary>
public sealed class Recent<T>
{
    const int Kept = 200;

    readonly Queue<T> items = [];

    public IReadOnlyList<T> All
    {
        get
        {
            lock (items)
                return [.. items];
        }
    }

    internal void Add(T item)
    {
        lock (items)
        {
            items.Enqueue(item);
            if (items.Count > Kept)
                items.Dequeue();
        }
    }
}
