namespace Nookery.Game.master;

/// <summary>Idle copies of one template, handed out first in, first out.</summary>
public class PoolT<T> : Component where T : Component
{
    public T sourceTemplate;
    public int limit;
    public int numOfInit;

    readonly Queue<T> listPool = [];

    public void Setup() => listPool.Clear();

    /// <summary>Fills the pool up to <see cref="limit"/>; a full one is trimmed to <see cref="numOfInit"/> when asked.</summary>
    public void ResetPool(bool isResetDefault)
    {
        if (listPool.Count < limit)
        {
            while (listPool.Count < limit)
                Remove(MakeCopy(Object));
            return;
        }

        while (isResetDefault && listPool.Count > numOfInit)
            listPool.Dequeue().Object.Destroy();
    }

    public T GetPoolObject(SceneObject? parent = null)
    {
        if (!listPool.TryDequeue(out var copy))
            return MakeCopy(parent ?? Object);

        copy.Object.SetParent(parent ?? copy.Object.Parent);
        copy.Object.SetActive(true);
        return copy;
    }

    public void Remove(T item, SceneObject? parent = null)
    {
        item.Object.SetActive(false);
        item.Object.SetParent(parent ?? item.Object.Parent);
        listPool.Enqueue(item);
    }

    T MakeCopy(SceneObject parent) => sourceTemplate.Object.Copy(parent).Get<T>()!;
}
