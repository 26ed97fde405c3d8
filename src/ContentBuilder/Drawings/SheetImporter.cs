namespace Nookery.ContentBuilder;

/// <summary>Makes sprites of a drawing that no figure or room reads: one for each top-level group, or one of the whole.</summary>
public sealed class SheetImporter : Importer
{
    public override string[] Extensions => [".svg"];

    public override bool TakesLeftovers => true;

    public override void Import(ImportJob job)
    {
        var drawing = Drawing.Load(job);
        var atlas = new SpriteAtlas(job, job.Key);

        void Add(string key, DrawingGroup group, Cutout? cutout)
        {
            if (cutout is not null)
                atlas.Add(key, cutout);
            else if (job.Problems.Count == 0)
                group.Report($"\"{group.Name}\" shows nothing");
        }

        foreach (var group in drawing.TopGroups)
            Add(job.Beside(group.Name), group, drawing.Cut(group));

        if (drawing.Groups.Count == 0)
            Add(job.Key, drawing.Whole, drawing.CutBackground());

        atlas.Write();
    }
}
