using System.Runtime.CompilerServices;

namespace Nookery.Engine.Windowing;

/// <summary>The graphics card's copies of assets: made at the first use, freed when the asset is dropped or long unused.</summary>
/// <param name="keepsUnused">True where the copy holds something that could not be made again.</param>
sealed class GpuCache<TAsset, TCopy>(Func<TAsset, TCopy> make, bool keepsUnused = false) : IDisposable
    where TAsset : Asset
    where TCopy : IDisposable
{
    readonly ConditionalWeakTable<TAsset, Entry> byAsset = [];
    readonly List<Entry> entries = [];
    int frame;

    public int Count => entries.Count;

    public TCopy Get(TAsset asset)
    {
        if (!byAsset.TryGetValue(asset, out var entry))
        {
            byAsset.Add(asset, entry = new(new(asset), make(asset)));
            entries.Add(entry);
        }

        entry.LastFrame = frame;
        return entry.Copy;
    }

    public bool Has(TAsset asset) => entries.Count > 0 && byAsset.TryGetValue(asset, out _);

    public void EndFrame()
    {
        frame++;
        for (var i = entries.Count - 1; i >= 0; i--)
        {
            var entry = entries[i];
            if (entry.Asset.TryGetTarget(out var asset) && (keepsUnused || frame - entry.LastFrame < FramesKept(asset)))
                continue;

            if (asset is not null)
                byAsset.Remove(asset);

            entry.Copy.Dispose();
            entries.RemoveAt(i);
        }
    }

    public void Dispose()
    {
        foreach (var entry in entries)
            entry.Copy.Dispose();

        entries.Clear();
        byAsset.Clear();
    }

    // The collector may be long in coming for a room that has been left, since play makes no garbage.
    static int FramesKept(TAsset asset) => asset.IsDropped ? 2 : 30 * 60;

    sealed record Entry(WeakReference<TAsset> Asset, TCopy Copy)
    {
        public int LastFrame { get; set; }
    }
}
