namespace Nookery.Game;

/// <summary>Scales its object to a size, once or as a pulse without end.</summary>
public class ItemScale : TweenOnShow
{
    public float value = 1;
    public float dur;
    public bool isLoop;
    public Ease ease = Ease.InOutSine;

    Vector3? restingScale;

    protected override Tween Begin()
    {
        if (!isLoop)
            return Object.ScaleTo(value, dur);

        // A pulse that started from wherever the last one was stopped would die away.
        Object.LocalScale = restingScale ??= Object.LocalScale;
        return Object.ScaleTo(value, dur).Eased(ease).Swing();
    }
}
