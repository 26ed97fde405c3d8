using System.Collections.Concurrent;
using System.Xml;
using System.Xml.Linq;

namespace Nookery.ContentBuilder;

/// <summary>The content folder as one build sees it: its files, their fingerprints and its library.</summary>
public sealed class SourceFolder
{
    readonly string root;
    readonly Lazy<Library> library;
    readonly ConcurrentDictionary<string, string> fingerprints = [];

    public SourceFolder(string root)
    {
        this.root = root;
        library = new Lazy<Library>(() => new Library(this));
    }

    internal Library Library => library.Value;

    public string PathOf(string file) => Path.Combine(root, file);

    /// <summary>The files with an ending in a folder and below it, in order, without those that editors leave behind.</summary>
    public List<string> List(string folder = "", string extension = "")
    {
        if (!Directory.Exists(PathOf(folder)))
            return [];

        return Directory.EnumerateFiles(PathOf(folder), "*" + extension, SearchOption.AllDirectories)
            .Select(file => Path.GetRelativePath(root, file).Replace('\\', '/'))
            .Where(file => !Path.GetFileName(file).StartsWith('.') && !file.EndsWith('~'))
            .Order(StringComparer.Ordinal)
            .ToList();
    }

    /// <summary>Of a file, a piece, or a listing written as "folder/*.ending". Dates do not count: a checkout repaints nothing.</summary>
    public string FingerprintOf(string dependency) => fingerprints.GetOrAdd(dependency, _ =>
    {
        if (dependency.StartsWith(Library.DependencyPrefix, StringComparison.Ordinal))
            return Library.FingerprintOf(dependency[Library.DependencyPrefix.Length..]);

        if (dependency.Split("/*") is [var folder, var extension])
            return Fingerprint.Of(List(folder, extension));

        return File.Exists(PathOf(dependency)) ? Fingerprint.Of(File.ReadAllBytes(PathOf(dependency))) : Fingerprint.Missing;
    });

    internal static XElement ParseXml(string file, byte[] data)
    {
        try
        {
            using var reader = XmlReader.Create(new MemoryStream(data), new XmlReaderSettings { IgnoreWhitespace = true });
            return XDocument.Load(reader, LoadOptions.SetLineInfo).Root!;
        }
        catch (XmlException fault)
        {
            throw new ProblemException(new Problem(file, fault.LineNumber, $"malformed XML: {fault.Message}"));
        }
    }
}
