namespace Nookery.Game;

/// <summary>A motion that begins whenever its object appears, and stops where it is when the object hides.</summary>
public abstract class TweenOnShow : Component
{
    Tween? tw;

    protected override void OnEnabled() => tw = Begin();

    protected override void OnDisabled() => killTween();

    public void killTween() => tw?.Kill();

    protected abstract Tween Begin();
}
