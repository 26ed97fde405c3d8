namespace Nookery.ContentBuilder;

/// <summary>Checks a library file. Its pieces are painted only where they are included, so it writes nothing.</summary>
public sealed class LibraryImporter : Importer
{
    public override bool Claims(string path, string? root) =>
        path.StartsWith(Library.Folder + "/", StringComparison.Ordinal) && path.EndsWith(".svg", StringComparison.Ordinal);

    public override void Import(ImportJob job)
    {
        foreach (var piece in Library.PiecesOf(Drawing.Load(job).Source))
        {
            if (job.FindPiece(piece.Name) is { } first && first.File.Path != job.Path)
                job.Report(piece.File.ProblemAt(piece.Element, $"the piece \"{piece.Name}\" is already in {first.File.Path}"));
        }
    }
}
