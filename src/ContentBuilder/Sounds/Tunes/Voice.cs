namespace Nookery.ContentBuilder;

/// <summary>One player of a tune.</summary>
sealed class Voice(SourceElement element)
{
    /// <summary>The mark of a drum's stroke: the voice's lowest note, whatever the chord.</summary>
    public const char Beat = 'x';

    readonly int lowest = element.Value<int>("lowest", 60, "a note like C3", Notes.Parse);
    readonly int octave = element.Whole("octave", 0, min: -3, max: 3);

    public Instrument Instrument { get; } = Notes.ReadInstrument(element);

    /// <summary>In decibels, as heard while it plays: voices with the same volume are equally loud, whatever their instruments.</summary>
    public float Volume { get; } = element.Number("volume", 0, min: -40, max: 6);

    public float Pan { get; } = element.Number("pan", 0, min: -1, max: 1);

    /// <summary>Seconds between the notes of a chord.</summary>
    public float Strum { get; } = element.Number("strum", 0.006f, min: 0, max: 0.2f);

    public int Note(PhrasePitch pitch, Chord chord) =>
        pitch.Note + 12 * octave ?? (pitch.Pick == Beat ? lowest : chord.Pick(pitch.Pick, lowest));
}
