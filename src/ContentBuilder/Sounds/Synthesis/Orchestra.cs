/*
 * Maps the names of instruments to the overtones, envelope and noise from which Instrument.Play
 * builds samples. The table makes no sound itself: Play is called on an entry for a pitch and a
 * length, and keeps its working state in locals, so one entry serves many notes. Struck and
 * plucked entries set Ring and fade by themselves, while held ones leave it infinite and sound
 * until they are let go. Wire works out ratios and ring shares from a bare list of strengths;
 * entries whose overtones are spaced or fade differently list them one by one.
 */
namespace Nookery.ContentBuilder;

/// <summary>The instruments that recipes and tunes can name.</summary>
static class Orchestra
{
    /// <summary>
    /// Play ends a note at the shorter of its ring and its held time plus Release, so a marimba's
    /// middle C stops after about 1.5 seconds however long it is held. An infinite Ring makes the
    /// decay factor exp(0) = 1, so the ring shares from Wire change nothing for a pad or a flute.
    /// Wire turns the piano's third strength, 0.22, into ratio 3 * (1 + 0.0003 * 4) = 3.0036 and
    /// ring share 3^-0.7, about 0.46. Shaker and brush have no overtones, so without a Rustle they
    /// would be silent.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, Instrument> Instruments = new Dictionary<string, Instrument>
    {
        // Strings, struck and plucked.
        ["piano"] = new([new(1, 0.7, 0.18), .. Wire([0.6, 0.5, 0.22, 0.13, 0.06, 0.035, 0.012, 0.008], stiffness: 0.0003)])
        {
            Ring = 6.5,
            Attack = 0.004,
            Release = 0.9,
            Chorus = 0.015,
            Rustle = new(0.25f, 500, 0.06),
        },
        ["guitar"] = new(Wire([1, 0.62, 0.38, 0.17, 0.04, 0.08, 0.07, 0.04, 0.02, 0.008], stiffness: 0.00005))
        {
            Ring = 3.2,
            Release = 1.6,
            Rustle = new(0.3f, 1600, 0.025),
        },
        ["harp"] = new(Wire([1, 0.36, 0.16, 0.05, 0.035, 0.015])) { Ring = 3.8, Attack = 0.003, Release = 4 },
        ["pizzicato"] = new(Wire([1, 0.6, 0.35, 0.2, 0.09, 0.05])) { Ring = 0.75, Attack = 0.004, Release = 0.8, Chorus = 0.06 },
        ["bass"] = new(Wire([1, 0.75, 0.55, 0.45, 0.35, 0.25, 0.15, 0.08, 0.04])) { Ring = 2.6, Attack = 0.009, Release = 0.35 },

        // Bars, tines and bells.
        ["keys"] = new(new(1, 1), new(2, 0.3, 0.55), new(3, 0.12, 0.3), new(4, 0.05, 0.2), new(7, 0.04, 0.05))
        {
            Ring = 5.5,
            Attack = 0.004,
            Release = 0.5,
            Chorus = 0.05,
        },
        ["marimba"] = new(new(1, 1), new(4, 0.3, 0.22), new(9.9, 0.07, 0.07)) { Ring = 1.5, Release = 2, Rustle = new(0.3f, 900, 0.02) },
        ["vibes"] = new(new(1, 1), new(4, 0.2, 0.3), new(10, 0.03, 0.08)) { Ring = 5.5, Release = 1.4, Chorus = 0.09 },
        ["kalimba"] = new(new(1, 1), new(2, 0.07, 0.5), new(3, 0.04, 0.3), new(6.1, 0.16, 0.06))
        {
            Ring = 2.8,
            Release = 3,
            Rustle = new(0.3f, 700, 0.03),
        },
        ["musicbox"] = new(new(1, 1), new(2, 0.12, 0.6), new(3, 0.05, 0.4), new(6.27, 0.14, 0.1)) { Ring = 4.2, Release = 3 },
        ["celesta"] = new(new(1, 1), new(2, 0.2, 0.4), new(4, 0.1, 0.2)) { Ring = 3.2, Release = 2, Rustle = new(0.15f, 1200, 0.02) },
        ["bell"] = new(new(1, 1), new(2.76, 0.28, 0.35), new(5.4, 0.12, 0.14)) { Ring = 2.6, Attack = 0.001, Release = 3, Chorus = 0.03 },

        // Held notes.
        ["pad"] = new(Wire([1, 0.4, 0.18, 0.08, 0.035])) { Attack = 0.7, Release = 1.8, Chorus = 0.07 },
        ["strings"] = new(Wire([1, 0.55, 0.36, 0.22, 0.14, 0.08, 0.04])) { Attack = 0.3, Release = 1.2, Vibrato = 0.07, Chorus = 0.08 },
        ["flute"] = new(Wire([1, 0.24, 0.09, 0.025])) { Attack = 0.07, Release = 0.4, Vibrato = 0.12, Rustle = new(0.12f, 1900, 1.6) },
        ["clarinet"] = new(Wire([1, 0.05, 0.4, 0.05, 0.15, 0.02, 0.04])) { Attack = 0.05, Vibrato = 0.04, Rustle = new(0.05f, 1500, 1) },
        ["accordion"] = new(Wire([1, 0.45, 0.42, 0.18, 0.15, 0.07, 0.04])) { Attack = 0.06, Chorus = 0.11 },

        // Percussion.
        ["drum"] = new(new(1, 1), new(1.6, 0.35, 0.5), new(2.3, 0.15, 0.3)) { Ring = 0.22, Attack = 0.003, Release = 1 },
        ["block"] = new(new(1, 1), new(2.4, 0.35, 0.5)) { Ring = 0.16, Attack = 0.001, Release = 1, Rustle = new(0.8f, 1800, 0.015) },
        ["shaker"] = new() { Ring = 0.2, Attack = 0.018, Release = 1, Rustle = new(1, 5200, 0.14) },
        ["brush"] = new() { Ring = 0.45, Attack = 0.012, Release = 1, Rustle = new(1, 2800, 0.35) },
    };

    /// <summary>The harmonics of a string or a pipe: the higher ones die sooner, and a stiff string plays them a little sharp.</summary>
    static Overtone[] Wire(double[] strengths, double stiffness = 0) =>
        [.. strengths.Select((strength, i) => new Overtone((i + 1) * (1 + stiffness * i * i), strength, Math.Pow(i + 1, -0.7)))];
}
