namespace Nookery.Game;

/// <summary>Something that callbacks can be registered with under an id.</summary>
public interface IObserver<in TId, out TParam>
{
    void RegisterListener(TId eventID, Action<TParam> callback);

    void RemoveListener(TId eventID, Action<TParam> callback);
}

/// <summary>Callbacks under ids, called in the order of their registration. A post calls the list as it stood when it began.</summary>
public abstract class EventDispatcherBase<T, TId, TParam> : SingletonObj<T>, IObserver<TId, TParam>
    where T : class, new()
    where TId : notnull
{
    readonly Dictionary<TId, Action<TParam>?> _listeners = [];

    public void RegisterListener(TId eventID, Action<TParam> callback) =>
        _listeners[eventID] = _listeners.GetValueOrDefault(eventID) + callback;

    public void RemoveListener(TId eventID, Action<TParam> callback)
    {
        if (_listeners.ContainsKey(eventID))
            _listeners[eventID] -= callback;
    }

    public void PostEvent(TId eventID, TParam param)
    {
        if (_listeners.GetValueOrDefault(eventID) is { } callbacks)
            callbacks(param);
        else
            _listeners.Remove(eventID);
    }

    public void ClearAllListener() => _listeners.Clear();
}
