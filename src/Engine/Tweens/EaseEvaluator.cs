using static System.MathF;

namespace Nookery.Engine;

/// <summary>The formulas of the eases: the share of the time gone in, the share of the way made out.</summary>
public static class EaseEvaluator
{
    /// <summary>The progress at <paramref name="t"/> from 0 to 1; a kind without a formula of its own is a smooth step.</summary>
    public static float Evaluate(this Ease ease, float t) => ease switch
    {
        Ease.Linear => t,
        >= Ease.InSine and <= Ease.InOutBounce => OfFamily(ease, t),
        Ease.InOutFlash => 1 - Abs(3 * t - 2 * Floor(1.5f * t) - 1),
        _ => t * t * (3 - 2 * t),
    };

    // A family is three kinds in a row: "out" is "in" played backwards, "in and out" is half of each.
    static float OfFamily(Ease ease, float t)
    {
        var place = (ease - Ease.InSine) % 3;
        var family = ease - place;

        return place switch
        {
            0 => In(family, t, halved: false),
            1 => 1 - In(family, 1 - t, halved: false),
            _ when t < 0.5f => In(family, 2 * t, halved: true) / 2,
            _ => 1 - In(family, 2 - 2 * t, halved: true) / 2,
        };
    }

    // Squeezed into half the time, the two springy families need a wider swing to look the same.
    static float In(Ease family, float t, bool halved) => family switch
    {
        _ when t <= 0 => 0,
        _ when t >= 1 => 1,
        Ease.InSine => 1 - Cos(t * PI / 2),
        Ease.InQuad => t * t,
        Ease.InCubic => t * t * t,
        Ease.InQuart => t * t * t * t,
        Ease.InQuint => t * t * t * t * t,
        Ease.InExpo => Pow(2, 10 * t - 10),
        Ease.InCirc => 1 - Sqrt(1 - t * t),
        Ease.InElastic => Pow(2, 10 * t - 10) * Cos((t - 1) * Tau / (halved ? 0.45f : 0.3f)),
        Ease.InBack => t * t * (t + (halved ? 2.5949094f : 1.70158f) * (t - 1)),
        _ => 1 - Bounce(1 - t),
    };

    static float Bounce(float t)
    {
        var x = t * 2.75f;
        var (middle, lowest) = x switch
        {
            < 1 => (0, 0),
            < 2 => (1.5f, 0.75f),
            < 2.5f => (2.25f, 0.9375f),
            _ => (2.625f, 0.984375f),
        };

        return (x - middle) * (x - middle) + lowest;
    }
}
