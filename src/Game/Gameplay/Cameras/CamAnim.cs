namespace Nookery.Game;

/// <summary>Drives a second camera of a room through a shot and hands the picture back. The room's clips call its operations.</summary>
public class CamAnim : Component
{
    /// <summary>The shot's camera; none is the first one below this object.</summary>
    public Camera? camAnim;

    /// <summary>The seconds that the zoom to the widest view takes.</summary>
    public float timeMoveCam;

    public float delayCam;

    /// <summary>The shot stays after its zoom, until <see cref="BackToCamPos"/> ends it.</summary>
    public bool animBackToPos;

    /// <summary>Size, seconds and delay of <see cref="OnCamMoveInit"/>.</summary>
    public float target, timeMove, delay;

    Camera Shot => camAnim ??= Object.GetInChildren<Camera>()!;

    Level Level => Object.GetInParents<Level>()!;

    static Camera Main => CamCtrl.Instance.mainCamera;

    protected override void OnDestroyed() => Tween.Kill(this);

    public float GetOrthoSizeFromBound(Bounds box) =>
        Level.Is3D ? CamCtrl.Instance.GetOrthoSizeFromBound3D(box) * 1.1f : CamCtrl.Instance.GetOrthoSizeFromBound(box);

    /// <summary>In a preview, lets the shot start where the player is looking.</summary>
    public void CheckCamPos()
    {
        if (Level.isPreview)
            Object.Position += (Main.Object.Position - Shot.Object.Position).WithZ(0);
    }

    public void DefaultCamAnim() => ZoomToWidestView().Then(() => Tween.Delay(delayCam, HideUnlessKept).WithId(this));

    public void OnCamMoveDone() => ZoomToWidestView().After(delayCam).Then(HideUnlessKept);

    public void BackToCamPos()
    {
        Shot.MoveTo(Main.Object.Position, 0.5f).Late().WithId(this).Then(() => Shot.Object.SetActive(false));
        Shot.ZoomTo(Main.size, 0.4f).WithId(this);
    }

    public void OnCamMoveInit() => Shot.OrNull()?.ZoomTo(target, timeMove).Eased(Ease.Linear).After(delay).WithId(this);

    Tween ZoomToWidestView() => Shot.ZoomTo(GetOrthoSizeFromBound(Level.viewZoom[0]), timeMoveCam).Eased(Ease.Linear).WithId(this);

    void HideUnlessKept()
    {
        if (!animBackToPos)
            Shot.Object.SetActive(false);
    }
}
