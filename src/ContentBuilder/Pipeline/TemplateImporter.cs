namespace Nookery.ContentBuilder;

/// <summary>Ships templates and records as stamped XML; the check judges them with the engine's own loader.</summary>
public sealed class TemplateImporter : Importer
{
    public override string[] Roots => ["object", "use"];

    /// <summary>A capitalised root is the class of a record.</summary>
    public override bool Claims(string path, string? root) => base.Claims(path, root) || root is [>= 'A' and <= 'Z', ..];

    public override void Import(ImportJob job)
    {
        var root = job.ReadRawXml();
        job.Write(job.Key, Roots.Contains(root.Name.LocalName) ? "template" : "record", root);
    }
}
