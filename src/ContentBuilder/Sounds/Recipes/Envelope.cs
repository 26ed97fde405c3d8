namespace Nookery.ContentBuilder;

/// <summary>How a tone or a noise comes and goes: struck and dying away, or along a drawn shape.</summary>
sealed class Envelope(SourceElement element)
{
    const double Edge = 0.003;

    readonly Glide shape = new(Glide.ReadList(element, "shape", 0, 1));
    readonly float attack = element.Number("attack", 0.003f, min: 0.0005f, max: 10);
    readonly Wobble tremolo = Wobble.Read(element, "tremolo", maxDepth: 1);

    public double At(double time, double length)
    {
        var level = shape.IsEmpty ? Math.Exp(-Instrument.Gone * Math.Max(0, time - attack) / length) : shape.At(time / length);
        return level * Tremolo(time) * Math.Min(1, time / attack) * Math.Min(1, (length - time) / Edge);
    }

    /// <summary>For what runs all through a loop: it has no beginning and no end.</summary>
    public double Round(double time, double loopSeconds) => (shape.IsEmpty ? 1 : shape.At(time / loopSeconds % 1)) * Tremolo(time);

    double Tremolo(double time) => 1 - tremolo.Depth / 2 + tremolo.At(time) / 2;
}

/// <summary>A steady swing: so many times a second, so far each way.</summary>
readonly record struct Wobble(float Hertz, float Depth)
{
    public static Wobble Read(SourceElement element, string name, int maxDepth) =>
        element.Value<Wobble>(name, default(Wobble), $"swings in a second and a depth from 0 to {maxDepth}",
            text => SourceElement.ParseNumbers(text) is [> 0 and var hertz, >= 0 and var depth] && depth <= maxDepth
                ? new(hertz, depth)
                : null);

    public double At(double time) => Depth == 0 ? 0 : Depth * Math.Sin(Math.Tau * Hertz * time);
}
