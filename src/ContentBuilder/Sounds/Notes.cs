namespace Nookery.ContentBuilder;

/// <summary>Reads the names of notes and instruments. A note is a number of semitones; 60 is middle C, "C4".</summary>
static class Notes
{
    /// <summary>The place in the octave of "C", "F#" or "Bb".</summary>
    public static int? ParseLetter(string text) =>
        text is [>= 'A' and <= 'G', ..] && text[1..] is "" or "#" or "b"
            ? "C D EF G A B".IndexOf(text[0]) + (text.Length == 1 ? 0 : text[1] == '#' ? 1 : -1)
            : null;

    public static int? Parse(string text) =>
        text is [.., >= '1' and <= '8' and var octave] ? ParseLetter(text[..^1]) + 12 * (octave - '0' + 1) : null;

    /// <summary>The lowest note from <paramref name="lowest"/> up that has this place in the octave.</summary>
    public static int From(int lowest, int letter) => lowest + Letter(letter - lowest);

    public static int Letter(int note) => (note % 12 + 12) % 12;

    public static Instrument ReadInstrument(SourceElement element)
    {
        var name = element.Text("instrument");
        if (Orchestra.Instruments.TryGetValue(name, out var instrument))
            return instrument;

        if (element.Has("instrument"))
            element.Report($"instrument=\"{name}\": expected one of {string.Join(", ", Orchestra.Instruments.Keys)}");

        return new Instrument();
    }
}
