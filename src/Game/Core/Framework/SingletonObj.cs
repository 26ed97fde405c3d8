namespace Nookery.Game;

/// <summary>Marks a plain object that a <see cref="SingletonObjManager"/> can hand out.</summary>
public interface ISingletonObj;

/// <summary>A plain object of which there is one: the one that the manager holds, or else a new one.</summary>
public abstract class SingletonObj<T> : ISingletonObj where T : class, new()
{
    static T? _instance;

    public static T Instance
    {
        get
        {
            if (_instance is null)
                SingletonObjManager.Current?.checkHasSingleton(out _instance);
            return _instance ??= new();
        }
    }
}

/// <summary>Lets a scene supply the instances of plain singletons.</summary>
public sealed class SingletonObjManager : master.Singleton<SingletonObjManager>
{
    public List<ISingletonObj> listSingleton { get; } = [];

    public static bool isOfType<T>(object? candidate) => candidate is T;

    public void checkHasSingleton<T>(out T? singleton) where T : class => singleton = listSingleton.Find(isOfType<T>) as T;
}
