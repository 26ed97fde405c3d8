namespace Nookery.ContentBuilder;

/// <summary>Filtered noise: a swish, a rustle, or, without a length in a loop, a bed of water or wind that never ends.</summary>
sealed class NoiseLayer(SourceElement element, double? loopSeconds) : SoundLayer(element)
{
    const double SeamSeconds = 0.25;
    const int RetuneEvery = 16;

    readonly Glide pitch = Glide.ReadPitch(element, "pitch");
    readonly Passband passband = element.Choice<Passband>("pass", Passband.Band);
    readonly float sharpness = element.Number("sharpness", (float)Sieve.Flat, min: 0.2f, max: 60);
    readonly double? length = loopSeconds == null || element.Has("length") ? element.Number("length", min: 0.002f, max: 30) : null;
    readonly Envelope envelope = new(element);

    protected override float[] Play(double tuning, Hiss hiss)
    {
        var span = length ?? loopSeconds!.Value;
        var samples = new float[(int)((length ?? span + SeamSeconds) * Rate)];

        // One filter alone lets through enough treble to sound like an untuned radio.
        var first = new Sieve(passband, 1000, Rate, sharpness);
        var second = new Sieve(passband, 1000, Rate);

        for (var i = 0; i < samples.Length; i++)
        {
            var time = (double)i / Rate;
            if (i % RetuneEvery == 0)
            {
                var hertz = pitch.At(time / span % 1) * tuning;
                first.Tune(hertz);
                second.Tune(hertz);
            }

            var level = length == null ? envelope.Round(time, span) * Seam(time, span) : envelope.At(time, span);
            samples[i] = second.Pass(first.Pass(hiss.Next())) * (float)level;
        }

        return samples;
    }

    /// <summary>A bed runs a little past the loop's end and fades there into its own beginning, at an even power.</summary>
    static double Seam(double time, double loopSeconds) =>
        Math.Sin(Math.PI / 2 * Math.Min(1, Math.Min(time, loopSeconds + SeamSeconds - time) / SeamSeconds));
}
