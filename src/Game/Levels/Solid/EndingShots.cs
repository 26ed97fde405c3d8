namespace Nookery.Game;

/// <summary>The moves of a solid room's ending, which a camera of the room's own films over the player's.</summary>
public static class EndingShots
{
    public const float TurnBackSeconds = 0.5f;

    /// <summary>Takes turning away from the player for good, and turns the room back to its front.</summary>
    public static Tween TurnBack(this Level level)
    {
        level.camInteract!.Disable();
        return level.baseObj!.RotateLocalTo(Quaternion.Identity, TurnBackSeconds);
    }

    /// <summary>Switches the camera on with the player's picture. The sky is flat, so from here on it goes with the camera.</summary>
    public static void TakeOver(this Camera camera, Level level, SceneObject sky)
    {
        var main = level.camCtrl.mainCamera;
        camera.Object.SetParent(level.Object);
        (camera.Object.Position, camera.Object.Rotation) = (main.Object.Position, main.Object.Rotation);
        (camera.size, camera.Middle, camera.Scale) = (main.size, main.Middle, main.Scale);
        sky.SetParent(camera.Object);
        camera.Object.SetActive(true);
    }

    /// <summary>The size is that for the shortest screen: a taller one shows the same width.</summary>
    public static Tween FlyTo(this Camera camera, Vector3 position, Vector3 angles, float size, float seconds, Ease ease = Ease.Unset)
    {
        camera.MoveTo(position, seconds).Eased(ease);
        camera.RotateTo(angles, seconds).Eased(ease);
        return camera.ZoomTo(size * Screen.Height / Screen.MinHeight, seconds).Eased(ease);
    }

    /// <summary>The camera is off until its ending and then hides the player's picture, and the won room stays as it was filmed.</summary>
    public static void EndingShot(this Needs needs, Camera? camera)
    {
        needs.That(camera is { Object.IsActive: false, depth: > 0, background: not null },
            "its camera must start switched off, and needs a depth and a background");
        needs.That(needs.All<Level>().All(static level => !level.isRotate), "its room must not spin when won: isRotate=\"false\"");
    }
}
