namespace Nookery.Game;

/// <summary>The ending of a VIP room: the camera closes in, the room comes alive, the camera pulls back and the phase is won.</summary>
public class LevelVipBase : Phase
{
    /// <summary>Seconds of zooming in, of zooming out, and of the hold between them.</summary>
    public Vector3 timeEnding = new(1.5f, 1.5f, 2);

    public Bounds viewDefault;
    public Bounds viewZoom;

    /// <summary>What the camera follows during the hold.</summary>
    public SceneObject? cameraTransform;

    public List<ParticleEmitter> fxEndings = [];
    public int layerID;
    public Skeleton? animEnding;
    public List<string> animNameEnding = [];

    public bool IsMoveCamera { get; protected set; }

    protected static CamCtrl Cam => GameManager.Instance.camCtrl;

    protected override void OnLateFrame()
    {
        if (IsMoveCamera && cameraTransform.Exists())
            Cam.MoveCameraTransform(cameraTransform);
    }

    protected override void OnDestroyed() => StopEnding();

    public static void PlaySkeletonAnimation(Skeleton? skeletonAnim, string? animationName, int sortingOrder, bool loop,
        float syncTime = 0, Action? onComplete = null, int trackIndex = 0)
    {
        if (!skeletonAnim.Exists() || string.IsNullOrEmpty(animationName))
            return;

        skeletonAnim.SetSorting(SortingLayer.Default, sortingOrder);
        skeletonAnim.Show(animationName, loop, trackIndex).Then(onComplete).Time = syncTime;
    }

    public static void SetSlotAlpha(Skeleton? skeletonAnimation, string? slotName, float alpha)
    {
        if (!string.IsNullOrEmpty(slotName))
            skeletonAnimation.OrNull()?.SetSlotAlpha(slotName, alpha);
    }

    public static void SetActiveItem(SceneObject item, bool isActive, float timeDelay) =>
        Tween.Delay(timeDelay, () => item.SetActive(isActive)).EndsWith(item);

    public void ZoomInOutEnding(Action? onCompleteZoomIn = null, Action? onCompleteZoomOut = null, Action? onCompleteDelay = null)
    {
        Cam.DisableLimit();
        Cam.DisableInteract();
        Cam.SetLimitBounds(viewDefault, viewZoom);

        // The camera moves on behind a popup, but what follows waits with the room.
        Cam.ZoomInOutToPoint(true, timeEnding.X, viewDefault.Center, Ease.OutQuad, () => this.Later(0, Hold));

        void Hold()
        {
            fxEndings.ForEach(static effect => effect.Show());
            IsMoveCamera = true;
            this.Later(timeEnding.Z, PullBack);
            onCompleteZoomIn?.Invoke();
        }

        void PullBack()
        {
            IsMoveCamera = false;
            Cam.ZoomInOutToPoint(false, timeEnding.Y, viewZoom.Center, Ease.OutQuad, () => this.Later(0, HandBack));
            onCompleteDelay?.Invoke();
        }

        void HandBack()
        {
            Cam.EnableLimit();
            Cam.EnableInteract();
            onCompleteZoomOut?.Invoke();
        }
    }

    /// <summary>Calls back once, after the first pass, unless another clip has been set by then.</summary>
    public void SetAnimEnding(string animName, float transitionDuration, bool loop, Action? onComplete = null)
    {
        animEnding?.SetSorting(SortingLayer.Default, layerID);
        animEnding?.Show(animName, loop, mix: transitionDuration).Then(onComplete);
    }

    /// <summary>Leaves the camera where it is.</summary>
    public virtual void StopEnding()
    {
        Tween.Kill(this);
        CamCtrl.Current?.StopRoutines();
    }
}
