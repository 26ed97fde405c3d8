namespace Nookery.Game;

/// <summary>Loads each asset once, in the background, and holds all of them until they are released together.</summary>
sealed class ContentCache<T> where T : Asset
{
    readonly Dictionary<string, ContentHandle<T>> handles = [];

    /// <summary>Calls back at once when the asset is there, and never when its load fails or is released first.</summary>
    public void Get(string key, Action<T> use)
    {
        if (!handles.TryGetValue(key, out var handle))
            handles[key] = handle = Content.LoadAsync<T>(key);

        handle.Completed += loaded =>
        {
            if (loaded.Result is { } asset)
                use(asset);
        };
    }

    public void Release()
    {
        foreach (var handle in handles.Values)
            handle.Release();
        handles.Clear();
    }
}
