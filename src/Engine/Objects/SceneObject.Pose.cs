/*
 * Keeps an object's pose relative to its parent and derives the world pose from it. The world
 * setters convert their value to a local one, so they too end in PoseChanged. That drops the
 * cached matrix here and below, and ToWorld rebuilds it on the next read, parents first. Rotation
 * and WorldScale are not cached: each read walks up the parents.
 */
namespace Nookery.Engine;

public sealed partial class SceneObject
{
    Vector3 localPosition;
    Vector3 localScale = Vector3.One;
    Quaternion localRotation = Quaternion.Identity;
    /// <summary>
    /// Null after the rotation itself was set; the next read of LocalAngles works the angles out
    /// and keeps them.
    /// </summary>
    Vector3? localAngles = Vector3.Zero;
    Matrix4x4 toWorld;
    bool isPoseKnown;

    public Vector3 LocalPosition
    {
        get => localPosition;
        set
        {
            localPosition = value;
            PoseChanged();
        }
    }

    public Vector3 LocalScale
    {
        get => localScale;
        set
        {
            localScale = value;
            PoseChanged();
        }
    }

    public Quaternion LocalRotation
    {
        get => localRotation;
        set
        {
            (localRotation, localAngles) = (value, null);
            PoseChanged();
        }
    }

    /// <summary>The local turn in degrees. What was set here is read back as it was set, 720 too.</summary>
    public Vector3 LocalAngles
    {
        get => localAngles ??= localRotation.ToEuler();
        // Assigned left to right: the LocalRotation setter clears localAngles, so the angles must
        // come second.
        set => (LocalRotation, localAngles) = (Maths.Euler(value), value);
    }

    public Vector3 Position
    {
        get => ToWorld.Translation;
        set => LocalPosition = Parent?.ToLocalPoint(value) ?? value;
    }

    public Quaternion Rotation
    {
        get => Parent is null ? localRotation : Parent.Rotation * localRotation;
        set => LocalRotation = Parent is null ? value : Quaternion.Inverse(Parent.Rotation) * value;
    }

    public Vector3 Angles
    {
        get => Rotation.ToEuler();
        set => Rotation = Maths.Euler(value);
    }

    /// <summary>The scales of the object and its parents multiplied, axis by axis.</summary>
    public Vector3 WorldScale
    {
        get => Parent is null ? localScale : Parent.WorldScale * localScale;
        // Under a parent scaled by 2, a value of 3 stores 1.5. Where the parent's axis is 0 the
        // value is stored undivided, and still reads back as 0.
        set => LocalScale = value / NeverZero(Parent?.WorldScale ?? Vector3.One);
    }

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);
    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    public ref readonly Matrix4x4 ToWorld
    {
        get
        {
            if (!isPoseKnown)
            {
                var local = Matrix4x4.CreateScale(localScale) * Matrix4x4.CreateFromQuaternion(localRotation);
                local.Translation = localPosition;
                toWorld = Parent is null ? local : local * Parent.ToWorld;
                isPoseKnown = true;
            }

            return ref toWorld;
        }
    }

    public Vector3 ToWorldPoint(Vector3 local) => Vector3.Transform(local, ToWorld);

    /// <summary>An axis that is scaled to 0 counts as unscaled, so the answer is always a number.</summary>
    public Vector3 ToLocalPoint(Vector3 world)
    {
        var inParent = Parent?.ToLocalPoint(world) ?? world;
        // Undoes ToWorld backwards: place, turn, scale. With place 1, scale 2 and no turn, 5
        // becomes (5 - 1) / 2 = 2. The conjugate undoes the turn only while the rotation has unit
        // length.
        return Vector3.Transform(inParent - localPosition, Quaternion.Conjugate(localRotation)) / NeverZero(localScale);
    }

    static Vector3 NeverZero(Vector3 v) => new(v.X == 0 ? 1 : v.X, v.Y == 0 ? 1 : v.Y, v.Z == 0 ? 1 : v.Z);

    void PoseChanged()
    {
        // A known pose means known parents, since ToWorld reads theirs first. So nothing below an
        // unknown pose is known, and the walk can stop.
        if (!isPoseKnown)
            return;

        isPoseKnown = false;
        foreach (var child in children)
            child.PoseChanged();
    }
}
