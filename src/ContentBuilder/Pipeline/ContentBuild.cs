using System.Collections.Concurrent;
using System.IO.Compression;
using System.Text;
using System.Text.Json;

namespace Nookery.ContentBuilder;

/// <summary>One run over a content folder: imports what has changed, writes bundles and catalogue, and has the result checked.</summary>
public sealed class ContentBuild(string contentFolder, string outputFolder)
{
    const string StateFile = ".state.json";
    const string PassedFile = ".passed";

    /// <summary>Bundles carry no date, so that equal content has an equal hash.</summary>
    static readonly DateTimeOffset NoDate = new(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);

    readonly SourceFolder sources = new(contentFolder);
    readonly OutputFolder output = new(outputFolder);
    readonly ConcurrentBag<string> imported = [];

    /// <summary>Where the builder's own source files are; without it, any new build of the builder imports everything again.</summary>
    public string? Repository { get; init; }

    /// <summary>A folder that is made to hold the same bundles, beside a published program.</summary>
    public string? CopyTo { get; init; }

    /// <summary>Looks over the built bundles, given their folder.</summary>
    public Func<string, IEnumerable<Problem>>? Check { get; init; }

    /// <summary>The sources that had to be imported.</summary>
    public IReadOnlyCollection<string> Imported => imported;

    /// <summary>Builds all that can be built and returns all problems, in the order of files and lines.</summary>
    public IReadOnlyList<Problem> Run()
    {
        using var turn = output.Lock();
        var paths = sources.List().FindAll(path => !path.EndsWith(".md", StringComparison.Ordinal));
        var inputs = Glance(paths.Select(path => new FileInfo(sources.PathOf(path))).Concat(OwnAssemblies()));
        List<Problem> problems = [];

        if (output.ReadText(PassedFile) != inputs + Glance(output.Shipped()))
        {
            File.Delete(output.PathOf(PassedFile));
            var built = ImportAll(paths);
            WriteCatalogue(built);
            problems = [.. built.SelectMany(source => source.Problems), .. Duplicates(built), .. Check?.Invoke(outputFolder) ?? []];

            if (problems.Count == 0 && Check is not null)
                output.Write(PassedFile, Encoding.UTF8.GetBytes(inputs + Glance(output.Shipped())));
        }

        if (CopyTo is not null)
            output.CopyTo(CopyTo);

        return [.. problems.Distinct().OrderBy(problem => problem.File, StringComparer.Ordinal).ThenBy(problem => problem.Line)];
    }

    static FileInfo[] OwnAssemblies() => new DirectoryInfo(AppContext.BaseDirectory).GetFiles("Nookery.*.dll");

    /// <summary>Names, sizes and dates: when none has changed since a build without problems, no file needs to be opened.</summary>
    static string Glance(IEnumerable<FileInfo> files) =>
        Fingerprint.Of(files.Select(file => $"{file.FullName} {file.Length} {file.LastWriteTimeUtc.Ticks}").Order(StringComparer.Ordinal));

    List<BuiltSource> ImportAll(List<string> paths)
    {
        var earlier = ReadState();
        var code = new CodeFingerprints(Repository);
        var claims = paths.AsParallel().Select(path => (Path: path, Importer: Importers.For(Importers.All, sources, path))).ToList();

        // Imports differ a thousandfold in cost, so they are handed out one by one.
        List<BuiltSource> Import(IEnumerable<(string Path, Importer Importer)> batch) =>
            [.. Partitioner.Create(batch, EnumerablePartitionerOptions.NoBuffering).AsParallel()
                .Select(claim => Refresh(claim.Path, claim.Importer, code.Of(claim.Importer), earlier.GetValueOrDefault(claim.Path)))];

        var built = Import(claims.Where(claim => !claim.Importer.TakesLeftovers));
        var read = built.SelectMany(source => source.Dependencies.Keys).ToHashSet();
        built.AddRange(Import(claims.Where(claim => claim.Importer.TakesLeftovers && !read.Contains(claim.Path))));
        built.Sort((a, b) => string.CompareOrdinal(a.Path, b.Path));

        output.Write(StateFile, JsonSerializer.SerializeToUtf8Bytes(built));
        return built;
    }

    Dictionary<string, BuiltSource> ReadState()
    {
        try
        {
            return JsonSerializer.Deserialize<List<BuiltSource>>(output.ReadText(StateFile) ?? "[]")!.ToDictionary(source => source.Path);
        }
        catch (JsonException)
        {
            return [];
        }
    }

    BuiltSource Refresh(string path, Importer importer, string code, BuiltSource? earlier)
    {
        var bundle = new FileInfo(output.PathOf(BuiltSource.FileOf(path)));
        if (earlier is { Problems: [] } && earlier.Code == code
            && (earlier.Entries is [] || (bundle.Exists && bundle.LastWriteTimeUtc == earlier.Written))
            && earlier.Dependencies.All(dependency => sources.FingerprintOf(dependency.Key) == dependency.Value))
        {
            return earlier;
        }

        imported.Add(path);
        var job = new ImportJob(sources, path).Run(importer);
        var zip = Zip(job.Entries);
        if (job.Entries.Count > 0)
            output.Write(bundle.Name, zip);

        return new BuiltSource(path, code, job.Dependencies.ToDictionary(), [.. job.Entries.Keys], [.. job.Labels], [.. job.Problems],
            zip.Length, BundleInfo.HashOf(zip), File.GetLastWriteTimeUtc(bundle.FullName));
    }

    static byte[] Zip(IReadOnlyDictionary<string, byte[]> entries)
    {
        using var stream = new MemoryStream();
        using (var zip = new ZipArchive(stream, ZipArchiveMode.Create))
        {
            foreach (var (name, data) in entries)
            {
                // Neither shrinks in a zip: a picture is packed already, and samples even grow.
                var isPacked = Path.GetExtension(name) is ".png" or $".{Sound.SamplesKind}";
                var entry = zip.CreateEntry(name, isPacked ? CompressionLevel.NoCompression : CompressionLevel.Fastest);
                entry.LastWriteTime = NoDate;
                using var writer = entry.Open();
                writer.Write(data);
            }
        }

        return stream.ToArray();
    }

    static IEnumerable<Problem> Duplicates(List<BuiltSource> built)
    {
        var makers = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        foreach (var source in built)
        {
            if (!makers.TryAdd(BuiltSource.FileOf(source.Path), source.Path))
                yield return new Problem(source.Path, 1, $"its name differs too little from {makers[BuiltSource.FileOf(source.Path)]}");

            foreach (var entry in source.Entries.Where(entry => !makers.TryAdd(entry, source.Path)))
            {
                var (key, kind) = (Path.ChangeExtension(entry, null), Path.GetExtension(entry)[1..]);
                yield return new Problem(source.Path, 1, $"the {kind} \"{key}\" is already made by {makers[entry]}");
            }
        }
    }

    void WriteCatalogue(List<BuiltSource> built)
    {
        var bundles = built.FindAll(source => source.Entries.Length > 0);
        var catalogue = new Catalogue([
            .. bundles.Select(source =>
                new BundleInfo(BuiltSource.BundleOf(source.Path), source.Size, source.Hash, source.Labels, source.Entries))]);

        output.Write(Catalogue.FileName, catalogue.Write());
        output.RemoveAllBut([Catalogue.FileName, .. bundles.Select(source => BuiltSource.FileOf(source.Path))]);
    }
}
