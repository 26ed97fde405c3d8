using System.Text;
using System.Xml;
using System.Xml.Linq;

namespace Nookery.ContentBuilder;

/// <summary>One source on its way to a bundle: what its importer reads, writes and finds wrong.</summary>
/// <remarks>All paths count from content/ and use "/". A test makes a job over a folder and calls <see cref="Run"/>.</remarks>
public sealed class ImportJob(SourceFolder sources, string path)
{
    readonly Dictionary<string, byte[]> entries = new(StringComparer.OrdinalIgnoreCase);
    readonly Dictionary<string, string> dependencies = [];
    readonly List<Problem> problems = [];
    readonly List<SourceElement> documents = [];
    readonly SortedSet<string> labels = new(StringComparer.Ordinal);

    public ImportJob(string contentFolder, string path) : this(new SourceFolder(contentFolder), path)
    {
    }

    /// <summary>The source: "figures/cat.xml".</summary>
    public string Path { get; } = path;

    /// <summary>The source without its ending: "figures/cat".</summary>
    public string Key { get; } = System.IO.Path.ChangeExtension(path, null);

    /// <summary>What has been written, by "key.kind".</summary>
    public IReadOnlyDictionary<string, byte[]> Entries => entries;

    public IReadOnlyList<Problem> Problems => problems;

    public IReadOnlyCollection<string> Labels => labels;

    /// <summary>The files and listings that were read, each with its fingerprint at that moment.</summary>
    public IReadOnlyDictionary<string, string> Dependencies => dependencies;

    /// <summary>Runs an importer, then reports whatever it left unread in the XML that it opened.</summary>
    public ImportJob Run(Importer importer)
    {
        Depend(Path);
        try
        {
            importer.Import(this);
            foreach (var document in documents)
                document.ReportUnread();
        }
        catch (ProblemException stop)
        {
            Report(stop.Problem);
        }
        catch (Exception fault)
        {
            Report(1, $"{importer.GetType().Name} failed: {fault}");
        }

        return this;
    }

    /// <summary>The path or key of something in the source's folder: "cat.svg" gives "figures/cat.svg".</summary>
    public string Beside(string name) => Path[..(Path.LastIndexOf('/') + 1)] + name;

    public bool Exists(string file) => File.Exists(Depend(file));

    /// <summary>The files with this ending in a folder and below it, in order; a new or removed one runs the import again.</summary>
    public IReadOnlyList<string> List(string folder, string extension)
    {
        Depend($"{folder}/*{extension}");
        return sources.List(folder, extension);
    }

    /// <summary>Reads a file, by default the source. A missing one ends the import with a problem.</summary>
    public byte[] ReadBytes(string? file = null)
    {
        file ??= Path;
        return Exists(file) ? File.ReadAllBytes(Depend(file)) : throw Stop(1, $"the file \"{file}\" does not exist");
    }

    public string ReadText(string? file = null) => Encoding.UTF8.GetString(ReadBytes(file)).TrimStart('\uFEFF');

    /// <summary>Reads XML strictly: attributes and elements that the importer never asks for become problems.</summary>
    public SourceElement ReadXml(string? file = null)
    {
        var root = new SourceElement(this, file ?? Path, ReadRawXml(file));
        documents.Add(root);
        return root;
    }

    /// <summary>Reads XML with its line numbers and leaves the judging to the caller. Malformed XML ends the import.</summary>
    public XElement ReadRawXml(string? file = null) => SourceFolder.ParseXml(file ?? Path, ReadBytes(file));

    /// <summary>Adds the entry "key.kind" to the source's bundle.</summary>
    public void Write(string key, string kind, byte[] data)
    {
        if (!entries.TryAdd($"{key}.{kind}", data))
            Report(1, $"the {kind} \"{key}\" is made twice");
    }

    public void Write(string key, string kind, string text) => Write(key, kind, Encoding.UTF8.GetBytes(text));

    public void Write(string key, string kind, Action<BinaryWriter> write)
    {
        using var stream = new MemoryStream();
        using (var writer = new BinaryWriter(stream))
            write(writer);

        Write(key, kind, stream.ToArray());
    }

    /// <summary>
    /// Adds a "template" or a "record". Elements read from the source are stamped with their line; a generated one
    /// takes its parent's stamp unless <see cref="SourceElement.Stamp"/> gave it a better one.
    /// </summary>
    public void Write(string key, string kind, XElement root)
    {
        foreach (var element in root.DescendantsAndSelf().Where(element => element.Attribute(Problem.Stamp) is null))
        {
            var line = ((IXmlLineInfo)element).LineNumber;
            var inherited = line == 0 ? element.Parent?.Attribute(Problem.Stamp)?.Value : null;
            element.SetAttributeValue(Problem.Stamp, inherited ?? $"{Path}:{Math.Max(line, 1)}");
        }

        Write(key, kind, root.ToString(SaveOptions.DisableFormatting));
    }

    /// <summary>Gives the source's bundle a label by which the game can load or download it.</summary>
    public void Label(string label) => labels.Add(label);

    /// <summary>Notes a problem in the source and goes on, so that one build shows them all.</summary>
    public void Report(int line, string message) => Report(new Problem(Path, line, message));

    public void Report(Problem problem)
    {
        if (!problems.Contains(problem))
            problems.Add(problem);
    }

    /// <summary>A problem after which nothing sensible can be done: <c>throw job.Stop(3, "...")</c>.</summary>
    public ProblemException Stop(int line, string message) => new(new Problem(Path, line, message));

    internal Piece? FindPiece(string name)
    {
        dependencies[Library.DependencyPrefix + name] = sources.FingerprintOf(Library.DependencyPrefix + name);
        return sources.Library.Find(name);
    }

    string Depend(string file)
    {
        if (System.IO.Path.IsPathRooted(file) || file.Contains('\\') || file.Split('/').Contains(".."))
            throw Stop(1, $"\"{file}\" is no path inside the content: expected one like \"figures/cat.svg\"");

        if (!dependencies.ContainsKey(file))
            dependencies[file] = sources.FingerprintOf(file);

        return sources.PathOf(file);
    }
}
