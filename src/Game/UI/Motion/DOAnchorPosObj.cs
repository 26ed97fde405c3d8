namespace Nookery.Game;

/// <summary>Slides a canvas part from one place to another and, with several passes, to and fro.</summary>
public class DOAnchorPosObj : TweenOnShow
{
    /// <summary>Its own when unset.</summary>
    public CanvasRect? rect;

    public Curve? animCurve;
    public Vector2 start;
    public Vector2 end;
    public float delay;
    public float dur;

    /// <summary>-1 never ends.</summary>
    public int loops;

    protected override Tween Begin()
    {
        var part = rect ?? Object.GetOrAdd<CanvasRect>();
        part.position = start;
        return part.SlideTo(end, dur).Eased(animCurve).After(delay).Swing(loops == 0 ? 1 : loops);
    }
}
