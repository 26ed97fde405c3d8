namespace Nookery.Game;

/// <summary>A figure of a VIP room that comes on by itself, a while after the room has opened.</summary>
public abstract class Entrance : Component, IRoomScript
{
    public float delayStart;
    public Skeleton skeletonAnimation;

    protected override void OnStarted() => CallAfter(delayStart, Enter);

    public abstract void Declare(Needs needs);

    protected abstract void Enter();

    /// <summary>Plays a clip once and goes on after so many seconds, by default those of the clip.</summary>
    protected void PlayOnce(string clip, Action then, float? seconds = null)
    {
        skeletonAnimation.Play(clip);
        CallAfter(seconds ?? skeletonAnimation.LengthOf(clip), then);
    }

    protected void LoopFor(string clip, float seconds, Action then)
    {
        skeletonAnimation.Loop(clip);
        CallAfter(seconds, then);
    }
}
