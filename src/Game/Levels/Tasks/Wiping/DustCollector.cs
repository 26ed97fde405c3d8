/*
 * Carries the vacuum from its box to the end of the phase. Spawn drops it into the room, where it
 * hovers until StartHold, UpdateHold and EndHold let the player drag it. Let go near enough to the
 * marked spot, it enters WinAnim, which follows the path and feeds a stroke to the cover on each
 * update. EndRun then stops the phase and schedules the win. isHolding and isWinPhase decide
 * whether it may be picked up or counts as loose.
 */
namespace Nookery.Game;

/// <summary>A vacuum cleaner: put down on its marked spot, it runs over the room by itself and wipes the dust as it goes.</summary>
public sealed class DustCollector : Brush
{
    const string Running = "Run", Done = "idle_1";
    const float QuickSeconds = 0.1f, RunSeconds = 4, Tilt = 20;

    public ScratchCardManager scratchCardManager;
    public HomeDecorController home;
    public DustBox box;

    /// <summary>The marked spot, and how near to it the vacuum must be let go.</summary>
    public SceneObject place;

    public float placeDistance = 1.5f;

    /// <summary>The way of its run.</summary>
    public List<Vector3> paths = [];

    public SceneObject? blingVFX;

    /// <summary>Takes over the effect at its tip, which would otherwise vanish with it.</summary>
    public SceneObject VFXParent;

    public Sound? VacuumCleanerSFX;

    /// <summary>Its scale while it hovers.</summary>
    public float minSize = 0.8f;

    FlatCollider _col;

    public bool isWinPhase { get; private set; }

    public bool isHolding { get; private set; }

    public override bool IsLoose => !isHolding && !isWinPhase;

    /// <summary>
    /// With the threshold check off, OnProgressUpdate returns early, so the share wiped cannot end
    /// the phase in the middle of the run; EndRun does that instead.
    /// </summary>
    protected override void OnCreated()
    {
        (scratchCardManager.checkWinThreshold, _col) = (false, Get<FlatCollider>()!);
        place.SetActive(false);
        Object.SetActive(false);
    }

    protected override void OnEnabled()
    {
        InteractHandler.OnMouseDown += StartHold;
        InteractHandler.OnMouseUp += EndHold;
    }

    protected override void OnFrame()
    {
        if (isHolding)
            UpdateHold(TaskTouch.PointerInWorld.WithZ(0));
    }

    protected override void OnDisabled()
    {
        InteractHandler.OnMouseDown -= StartHold;
        InteractHandler.OnMouseUp -= EndHold;
    }

    public override void Declare(Needs needs)
    {
        needs.Figure(skeletonAnimation).Clips(Running, Done);
        needs.AtLeast(2, paths);
    }

    /// <summary>It waits in its box.</summary>
    public override void Appear() { }

    /// <summary>It follows the finger by itself.</summary>
    public override void Move() { }

    /// <summary>
    /// Guides first to the shut box, then from the vacuum to its spot. There is no move between the
    /// tap and the spawn event, nor during the run.
    /// </summary>
    public override TaskMove? MoveOver(Cover cover) =>
        box.IsShut ? TaskMove.Tap(box.Get<FlatCollider>()!.Bounds.Center)
        : box.spawned && !isWinPhase ? new(Object.Position, place.Position)
        : null;

    public void Spawn()
    {
        place.SetActive(true);
        Object.SetActive(true);
        Object.LocalScale = Vector3.Zero;
        Object.ScaleTo(minSize, 0.5f).Eased(Ease.OutBack);

        // Hovering starts only after the jump, because Hover measures its height from the position
        // at the moment it is called.
        var landing = new Vector3(home.RandomPosX(), home.RandomPosY(), Object.Position.Z + home.GetPosZ());
        Object.JumpTo(landing, height: 2, seconds: 0.4f).Then(() => Hover(0.35f, 2));
    }

