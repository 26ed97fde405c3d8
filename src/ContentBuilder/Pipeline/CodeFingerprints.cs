using System.Collections.Concurrent;
using System.Text.RegularExpressions;

namespace Nookery.ContentBuilder;

/// <summary>Tells when an importer's code has changed, so that a change to the synthesiser, or to the game, repaints no room.</summary>
/// <remarks>
/// An assembly changes with everything that it refers to, so the source files are asked instead. An importer's code is its folder,
/// the builder's files whose types these name (and so on), and the engine's files that any of them names. From there on only the
/// engine's files that write a format or do maths are followed.
/// </remarks>
sealed partial class CodeFingerprints(string? repository)
{
    readonly Lazy<List<CodeFile>> files = new(() => Directory.Exists($"{repository}/src/Engine") ? Read(repository!) : []);
    readonly ConcurrentDictionary<Type, Lazy<string>> known = [];

    public string Of(Importer importer) => known.GetOrAdd(importer.GetType(), type => new Lazy<string>(() => Take(type))).Value;

    string Take(Type importer)
    {
        var home = files.Value.Find(file => !file.IsEngine && file.Declares.Contains(importer.Name));
        if (home is null)
            return importer.Module.ModuleVersionId.ToString();

        var reached = files.Value.FindAll(file => file.Folder == home.Folder);
        for (var i = 0; i < reached.Count; i++)
        {
            var from = reached[i];
            if (from.IsEngine && !from.ShapesOutput)
                continue;

            reached.AddRange(files.Value
                .Where(file => (!from.IsEngine || file.ShapesOutput) && from.Words.Overlaps(file.Declares))
                .Except(reached)
                .ToList());
        }

        var libraries = File.ReadAllText(Path.Combine(repository!, "Directory.Packages.props"));
        return Fingerprint.Of([libraries, .. reached.Select(file => file.Hash).Order(StringComparer.Ordinal)]);
    }

    static List<CodeFile> Read(string repository) => new[] { "ContentBuilder", "Engine" }
        .SelectMany(project => Directory.GetFiles(Path.Combine(repository, "src", project), "*.cs", SearchOption.AllDirectories)
            .Select(path => (Path: path, IsEngine: project == "Engine")))
        .AsParallel()
        .Select(file => new CodeFile(file.Path, file.IsEngine))
        .ToList();

    [GeneratedRegex(@"^\s*//.*$", RegexOptions.Multiline)]
    private static partial Regex Comment();

    [GeneratedRegex(@"^(?:\w+ )*(?:class|struct|record|enum|interface) ([A-Z]\w*)", RegexOptions.Multiline)]
    private static partial Regex Declaration();

    /// <summary>A capitalised word that is no member of something else.</summary>
    [GeneratedRegex(@"(?<=[^\w.]|Engine\.)[A-Z]\w*")]
    private static partial Regex Word();

    sealed class CodeFile
    {
        readonly string code;
        readonly bool isCompiled;

        public CodeFile(string path, bool isEngine)
        {
            code = Comment().Replace(File.ReadAllText(path), "");
            Folder = Path.GetDirectoryName(path)!;
            IsEngine = isEngine;

            // What an older program makes must not pass for the work of a file that was edited after it was compiled.
            var assembly = (isEngine ? typeof(Asset) : typeof(Importer)).Assembly;
            isCompiled = File.GetLastWriteTimeUtc(path) <= File.GetLastWriteTimeUtc(assembly.Location);

            ShapesOutput = isEngine && (code.Contains(nameof(BinaryWriter)) || Path.GetFileName(Folder) == "Maths");
            Declares = [.. Declaration().Matches(code).Select(match => match.Groups[1].Value)];
        }

        public string Folder { get; }

        public bool IsEngine { get; }

        public bool ShapesOutput { get; }

        public string[] Declares { get; }

        public HashSet<string> Words => field ??= [.. Word().Matches(code).Select(match => match.Value)];

        public string Hash => field ??= Fingerprint.Of([code, $"{isCompiled}"]);
    }
}
