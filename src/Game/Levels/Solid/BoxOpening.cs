/*
 * Plays an opening clip half a second after the phase begins; the event on that clip leads to
 * OnFinishOpen, which fades the box and then calls OnWin.
 */
namespace Nookery.Game;

/// <summary>An opening scene in which a box unfolds around the room and fades away.</summary>
public abstract class BoxOpening : Phase
{
    public ClipPlayer anim;

    /// <summary>The box.</summary>
    public SkinRenderer SMR;

    protected abstract string OpeningClip { get; }

    public override void Declare(Needs needs) => needs.Player(anim).Clips(OpeningClip).Event(OpeningClip, OnFinishOpen);

    public override void SetUp(Level level, UIScreenGameplay uiGameplay)
    {
        base.SetUp(level, uiGameplay);
        SetUpSMR();
    }

    public override void Begin()
    {
        base.Begin();
        this.Later(0.5f, Open);
    }

    public void SetUpSMR() => SMR.Object.SetActive(true);

    public void OnFinishOpen() => SMR.FadeTo(0, 1.5f).Then(() =>
    {
        SMR.Object.SetActive(false);
        OnWin();
    });

    /// <summary>
    /// An override must still call this, or the clip does not play and its event cannot end the
    /// phase.
    /// </summary>
    protected virtual void Open() => anim.Play(OpeningClip);
}
