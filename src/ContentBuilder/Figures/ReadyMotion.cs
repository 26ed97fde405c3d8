using static Nookery.Engine.BoneChannel;

namespace Nookery.ContentBuilder;

/// <summary>A common motion that a clip asks for by name, such as breathing or hopping.</summary>
/// <param name="Amount">Its usual strength, in pixels, degrees or per cent.</param>
/// <param name="Seconds">How long one pass takes; none for a motion that goes round and round for the whole clip.</param>
/// <param name="Shapes">For each value that it moves, that value by the share of the pass and the amount.</param>
sealed record ReadyMotion(float Amount, float? Seconds, params (BoneChannel Channel, Func<float, float, float> Shape)[] Shapes)
{
    public static IReadOnlyDictionary<string, ReadyMotion> All { get; } = new Dictionary<string, ReadyMotion>
    {
        ["breathe"] = new(3, null, (ScaleY, (t, a) => 1 + a / 100 * Swell(t)), (ScaleX, (t, a) => 1 + a / 300 * Swell(t))),
        ["sway"] = new(10, null, (Bend, (t, a) => a * Swing(t))),
        ["wave"] = new(15, null, (Turn, (t, a) => a * Swing(t))),
        ["spin"] = new(360, null, (Turn, (t, a) => a * t)),
        ["float"] = new(10, null, (Y, (t, a) => -a * Swing(t))),
        ["drift"] = new(20, null, (X, (t, a) => a * Swing(t))),
        ["pulse"] = Scaling(8, null, (t, a) => 1 + a / 100 * Swell(t)),
        ["flap"] = new(60, null, (ScaleX, (t, a) => 1 - a / 100 * Swell(t))),
        ["glow"] = new(50, null, (Alpha, (t, a) => 1 - a / 100 * Swell(t))),

        ["blink"] = new(90, 0.18f, (ScaleY, (t, a) => 1 - a / 100 * Swell(t))),
        ["shake"] = new(10, 0.5f, (X, (t, a) => a * Dying(t, 4))),
        ["wobble"] = new(10, 0.6f, (Turn, (t, a) => a * Dying(t, 2.5f))),
        ["squash"] = new(15, 0.45f, Squashing((t, a) => a / 100 * Dying(t, 1.5f))),
        ["hop"] = new(60, 0.7f, [(Y, (t, a) => -a * Arc(Stretch(t, 0.2f, 0.8f))), .. Squashing(HopSquash)]),
        ["drop-in"] = new(300, 0.7f,
        [
            (Y, (t, a) => -a * (1 - Ease.InQuad.Evaluate(Stretch(t, 0, 0.5f)))),
            (Alpha, (t, _) => Stretch(t, 0, 0.15f)),
            .. Squashing((t, _) => 0.2f * Dying(Stretch(t, 0.5f, 1), 1.5f)),
        ]),
        ["pop-in"] = Scaling(100, 0.4f, (t, a) => 1 - a / 100 * (1 - Ease.OutBack.Evaluate(t))),
        ["pop-out"] = Scaling(100, 0.3f, (t, a) => 1 - a / 100 * Ease.InBack.Evaluate(t)),
        ["fade-in"] = new(100, 0.3f, (Alpha, (t, a) => a / 100 * t)),
        ["fade-out"] = new(100, 0.3f, (Alpha, (t, a) => 1 - a / 100 * t)),
        ["show"] = new(100, 0, (Alpha, (t, a) => a / 100 * t)),
        ["hide"] = new(100, 0, (Alpha, (t, a) => 1 - a / 100 * t)),
    };

    static ReadyMotion Scaling(float amount, float? seconds, Func<float, float, float> shape) =>
        new(amount, seconds, (ScaleX, shape), (ScaleY, shape));

    /// <summary>What gets lower gets wider, so that it seems to keep its volume.</summary>
    static (BoneChannel, Func<float, float, float>)[] Squashing(Func<float, float, float> shape) =>
        [(ScaleX, (t, a) => 1 + 0.7f * shape(t, a)), (ScaleY, (t, a) => 1 - shape(t, a))];

    /// <summary>Crouches, stretches in the air and gives way on landing; a small hop does less of each.</summary>
    static float HopSquash(float t, float height) => Math.Min(0.16f, 0.04f + Math.Abs(height) / 900)
        * (Arc(Stretch(t, 0, 0.22f)) - 0.5f * Arc(Stretch(t, 0.2f, 0.55f)) + Arc(Stretch(t, 0.78f, 1)));

    /// <summary>0, 1, 0, -1, 0.</summary>
    static float Swing(float t) => MathF.Sin(t * MathF.Tau);

    /// <summary>0, 1, 0, with soft ends.</summary>
    static float Swell(float t) => (1 - MathF.Cos(t * MathF.Tau)) / 2;

    /// <summary>0, 1, 0, as a thrown ball.</summary>
    static float Arc(float t) => 4 * t * (1 - t);

    static float Dying(float t, float swings) => Swing(t * swings) * (1 - t);

    static float Stretch(float t, float from, float to) => Math.Clamp((t - from) / (to - from), 0, 1);
}
