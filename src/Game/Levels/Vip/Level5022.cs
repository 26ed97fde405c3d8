namespace Nookery.Game;

/// <summary>The tournament: the horse runs its course, and the camera goes on to the king.</summary>
public sealed class Level5022 : VipEnding
{
    const string IntroClip = "Intro_Vip_22";
    const float RunSeconds = 3, MoveSeconds = 1.5f, ZoomDelay = 1.75f;

    public Vip12_Intro horse;

    /// <summary>Where in the room the horse's run ends.</summary>
    public Vector3 horseGoal = new(8.8f, -20.85f, 0);

    public Bounds zoomKing;
    public ClipPlayer intro;
    public PlayParallelAudio outroSfx;
    public PlayParallelAudio fireBrokeOutSFX;

    public static float GetRemainingAnimationTime(ClipPlayer animator) => animator.Remaining;

    public override void Declare(Needs needs)
    {
        base.Declare(needs);
        NeedsHold(needs, RunSeconds + ZoomDelay + MoveSeconds);
        needs.Player(intro).Clips(IntroClip);
        needs.That(zoomKing.Size != default, "zoomKing needs a value");
        needs.Reaction(PlayFireBrokeOutSFX);
    }

    public float GetIntroRemainingTime() => intro.IsPlayingClip(IntroClip) && intro.Elapsed > 0 ? intro.Remaining : 0;

    public void PlayFireBrokeOutSFX(float delay) => this.Later(delay, fireBrokeOutSFX.PlaySound);

    // The zoom to the king stops a zoom-out that is under way, and that then never reports its end.
    protected override void BeginEnding() => this.Later(GetIntroRemainingTime(), () =>
        ZoomInOutEnding(ShowOrWin, WinOnce, () => CallAfter(timeEnding.Y + 0.5f, WinOnce)));

    protected override void Show()
    {
        outroSfx.PlaySound();
        horse.ChangeMove();
        horse.Object.MoveTo(horseGoal, RunSeconds).Eased(Ease.Linear).Then(() =>
        {
            IsMoveCamera = false;
            Cam.MoveCamera(zoomKing.Center, MoveSeconds, PlayOnce);
            Cam.ZoomCamera(zoomKing, MoveSeconds, Ease.OutQuad, ZoomDelay);
        });
    }

    void WinOnce()
    {
        if (!IsWin)
            WinAndHandBack();
    }
}
