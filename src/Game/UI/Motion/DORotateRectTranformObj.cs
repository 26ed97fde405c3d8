namespace Nookery.Game;

/// <summary>Turns its object to an angle, the shortest way, after a delay in real time.</summary>
public class DORotateRectTranformObj : TweenOnShow
{
    public float delay;
    public float duration = 2;
    public Vector3 angle;

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Tween.Kill(this);
    }

    protected override Tween Begin() => Tween.Delay(delay, () => Object.RotateTo(angle, duration).WithId(this));
}
