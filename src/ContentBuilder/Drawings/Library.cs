using System.Xml.Linq;

namespace Nookery.ContentBuilder;

/// <summary>The pieces of content/library/ by name, read once for a whole build.</summary>
sealed class Library
{
    public const string Folder = "library";

    /// <summary>Each drawing here is one piece as a whole, named by its key: "figures/cat".</summary>
    public const string FiguresFolder = "figures";

    /// <summary>Starts the name of a dependency on one piece, so that a change to its neighbours repaints nothing.</summary>
    public const string DependencyPrefix = "piece:";

    readonly Dictionary<string, Piece> pieces = [];

    public Library(SourceFolder sources)
    {
        foreach (var path in sources.List(Folder, ".svg").Concat(sources.List(FiguresFolder, ".svg")))
        {
            try
            {
                var file = new SvgFile(path, SourceFolder.ParseXml(path, File.ReadAllBytes(sources.PathOf(path))));
                var isFigure = path.StartsWith(FiguresFolder + "/", StringComparison.Ordinal);
                foreach (var piece in isFigure ? [new Piece(Path.ChangeExtension(path, null), file, file.Root)] : PiecesOf(file))
                    pieces.TryAdd(piece.Name, piece);
            }
            catch (ProblemException)
            {
                // The file's own import reports it.
            }
        }
    }

    public static IEnumerable<Piece> PiecesOf(SvgFile file) =>
        from element in file.Root.Elements()
        where element.Name.LocalName == "g" && element.Attribute("id") is not null
        select new Piece(element.Attribute("id")!.Value, file, element);

    public Piece? Find(string name) => pieces.GetValueOrDefault(name);

    public string FingerprintOf(string name) => Find(name) is { } piece
        ? Fingerprint.Of([
            piece.File.Path,
            piece.File.Root.Attribute("colours")?.Value ?? "",
            .. piece.File.Reach(piece.Element).Select(element => element.ToString(SaveOptions.DisableFormatting))])
        : Fingerprint.Missing;
}

/// <summary>A top-level group of a library file.</summary>
sealed record Piece(string Name, SvgFile File, XElement Element);
