namespace Nookery.Engine;

public sealed partial class Skeleton
{
    readonly List<BoneLink> links = [];
    Pose pose;

    /// <summary>The figure's rest pose with what has been set on the slots: the values that the tracks write over.</summary>
    float[] basis;

    float[] slotAlphas;
    int skinIndex;
    bool isPosed;

    public IReadOnlyList<FigureSkin> Skins => Prepare().Skins;

    /// <summary>The skin that is worn.</summary>
    public FigureSkin Skin => Skins[skinIndex];

    /// <summary>Width and height of the figure's still picture, in drawing pixels.</summary>
    public Vector2 Size => Prepare().Size;

    /// <summary>How the bones stand now. It is worked out only when someone looks, so an unseen skeleton costs next to nothing.</summary>
    public Pose Pose
    {
        get
        {
            Prepare();
            if (!isPosed)
                WorkOutPose();

            return pose;
        }
    }

    public override Bounds LocalBounds
    {
        get
        {
            var (now, scale) = (Pose, FigureScale);
            Rect? covered = null;
            foreach (var part in Skin.Parts)
            {
                for (var corner = 0; corner < 4 && now.Opacity(part.Bone) > 0; corner++)
                {
                    var point = new Rect(now.Locate(part.Bone, part.Area.At(new(corner % 2, corner / 2))) * scale, Vector2.Zero);
                    covered = covered?.Union(point) ?? point;
                }
            }

            return Bounds.Of(covered ?? default);
        }
    }

    /// <summary>From the figure's pixels to the world.</summary>
    internal Matrix4x4 FigureToWorld => Matrix4x4.CreateScale(FigureScale.WithZ(1)) * Object.ToWorld;

    /// <summary>A canvas counts in pixels, as the figure does; the room counts in units.</summary>
    Vector2 FigureScale =>
        new Vector2(flipX ? -1 : 1, flipY ? -1 : 1) / (Object.GetInParents<CanvasRect>() is null ? Maths.PixelsPerUnit : 1);

    public override void Draw(DrawList list)
    {
        var (now, toWorld, look) = (Pose, FigureToWorld, material.Look);
        foreach (var part in Skin.Parts)
            part.Draw(list, now, toWorld, color, look);
    }

    /// <summary>A skin that the figure lacks is logged and changes nothing.</summary>
    public void WearSkin(string name)
    {
        if (!WearSkin(Prepare().IndexOfSkin(name)))
            Log.Error($"{this}: the figure \"{figure?.Key}\" has no skin \"{name}\"");
    }

    /// <summary>False, and no change, when there is no skin at this index.</summary>
    public bool WearSkin(int index)
    {
        if (index < 0 || index >= Skins.Count)
            return false;

        (skinIndex, skin) = (index, Skins[index].Name);
        return true;
    }

    /// <summary>Every bone is also a slot: the group of that name in the drawing, with all that lies in it.</summary>
    public bool HasSlot(string slot) => Prepare().IndexOfBone(slot) >= 0;

    /// <summary>Fades a slot on top of what the clips do; 1 shows even one that is drawn hidden. An unknown slot is ignored.</summary>
    public void SetSlotAlpha(string slot, float alpha)
    {
        if (Prepare().IndexOfBone(slot) is not (>= 0 and var bone))
            return;

        slotAlphas[bone] = alpha;
        basis[Pose.IndexOf(bone, BoneChannel.Alpha)] = 1;
        isPosed = false;
    }

    /// <summary>How much of a slot shows now, from 0 to 1; 0 for an unknown one.</summary>
    public float SlotAlpha(string slot) => Prepare().IndexOfBone(slot) is >= 0 and var bone ? Pose.Opacity(bone) : 0;

    /// <summary>Shows one of a slot's looks, or none for null, wherever no clip chooses. An unknown slot is ignored.</summary>
    public void SetLook(string slot, string? look)
    {
        if (Prepare().IndexOfBone(slot) is not (>= 0 and var bone))
            return;

        var shown = look is null ? -1 : prepared!.IndexOfBone(look);
        if (look is not null && (shown < 0 || prepared!.Bones[shown] is not { IsLook: true } found || found.Parent != bone))
        {
            Log.Error($"{this}: the slot \"{slot}\" has no look \"{look}\"");
            return;
        }

        basis[Pose.IndexOf(bone, BoneChannel.Look)] = shown;
        isPosed = false;
    }

    /// <summary>The look that a slot shows now; null for none.</summary>
    public string? LookOf(string slot) =>
        Prepare().IndexOfBone(slot) is >= 0 and var bone && Pose[bone, BoneChannel.Look] is >= 0 and var look
            ? prepared!.Bones[(int)look].Name
            : null;

    /// <summary>Forgets what has been set on the slots. With the tracks cleared as well, the figure stands as it was drawn.</summary>
    public void ResetPose()
    {
        Prepare().Rest.CopyTo(basis, 0);
        Array.Fill(slotAlphas, 1);
        isPosed = false;
    }

    /// <summary>Where a bone's pivot is in the world; the skeleton's own place for an unknown bone.</summary>
    public Vector3 PositionOf(string bone) => Prepare().IndexOfBone(bone) is >= 0 and var index
        ? Vector3.Transform(Pose.Placement(index).Translation.WithZ(0), FigureToWorld)
        : Object.Position;

    internal void SetLinked(BoneLink link, bool isLinked)
    {
        links.Remove(link);
        if (isLinked)
            links.Add(link);

        isPosed = false;
    }

    void StartPosing(Figure shown)
    {
        pose = new Pose([.. shown.Bones]);
        basis = new float[shown.Rest.Length];
        slotAlphas = new float[shown.Bones.Count];
        skinIndex = Math.Max(0, shown.IndexOfSkin(skin));
        ResetPose();
    }

    void WorkOutPose()
    {
        isPosed = true;
        basis.CopyTo(pose.Values, 0);
        foreach (var track in tracks)
            track.WriteTo(pose.Values);

        for (var bone = 0; bone < slotAlphas.Length; bone++)
        {
            foreach (var link in links)
            {
                if (link.mode == BoneLinkMode.Drive && link.bone == prepared!.Bones[bone].Name)
                    link.WriteTo(pose, bone);
            }

            pose.Place(bone, slotAlphas[bone]);
        }
    }
}
