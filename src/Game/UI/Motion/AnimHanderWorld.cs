namespace Nookery.Game;

/// <summary>Drives a skeleton that stands in the room.</summary>
public class AnimHanderWorld : SkeletonHandle
{
    int startLayer;

    protected override void OnCreated() => startLayer = anim?.sortingOrder ?? 0;

    public void SetAnim(string animName, float transitionDuration = 0.1f, bool loop = false) =>
        anim?.Play(animName, loop, mix: transitionDuration);

    /// <summary>An order below 1 brings back the one that it was made with.</summary>
    public void SetLayer(int layer) => anim?.sortingOrder = layer < 1 ? startLayer : layer;
}
