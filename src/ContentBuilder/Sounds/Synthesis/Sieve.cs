namespace Nookery.ContentBuilder;

/// <summary>Which frequencies a <see cref="Sieve"/> lets through.</summary>
enum Passband
{
    Band,
    Low,
    High,
}

/// <summary>A two-pole state-variable filter, which stays stable while its frequency sweeps.</summary>
sealed class Sieve
{
    /// <summary>The sharpness at which a filter has no peak at its edge.</summary>
    public const double Flat = 0.707;

    readonly Passband passband;
    readonly double damping;
    readonly int rate;
    double slope, scale, bandMemory, lowMemory;

    public Sieve(Passband passband, double hertz, int rate, double sharpness = Flat)
    {
        this.passband = passband;
        this.rate = rate;
        damping = 1 / sharpness;
        Tune(hertz);
    }

    public void Tune(double hertz)
    {
        slope = Math.Tan(Math.PI * Math.Min(hertz / rate, 0.47));
        scale = 1 / (1 + slope * (slope + damping));
    }

    public float Pass(float sample)
    {
        // The tiny offset keeps silence from sinking into numbers so small that the processor slows down on them.
        var high = (sample + 1e-18 - (slope + damping) * bandMemory - lowMemory) * scale;
        var band = slope * high + bandMemory;
        var low = slope * band + lowMemory;
        bandMemory = slope * high + band;
        lowMemory = slope * band + low;

        return (float)(passband == Passband.Low ? low : passband == Passband.High ? high : band * damping);
    }
}
