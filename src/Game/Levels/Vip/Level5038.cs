/*
 * Starts groups of animations as they are completed, and lights lamps and flames at the end.
 * CheckFullItem gets the index of a group and plays it if that group is done. Show and ShowOutcome
 * share PlayAllAnimEnding, so both end in the same picture, and Show adds the sound.
 */
namespace Nookery.Game;

/// <summary>The lantern river: its boats set off group by group, and in the end lamps and flames light up.</summary>
public sealed class Level5038 : VipEnding
{
    const string LightsUp = "ending", Burns = "idle_ending";

    public PlayParallelAudio outroSfx;
    public List<Skeleton> animLampEndings = [];
    public List<Skeleton> animFlameEndings = [];
    public List<AnimationElements> animationElements = [];

    protected override float WinDelay => 1;

    public override void Declare(Needs needs)
    {
        base.Declare(needs);
        AnimationElements.Declare(needs, CheckFullItem, animationElements);
        needs.AtLeast(1, animLampEndings);
        needs.AtLeast(1, animFlameEndings);
        animLampEndings.ForEach(lamp => needs.Figure(lamp).Clips(LightsUp));
        animFlameEndings.ForEach(flame => needs.Figure(flame).Clips(LightsUp, Burns));
    }

    public void CheckFullItem(int index)
    {
        // An unfinished group is passed over, so it takes a later call with the same index to
        // start it.
        if (animationElements[index] is { isDone: true } group)
            group.PlayAnim();
    }

    public void PlayAllAnimEnding()
    {
        SetAnimEnding(animNameEnding[0], 0, loop: true);
        animLampEndings.ForEach(static lamp => lamp.Loop(LightsUp));
        foreach (var flame in animFlameEndings)
        {
            // The flame lights up once, and the queued loop follows that clip.
            flame.Play(LightsUp);
            flame.Queue(Burns, loop: true);
        }
    }

    protected override void Show()
    {
        outroSfx.PlaySound();
        PlayAllAnimEnding();
    }

    protected override void ShowOutcome() => PlayAllAnimEnding();
}
