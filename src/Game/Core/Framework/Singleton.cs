namespace Nookery.Game;

/// <summary>A manager that lives as long as its scene and is reached from anywhere. Of two copies, the one created last counts.</summary>
public abstract class Singleton<T> : Component where T : Component
{
    static T? instance;

    /// <summary>For a manager that the scene always holds. It is found even before it has been created.</summary>
    public static T Instance
    {
        get
        {
            if (Current is null)
                Log.Error("Instance doesn't exist");
            return Current!;
        }
    }

    /// <summary>For a manager that may be absent, and for the end of a scene. While there is none, each read searches the scene.</summary>
    public static T? Current => instance.Exists() ? instance : instance = Scenes.Find<T>();

    protected override void OnCreated() => instance = Get<T>();
}
