namespace Nookery.ContentBuilder;

/// <summary>Measures and converts how loud samples are, in decibels below the fullest signal.</summary>
static class Levels
{
    public static float Gain(float decibels) => MathF.Pow(10, decibels / 20);

    public static float Peak(float[] samples)
    {
        var peak = 0f;
        foreach (var sample in samples)
            peak = MathF.Max(peak, MathF.Abs(sample));

        return peak;
    }

    public static void Scale(float[] samples, float gain)
    {
        for (var i = 0; i < samples.Length; i++)
            samples[i] *= gain;
    }

    /// <summary>The loudest tenth of a second: what the ear takes from a short effect.</summary>
    public static float Loudest(int rate, params float[][] channels) => Decibels(Powers(rate, 0.1, channels).Max());

    /// <summary>The mean over a long sound, its rests left out.</summary>
    public static float Lasting(int rate, params float[][] channels)
    {
        var powers = Powers(rate, 0.4, channels);
        var rest = powers.Average() / 10;
        return Decibels(powers.Where(power => power >= rest).Average());
    }

    static float Decibels(double power) => (float)(10 * Math.Log10(power + 1e-20));

    /// <summary>The power of overlapping windows, weighted as the ear does: less for the deepest, more for the treble.</summary>
    static double[] Powers(int rate, double windowSeconds, float[][] channels)
    {
        const int Overlap = 4;
        var hop = (int)(rate * windowSeconds / Overlap);
        var slices = new double[channels[0].Length / hop + 1];

        foreach (var channel in channels)
        {
            var body = new Sieve(Passband.High, 60, rate, sharpness: 0.5);
            var treble = new Sieve(Passband.High, 1500, rate);
            for (var i = 0; i < channel.Length; i++)
            {
                double all = body.Pass(channel[i]), bright = treble.Pass(channel[i]);
                slices[i / hop] += all * all + 1.5 * bright * bright;
            }
        }

        return [.. slices.Select((_, first) => slices.Skip(first).Take(Overlap).Sum() / (hop * Overlap * channels.Length))];
    }
}
