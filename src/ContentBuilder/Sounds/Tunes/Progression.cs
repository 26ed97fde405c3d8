/*
 * Reads chords bar by bar, reporting those that are unreadable or outside the key, and then tells
 * which chord sounds at a step of the section.
 */
namespace Nookery.ContentBuilder;

/// <summary>The chords of a section; several in one bar share it evenly.</summary>
sealed class Progression
{
    readonly List<Chord[]> bars = [];

    public Progression(SourceElement element, TuneKey key)
    {
        // An unreadable chord is dropped but its bar still counts, which keeps BarCount right.
        foreach (var bar in Bars.Of(element))
            bars.Add([.. bar.Words.Select(word => Read(word, bar, key)).OfType<Chord>()]);

        if (bars.Count == 0)
            element.Report($"<{element.Name}> is empty: expected {Chord.Expected}");
    }

    public int BarCount => bars.Count;

    /// <summary>
    /// Multiplies before dividing: three chords in 8 steps get 3, 3 and 2 steps.
    /// </summary>
    public Chord At(int step, int stepsPerBar)
    {
        var bar = bars[step / stepsPerBar];
        return bar[step % stepsPerBar * bar.Length / stepsPerBar];
    }

    static Chord? Read(string word, Bar bar, TuneKey key)
    {
        var chord = Chord.Parse(word.TrimEnd('!'));
        if (chord == null)
            bar.Report($"\"{word}\": expected {Chord.Expected}");
        else if (!word.EndsWith('!') && !chord.Letters.All(key.Holds))
            bar.Report(key.Complaint(word));

        return chord;
    }
}
