/*
 * Plays a written phrase by laying every pitch of every stroke on one mono tape, at times counted
 * in steps of a fixed number of seconds.
 */
namespace Nookery.ContentBuilder;

/// <summary>A few notes on an instrument, written as in a tune.</summary>
sealed class NotesLayer : SoundLayer
{
    readonly Instrument instrument;
    readonly float stepSeconds;
    readonly Phrase phrase;

    public NotesLayer(SourceElement element) : base(element)
    {
        instrument = Notes.ReadInstrument(element);
        stepSeconds = element.Number("step", 0.1f, min: 0.005f, max: 4);
        phrase = new Phrase(element, stepsPerBar: null, key: null);

        if (phrase.Strokes.Any(stroke => stroke.Pitches.Any(pitch => pitch.Note == null)))
            element.Report("a recipe has no chords to pick from: expected notes like C5");
    }

    protected override float[] Play(double tuning, Hiss hiss)
    {
        var tape = new Tape(Rate, channelCount: 1);
        foreach (var stroke in phrase.Strokes)
        {
            foreach (var pitch in stroke.Pitches)
            {
                // Tuning moves the pitch and leaves the timing alone: with a step of 0.1, a stroke
                // at step 4 lasting 2 steps starts at 0.4 s and is given 0.2 s.
                var samples = instrument.Play(Instrument.Hertz(pitch.Note!.Value) * tuning, stroke.Steps * stepSeconds, Rate);
                tape.Add(samples, stroke.Start * stepSeconds, gain: 1);
            }
        }

        return tape.Mono;
    }
}
