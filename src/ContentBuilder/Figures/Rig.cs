namespace Nookery.ContentBuilder;

/// <summary>The bones of a figure as its drawing gives them: their names, pivots, looks and reach.</summary>
sealed class Rig
{
    public const string RootName = "root";

    readonly List<DrawingGroup> groups;
    readonly Vector2[] pivots;

    /// <param name="groups">The root first, then the named groups in it in painting order.</param>
    /// <param name="layers">The paint of those groups.</param>
    /// <param name="origin">The root's pivot if its group names none; by default the middle of what it shows.</param>
    public Rig(List<DrawingGroup> groups, IReadOnlyList<Cutout> layers, Vector2? origin)
    {
        this.groups = groups;
        pivots = new Vector2[groups.Count];
        Bones = new FigureBone[groups.Count];

        foreach (var (bone, group) in groups.Index())
        {
            var carried = layers.Where(layer => PathUp(IndexOf(layer.Group)).Contains(bone)).ToList();
            var shown = carried.FindAll(layer => PathUp(IndexOf(layer.Group)).TakeWhile(above => above != bone).All(IsDrawn));
            var (min, max) = BoxOf(shown.Count > 0 ? shown : carried);
            var parent = ParentOf(bone);

            pivots[bone] = group.Pivot ?? (bone == 0 ? origin : null) ?? (min + max) / 2;
            var offset = parent < 0 ? Vector2.Zero : Around(parent, pivots[bone]);
            var isLook = parent >= 0 && groups[parent].Source.Flag("data-looks");
            Bones[bone] = new FigureBone(NameOf(bone), parent, offset, isLook, ReachOf(Around(bone, min), Around(bone, max)));

            if (Bones.Take(bone).Any(other => other.Name == Bones[bone].Name))
                group.Report($"the figure has two bones called \"{Bones[bone].Name}\" (\"{RootName}\" is the whole of it)");

            if (bone == 0)
                Size = max - min;
        }
    }

    public FigureBone[] Bones { get; }

    /// <summary>Of the still picture, in drawing pixels.</summary>
    public Vector2 Size { get; }

    /// <summary>The point of the drawing at which the skeleton's object stands.</summary>
    public Vector2 Origin => pivots[0];

    public int IndexOf(DrawingGroup group) => groups.IndexOf(group);

    /// <summary>A point of the drawing as seen from a bone's pivot, y up.</summary>
    public Vector2 Around(int bone, Vector2 point) => new(point.X - pivots[bone].X, pivots[bone].Y - point.Y);

    /// <summary>A bone's group and the groups that carry it.</summary>
    public IEnumerable<DrawingGroup> Carriers(int bone) => PathUp(bone).Select(above => groups[above]);

    /// <summary>The pose that the drawing shows.</summary>
    public float[] RestValues()
    {
        var values = new float[Bones.Length * Pose.ValuesPerBone];
        for (var bone = 0; bone < Bones.Length; bone++)
        {
            // Looks and the groups of other skins are hidden only for the still picture; the figure has its own switches for them.
            var isOpaque = IsDrawn(bone) || Bones[bone].IsLook || groups[bone].Data("skin") is not null;
            var drawnLooks = LooksOf(bone).Values.Where(IsDrawn).ToList();
            if (drawnLooks.Count > 1)
                groups[drawnLooks[1]].Report($"\"{Bones[bone].Name}\" shows two looks at once: expected hidden=\"true\" on all but one");

            values[Pose.IndexOf(bone, BoneChannel.ScaleX)] = 1;
            values[Pose.IndexOf(bone, BoneChannel.ScaleY)] = 1;
            values[Pose.IndexOf(bone, BoneChannel.Alpha)] = isOpaque ? 1 : 0;
            values[Pose.IndexOf(bone, BoneChannel.Look)] = drawnLooks.FirstOrDefault(-1);
        }

        return values;
    }

    public Dictionary<string, int> LooksOf(int bone) => Bones.Index()
        .Where(child => child.Item.IsLook && child.Item.Parent == bone)
        .DistinctBy(child => child.Item.Name)
        .ToDictionary(child => child.Item.Name, child => child.Index);

    /// <summary>The bones that a line of a clip names, without those that do not exist or cannot do what it asks.</summary>
    public List<int> BonesOf(SourceElement line, IEnumerable<BoneChannel> channels)
    {
        List<int> found = [];
        foreach (var name in line.Words("bone").DefaultIfEmpty(RootName))
        {
            var bone = Array.FindIndex(Bones, known => known.Name == name);
            if (bone < 0 && name == groups[0].Name)
                bone = 0;

            if (bone < 0)
                line.Report($"there is no bone \"{name}\": expected one of {string.Join(", ", Bones.Select(known => known.Name))}");
            else if (channels.Contains(BoneChannel.Bend) && Bones[bone].Reach == Vector2.Zero)
                line.Report($"\"{name}\" cannot bend around its middle: expected pivot=\"x y\" on its group, at the end that is held");
            else if (channels.Contains(BoneChannel.Look) && LooksOf(bone).Count == 0)
                line.Report($"\"{name}\" has no looks: expected data-looks=\"true\" on its group and a named group in it for each look");
            else
                found.Add(bone);
        }

        return found;
    }

    /// <summary>Clips count in the root group's own pixels, so that they still fit a figure that is drawn smaller or mirrored.</summary>
    public float FactorOf(BoneChannel channel)
    {
        var toDrawing = groups[0].ToDrawing;
        var mirror = toDrawing.GetDeterminant() < 0 ? -1 : 1;
        return channel switch
        {
            BoneChannel.X => mirror * new Vector2(toDrawing.M11, toDrawing.M12).Length(),
            BoneChannel.Y => -new Vector2(toDrawing.M21, toDrawing.M22).Length(),
            BoneChannel.Turn or BoneChannel.Bend => -mirror,
            _ => 1,
        };
    }

    bool IsDrawn(int bone) => bone == 0 || !groups[bone].IsHidden;

    int ParentOf(int bone) => bone == 0 ? -1 : groups[bone].Parent is { } parent ? IndexOf(parent) : 0;

    IEnumerable<int> PathUp(int bone)
    {
        for (; bone >= 0; bone = ParentOf(bone))
            yield return bone;
    }

    string NameOf(int bone)
    {
        var (name, prefix) = (groups[bone].Name, groups[0].Name + "/");
        var withinRoot = name.StartsWith(prefix, StringComparison.Ordinal) ? name[prefix.Length..] : name;
        return bone == 0 ? RootName : groups[bone].Data("bone") ?? withinRoot;
    }

    static (Vector2 Min, Vector2 Max) BoxOf(List<Cutout> layers) => layers.Count == 0
        ? default
        : (layers.Select(layer => layer.Corner).Aggregate(Vector2.Min),
            layers.Select(layer => layer.Corner + layer.Size).Aggregate(Vector2.Max));

    /// <summary>From the pivot through the middle of a box to the edge of it.</summary>
    static Vector2 ReachOf(Vector2 corner, Vector2 opposite)
    {
        var middle = (corner + opposite) / 2;
        if (middle.Length() < 1)
            return Vector2.Zero;

        var direction = Vector2.Normalize(middle);
        return middle + direction * Vector2.Dot(Vector2.Abs(direction), Vector2.Abs(opposite - corner) / 2);
    }
}
