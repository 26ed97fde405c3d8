namespace Nookery.ContentBuilder;

/// <summary>Checks each piece of the library of solids, also those that nothing includes yet. It writes nothing.</summary>
public sealed class SolidLibraryImporter : Importer
{
    public override string[] Roots => ["pieces"];

    public override void Import(ImportJob job)
    {
        var pieces = job.ReadXml();
        if (!job.Path.StartsWith(ShapeReader.LibraryFolder + "/", StringComparison.Ordinal))
            pieces.Report($"<pieces> are only found in {ShapeReader.LibraryFolder}");

        foreach (var piece in pieces.Children("group"))
            new ShapeReader(job).CheckPiece(piece);
    }
}
