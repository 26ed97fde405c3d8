namespace Nookery.ContentBuilder;

/// <summary>One sine of a note: its frequency as a multiple of the note's, its strength, and its share of the ringing time.</summary>
readonly record struct Overtone(double Ratio, double Strength, double Ring = 1);

/// <summary>The noise in a note: a mallet's thud, a player's breath, or all there is to a shaker.</summary>
readonly record struct Rustle(float Strength, double Hertz, double Seconds);

/// <summary>Something that plays notes, described by its overtones and how they come and go.</summary>
sealed record Instrument(params Overtone[] Overtones)
{
    /// <summary>The natural logarithm of 60 dB, the fall after which a note counts as gone.</summary>
    public const double Gone = 6.9;

    const double MiddleC = 261.63;
    const int BendEvery = 32;

    /// <summary>Seconds for which middle C rings; higher notes are shorter. Endless for what is blown or bowed.</summary>
    public double Ring { get; init; } = double.PositiveInfinity;
    public double Attack { get; init; } = 0.002;

    /// <summary>Seconds in which a note dies once it is let go.</summary>
    public double Release { get; init; } = 0.3;

    /// <summary>In semitones; it sets in gradually, as a player's does.</summary>
    public double Vibrato { get; init; }

    /// <summary>A second, softer set of overtones this many semitones sharp, which makes a note shimmer.</summary>
    public double Chorus { get; init; }
    public Rustle Rustle { get; init; }

    public static double Hertz(double note) => 440 * Math.Pow(2, (note - 69) / 12);

    /// <summary>How long a note rings beside middle C.</summary>
    public static double RingShare(double hertz) => Math.Pow(MiddleC / hertz, 0.4);

    public float[] Play(double hertz, double heldSeconds, int rate)
    {
        var ring = Ring * RingShare(hertz);
        var samples = new float[(int)(Math.Min(ring, heldSeconds + Release) * rate) + 1];

        foreach (var overtone in Overtones)
        {
            AddSine(samples, hertz * overtone.Ratio, overtone.Strength, ring * overtone.Ring, rate);
            if (Chorus > 0)
                AddSine(samples, hertz * overtone.Ratio * Math.Pow(2, Chorus / 12), overtone.Strength * 0.35, ring * overtone.Ring, rate);
        }

        if (Rustle.Strength > 0)
            AddRustle(samples, hertz, rate);

        var damping = Math.Exp(-Gone / (Release * rate));
        var left = 1.0;
        for (var i = 0; i < samples.Length; i++)
        {
            if (i > heldSeconds * rate)
                left *= damping;

            var rise = Math.Min(1, i / (Attack * rate));
            var end = Math.Min(1, (samples.Length - 1 - i) / (0.005 * rate));
            samples[i] *= (float)(rise * rise * (3 - 2 * rise) * left * end);
        }

        return samples;
    }

    /// <summary>A point that turns and shrinks a little with each sample, which is far cheaper than a sine for each.</summary>
    void AddSine(float[] samples, double hertz, double strength, double ringSeconds, int rate)
    {
        if (hertz > Math.Min(rate * 0.42, 14000))
            return;

        var shrink = Math.Exp(-Gone / (ringSeconds * rate));
        var count = (int)Math.Min(samples.Length, ringSeconds * 1.4 * rate);
        var point = new Complex(strength / Math.Sqrt(1 + Math.Pow(hertz / 5000, 2)), 0);
        var turn = Complex.FromPolarCoordinates(shrink, Math.Tau * hertz / rate);

        for (var i = 0; i < count; i++)
        {
            if (Vibrato > 0 && i % BendEvery == 0)
            {
                var time = (double)i / rate;
                var bend = Vibrato * Math.Min(1, time / 0.7) * Math.Sin(Math.Tau * 4.8 * time);
                turn = Complex.FromPolarCoordinates(shrink, Math.Tau * hertz * Math.Pow(2, bend / 12) / rate);
            }

            samples[i] += (float)point.Imaginary;
            point *= turn;
        }
    }

    void AddRustle(float[] samples, double hertz, int rate)
    {
        var hiss = new Hiss(FormattableString.Invariant($"{hertz:F1}"));
        var band = new Sieve(Passband.Band, Rustle.Hertz, rate, sharpness: 1.2);
        var soft = new Sieve(Passband.Low, Rustle.Hertz * 1.6, rate);
        var shrink = Math.Exp(-Gone / (Rustle.Seconds * rate));
        double strength = Rustle.Strength;

        for (var i = 0; i < samples.Length && strength > 1e-5; i++, strength *= shrink)
            samples[i] += (float)(soft.Pass(band.Pass(hiss.Next())) * strength);
    }
}