    public override void Lie()
    {
        Object.KillTweens();
        Object.ScaleTo(minSize, QuickSeconds);
        DragFollow.Settle(this, () => Hover(0.125f, 1.25f));
    }

    public void SetRotate(Vector3 newEulerAngles, float dur) => Object.RotateLocalTo(newEulerAngles, dur).Eased(Ease.Linear);

    public override void OnDone()
    {
        skeletonAnimation.Play(Done, loop: true);

        // The phase holds the vacuum and the cover, so it goes only when both have faded.
        skeletonAnimation.FadeTo(0, ScratchCardManager.FadeSeconds).Then(() => scratchCardManager.Object.SetActive(false));
    }

    /// <summary>
    /// Clearing IsScratching makes the first TryScratch of the run set equal start and end points,
    /// so the stroke begins as a hole and not as a line from an older point.
    /// </summary>
    protected override void StartScratchingLogic()
    {
        IsScratching = false;
        skeletonAnimation.Play(Running, loop: true);
        sweepingFX?.Play();
    }

    void StartHold()
    {
        if (isWinPhase || !_col.Contains(TaskTouch.PointerInWorld))
            return;

        isHolding = true;
        // A hover or settling tween left running would go on moving the vacuum against the finger.
        Object.KillTweens();
        AudioManager.Instance.PlayPick();
        GameHelper.Current?.Vibrate(Type_vibreate.Vib_Medium);
        TaskTouch.HoldCamera(true);
        Object.ScaleTo(1, QuickSeconds);
        Object.Position = Object.Position.WithZ(home.GetPosZ());
        SetRotate(Vector3.Zero, QuickSeconds);
    }

    /// <summary>
    /// Covers three quarters of the remaining gap in each frame before the screen limit applies:
    /// from x 0 towards 4 it reaches 3, then 3.75.
    /// </summary>
    void UpdateHold(Vector3 inputPos) =>
        Object.Position = DragFollow.FlatInsideScreen(TaskTouch.View, Object.Position, Vector3.Lerp(Object.Position, inputPos, 0.75f));

    void EndHold()
    {
        if (!isHolding)
            return;

        isHolding = false;
        // Depth is ignored and the limit itself is excluded: at the default 1.5, a distance of 1.4
        // starts the run while exactly 1.5 makes it lie down again.
        if (Vector2.Distance(Object.Position.XY(), place.Position.XY()) < placeDistance)
        {
            WinAnim();
            return;
        }

        Lie();
    }

    void Hover(float height, float seconds)
    {
        SetRotate(Vector3.UnitZ * (Dice.Chance(0.5f) ? -Tilt : Tilt), QuickSeconds);
        Object.MoveYTo(Object.Position.Y + height, seconds).Eased(Ease.Linear).Swing();
    }

    void WinAnim()
    {
        // Set before anything else so that StartHold refuses a new grip and IsLoose turns false
        // for the whole run.
        isWinPhase = true;
        place.SetActive(false);
        scratchCardManager.level.BeginCombo(Object.Position);
        AudioManager.Instance.PlayOneShot(VacuumCleanerSFX);
        scratchCard!.ScratchHole(TaskTouch.OnScreen(Object));

        StartScratchingLogic();
        Object.FollowPath(paths, RunSeconds).Eased(Ease.Linear).Then(EndRun).WhenUpdated(() =>
        {
            // TryScratch must come first: it sets the two ends of the stroke that Scratch then
            // sends to the cover.
            TryScratch(TaskTouch.OnScreen(point));
            Scratch();
        });
    }

    void EndRun()
    {
        // Ends the strokes by unsubscribing the cover, and leads through the card to OnDone, which
        // starts the fade. It must therefore wait until the path is finished.
        scratchCardManager.RemoveInit();
        sweepingFX?.Stop();
        if (point.Children is [var effect, ..])
            effect.SetParent(VFXParent);

        blingVFX?.SetActive(true);
        scratchCardManager.Later(ScratchCardManager.WinDelay, scratchCardManager.OnWin);
    }
}
