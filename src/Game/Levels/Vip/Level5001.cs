/*
 * Plays the ending in stages that each start the next: the camera closes in on viewZoom, a
 * coroutine runs the first clip of anim to its end, and then ZoomInOutEnding is handed ShowOrWin.
 * SetUp hides the objects, and the coroutine shows them again as the clip starts.
 */
namespace Nookery.Game;

/// <summary>The clock tower: its clockwork runs once through, and then the figures parade.</summary>
public sealed class Level5001 : VipEnding
{
    /// <summary>Its first clip is the clockwork's run.</summary>
    public ClipPlayer anim;

    /// <summary>Hidden until the clockwork runs.</summary>
    public List<SceneObject> objects = [];

    /// <summary>
    /// Null when anim has no clips; the uses marked with an exclamation mark rely on the check in
    /// Declare.
    /// </summary>
    string? animName => anim.clips.FirstOrDefault()?.name;

    public override void Declare(Needs needs)
    {
        base.Declare(needs);
        needs.SoundOn(this);
        needs.Player(anim).Clips(animName);
        needs.That(anim.clips.FirstOrDefault()?.loop != true, "the first clip of anim must end");
    }

    public override void SetUp(Level level, UIScreenGameplay uiGameplay)
    {
        base.SetUp(level, uiGameplay);
        objects.ForEach(static each => each.SetActive(false));
    }

    protected override void BeginEnding()
    {
        Cam.DisableLimit();
        Cam.DisableInteract();
        Cam.SetLimitBounds(viewDefault, viewZoom);
        Cam.ZoomInOutToPoint(false, 0.8f, viewZoom.Center, Ease.OutQuad, () => Run(WaitForAnimEnd(animName!)));
    }

    protected override void Show()
    {
        this.Later(0.25f, OwnSound!.PlaySound);
        SetAnimEnding(animNameEnding[0], 0, loop: true, WinAndHandBack);
    }

    protected override void ShowOutcome()
    {
        anim.Play(animName!);
        anim.Seek(anim.Remaining);
    }

    IEnumerator<Wait> WaitForAnimEnd(string stateName)
    {
        anim.Play(stateName);
        objects.ForEach(static each => each.SetActive(true));
        // A looping clip would hold this wait for good, hence the demand in Declare that it must
        // end. Switching anim off ends the wait too.
        yield return Wait.Until(() => !anim.Object.IsActiveInScene || !anim.IsPlayingClip(stateName));
        ZoomInOutEnding(ShowOrWin);
    }
}
