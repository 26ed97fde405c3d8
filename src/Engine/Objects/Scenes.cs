namespace Nookery.Engine;

/// <summary>The objects in play. A scene is a template whose root's children become the roots of the world.</summary>
public static class Scenes
{
    internal static readonly List<SceneObject> RootList = [];

    /// <summary>Raised with the scene's key once its objects have started.</summary>
    public static event Action<string>? Loaded;

    public static IReadOnlyList<SceneObject> Roots => RootList;

    /// <summary>The key of the scene that was loaded last.</summary>
    public static string Current { get; private set; } = "";

    /// <summary>Finds components that are not created yet, too.</summary>
    public static T? Find<T>(bool includeInactive = true) where T : class
    {
        foreach (var root in RootList)
        {
            if (root.GetInChildren<T>(includeInactive) is { } match)
                return match;
        }

        return null;
    }

    public static List<T> FindAll<T>(bool includeInactive = true) where T : class
    {
        List<T> found = [];
        foreach (var root in RootList)
            root.Collect(found, includeInactive);
        return found;
    }

    /// <summary>Replaces the scene at once. A scene that cannot be had is logged and leaves the old one standing.</summary>
    public static bool Load(string key)
    {
        if (Content.Load<Template>(key) is not { } template)
            return false;

        if (template.Root.Components.Count > 0)
            Log.Error($"The root of the scene \"{key}\" only holds its objects: its own components are left out.");

        foreach (var root in RootList.FindAll(root => !root.SurvivesScenes))
            root.Destroy();

        var tops = Copier.Copy(template.Root).Children.ToList();
        foreach (var top in tops)
            top.SetParent(null, keepWorldPose: false);

        Current = key;
        SceneObject.Enter(tops);
        Moments.StartNewcomers();
        Log.Guard(Loaded, key);
        return true;
    }

    /// <summary>Reads a scene in the background and holds it back until it is told to activate.</summary>
    public static SceneLoad Prepare(string key) => new(key);
}

/// <summary>A scene on its way in.</summary>
public sealed class SceneLoad
{
    readonly ContentHandle<Template> handle;
    bool isWanted;

    internal SceneLoad(string key)
    {
        handle = Content.LoadAsync<Template>(key);
        Routine.Start(null, Arrive(key));
    }

    /// <summary>Raised when the scene's objects have started, or when it has failed.</summary>
    public event Action<SceneLoad>? Completed;

    /// <summary>Read, and waiting only for <see cref="Activate"/>.</summary>
    public bool IsReady => handle.IsDone;

    public bool IsDone { get; private set; }
    public bool Succeeded { get; private set; }

    /// <summary>Lets the scene in, as soon as it is ready and no earlier than the next frame.</summary>
    public void Activate() => isWanted = true;

    IEnumerator<Wait> Arrive(string key)
    {
        yield return Wait.Until(() => isWanted && IsReady);
        Succeeded = handle.Succeeded && Scenes.Load(key);
        IsDone = true;
        Log.Guard(Completed, this);
    }
}
