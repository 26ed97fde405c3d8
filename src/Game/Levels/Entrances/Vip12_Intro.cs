namespace Nookery.Game;

/// <summary>A horse or a coach that runs for a while and then stands.</summary>
public sealed class Vip12_Intro : Entrance
{
    const float SecondRun = 3;

    public string idleAnimation;
    public string runAnimation;
    public float runDuration = 5;

    public override void Declare(Needs needs) => needs.Figure(skeletonAnimation).Clips(idleAnimation, runAnimation);

    public void ChangeMove() => LoopFor(runAnimation, SecondRun, PlayIdle);

    protected override void Enter() => LoopFor(runAnimation, runDuration, PlayIdle);

    void PlayIdle() => skeletonAnimation.Loop(idleAnimation);
}
