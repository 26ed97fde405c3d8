/*
 * Turns a puzzle's XML, its picture and one drawing of cuts per layout into the content that the
 * game loads. Import writes the whole picture first, then has PuzzleCuts make each layout's JSON
 * and a board with the cuts on it. The template comes last and names the picture and the JSON by
 * the keys under which they were written.
 */
namespace Nookery.ContentBuilder;

/// <summary>Makes a piece puzzle of the picture beside it and of drawings of its cuts. See docs/minigames.md.</summary>
public sealed class PuzzleImporter : Importer
{
    public override string[] Roots => ["puzzle"];

    public override void Import(ImportJob job)
    {
        var source = job.ReadXml();
        var difficulty = source.Text("difficulty");
        // Density 1 matches the density at which PuzzleCuts cuts its pieces, and Mould looks up
        // the picture's pixels by the same index as the cuts.
        var picture = Drawing.Load(job, job.Key + ".svg").CutBackground(density: 1) ?? throw job.Stop(source.Line, "the picture is empty");
        using (var image = picture.ToImage())
            job.Write(job.Key, "png", AtlasPage.ToPng(image.PeekPixels()));
        job.Write(job.Key, "sprite", WholeSprite(job.Key, picture));

        var layouts = source.Children("layout").Select(layout => layout.Text("cuts")).ToList();
        if (layouts.Count == 0)
            source.Report("a puzzle needs at least one <layout>");

        foreach (var (index, name) in layouts.Index())
        {
            var cuts = new PuzzleCuts(Drawing.Load(job, job.Beside(name + ".svg")), picture.Width, picture.Height);
            // Boards are numbered from 1 in the order of the layouts, so the second becomes Mask_2
            // and reordering the layouts renumbers them.
            var mould = $"PiecePuzzle/Mask_{difficulty}/Mask_{index + 1}";
            job.Write(job.Beside(name), "text", cuts.ToJson());
            job.Write(mould, "png", cuts.Mould(picture).ToPng());
            job.Write(mould, "sprite", WholeSprite(mould, picture));
        }

        var view = new[] { new Bounds(Vector3.Zero, new Vector3(Screen.Width, Screen.MinHeight, 0) / Maths.PixelsPerUnit) };
        job.Write(job.Key, "template", Xml.Object(Path.GetFileName(Path.GetDirectoryName(job.Path))!).With(
            source.Stamp(Xml.Make("Level_PiecePuzzle", ("difficulty", difficulty), ("puzzlePieceLoaderRuntime", "."), ("moldMask", "."),
                ("viewDefault", view), ("viewZoom", view))),
            Xml.Make("PuzzlePieceLoaderRuntime", ("sourceImage", job.Key), ("jsonDatas", layouts.Select(job.Beside))),
            Xml.Make(nameof(SpriteRenderer), ("sprite", source.OptionalText("mould"))),
            source.Children("object", "use").Select(obj => obj.PassOn())));
    }

    static byte[] WholeSprite(string key, Cutout picture) =>
        Sprite.Write(key, new(0, 0, picture.Width, picture.Height), 1, new(0.5f), default, []);
}
