/*
 * Take parses the file into a Drawing and either cuts out the whole background or cuts groups,
 * which Marked redraws with guide lines on a new surface. Its ImportJob gathers problems along the
 * way, and a ProblemException gives an empty list for this file instead of ending the command.
 */
using SkiaSharp;

namespace Nookery.ContentBuilder;

/// <summary>Pictures of an SVG file, straight from its source and without a build.</summary>
static class DrawingPictures
{
    public static List<Picture> Take(Workspace workspace, string file, PictureOptions options, List<Problem> problems)
    {
        // A file from anywhere may include the library's pieces.
        var path = Path.GetRelativePath(workspace.Sources, file).Replace('\\', '/');
        var job = new ImportJob(workspace.Sources, path);
        try
        {
            var drawing = Drawing.From(job, new SvgFile(path, SourceFolder.ParseXml(path, File.ReadAllBytes(file))));
            if (options is { Group: null, AllGroups: false })
                return drawing.CutBackground() is { } whole ? [new Picture(Path.GetFileName(file), whole.ToImage())] : [];

            var groups = options.Group is null ? drawing.TopGroups : [drawing.Find(options.Group) ?? throw NoGroup(drawing, options.Group)];
            // The list is filled inside the try, so a ProblemException from a late cut is caught
            // too; groups whose cut gives null drop out.
            return [.. groups.Select(group => drawing.Cut(group)).OfType<Cutout>().Select(Marked)];
        }
        catch (ProblemException stop)
        {
            job.Report(stop.Problem);
            return [];
        }
        finally
        {
            // Runs when an exception leaves as well, so the caller can still print what was found.
            problems.AddRange(job.Problems);
        }
    }

    static UsageException NoGroup(Drawing drawing, string name) =>
        new($"There is no group \"{name}\": expected one of {string.Join(", ", drawing.Groups.Select(group => group.Name))}");

    /// <summary>The cutout with its box, border, outline and pivot drawn over it.</summary>
    static Picture Marked(Cutout cutout)
    {
        using var surface = SKSurface.Create(Cutout.Format(cutout.Width, cutout.Height));
        using var image = cutout.ToImage();
        using var pen = new SKPaint { Color = SKColors.Blue.WithAlpha(110), IsStroke = true, IsAntialias = true };
        var (canvas, border) = (surface.Canvas, cutout.Group.Border * cutout.Density);
        // Makes a point relative to the cutout's corner, then scales it to pixels.
        SKPoint InPicture(Vector2 point) => (point - cutout.Corner) * cutout.Density;

        canvas.DrawImage(image, 0, 0, SKSamplingOptions.Default);
        // Two boxes, each inset on one axis only, carry the border lines right across: with width
        // 100, X 10 and Z 20 the upright lines stand at 10 and 80.
        canvas.DrawRect(new SKRect(border.X, 0, cutout.Width - border.Z, cutout.Height), pen);
        canvas.DrawRect(new SKRect(0, border.Y, cutout.Width, cutout.Height - border.W), pen);

        pen.Color = SKColors.Magenta;
        // The first point is appended because polygon mode joins the points without closing the
        // shape.
        foreach (var polygon in cutout.WantsOutline ? cutout.TraceOutline() : [])
            canvas.DrawPoints(SKPointMode.Polygon, [.. polygon.Append(polygon[0]).Select(InPicture)], pen);

        if (cutout.Group.Pivot is { } pivot)
            canvas.DrawCircle(InPicture(pivot), 5, pen);

        return new Picture($"{cutout.Group.Name} {cutout.Size.X:0}×{cutout.Size.Y:0}", surface.Snapshot());
    }
}
