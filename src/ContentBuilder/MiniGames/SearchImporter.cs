/*
 * Builds a scene in which listed things are to be found in a drawing. ThingsOf pairs each usable
 * "find" element with the paint of its group, and the rest of the drawing becomes the backdrop.
 * Each thing goes into a shared atlas twice: alone, as its icon, and as AsSeen cuts it from the
 * finished picture, for the scene. SeenShare compares those two to report things that are mostly
 * covered. The atlas is written once the object tree is built, because building the tree fills it.
 */
using System.Xml.Linq;
using SkiaSharp;

namespace Nookery.ContentBuilder;

/// <summary>Makes a search scene of a list of things and the drawing beside it. See docs/minigames.md.</summary>
public sealed class SearchImporter : Importer
{
    /// <summary>
    /// Things sort by their group's order in the drawing; the backdrop must stay below all of
    /// those.
    /// </summary>
    const int BackdropOrder = -10000;

    /// <summary>In units. A hint points at a thing's middle, so that takes a finger even where it has no paint.</summary>
    const float MiddleRadius = 0.55f;

    public override string[] Roots => ["search"];

    public override void Import(ImportJob job)
    {
        var source = job.ReadXml();
        var drawing = Drawing.Load(job, job.Key + ".svg");
        var wide = source.Area("view", drawing.Box);
        // Without a "close" area, the close view is half as wide and high around the same middle:
        // 960 by 540 for a wide view of 1920 by 1080.
        var close = source.Area("close", Rect.Around(wide.Center, wide.Size / 2));
        if (close.Width > wide.Width || close.Height > wide.Height)
            source.Report("the close view is larger than the wide one");

        var things = ThingsOf(source, drawing, wide);
        // The whole picture still contains the things, while the backdrop leaves their groups out.
        // Either may come back null, and then there is no scene to build.
        if (drawing.CutBackground() is not { } whole || drawing.CutBackground(things.Select(thing => thing.Cut.Group)) is not { } backdrop)
            throw job.Stop(source.Line, "the drawing shows nothing but the things to find");

        var atlas = new SpriteAtlas(job, job.Key);
        using var picture = whole.ToImage();
        var root = Xml.Object(Path.GetFileName(Path.GetDirectoryName(job.Path))!).With(
            Xml.Make("LevelFindObject", ("objFinds", things.Select(thing => $"things/{thing.Cut.Group.Name}")), ("blankSpace", "blank"),
                ("viewDefault", new[] { drawing.ToUnits(close) }), ("viewZoom", new[] { drawing.ToUnits(wide) })),
            Backdrop.Write(job, backdrop, BackdropOrder),
            Xml.Object("blank", ("position", Vector3.UnitZ))
                .With(Xml.Make("BlankSpace"), Xml.Make(nameof(FlatBox), ("size", 2 * drawing.ToUnits(drawing.Box).Size.XY()))),
            Xml.Object("things").With(things.Select(thing => thing.Source.Stamp(Thing(thing.Source, thing.Cut)))));

        atlas.Write();
        // The card's default area takes its width from the close view but its middle from the wide
        // one, at 4 to 3: a width of 960 gives a height of 720.
        var card = source.Area("preview", Rect.Around(wide.Center, new(close.Width, close.Width * 0.75f)));
        Card.Write(job, job.Beside("card"), canvas => whole.DrawInto(canvas, card));
        job.Write(job.Key, "template", root);

        XElement Thing(SourceElement listed, Cutout alone)
        {
            var (name, seen) = (alone.Group.Name, AsSeen(alone, whole, picture));
            if (SeenShare(alone, seen) < 0.5f)
                listed.Report($"more than half of \"{name}\" is covered");

            // Both cutouts pivot on the point that also becomes the object's position, so the art
            // lands where the drawing shows it.
            alone.Pivot = seen.Pivot = alone.Centre;
            atlas.Add(job.Beside($"icon/{name}"), alone);
            atlas.Add(job.Beside($"art/{name}"), seen);
            return Xml.Object(name, ("position", drawing.ToUnits(alone.Centre))).With(
                Xml.Make(nameof(SpriteRenderer), ("sprite", job.Beside($"art/{name}")), ("sortingOrder", alone.Group.Order)),
                Xml.TouchShape(alone, alone.Centre),
                Xml.Make(nameof(FlatCircle), ("radius", MiddleRadius)),
                Xml.Make("ObjFind", ("icon", job.Beside($"icon/{name}"))));
        }
    }

