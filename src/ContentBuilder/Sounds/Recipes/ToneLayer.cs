/*
 * Builds a tone sample by sample: summed harmonics, optionally shaped by two filters that follow
 * the mouth's pitch, then scaled by the envelope.
 */
namespace Nookery.ContentBuilder;

/// <summary>A pitch that may glide: a pop, a whistle, a bubble, or with a mouth a small voice.</summary>
sealed class ToneLayer(SourceElement element) : SoundLayer(element)
{
    readonly Glide pitch = Glide.ReadPitch(element, "pitch");
    readonly Glide mouth = Glide.ReadPitch(element, "mouth", isRequired: false);
    readonly float length = element.Number("length", min: 0.005f, max: 30);
    readonly int harmonics = element.Whole("harmonics", 1, min: 1, max: 40);
    readonly Wobble vibrato = Wobble.Read(element, "vibrato", maxDepth: 12);
    readonly Envelope envelope = new(element);

    protected override float[] Play(double tuning, Hiss hiss)
    {
        var samples = new float[(int)(length * Rate)];
        var throat = new Sieve(Passband.Band, 1000, Rate, sharpness: 3);
        var lips = new Sieve(Passband.Band, 2000, Rate, sharpness: 5);
        var phase = 0.0;

        for (var i = 0; i < samples.Length; i++)
        {
            var time = (double)i / Rate;
            var hertz = pitch.At(time / length) * tuning * Factor(vibrato.At(time));
            var sample = 0f;
            // Harmonics stop below 0.45 of the rate, 19845 Hz, because those above half the rate
            // would fold back as false tones: at 5000 Hz at most three sound.
            for (var harmonic = 1; harmonic <= harmonics && harmonic * hertz < Rate * 0.45; harmonic++)
                sample += (float)Math.Sin(phase * harmonic) / harmonic;

            if (!mouth.IsEmpty)
            {
                throat.Tune(mouth.At(time / length) * tuning);
                lips.Tune(mouth.At(time / length) * tuning * 2.1);
                // Both filters get the unfiltered sum, side by side, since the assignment comes
                // last.
                sample = throat.Pass(sample) + 0.7f * lips.Pass(sample);
            }

            samples[i] = sample * (float)envelope.At(time, length);
            // Adding up the phase keeps the wave unbroken while the pitch moves; computing it from
            // time and the current hertz would make it jump.
            phase += Math.Tau * hertz / Rate;
        }

        return samples;
    }
}
