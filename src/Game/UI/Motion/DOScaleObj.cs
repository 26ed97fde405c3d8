namespace Nookery.Game;

/// <summary>Scales its object from one size to another.</summary>
public class DOScaleObj : TweenOnShow
{
    public Curve? animCurve;
    public Vector3 start;
    public Vector3 end = Vector3.One;
    public float delay;
    public float duration;

    protected override Tween Begin()
    {
        Object.LocalScale = start;
        return Object.ScaleTo(end, duration).Eased(animCurve).After(delay);
    }
}
