namespace Nookery.ContentBuilder;

/// <summary>Gathers cutouts and writes them as sprites on a few shared pictures, named after <paramref name="key"/>.</summary>
public sealed class SpriteAtlas(ImportJob job, string key)
{
    readonly List<(string Key, Cutout Cutout)> sprites = [];

    public void Add(string spriteKey, Cutout cutout)
    {
        var border = cutout.Group.Border;
        if (border.X + border.Z > cutout.Size.X || border.Y + border.W > cutout.Size.Y)
            cutout.Group.Report($"the border of \"{cutout.Group.Name}\" does not fit its {cutout.Size.X} × {cutout.Size.Y} pixels");

        sprites.Add((spriteKey, cutout));
    }

    public void Write()
    {
        foreach (var (index, page) in AtlasPage.Pack([.. sprites.Select(sprite => sprite.Cutout).Distinct()]).Index())
        {
            var pageKey = index == 0 ? key : $"{key}#{index + 1}";
            job.Write(pageKey, "png", page.ToPng());

            foreach (var (spriteKey, cutout) in sprites.Where(sprite => page.Places.ContainsKey(sprite.Cutout)))
            {
                var area = new Rect(page.Places[cutout].X, page.Places[cutout].Y, cutout.Width, cutout.Height);
                var (pivot, border) = ((cutout.Pivot - cutout.Corner) / cutout.Size, cutout.Group.Border);

                // The engine counts upwards from the lower left corner.
                job.Write(spriteKey, "sprite", Sprite.Write(pageKey, area, cutout.Density, new Vector2(pivot.X, 1 - pivot.Y),
                    new Vector4(border.X, border.W, border.Z, border.Y), cutout.WantsOutline ? OutlineOf(cutout) : []));
            }
        }
    }

    /// <summary>A sprite has one polygon, so further islands hang on the first by a thread that has no area.</summary>
    static Vector2[] OutlineOf(Cutout cutout)
    {
        var islands = cutout.TraceOutline();
        var points = islands.Length == 1 ? islands[0] : islands.SelectMany(island => island.Append(island[0]).Append(islands[0][0]));
        return [.. points.Select(point => new Vector2(point.X - cutout.Pivot.X, cutout.Pivot.Y - point.Y) / Maths.PixelsPerUnit)];
    }
}
