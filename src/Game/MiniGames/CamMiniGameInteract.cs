namespace Nookery.Game;

/// <summary>Lends the rooms' camera to a mini-game for as long as its level lives.</summary>
public sealed class CamMiniGameInteract : Component
{
    const float RevealSeconds = 0.5f;

    List<Bounds> viewZooms = [];
    bool tookOneFinger;
    Routine? reveal;

    static CamCtrl Cam => GameManager.Instance.camCtrl;

    protected override void OnDestroyed()
    {
        if (CamCtrl.Current is not { } cam)
            return;

        cam.KillTweens();
        cam.dragCamera.takesOneFinger = tookOneFinger;
    }

    public void Initialize(List<Bounds> viewDefaults, List<Bounds> viewZooms)
    {
        this.viewZooms = viewZooms;
        (tookOneFinger, Cam.dragCamera.takesOneFinger) = (Cam.dragCamera.takesOneFinger, true);

        Cam.ChangeMode(Level.Flat);
        Cam.KillTweens();
        Cam.EnableInteract();
        Cam.SetLimitBounds(viewDefaults[0], viewZooms[0]);
        Cam.ZoomInOut(true, 0, Ease.Linear);
        reveal = CallAfter(RevealSeconds, () => SetLimitBounds(0, RevealSeconds));
    }

    /// <summary>Pulls back to the whole of a view.</summary>
    public void SetLimitBounds(int idx, float time = 0)
    {
        if (idx < 0 || idx >= viewZooms.Count)
            return;

        Cam.ZoomInOut(false, time, Ease.Linear);
        Cam.MoveCamera(viewZooms[idx].Center, time, minigame: true);
    }

    public void ZoomCamWin(int idx, float time = 0)
    {
        SetLimitBounds(idx, time);
        SetLockCam(time > 0);
    }

    /// <summary>Zooms all the way in on a point.</summary>
    public void ViewPointTarget(Vector3 pos, float time = 0)
    {
        reveal?.Stop();
        Cam.ZoomInOut(true, time, Ease.Linear);
        Cam.MoveCamera(PosLimit(pos), time, minigame: true);
        SetLockCam(time > 0);
    }

    /// <summary>The end of a move unlocks the pan by itself.</summary>
    public void SetLockCam(bool state) => (Cam.dragCamera.ignoresLimit, Cam.dragCamera.isActive) = (state, !state);

    /// <summary>The nearest point on which the closest view stays within the widest.</summary>
    public Vector3 PosLimit(Vector3 pos)
    {
        var wide = viewZooms[0];
        var room = Vector2.Abs(wide.Extents.XY() - new Vector2(Cam.mainCamera.Aspect, 1) * Cam.pinchCamera.minZoom);
        return Vector2.Clamp(pos.XY(), wide.Center.XY() - room, wide.Center.XY() + room).WithZ(pos.Z);
    }
}
