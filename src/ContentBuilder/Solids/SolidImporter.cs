namespace Nookery.ContentBuilder;

/// <summary>Builds a list of shapes that no room has taken into a template: the background, with a child for each item.</summary>
public sealed class SolidImporter : Importer
{
    public override string[] Roots => ["shapes"];

    public override bool TakesLeftovers => true;

    public override void Import(ImportJob job)
    {
        var model = SolidModel.Read(job);
        var root = model.Write(model.Background, job.Key, "");
        root.SetAttributeValue("name", Path.GetFileName(job.Key));
        foreach (var item in model.Items)
            root.Add(model.Write(item, $"{job.Key}/{item.Name}", item.Name));

        job.Write(job.Key, "template", root);
    }
}
