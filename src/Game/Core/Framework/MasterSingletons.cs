namespace Nookery.Game.master;

/// <summary>The framework's name for the scene singleton.</summary>
public abstract class Singleton<T> : Game.Singleton<T> where T : Component;

/// <summary>A manager that outlives its scene when it is a root. A second copy destroys its whole object.</summary>
public abstract class SingletonDDOL<T> : Component where T : Component
{
    public static T? Instance { get; private set; }

    protected override void OnCreated()
    {
        if (Instance is not null)
        {
            Object.Destroy();
            return;
        }

        Instance = Get<T>();
        Object.SurvivesScenes = Object.Parent is null;
    }
}

/// <summary>A manager of the scene that makes itself when the scene has none.</summary>
public abstract class SingletonAutoCreate<T> : Component where T : Component, new()
{
    static T? instance;

    public static T Instance
    {
        get => instance.Exists() ? instance : instance = Scenes.Find<T>() ?? Setup();
        set => instance = value;
    }

    public static T Setup() => instance = new SceneObject(typeof(T).Name).Add<T>();

    protected override void OnCreated() => _ = Instance;
}

/// <summary>A manager that makes itself on first use and outlives every scene. It never looks for a copy in the scene.</summary>
public abstract class SingletonDDOLAutoCreate<T> : Component where T : Component, new()
{
    static T? instance;

    public static T Instance
    {
        get => instance.Exists() ? instance : Setup();
        set => instance = value;
    }

    public static T Setup() => instance = new SceneObject(typeof(T).Name + "DDOL") { SurvivesScenes = true }.Add<T>();
}

/// <summary>The one record of its class, loaded on first use.</summary>
public abstract class SingletonSO<T> : Record where T : Record
{
    public static T? Instance => field ??= Content.Find<T>("records/" + typeof(T).Name);
}
