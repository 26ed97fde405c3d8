namespace Nookery.Game;

/// <summary>Drives a skeleton of the interface.</summary>
public class AnimHander : SkeletonHandle
{
    /// <summary><paramref name="onComplete"/> runs once, after the first pass, and never when another clip has taken over.</summary>
    public void SetAnim(string animName, float transitionDuration = 0.1f, bool loop = false, Action? onComplete = null) =>
        anim?.Play(animName, loop, mix: transitionDuration).Then(onComplete);
}
