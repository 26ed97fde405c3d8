namespace Nookery.ContentBuilder;

/// <summary>Turns one kind of source under content/ into the entries of a bundle.</summary>
/// <remarks>
/// Deriving from this class is all it takes to be found. One instance serves many sources on many threads, so it keeps no state.
/// It reads files through the job alone: that is how the builder knows when to run it again.
/// </remarks>
public abstract class Importer
{
    /// <summary>The endings of the files that it takes, with their dot: ".csv".</summary>
    public virtual string[] Extensions => [];

    /// <summary>The root elements of the .xml files that it takes: "figure".</summary>
    public virtual string[] Roots => [];

    /// <summary>When true, it gets only the files that no other import has read: a figure's drawing is no sprite sheet.</summary>
    public virtual bool TakesLeftovers => false;

    /// <summary>Whether a source is this importer's; <paramref name="root"/> is null unless the file is an .xml.</summary>
    public virtual bool Claims(string path, string? root) =>
        root is null ? Extensions.Contains(Path.GetExtension(path)) : Roots.Contains(root);

    public abstract void Import(ImportJob job);
}
