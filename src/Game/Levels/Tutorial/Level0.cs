namespace Nookery.Game;

/// <summary>The first room: a hand leads the player through three placements, while a girl looks on and cheers.</summary>
public sealed class Level0 : Level, IRoomScript
{
    const string Idle = "Idle", Win = "Win", Lose = "Lose", HandTaps = "Start";
    const string PuppyFalls = "26_fall", PuppyIdles = "26_idle";

    public Skeleton ip;
    public Skeleton secondIp;
    public Skeleton handAnim;
    public ParticleEmitter fx;

    static readonly Vector3 handOffset = new(0.2375f, -0.265625f, 0);

    SceneObject? targetHandTutFollow;
    bool isEnding;

    HomeDecor0 homeDecor => (HomeDecor0)phases[0];

    protected override void OnFrame()
    {
        base.OnFrame();
        if (targetHandTutFollow.Exists())
            handAnim.Object.Position = targetHandTutFollow.Position + handOffset;
    }

    public void Declare(Needs needs)
    {
        needs.Figure(ip).Clips(Idle, Win, Lose);
        needs.Figure(secondIp).Clips(PuppyFalls, PuppyIdles);
        needs.Figure(handAnim).Clips(Idle, HandTaps);
    }

    public override void Initialize(LevelController controller, UIScreenGameplay screen, LevelItemsInfo? itemsInfo, InfoLevel info)
    {
        base.Initialize(controller, screen, itemsInfo, info);
        camCtrl.ZoomInOut(true, 1, Ease.InCubic);

        // Among the things of the room, the tray would cover it.
        handAnim.Object.Layer = Layer.UI;
    }

    public override void Begin() => this.Later(0.2f, () =>
    {
        fx.Show();
        ip.Show(Idle, loop: true);
        this.Later(1, BeginPlay);
    });

    // The hand is drawn over the whole interface, and must not seem to point at a popup's buttons.
    public override void Pause()
    {
        base.Pause();
        handAnim.Enabled = false;
    }

    public override void Resume()
    {
        base.Resume();
        handAnim.Enabled = true;
    }

    public override void NotifyLose()
    {
        // The time-out has left the room standing still.
        Object.IsHeld = false;
        ip.Play(Lose, loop: true);
        this.Later(1.5f, base.NotifyLose);
    }

    public override void NotifyWin()
    {
        if (isEnding)
            return;

        isEnding = IsPaused = true;
        HideHand();
        ip.Play(Win, loop: true);
        secondIp.Show(PuppyFalls);
        this.Later(1.7f, () => secondIp.Play(PuppyIdles, loop: true));
        this.Later(2, base.NotifyWin);
    }

    public void StartTut()
    {
        PointAtTray();
        LogTracker.LogTutorialAction("start", true);
    }

    /// <summary>A guided item has come out.</summary>
    public void StepSpawnItem()
    {
        HideHand();
        this.Later(0.4f, OnNotPlace);
    }

    /// <summary>A guided item is in its place, and the next may be taken.</summary>
    public void OnPlaceItem()
    {
        LogTracker.LogTutorialAction("drag_item_done", false);
        homeDecor.canSpawn = true;
        PointAtTray();
    }

    /// <summary>Shows the way from the guided item to its slot, over and over.</summary>
    public void OnNotPlace()
    {
        if (homeDecor.itemsSpawn.LastOrDefault() is not { isDone: false } item || homeDecor.SlotOf(item) is not { } slot)
            return;

        slot.OpenHint();
        HideHand();
        var (from, to) = (item.Object.Position, slot.Object.Position);
        handAnim.Show(Idle, loop: true);
        PointAtRoom(from);
        Tween.Number(0, 1, 1, share => PointAtRoom(Vector3.Lerp(from, to, share))).Repeat().WithId(handAnim).EndsWith(Object);
    }

    public void HideHand()
    {
        targetHandTutFollow = null;
        Tween.Kill(handAnim);
        handAnim.Object.SetActive(false);
    }

    void BeginPlay()
    {
        base.Begin();
        homeDecor.GetBtn();
        if (TutorialCtrl.TutorialBoosterStep > 0)
            this.Later(1.1f, StartTut);
    }

    void PointAtRoom(Vector3 point) => handAnim.Object.Position = uiGameplay.OverRoomPoint(point);

    // A quick player may have taken the item before the hand came; it then goes on showing the way.
    void PointAtTray()
    {
        if (!homeDecor.canSpawn)
            return;

        HideHand();
        targetHandTutFollow = (uiGameplay as UIIngameScreenIOS)?.GetTargetHint();
        if (targetHandTutFollow is null)
            return;

        handAnim.Object.Position = targetHandTutFollow.Position + handOffset;
        handAnim.Show(HandTaps, loop: true);
    }
}
