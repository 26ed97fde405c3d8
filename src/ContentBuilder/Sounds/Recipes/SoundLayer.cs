namespace Nookery.ContentBuilder;

/// <summary>One ingredient of a recipe, with when and how often it sounds.</summary>
abstract class SoundLayer(SourceElement element)
{
    protected const int Rate = Recipe.Rate;

    readonly float[] times = Glide.ReadList(element, "at", 0, 60) is { Length: > 0 } given ? given : [0];
    readonly float gain = Levels.Gain(element.Number("volume", 0, min: -60, max: 12));
    readonly int scatter = element.Whole("scatter", 1, min: 1, max: 2000);
    readonly float over = element.Number("over", 0, min: 0, max: 60);
    readonly float spread = element.Number("spread", 0, min: 0, max: 24);
    readonly float fade = element.Number("fade", 0, min: -60, max: 60);

    public static double Factor(double semitones) => Math.Pow(2, semitones / 12);

    /// <summary>Each sounding is brought to the same peak first, so that "volume" means the same for every kind of layer.</summary>
    public void AddTo(Tape tape, double tuning, Hiss hiss)
    {
        var count = times.Length * scatter;
        for (var i = 0; i < count; i++)
        {
            var samples = Play(tuning * Factor(spread * hiss.Next()), hiss);
            var time = times[i / scatter] + over * (i % scatter + hiss.NextShare()) / scatter;
            var decibels = -fade * i / Math.Max(1, count - 1) - (scatter > 1 ? 9 * hiss.NextShare() : 0);
            tape.Add(samples, time, gain * Levels.Gain(decibels) / MathF.Max(Levels.Peak(samples), 1e-6f));
        }
    }

    /// <summary>Sounds once, with every frequency multiplied by <paramref name="tuning"/>.</summary>
    protected abstract float[] Play(double tuning, Hiss hiss);
}
