namespace Nookery.Engine;

/// <summary>A drawing that can move: its bones, its skins and its clips, shared by every <see cref="Skeleton"/> that shows it.</summary>
/// <param name="rest">The values of the pose without any clip, laid out as in a <see cref="Pose"/>.</param>
[AssetKind("figure")]
public sealed class Figure(FigureBone[] bones, float[] rest, FigureSkin[] skins, FigureClip[] clips, Vector2 size) : Asset
{
    /// <summary>What a skeleton without a figure works on: one bone, nothing to see.</summary>
    [Shared]
    internal static readonly Figure Empty =
        new([new("root", -1, default, false, default)], [0, 0, 0, 0, 1, 1, 1, -1], [new("", [])], [], default);

    public IReadOnlyList<FigureBone> Bones => bones;

    /// <summary>At least one; the first is worn unless another is chosen.</summary>
    public IReadOnlyList<FigureSkin> Skins => skins;

    public IReadOnlyList<FigureClip> Clips => clips;

    /// <summary>Width and height of the still picture, in drawing pixels.</summary>
    public Vector2 Size => size;

    internal float[] Rest => rest;

    public FigureClip? FindClip(string name) => Array.Find(clips, clip => clip.Name == name);

    /// <summary>-1 when there is none of this name.</summary>
    public int IndexOfBone(string name)
    {
        for (var i = 0; i < bones.Length; i++)
        {
            if (bones[i].Name == name)
                return i;
        }

        return -1;
    }

    /// <summary>-1 when there is none of this name.</summary>
    public int IndexOfSkin(string name) => Array.FindIndex(skins, skin => skin.Name == name);

    public static Figure Read(byte[] bytes)
    {
        using var reader = new BinaryReader(new MemoryStream(bytes));
        T[] Many<T>(Func<T> one) => [.. Enumerable.Range(0, reader.ReadInt32()).Select(_ => one())];
        Vector2 Pair() => new(reader.ReadSingle(), reader.ReadSingle());

        var bones = Many(() => new FigureBone(reader.ReadString(), reader.ReadInt32(), Pair(), reader.ReadBoolean(), Pair()));
        var rest = Many(reader.ReadSingle);
        int Bone() =>
            reader.ReadInt32() is >= 0 and var index && index < bones.Length ? index : throw new InvalidDataException("no such bone");

        FigurePart Part() => new(Bone(), reader.ReadString(), new Rect(Pair(), Pair()));
        BoneCurve Curve() => new(Bone(), (BoneChannel)reader.ReadByte(), Many(Pair));
        FigureEvent Event() => new(reader.ReadString(), reader.ReadSingle());

        var skins = Many(() => new FigureSkin(reader.ReadString(), Many(Part)));
        var clips = Many(() => new FigureClip(reader.ReadString(), reader.ReadSingle(), Many(Curve), Many(Event)));
        foreach (var part in skins.SelectMany(skin => skin.Parts))
            part.Sprite = Content.Require<Sprite>(part.SpriteKey);

        return new Figure(bones, rest, skins, clips, Pair());
    }

    public void Write(BinaryWriter writer)
    {
        Many(bones, bone =>
        {
            writer.Write(bone.Name);
            writer.Write(bone.Parent);
            Pair(bone.Offset);
            writer.Write(bone.IsLook);
            Pair(bone.Reach);
        });
        Many(rest, writer.Write);
        Many(skins, skin =>
        {
            writer.Write(skin.Name);
            Many(skin.Parts, Part);
        });
        Many(clips, clip =>
        {
            writer.Write(clip.Name);
            writer.Write(clip.Length);
            Many(clip.Curves, Curve);
            Many(clip.Events, Event);
        });
        Pair(size);

        void Part(FigurePart part)
        {
            writer.Write(part.Bone);
            writer.Write(part.SpriteKey);
            Pair(part.Area.Min);
            Pair(part.Area.Size);
        }

        void Curve(BoneCurve curve)
        {
            writer.Write(curve.Bone);
            writer.Write((byte)curve.Channel);
            Many(curve.Points, Pair);
        }

        void Event(FigureEvent moment)
        {
            writer.Write(moment.Name);
            writer.Write(moment.Time);
        }

        void Pair(Vector2 pair)
        {
            writer.Write(pair.X);
            writer.Write(pair.Y);
        }

        void Many<T>(T[] items, Action<T> one)
        {
            writer.Write(items.Length);
            Array.ForEach(items, one);
        }
    }

    /// <summary>For the content check: a sentence if the figure lacks the clip.</summary>
    public IEnumerable<string> CheckClip(string? name) => Check("clip", name, clips.Select(clip => clip.Name));

    internal IEnumerable<string> CheckSkin(string? name) => Check("skin", name, skins.Select(skin => skin.Name));

    public IEnumerable<string> CheckBone(string? name) => Check("bone", name, bones.Select(bone => bone.Name));

    internal IEnumerable<string> CheckEvent(string? name) =>
        Check("event", name, clips.SelectMany(clip => clip.Events).Select(moment => moment.Name).Distinct());

    IEnumerable<string> Check(string kind, string? name, IEnumerable<string> known) => string.IsNullOrEmpty(name) || known.Contains(name)
        ? []
        : [$"the figure \"{Key}\" has no {kind} \"{name}\": expected one of {string.Join(", ", known.DefaultIfEmpty("(it has none)"))}"];
}
