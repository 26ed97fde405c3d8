using System.IO.Compression;
using System.Text.Json;

namespace Nookery.Engine;

/// <summary>The built content in a folder. A bundle that is listed but not shipped is downloaded into the data folder.</summary>
public sealed class Bundles : IContentSource, IDisposable
{
    const string CacheFolder = "bundles";

    readonly string folder;
    readonly Dictionary<string, BundleInfo> byEntry = new(StringComparer.OrdinalIgnoreCase);
    readonly Dictionary<string, (ZipArchive Zip, Dictionary<string, ZipArchiveEntry> Entries)> opened = [];

    /// <summary>Without a folder, the content that came with the program.</summary>
    public Bundles(string? folder = null)
    {
        this.folder = folder ?? ShippedFolder;
        try
        {
            Catalogue = Catalogue.Read(File.ReadAllBytes(Path.Combine(this.folder, Catalogue.FileName)));
        }
        catch (Exception error) when (error is IOException or JsonException or UnauthorizedAccessException)
        {
            Log.Error($"The content's {Catalogue.FileName} cannot be read: {error.Message}");
        }

        foreach (var bundle in Catalogue.Bundles)
        {
            foreach (var entry in bundle.Entries)
                byEntry[entry] = bundle;
        }
    }

    /// <summary>Beside a published program; the programs of a checkout share the one folder that the build fills.</summary>
    public static string ShippedFolder
    {
        get
        {
            var beside = Path.Combine(AppContext.BaseDirectory, "content");
            return !Directory.Exists(beside) && AppContext.GetData("Nookery.BuiltContent") is string built
                ? Path.GetFullPath(built, AppContext.BaseDirectory)
                : beside;
        }
    }

    public Catalogue Catalogue { get; } = new([]);

    /// <summary>The folder on the web that holds the bundles which are not shipped. Unset, nothing is downloaded.</summary>
    public Uri? RemoteAddress { get; set; }

    public IEnumerable<string> Entries => byEntry.Keys;

    public bool Has(string entry) => byEntry.ContainsKey(entry);

    public BundleInfo? BundleOf(string entry) => byEntry.GetValueOrDefault(entry);

    /// <summary>The bundles that carry a label or hold a key.</summary>
    public IEnumerable<BundleInfo> Named(string labelOrKey) => Catalogue.Bundles.Where(bundle =>
        bundle.Labels.Concat(bundle.Entries.Select(Content.KeyOf)).Contains(labelOrKey, StringComparer.OrdinalIgnoreCase));

    public bool IsPresent(BundleInfo bundle) => File.Exists(PathOf(bundle));

    public byte[] Read(string entry)
    {
        lock (opened)
        {
            var bundle = BundleOf(entry) ?? throw new FileNotFoundException(entry);
            if (!opened.TryGetValue(bundle.Name, out var open))
            {
                var zip = ZipFile.OpenRead(PathOf(bundle));
                opened[bundle.Name] = open = (zip, zip.Entries.ToDictionary(member => member.FullName, byEntry.Comparer));
            }

            using var stream = open.Entries[entry].Open();
            var bytes = new byte[open.Entries[entry].Length];
            stream.ReadExactly(bytes);
            return bytes;
        }
    }

    /// <summary>Removes all that was downloaded.</summary>
    public void ClearCache()
    {
        Dispose();
        if (Directory.Exists(DataFolder.PathOf(CacheFolder)))
            Directory.Delete(DataFolder.PathOf(CacheFolder), recursive: true);
    }

    /// <summary>Closes the open files; a later read opens them again.</summary>
    public void Dispose()
    {
        lock (opened)
        {
            foreach (var (zip, _) in opened.Values)
                zip.Dispose();
            opened.Clear();
        }
    }

    internal string PathOf(BundleInfo bundle)
    {
        var shipped = Path.Combine(folder, BundleInfo.FileOf(bundle.Name));
        return File.Exists(shipped) ? shipped : DataFolder.PathOf(Path.Combine(CacheFolder, BundleInfo.FileOf(bundle.Hash)));
    }
}
