/*
 * Reads a tune from its element and renders it as one stereo loop. The constructor reads the named
 * voices, chords and phrases first, since ReadSection looks them up to lay out entries on a common
 * count of steps. Record then has Perform play each voice's entries onto a mono tape, sets that
 * part's volume and pan on a stereo tape, and finishes it as a loop. Mistakes are only reported
 * during reading, and SoundImporter stops before Record if there are any, so the playing code
 * relies on entries that fit their sections.
 */
namespace Nookery.ContentBuilder;

/// <summary>A loop of music: sections in a row, each with its chords and a phrase for every voice that plays in it.</summary>
sealed class Tune : IRecording
{
    /// <summary>Half the rate of effects: these instruments have nothing above 9 kHz, and music is most of the content's bytes.</summary>
    const int Rate = 22050;
    const double RoomSeconds = 2.2;

    readonly List<Entry> entries = [];
    readonly double stepSeconds;
    readonly int stepsPerBeat;
    readonly int stepsPerBar;
    readonly float swing;
    readonly float room;
    readonly float loudness;
    /// <summary>
    /// Where the next section starts while reading; afterwards the length of the whole tune, which
    /// sets the loop's.
    /// </summary>
    int steps;

    public Tune(SourceElement root)
    {
        stepsPerBeat = root.Whole("beat", 2, min: 1, max: 6);
        // At tempo 120 with 2 steps to a beat, a step lasts 60 / 120 / 2 = 0.25 seconds.
        stepSeconds = 60.0 / root.Number("tempo", min: 30, max: 240) / stepsPerBeat;
        stepsPerBar = root.Whole("bar", 8, min: 2, max: 32);
        swing = root.Number("swing", 0, min: 0, max: 0.5f);
        room = root.Number("room", 0.35f, min: 0, max: 1);
        loudness = root.Number("loudness", -22, min: -50, max: -6);

        var key = TuneKey.Read(root);
        var voices = Named(root, "voice", element => new Voice(element));
        var progressions = Named(root, "chords", element => new Progression(element, key));
        var phrases = Named(root, "phrase", element => new Phrase(element, stepsPerBar, key));

        foreach (var section in root.Children("section"))
            ReadSection(section, voices, progressions, phrases);

        if (root.Children("section").Count == 0)
            root.Report("<tune> is empty: expected a <section>");
    }

    public IEnumerable<(string Key, Waveform Wave)> Record(string key)
    {
        var tape = new Tape(Rate, channelCount: 2);
        // The voices draw from this one sequence in turn, so a change to one voice's notes also
        // alters the timing and loudness of those played after it.
        var hiss = new Hiss(key);
        foreach (var part in entries.GroupBy(entry => entry.Voice))
        {
            var samples = Perform(part.Key, part, hiss);
            // Measuring the finished part first makes Volume hold whatever the instrument's own
            // strength. The part starts at 0 because its notes already stand at their times in the
            // tune.
            tape.Add(samples, 0, Levels.Gain(part.Key.Volume - Levels.Lasting(Rate, samples)), part.Key.Pan);
        }

        return [(key, tape.Finish(loudness, room, RoomSeconds, steps * stepSeconds))];
    }

    static Dictionary<string, T> Named<T>(SourceElement root, string kind, Func<SourceElement, T> read)
    {
        var found = new Dictionary<string, T>();
        foreach (var element in root.Children(kind))
        {
            // The element is read even if its name is taken, so its own mistakes are still
            // reported; the first of that name is kept.
            if (!found.TryAdd(element.Text("name"), read(element)))
                element.Report($"a <{kind}> is already named \"{element.Text("name")}\": expected a new name");
        }

        return found;
    }

    static T? Find<T>(SourceElement section, string attribute, Dictionary<string, T> among) where T : class
    {
        var name = section.Text(attribute);
        if (!among.TryGetValue(name, out var found) && section.Has(attribute))
            section.Report($"{attribute}=\"{name}\": expected one of {string.Join(", ", among.Keys)}");

        return found;
    }

    void ReadSection(
        SourceElement section,
        Dictionary<string, Voice> voices,
        Dictionary<string, Progression> progressions,
        Dictionary<string, Phrase> phrases)
    {
        var chords = Find(section, "chords", progressions);
        var length = (chords?.BarCount ?? 0) * stepsPerBar;

        foreach (var (name, voice) in voices)
        {
            // A voice that the section does not mention rests there. An empty phrase has 0 steps
            // and must not reach the remainder below.
            if (!section.Has(name) || Find(section, name, phrases) is not { Steps: > 0 } phrase || chords == null)
                continue;

            // With 8 steps to a bar, a phrase of 2 bars fills 4 bars of chords twice, as 32 % 16 =
            // 0; one of 3 bars leaves 8 steps over and is reported.
            if (length % phrase.Steps == 0)
                entries.Add(new Entry(voice, phrase, chords, steps, length));
            else
                section.Report($"{name} plays {phrase.Steps / stepsPerBar} bars: expected a count that fills {chords.BarCount}");
        }

        steps += length;
    }

    float[] Perform(Voice voice, IEnumerable<Entry> part, Hiss hiss)
    {
        var tape = new Tape(Rate, channelCount: 1);
        // Voice, rate and step length are fixed here, so note and steps settle the samples;
        // Tape.Add only reads them, so repeats can share one array.
        var played = new Dictionary<(int Note, int Steps), float[]>();

        foreach (var entry in part)
        {
            for (var pass = 0; pass < entry.Length; pass += entry.Phrase.Steps)
            {
                foreach (var stroke in entry.Phrase.Strokes)
                {
                    var step = pass + stroke.Start;
                    // Looked up on every pass, so a repeated mark follows the chords; a held note
                    // keeps the chord it began on.
                    var chord = entry.Chords.At(step, stepsPerBar);

                    // A player leans on the beat, swells towards the middle of a section and is never quite on time.
                    var accent = step % stepsPerBar == 0 ? 0 : step % stepsPerBeat == 0 ? -1.2f : -2.5f;
                    var swell = 1.5f * MathF.Sin(MathF.PI * step / entry.Length);
                    // Swing delays odd steps only: at 0.5, step 3 falls at 3.5. The random part
                    // adds up to 12 ms and never makes a note early.
                    var time = (entry.Start + step + step % 2 * swing) * stepSeconds + 0.012 * hiss.NextShare();

                    foreach (var pitch in stroke.Pitches)
                    {
                        var note = voice.Note(pitch, chord);
                        if (!played.TryGetValue((note, stroke.Steps), out var samples))
                            samples = played[(note, stroke.Steps)] = voice.Instrument.Play(Instrument.Hertz(note), Held(stroke), Rate);

                        tape.Add(samples, time, Levels.Gain(accent + swell + hiss.Next()));
                        time += voice.Strum;
                    }
                }
            }
        }

        return tape.Mono;
    }

    /// <summary>A note is let go just before the next, or two of one pitch would run into each other.</summary>
    double Held(PhraseStroke stroke) => stroke.Steps * stepSeconds - 0.04;

    /// <summary>A voice playing a phrase over and over through one section; the numbers count steps.</summary>
    sealed record Entry(Voice Voice, Phrase Phrase, Progression Chords, int Start, int Length);
}
