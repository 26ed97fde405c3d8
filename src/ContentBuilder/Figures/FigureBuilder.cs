using SkiaSharp;

namespace Nookery.ContentBuilder;

/// <summary>Makes figures of a drawing or of groups in it, and puts their pictures into the caller's atlas.</summary>
public sealed class FigureBuilder(ImportJob job, SpriteAtlas atlas, Drawing drawing)
{
    /// <summary>Whether an element says anything about a figure: an item of a room that does not needs none.</summary>
    public static bool Describes(SourceElement source) => source.Children("clip", "skin", "rest", "like").Count > 0;

    /// <summary>Writes the entry "key.figure".</summary>
    /// <param name="root">The group that comes to life; the named groups in it are its bones.</param>
    /// <param name="source">Holds the figure's "clip", "skin", "rest" and "like" elements; other children are left to the caller.</param>
    /// <param name="without">Groups inside the root that are not the figure's, such as other items.</param>
    /// <returns>Where in the drawing the skeleton must stand to cover the still picture: the pivot of the group's sprite.</returns>
    public Vector2 Build(string key, DrawingGroup root, SourceElement source, IEnumerable<DrawingGroup>? without = null)
    {
        var leftOut = (without ?? []).ToList();
        var groups = Branch(root, leftOut).ToList();
        var layers = drawing.CutLayers(root, leftOut);
        if (layers.Count == 0)
            source.Report($"\"{root.Name}\" paints nothing: a figure needs at least one shape");

        var rig = new Rig(groups, layers, root == drawing.Whole ? Vector2.Zero : null);
        SourceElement[] sources = [.. source.Children("like").Select(ReadModel).OfType<SourceElement>(), source];
        List<SourceElement> All(string name) => [.. sources.SelectMany(holder => holder.Children(name))];

        var reader = new ClipReader(rig);
        var rest = rig.RestValues();
        foreach (var curve in All("rest").SelectMany(reader.ReadRest))
            rest[Pose.IndexOf(curve.Bone, curve.Channel)] = curve.ValueAt(0);

        var skins = All("skin");
        var skinNames = ReadSkinNames(skins, groups);
        var sprites = new List<Cutout>();
        var dressed = skinNames.Select((name, i) =>
        {
            var painted = i < skins.Count ? Repaint(skins[i], root, leftOut) : null;
            var parts = (painted ?? layers).Select(layer => PartOf(layer, name)).OfType<FigurePart>();
            return new FigureSkin(name, [.. parts]);
        });

        var figure = new Figure(rig.Bones, rest, [.. dressed], [.. All("clip").Select(reader.Read)], rig.Size);
        job.Write(key, "figure", figure.Write);
        return rig.Origin;

        FigurePart? PartOf(Cutout layer, string skin)
        {
            var bone = groups.FindIndex(group => group.Order == layer.Group.Order);
            if (rig.Carriers(bone).Any(group => group.Source.Words("data-skin") is [_, ..] wearers && !wearers.Contains(skin)))
                return null;

            layer = layer.WithRim();

            // Most layers come out the same in every skin.
            var sprite = sprites.FindIndex(known => known.Size == layer.Size && known.Pixels.SequenceEqual(layer.Pixels));
            if (sprite < 0)
            {
                sprite = sprites.Count;
                sprites.Add(layer);
                layer.WantsOutline = false;
                atlas.Add($"{key}/part-{sprite}", layer);
            }

            var corner = rig.Around(bone, layer.Corner + new Vector2(0, layer.Size.Y));
            return new FigurePart(bone, $"{key}/part-{sprite}", new Rect(corner.X, corner.Y, layer.Size.X, layer.Size.Y));
        }
    }

    IEnumerable<DrawingGroup> Branch(DrawingGroup group, List<DrawingGroup> leftOut) =>
        (group == drawing.Whole ? drawing.TopGroups : group.Children)
            .Except(leftOut)
            .SelectMany(child => Branch(child, leftOut))
            .Prepend(group);

    /// <summary>The source of the figure whose clips and skins a "like" element borrows.</summary>
    SourceElement? ReadModel(SourceElement like)
    {
        var file = like.Text("figure") + ".xml";
        if (job.Exists(file) && job.ReadXml(file) is { Name: "figure" } model)
        {
            // The borrower brings its own drawing.
            model.Has("drawing");
            return model;
        }

        like.Report($"there is no figure in \"{file}\": expected a key like \"figures/cat\"");
        return null;
    }

    static List<string> ReadSkinNames(List<SourceElement> skins, List<DrawingGroup> groups)
    {
        var names = skins.Select(skin => skin.Text("name")).DefaultIfEmpty("default").ToList();
        foreach (var (i, skin) in skins.Index().Where(skin => names.IndexOf(names[skin.Index]) < skin.Index))
            skin.Report($"there are two skins called \"{names[i]}\"");

        foreach (var group in groups)
        {
            foreach (var unknown in group.Source.Words("data-skin").Except(names))
                group.Report($"there is no skin \"{unknown}\": expected one of {string.Join(", ", names)}");
        }

        return names;
    }

    /// <summary>The layers in a skin's own colours; null when it has none.</summary>
    List<Cutout>? Repaint(SourceElement skin, DrawingGroup root, List<DrawingGroup> leftOut)
    {
        var colours = new Dictionary<string, SKColor?>();
        foreach (var pair in skin.Words("colours"))
        {
            if (pair.Split(':') is [var name, var text] && new Palette().Read(text) is { } colour)
                colours[name] = colour;
            else
                skin.Report($"\"{pair}\": expected a pair like fur:#9FA9B8");
        }

        if (colours.Count == 0)
            return null;

        var declared = new SortedSet<string>(StringComparer.Ordinal);
        var repainted = drawing.Recoloured(job, name =>
        {
            declared.Add(name);
            return colours.GetValueOrDefault(name);
        });

        foreach (var unknown in colours.Keys.Except(declared))
            skin.Report($"the drawing has no colour \"{unknown}\": expected one of {string.Join(", ", declared)}");

        DrawingGroup Twin(DrawingGroup group) => group == drawing.Whole ? repainted.Whole : repainted.Groups[group.Order];
        return repainted.CutLayers(Twin(root), leftOut.Select(Twin));
    }
}
