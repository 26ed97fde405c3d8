namespace Nookery.Game;

/// <summary>Lets the player turn a solid room, says when the view may be moved at all, and spins a room that is won.</summary>
public class CamInteract : Component
{
    public float minRotationAngle = -45;
    public float maxRotationAngle = 45;

    SceneObject? levelTransform;
    DragRotate? rotateModule;

    /// <summary>Raised with whether the player may pan and turn.</summary>
    public static event Action<bool>? OnStatusChanged;

    public void Initialize(Level level, bool is3D)
    {
        levelTransform = is3D ? level.baseObj : level.Object;
        if (is3D)
        {
            rotateModule ??= Content.Require<Template>("Object/RotateModule").Spawn<DragRotate>(Object);
            rotateModule.target = levelTransform;
            rotateModule.isClamped = true;
            (rotateModule.minAngles, rotateModule.maxAngles) = (new(0, minRotationAngle, 0), new(0, maxRotationAngle, 0));
        }

        SetActive(false);
    }

    public void SetActive(bool state)
    {
        state &= Enabled;
        rotateModule?.isActive = state;
        OnStatusChanged?.Invoke(state);
    }

    /// <summary>Off for good: neither the end of a touch nor that of a pause brings turning back.</summary>
    public void Disable()
    {
        Enabled = false;
        SetActive(false);
    }

    /// <summary>Shows the room from one side, from the other, and from the front again.</summary>
    public void AnimEndGame()
    {
        if (levelTransform is not { } room)
            return;

        Tween.Sequence(room)
            .Append(room.RotateLocalTo(room.LocalAngles.WithY(maxRotationAngle), 1.5f))
            .Append(room.RotateLocalTo(room.LocalAngles.WithY(minRotationAngle), 2.5f))
            .Append(room.RotateLocalTo(Quaternion.Identity, 2));
    }

    public void ResetLevelRotation() => levelTransform?.Rotation = Quaternion.Identity;
}
