namespace Nookery.ContentBuilder;

/// <summary>Makes a figure of cat.xml and the drawing cat.svg beside it. See docs/figures.md.</summary>
public sealed class FigureImporter : Importer
{
    public override string[] Roots => ["figure"];

    public override void Import(ImportJob job)
    {
        var source = job.ReadXml();
        var drawing = Drawing.Load(job, source.Text("drawing", job.Key) + ".svg");
        var atlas = new SpriteAtlas(job, job.Key);

        new FigureBuilder(job, atlas, drawing).Build(job.Key, drawing.Whole, source);
        atlas.Write();
    }
}
