namespace Nookery.Game;

/// <summary>A racing car that drives one lap.</summary>
public sealed class IntroVip21 : Entrance
{
    public string runAnimation;

    public override void Declare(Needs needs) => needs.Figure(skeletonAnimation).Clips(runAnimation);

    protected override void Enter() => skeletonAnimation.Play(runAnimation);
}
