namespace Nookery.Engine;

/// <summary>Which of a linked pair leads.</summary>
public enum BoneLinkMode
{
    /// <summary>The object follows the bone.</summary>
    Follow,

    /// <summary>The object drives the bone, whatever the clips say.</summary>
    Drive,
}

/// <summary>Ties its object to one bone of a skeleton: the same place and angle in the world, and the same scale of its own.</summary>
public sealed class BoneLink : Component, IChecked
{
    public Skeleton skeleton;
    public string bone;
    public BoneLinkMode mode;

    /// <summary>False leaves the angle out, for something that stays upright.</summary>
    public bool turns = true;

    public bool scales = true;

    /// <summary>-1 while the figure is seen mirrored, so that its angles run the other way.</summary>
    int Handedness => skeleton.FigureToWorld is var m && m.M11 * m.M22 < m.M12 * m.M21 ? -1 : 1;

    // Null when the link was added in play and has not been given its skeleton yet.
    protected override void OnEnabled() => skeleton?.SetLinked(this, true);

    protected override void OnStarted() => OnEnabled();

    protected override void OnLateFrame()
    {
        if (mode == BoneLinkMode.Follow)
            MoveToBone();
    }

    protected override void OnDisabled() => skeleton?.SetLinked(this, false);

    /// <summary>Takes the bone over from where it stands now.</summary>
    public void Drive()
    {
        if (mode == BoneLinkMode.Follow)
            MoveToBone();

        mode = BoneLinkMode.Drive;
    }

    /// <summary>Gives the bone back to the clips.</summary>
    public void Follow() => mode = BoneLinkMode.Follow;

    public IEnumerable<string> Check() => skeleton.figure?.CheckBone(bone) ?? [];

    internal void WriteTo(Pose pose, int index)
    {
        var figureToWorld = skeleton.FigureToWorld;
        var socket = pose.Socket(index);
        var toWorld = socket * new Matrix3x2(figureToWorld.M11, figureToWorld.M12, figureToWorld.M21, figureToWorld.M22, figureToWorld.M41,
            figureToWorld.M42);

        if (Matrix3x2.Invert(toWorld, out var fromWorld))
        {
            var place = Vector2.Transform(Object.Position.XY(), fromWorld) - skeleton.figure!.Bones[index].Offset;
            (pose[index, BoneChannel.X], pose[index, BoneChannel.Y]) = (place.X, place.Y);
        }

        if (turns)
            pose[index, BoneChannel.Turn] = (Object.Angles.Z - skeleton.Object.Angles.Z) * Handedness - AngleOf(socket);

        if (scales)
            (pose[index, BoneChannel.ScaleX], pose[index, BoneChannel.ScaleY]) = (Object.LocalScale.X, Object.LocalScale.Y);
    }

    static float AngleOf(Matrix3x2 placement) => MathF.Atan2(placement.M12, placement.M11) * Maths.ToDegrees;

    void MoveToBone()
    {
        if (!skeleton.Exists() || skeleton.figure?.IndexOfBone(bone) is not (>= 0 and var index))
            return;

        var pose = skeleton.Pose;
        Object.Position = skeleton.PositionOf(bone).WithZ(Object.Position.Z);

        var angle = AngleOf(pose.Socket(index)) + pose[index, BoneChannel.Turn];
        if (turns)
            Object.Angles = new(0, 0, skeleton.Object.Angles.Z + angle * Handedness);

        if (scales)
            Object.LocalScale = new(pose[index, BoneChannel.ScaleX], pose[index, BoneChannel.ScaleY], Object.LocalScale.Z);
    }
}
