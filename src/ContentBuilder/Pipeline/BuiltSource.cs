namespace Nookery.ContentBuilder;

/// <summary>What the last import of a source read, wrote and found: enough to tell that it need not run again.</summary>
sealed record BuiltSource(
    string Path,
    string Code,
    Dictionary<string, string> Dependencies,
    string[] Entries,
    string[] Labels,
    Problem[] Problems,
    long Size,
    string Hash,
    DateTime Written)
{
    /// <summary>The source's ending stays in the name, since "cat.xml" and "cat.csv" are two bundles.</summary>
    public static string BundleOf(string path) => path.Replace('/', '.').ToLowerInvariant();

    public static string FileOf(string path) => BundleInfo.FileOf(BundleOf(path));
}
