namespace Nookery.Engine;

/// <summary>How every bone of a figure stands at one moment: the values that clips write, and the placements that follow.</summary>
public sealed class Pose
{
    public const int ValuesPerBone = (int)BoneChannel.Look + 1;

    readonly FigureBone[] bones;
    readonly Matrix3x2[] placements;
    readonly float[] opacities;

    internal Pose(FigureBone[] bones)
    {
        this.bones = bones;
        Values = new float[bones.Length * ValuesPerBone];
        placements = new Matrix3x2[bones.Length];
        opacities = new float[bones.Length];
    }

    internal float[] Values { get; }

    /// <summary>A bone's value against its place in the drawing: pixels with y up, degrees anticlockwise, factors.</summary>
    public float this[int bone, BoneChannel channel]
    {
        get => Values[IndexOf(bone, channel)];
        internal set => Values[IndexOf(bone, channel)] = value;
    }

    public static int IndexOf(int bone, BoneChannel channel) => bone * ValuesPerBone + (int)channel;

    /// <summary>From pixels around the bone's pivot to pixels around the figure's origin.</summary>
    public Matrix3x2 Placement(int bone) => placements[bone];

    /// <summary>The bone's opacity with that of its parents; 0 in a look that is not shown.</summary>
    public float Opacity(int bone) => opacities[bone];

    /// <summary>Where a point of the bone, in pixels around its pivot, lies in the figure, bending included.</summary>
    public Vector2 Locate(int bone, Vector2 point) => Vector2.Transform(point, BendAt(bone, point) * placements[bone]);

    /// <summary>From pixels around the parent's pivot to the figure, as the parent is bent where the bone is fixed to it.</summary>
    internal Matrix3x2 Socket(int bone)
    {
        var parent = bones[bone].Parent;
        return parent < 0 ? Matrix3x2.Identity : BendAt(parent, bones[bone].Offset) * placements[parent];
    }

    /// <summary>Works out one bone from its values; its parent must have had its turn.</summary>
    internal void Place(int bone, float slotAlpha)
    {
        var (_, parent, offset, isLook, _) = bones[bone];
        placements[bone] = Matrix3x2.CreateScale(this[bone, BoneChannel.ScaleX], this[bone, BoneChannel.ScaleY])
            * Matrix3x2.CreateRotation(float.DegreesToRadians(this[bone, BoneChannel.Turn]))
            * Matrix3x2.CreateTranslation(offset + new Vector2(this[bone, BoneChannel.X], this[bone, BoneChannel.Y]))
            * Socket(bone);

        var isShown = !isLook || (int)this[parent, BoneChannel.Look] == bone;
        var own = isShown ? Math.Clamp(this[bone, BoneChannel.Alpha] * slotAlpha, 0, 1) : 0;
        opacities[bone] = parent < 0 ? own : own * opacities[parent];
    }

    /// <summary>Moves a pose back towards the one before it until only a share of it is left.</summary>
    internal static void Blend(ReadOnlySpan<float> before, Span<float> pose, float share)
    {
        for (var i = 0; i < pose.Length; i++)
        {
            pose[i] = (BoneChannel)(i % ValuesPerBone) switch
            {
                BoneChannel.Look => pose[i],
                // A wheel that has spun to 350 degrees must not unwind to reach 0.
                BoneChannel.Turn => pose[i] - float.Ieee754Remainder(pose[i] - before[i], 360) * (1 - share),
                _ => float.Lerp(before[i], pose[i], share),
            };
        }
    }

    /// <summary>A bent bone lays its reach along a circular arc; this carries the slice through a point onto that arc.</summary>
    Matrix3x2 BendAt(int bone, Vector2 point)
    {
        var reach = bones[bone].Reach;
        var bend = float.DegreesToRadians(this[bone, BoneChannel.Bend]);
        if (Math.Abs(bend) < 1e-4f || reach == Vector2.Zero)
            return Matrix3x2.Identity;

        var share = Math.Clamp(Vector2.Dot(point, reach) / reach.LengthSquared(), 0, 1);
        var angle = bend * share;
        var across = new Vector2(-reach.Y, reach.X);
        var halfSine = MathF.Sin(angle / 2);
        var onArc = (reach * MathF.Sin(angle) + across * 2 * halfSine * halfSine) / bend;
        return Matrix3x2.CreateTranslation(-reach * share) * Matrix3x2.CreateRotation(angle) * Matrix3x2.CreateTranslation(onArc);
    }
}
