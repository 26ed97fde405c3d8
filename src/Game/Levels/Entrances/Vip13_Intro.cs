/*
 * Loops the run for runDuration seconds, then plays the transit clip once for its own length, and
 * only then loops the idle, each step started by the callback before it.
 */
namespace Nookery.Game;

/// <summary>A bus that drives for a while, brakes and stands.</summary>
public sealed class Vip13_Intro : Entrance
{
    public string idleAnimation;
    public string runAnimation;
    public string transitAnimation;
    public float runDuration = 5;

    public override void Declare(Needs needs) => needs.Figure(skeletonAnimation).Clips(idleAnimation, runAnimation, transitAnimation);

    protected override void Enter() =>
        LoopFor(runAnimation, runDuration, () => PlayOnce(transitAnimation, () => skeletonAnimation.Loop(idleAnimation)));
}
