namespace Nookery.Game;

/// <summary>Scales its object when it starts, once or to and fro.</summary>
public sealed class ItemScale_1 : Component
{
    public float value = 1;
    public float dur = 1;
    public bool isLoop;
    public Ease ease = Ease.InOutSine;

    protected override void OnStarted()
    {
        var scaling = Object.ScaleTo(value, dur);
        if (isLoop)
            scaling.Eased(ease).Swing();
        else
            scaling.Then(() => Object.KillTweens());
    }

    protected override void OnDestroyed() => Object.KillTweens();
}