    static List<(SourceElement Source, Cutout Cut)> ThingsOf(SourceElement source, Drawing drawing, Rect wide)
    {
        List<(SourceElement Source, Cutout Cut)> things = [];
        if (source.Children("find").Count == 0)
            source.Report("a search needs at least one <find>");

        foreach (var listed in source.Children("find"))
        {
            // An entry that fails a check is reported and left out, so the list returned holds
            // just things with paint, each name once. Reaching partly beyond the wide view is
            // enough to fail.
            var name = listed.Text("name");
            if (things.Exists(thing => thing.Cut.Group.Name == name))
                listed.Report($"\"{name}\" is listed twice");
            else if (drawing.Find(name) is not { IsHidden: false } group || drawing.Cut(group) is not { } cut)
                listed.Report($"the drawing shows no group \"{name}\"");
            else if (wide.Intersect(cut.Box) != cut.Box)
                listed.Report($"\"{name}\" lies outside the wide view");
            else
                things.Add((listed, cut));
        }

        return things;
    }

    /// <summary>The finished picture within a thing's shape. Laid over the picture without it, that needs no layers in front.</summary>
    static Cutout AsSeen(Cutout alone, Cutout whole, SKImage picture)
    {
        using var bitmap = new SKBitmap(Cutout.Format(alone.Width, alone.Height));
        using (var canvas = new SKCanvas(bitmap))
        using (var shape = alone.ToImage())
        using (var within = new SKPaint { BlendMode = SKBlendMode.SrcIn })
        {
            // The picture is shifted and scaled into the thing's own pixels. With the picture's
            // corner at 0 0, the thing's at 100 50 and a density of 2, it is drawn at -200 -100.
            // SrcIn then keeps it only where the shape has paint, weighted by the shape's alpha.
            var corner = (whole.Corner - alone.Corner) * alone.Density;
            var size = whole.Size * alone.Density;
            canvas.Clear();
            canvas.DrawImage(shape, 0, 0, SKSamplingOptions.Default);
            canvas.DrawImage(picture, SKRect.Create(corner.X, corner.Y, size.X, size.Y), SKSamplingOptions.Default, within);
        }

        var location = new SKPointI((int)MathF.Round(alone.Corner.X * alone.Density), (int)MathF.Round(alone.Corner.Y * alone.Density));
        // Trimming would change the size, and SeenShare needs both cutouts to match pixel by
        // pixel.
        return Cutout.From(bitmap, location, alone.Density, alone.Group, trim: false)!;
    }

    // Light and shade that lie over a thing do not hide it.
    static float SeenShare(Cutout alone, Cutout seen)
    {
        // The largest difference in a colour channel that still counts as the same: 200 against
        // 160 passes, 200 against 150 does not.
        const int Tint = 48;
        var (solid, same) = (0, 0);
        for (var i = 0; i < alone.Pixels.Length; i++)
        {
            var (own, shown) = (alone.Pixels[i], seen.Pixels[i]);
            // Translucent pixels, such as soft edges, are skipped because what lies behind them
            // shows through even when nothing covers them.
            if (own >> 24 < 255)
                continue;

            solid++;
            same += Differs(0) || Differs(8) || Differs(16) ? 0 : 1;

            bool Differs(int shift) => Math.Abs((int)(own >> shift & 255) - (int)(shown >> shift & 255)) > Tint;
        }

        // With no solid pixel this is 0 / 1 = 0 instead of NaN.
        return (float)same / Math.Max(solid, 1);
    }
}
