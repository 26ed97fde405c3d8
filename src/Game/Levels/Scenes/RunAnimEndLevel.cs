namespace Nookery.Game;

/// <summary>The closing scene of a room: the camera pulls back, a figure plays its ending to timed sounds, and the level is won.</summary>
public sealed class RunAnimEndLevel : Phase
{
    public Skeleton anim;
    public string animNameEnd = "end";
    public string animNameIdle = "idle";
    public SortingLayer layerName;
    public int sortingOrder;
    public List<Sound> audioClips = [];

    /// <summary>For each sound, its seconds from the start of the ending.</summary>
    public List<float> timeDelays = [];

    public override void Declare(Needs needs)
    {
        needs.Figure(anim).Clips(animNameEnd, animNameIdle);
        needs.Exactly(audioClips.Count, timeDelays);
    }

    public override void SetUp(Level level, UIScreenGameplay uiGameplay)
    {
        base.SetUp(level, uiGameplay);
        anim.Object.SetActive(false);
    }

    public override void Begin()
    {
        const float ZoomSeconds = 0.8f;

        base.Begin();
        uiGameplay.HideUI();
        anim.SetSorting(layerName, sortingOrder);
        anim.Object.SetActive(true);

        // Counted here and not by the camera, whose callback is lost when another zoom replaces this one.
        GameManager.Instance.camCtrl.ZoomInOut(false, ZoomSeconds, Ease.InCubic);
        this.Later(ZoomSeconds + 0.5f, PlayEnding);
    }

    void PlayEnding()
    {
        foreach (var (sound, delay) in audioClips.Zip(timeDelays))
            AudioManager.Instance.PlayOneShot(sound, delay: delay);

        anim.Play(animNameEnd, mix: 0).Then(() =>
        {
            anim.Play(animNameIdle, loop: true, mix: 0);
            OnWin();
        });
    }
}
