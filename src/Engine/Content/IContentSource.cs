using System.Text;

namespace Nookery.Engine;

/// <summary>Where the built content comes from: entries named "key.kind", compared without regard to case.</summary>
public interface IContentSource
{
    IEnumerable<string> Entries { get; }

    bool Has(string entry);

    /// <summary>Throws when the entry cannot be read.</summary>
    byte[] Read(string entry);
}

/// <summary>Content put together by a test or a tool, alone or over other content.</summary>
public sealed class MemoryContent(IContentSource? below = null) : IContentSource, IDisposable
{
    readonly Dictionary<string, byte[]> entries = new(StringComparer.OrdinalIgnoreCase);

    public IEnumerable<string> Entries => entries.Keys.Union(below?.Entries ?? [], entries.Comparer);

    public MemoryContent Add(string entry, byte[] bytes)
    {
        entries[entry] = bytes;
        return this;
    }

    public MemoryContent Add(string entry, string text) => Add(entry, Encoding.UTF8.GetBytes(text));

    public bool Has(string entry) => entries.ContainsKey(entry) || (below?.Has(entry) ?? false);

    public byte[] Read(string entry) => entries.GetValueOrDefault(entry) ?? below?.Read(entry) ?? throw new FileNotFoundException(entry);

    public void Dispose() => (below as IDisposable)?.Dispose();
}
