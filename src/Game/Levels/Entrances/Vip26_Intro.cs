/*
 * Plays the act clip if one is named, then the transit clip once, then loops the idle, each step
 * started by the end of the one before.
 */
namespace Nookery.Game;

/// <summary>A genie that makes its appearance whenever it is switched on.</summary>
public sealed class Vip26_Intro : Entrance
{
    public string idleAnim;
    public string actAnim = "";
    public string transitAnim;

    /// <summary>
    /// Left empty because the base would schedule Enter here too, beside the call from OnEnabled.
    /// </summary>
    protected override void OnStarted() { }

    protected override void OnEnabled() => CallAfter(delayStart, Enter);

    public override void Declare(Needs needs) =>
        needs.Figure(skeletonAnimation).Clips(idleAnim, transitAnim).Clips(actAnim == "" ? [] : [actAnim]);

    protected override void Enter()
    {
        if (actAnim == "")
            PlayTransitIdle();
        else
            PlayOnce(actAnim, PlayTransitIdle);
    }

    void PlayTransitIdle() => PlayOnce(transitAnim, () => skeletonAnimation.Loop(idleAnim));
}
