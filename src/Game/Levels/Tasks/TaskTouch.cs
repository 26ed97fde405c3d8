namespace Nookery.Game;

/// <summary>What the tools that follow the finger by themselves share.</summary>
static class TaskTouch
{
    public static Camera View => CamCtrl.Instance.mainCamera;

    public static Vector2 PointerInWorld => View.ScreenToWorld(Input.Pointer).XY();

    public static Vector2 OnScreen(SceneObject thing) => View.WorldToScreen(thing.Position).XY();

    /// <summary>The room must not be panned by a finger that holds a tool.</summary>
    public static void HoldCamera(bool holds) => GameManager.Current?.levelController.currentLevel.OrNull()?.SetActiveCamInteract(!holds);

    public static void FeelPick()
    {
        AudioManager.Instance.PlayOneShot("Pick");
        GameHelper.Current?.Vibrate(Type_vibreate.Vib_Medium);
    }

    public static void FeelSuccess(Sound? sound, Level level, Vector3 at)
    {
        AudioManager.Instance.PlayOneShot(sound);
        GameHelper.Current?.Vibrate(Type_vibreate.Vib_Success);
        level.BeginCombo(at);
    }
}
