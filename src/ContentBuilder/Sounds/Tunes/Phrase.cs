/*
 * Turns the text of an element into strokes placed on a grid of steps. The constructor walks the
 * bars, Read advances Steps word by word, and ReadPitch yields either a fixed note or a mark that
 * waits for a chord. Mistakes are reported and reading goes on, so one pass can find several.
 */
using System.Globalization;

namespace Nookery.ContentBuilder;

/// <summary>A written note, or else the mark that picks one from the chord of the moment.</summary>
readonly record struct PhrasePitch(int? Note, char Pick);

/// <summary>Notes that begin together, so many steps into their phrase.</summary>
sealed record PhraseStroke(int Start, int Steps, PhrasePitch[] Pitches);

/// <summary>A melody or a figure of accompaniment: "C5:2 . E5+G5 | r:3 1+2+3".</summary>
sealed class Phrase
{
    /// <summary>
    /// A null stepsPerBar leaves the bar lengths unchecked, and a null key lets every readable note
    /// pass.
    /// </summary>
    public Phrase(SourceElement element, int? stepsPerBar, TuneKey? key)
    {
        foreach (var bar in Bars.Of(element))
        {
            var start = Steps;
            foreach (var word in bar.Words)
                Read(word, bar, key);

            if (stepsPerBar is { } wanted && Steps - start != wanted)
            {
                bar.Report($"the bar \"{string.Join(' ', bar.Words)}\" has {Steps - start} steps: expected {wanted}");
                // Puts the next bar back on the grid, so that one wrong bar does not shift those
                // after it.
                Steps = start + wanted;
            }
        }

        if (Strokes.Count == 0)
            element.Report($"<{element.Name}> is empty: expected notes like \"C5 E5 G5:2\"");
    }

    public List<PhraseStroke> Strokes { get; } = [];

    public int Steps { get; private set; }

    void Read(string word, Bar bar, TuneKey? key)
    {
        var halves = word.Split(':', 2);
        var steps = 1;
        if (halves.Length == 2 && !(int.TryParse(halves[1], CultureInfo.InvariantCulture, out steps) && steps is >= 1 and <= 64))
            bar.Report($"\"{word}\": expected a length from 1 to 64 steps after the colon");

        // A rest adds no stroke but still moves Steps on, so a phrase of rests alone counts as
        // empty.
        if (halves[0] != ".")
            Strokes.Add(new PhraseStroke(Steps, steps, [.. halves[0].Split('+').Select(name => ReadPitch(name, bar, key))]));

        Steps += steps;
    }

    static PhrasePitch ReadPitch(string name, Bar bar, TuneKey? key)
    {
        if (name is [var mark] && (mark == Voice.Beat || Chord.Picks.Contains(mark)))
            return new PhrasePitch(null, mark);

        var note = Notes.Parse(name.TrimEnd('!'));
        if (note == null)
            bar.Report($"\"{name}\": expected a note like C4 or F#5, a rest \".\" or one of {Chord.Picks}{Voice.Beat}");
        else if (key is { } scale && !name.EndsWith('!') && !scale.Holds(note.Value))
            bar.Report(scale.Complaint(name));

        // An unreadable note becomes 0, not null, which would pass for a mark; it has been
        // reported by then.
        return new PhrasePitch(note ?? 0, default);
    }
}
