using System.Reflection;

namespace Nookery.Engine;

/// <summary>The game's pictures, sounds, templates and tables by key. Each is read once and shared.</summary>
public static class Content
{
    static readonly Lock gate = new();
    static readonly Dictionary<string, Asset?> loaded = new(StringComparer.OrdinalIgnoreCase);
    static readonly Dictionary<BundleInfo, int> holds = [];

    // Each host has its own, so that work which outlives one never takes the next one's content for its own.
    static CancellationTokenSource ending = new();

    public static IContentSource Source { get; private set; } = new MemoryContent();

    /// <summary>For work beside the game: cancelled when the host's content goes. What fails after that is no fault.</summary>
    internal static CancellationToken Ended => ending.Token;

    /// <summary>Held while assets are read and templates put together, which a background load does too.</summary>
    internal static Lock Gate => gate;

    static Bundles? Bundles => Source as Bundles;

    public static bool Has<T>(string key) where T : Asset => Has(typeof(T), key);

    public static bool Has(Type type, string key) => Source.Has(EntryOf(type, key));

    /// <summary>The keys of all assets of a kind that begin with the given text, in order.</summary>
    public static List<string> Keys<T>(string beginning = "") where T : Asset
    {
        var ending = EntryOf(typeof(T), "");
        var entries = Source.Entries.Where(entry =>
            entry.StartsWith(beginning, StringComparison.OrdinalIgnoreCase) && entry.EndsWith(ending, StringComparison.Ordinal));
        return [.. entries.Select(KeyOf).Order(StringComparer.Ordinal)];
    }

    /// <summary>What is missing or damaged is logged with its key and comes back as null.</summary>
    public static T? Load<T>(string key) where T : Asset
    {
        try
        {
            return Require<T>(key);
        }
        catch (ContentException error)
        {
            Log.Error(error.Message);
            return null;
        }
    }

    /// <summary>For an asset that may well not exist: its absence is not logged.</summary>
    public static T? Find<T>(string key) where T : Asset => Has<T>(key) ? Load<T>(key) : null;

    /// <summary>The record of a class of which the game has one, kept as "records/" and the class's name.</summary>
    public static T? Record<T>() where T : Record => Load<T>("records/" + typeof(T).Name);

    public static T Require<T>(string key) where T : Asset => (T)Require(typeof(T), key);

    /// <summary>For readers of assets: throws a <see cref="ContentException"/> where <see cref="Load{T}"/> would log.</summary>
    public static Asset Require(Type type, string key)
    {
        var entry = EntryOf(type, key);
        lock (gate)
        {
            ending.Token.ThrowIfCancellationRequested();
            if (!loaded.TryGetValue(entry, out var asset))
                asset = Read(type, entry);

            return asset is null ? throw new ContentException($"\"{key}\" refers to itself")
                : type.IsInstanceOfType(asset) ? asset
                : throw new ContentException($"\"{key}\" is a {asset.GetType().Name}, expected a {type.Name}");
        }
    }

    /// <summary>Loads beside the game, downloading first where that is needed. Never completes inside the call.</summary>
    public static ContentHandle<T> LoadAsync<T>(string key) where T : Asset =>
        Start(key, Bundles?.BundleOf(EntryOf(typeof(T), key)) is { } bundle ? [bundle] : [], () => Prepare<T>(key));

    /// <summary>The bytes still to be fetched for a label or a key.</summary>
    public static long DownloadSize(string labelOrKey) => Missing(Bundles?.Named(labelOrKey) ?? []).Sum(bundle => bundle.Size);

    public static Download Download(string labelOrKey) => new(Bundles, Missing(Bundles?.Named(labelOrKey) ?? []));

    public static void ClearCache() => Bundles?.ClearCache();

    internal static void Open(IContentSource source) => (Source, ending) = (source, new());

    /// <summary>A load in the background breaks off at its next asset, and nothing is read any more when this returns.</summary>
    internal static void Close()
    {
        ending.Cancel();
        lock (gate)
            (Source as IDisposable)?.Dispose();
    }

    internal static string KeyOf(string entry) => entry[..entry.LastIndexOf('.')];

    static string EntryOf(Type type, string key) => $"{key}.{KindOf(type)}";

    static string KindOf(Type type) =>
        type.GetCustomAttribute<AssetKindAttribute>()?.Kind ?? throw new InvalidOperationException($"{type.Name} names no asset kind.");

    static List<BundleInfo> Missing(IEnumerable<BundleInfo> bundles) => [.. bundles.Where(bundle => !Bundles!.IsPresent(bundle))];

    static Asset Read(Type type, string entry)
    {
        if (!Source.Has(entry))
            throw new ContentException($"there is no {KindOf(type)} \"{KeyOf(entry)}\"");

        // The empty place marks the entry as being read, which is how a circle of references is noticed.
        loaded[entry] = null;
        try
        {
            var reader =
                type.GetMethod("Read", BindingFlags.Public | BindingFlags.Static | BindingFlags.FlattenHierarchy, [typeof(byte[])])!;
            var asset = (Asset)reader.Invoke(null, BindingFlags.DoNotWrapExceptions, null, [Source.Read(entry)], null)!;
            asset.Key = KeyOf(entry);
            return loaded[entry] = asset;
        }
        catch (Exception error)
        {
            loaded.Remove(entry);
            if (error is OperationCanceledException)
                throw;
            throw new ContentException($"the {KindOf(type)} \"{KeyOf(entry)}\" cannot be read: {error.Message}");
        }
    }

    static T Prepare<T>(string key) where T : Asset
    {
        var asset = Require<T>(key);
        _ = (asset as Template)?.Root;
        return asset;
    }

    static ContentHandle<T> Start<T>(string what, List<BundleInfo> bundles, Func<T> load) where T : class
    {
        Hold(bundles, +1);
        var handle = new ContentHandle<T>(() => Hold(bundles, -1));
        var download = new Download(Bundles, Missing(bundles));
        var ended = Ended;
        _ = Background.RunAsync(async () =>
        {
            T? result = null;
            try
            {
                await download.Finished;
                lock (gate)
                {
                    ended.ThrowIfCancellationRequested();
                    result = load();
                }
            }
            catch (Exception error) when (!ended.IsCancellationRequested)
            {
                Log.Error($"\"{what}\" was not loaded: {(error is ContentException ? error.Message : error)}");
            }

            MainThread.Post(() => handle.Complete(result));
            return result;
        });
        return handle;
    }

    static void Hold(List<BundleInfo> bundles, int change)
    {
        foreach (var bundle in bundles)
        {
            holds[bundle] = holds.GetValueOrDefault(bundle) + change;
            if (holds[bundle] > 0)
                continue;

            lock (gate)
            {
                foreach (var entry in bundle.Entries)
                {
                    if (loaded.Remove(entry, out var asset))
                        asset?.IsDropped = true;
                }
            }
        }
    }
}

/// <summary>An asset is missing or damaged; the message names its key.</summary>
public sealed class ContentException(string message) : Exception(message);
