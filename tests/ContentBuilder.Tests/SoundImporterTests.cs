/*
 * Checks that sound recipes and tunes in XML turn into the right samples, and that mistakes are
 * reported once and at the right line. Import writes the XML as it.xml and runs SoundImporter;
 * Record goes on to read the finished wave, while AssertRefused expects a single problem. Tune
 * builds a small tune around given chords and one phrase. Pitches are judged with Strength, which
 * measures how much of one frequency a wave holds.
 */
namespace Nookery.ContentBuilder.Tests;

public sealed class SoundImporterTests : IDisposable
{
    /// <summary>
    /// Four steps to a bar last 2 seconds at this tempo. The voice starts at C4, which decides
    /// where numbered chord notes begin.
    /// </summary>
    const string Band = "<tune key='C major' tempo='60' bar='4' room='0'><voice name='lead' instrument='vibes' lowest='C4' />";

    readonly ScratchContent content = new();

    public void Dispose() => content.Dispose();

    [Theory]
    [InlineData("<sound>\n<tone length='1' /></sound>", 2, "needs \"pitch\"")]
    [InlineData("<sound>\n<tone pitch='H2' length='1' /></sound>", 2, "hertz from 20")]
    [InlineData("<sound>\n<noise pitch='900' /></sound>", 2, "needs \"length\"")]
    [InlineData("<sound>\n<knock pitch='900' at='-1' /></sound>", 2, "from 0 to 60")]
    [InlineData("<sound>\n<knock pitch='900' ring='1' /></sound>", 2, "no attribute \"ring\"")]
    [InlineData("<sound>\n<notes instrument='tuba'>C4</notes></sound>", 2, "marimba")]
    [InlineData("<sound>\n<notes instrument='harp'>1 2</notes></sound>", 2, "no chords")]
    [InlineData("<sound>\n<use sound='nowhere' /></sound>", 2, "key of a recipe")]
    [InlineData("<sound>\n<use sound='it' /></sound>", 2, "contain itself")]
    [InlineData("<sound>\n<tone pitch='A4' length='1' shape='0' /></sound>", 1, "silent")]
    [InlineData("<sound />", 1, "empty")]
    public void A_wrong_recipe_is_reported_at_its_line(string xml, int line, string complaint) => AssertRefused(xml, line, complaint);

    [Theory]
    [InlineData("C | G", "C4:4\nD4:3", "p", 4, "has 3 steps: expected 4")]
    [InlineData("C | G", "C4:4\nF#4:4", "p", 4, "\"F#4\" leaves C major")]
    [InlineData("C | G", "C4:3 Q", "p", 3, "expected a note")]
    [InlineData("C | D", "C4:4", "p", 2, "\"D\" leaves C major")]
    [InlineData("C | Gwhat", "C4:4", "p", 2, "expected a chord")]
    [InlineData("C | G | C", "C4:4 | D4:4", "p", 4, "fills 3")]
    [InlineData("C | G", "C4:4", "q", 4, "expected one of p")]
    public void A_wrong_tune_is_reported_at_its_line(string chords, string phrase, string played, int line, string complaint) =>
        AssertRefused(Tune(chords, phrase, played), line, complaint);

    /// <summary>
    /// The mark "!" lets Bb3 leave C major, which the test above refuses for F#4 without it. Over
    /// F, 1 is C4, the lowest note allowed, and 2 is the F4 above it. Over C/E, r plays the E after
    /// the stroke; over G, f plays D5, a fifth above G4.
    /// </summary>
    [Theory]
    [InlineData("C", "A4:4", 440)]
    [InlineData("C", "Bb3!:4", 233.08)]
    [InlineData("F", "1:4", 261.63)]
    [InlineData("F", "2:4", 349.23)]
    [InlineData("Dm7", "2:4", 349.23)]
    [InlineData("C/E", "r:4", 329.63)]
    [InlineData("G", "f:4", 587.33)]
    public void A_tune_plays_the_written_pitch_for_the_written_time(string chord, string phrase, double hertz)
    {
        var wave = Record(Tune(chord, phrase));

        Assert.Equal(2, wave.Seconds);
        // A factor of 1.06 is about a semitone, so a neighbouring note would fail here. The next
        // line rules out the right note in the wrong octave.
        Assert.True(Strength(wave, hertz) > 5 * Math.Max(Strength(wave, hertz * 1.06), Strength(wave, hertz / 1.06)));
        Assert.True(Strength(wave, hertz) > 5 * Math.Max(Strength(wave, hertz * 2), Strength(wave, hertz / 2)));
    }

    /// <summary>
    /// The bass note starts at 0.8 of a loop of one second, so its sound has to run on across the
    /// seam.
    /// </summary>
    [Theory]
    [InlineData("<sound loop='1' room='0.5'><notes instrument='bass' step='1' at='0.8'>A2</notes></sound>")]
    [InlineData("<sound loop='1'><noise pitch='200' pass='low' /></sound>")]
    public void A_loop_neither_clicks_nor_dips_at_its_seam(string xml)
    {
        var samples = Array.ConvertAll(Record(xml).Samples, sample => (double)sample);
        // Joins the end to the start as a player repeating the loop would, with the seam in the
        // middle.
        double[] seam = [.. samples[^2000..], .. samples[..2000]];

        Assert.Equal(44100, samples.Length);
        // A click is a jump, which shows as a bend far sharper than those within the sound itself.
        // The line below compares the first 2000 samples with the whole, so a loop that fades in
        // would fail.
        Assert.True(SharpestBend(seam) <= 1.5 * SharpestBend(samples));
        Assert.True(seam[2000..].Average(Math.Abs) > 0.5 * samples.Average(Math.Abs));

        // Takes the second difference, which is 0 on a straight line. The range leaves out both
        // ends, as each sample needs two neighbours.
        static double SharpestBend(double[] s) => Enumerable.Range(1, s.Length - 2).Max(i => Math.Abs(s[i - 1] - 2 * s[i] + s[i + 1]));
    }

    [Fact]
    public void Loudness_is_as_asked_whatever_the_layers_and_never_clips()
    {
        const string Layer = "<tone pitch='500' length='0.5' shape='1' />";
        var one = Record($"<sound room='0' loudness='-20'>{Layer}</sound>").Samples;
        var three = Record($"<sound room='0' loudness='-20'>{Layer}{Layer}{Layer}</sound>").Samples;
        var spike = Record("<sound loudness='-6'><noise pitch='3000' length='0.005' /></sound>").Samples;

        // -20 decibels is an average level of 0.1, and a sine peaks at the square root of 2 times
        // that, about 0.141. Three equal layers must come out no louder than one.
        Assert.Equal(0.1 * Math.Sqrt(2), one.Max() / 32768.0, 0.01);
        Assert.Equal(one.Max(), three.Max(), 2.0);
        // A burst this short has to stay below the full scale of 32768. The cast to int matters
        // because Math.Abs throws on the lowest short.
        Assert.InRange(spike.Max(sample => Math.Abs((int)sample)), 25000, 30000);
        Assert.Equal((0, 0), (one[0], one[^1]));
    }

    /// <summary>
    /// A variant of 12 is twelve semitones, so A4 at 440 hertz becomes 880. The noise in the base
    /// recipe makes the last check count: two runs must give the same bytes.
    /// </summary>
    [Fact]
    public void Variants_of_a_used_recipe_are_transposed_and_the_same_in_every_build()
    {
        content.Write("base.xml", "<sound><tone pitch='A4' length='0.5' /><noise pitch='900' length='0.1' /></sound>");
        var job = Import("<sound variants='0 12'><use sound='base' /></sound>");
        var high = Waveform.Read(job.Entries["it_2.samples"]);

        Assert.Equal(["it_1.sound", "it_1.samples", "it_2.sound", "it_2.samples"], job.Entries.Keys);
        Assert.Equal(high.Seconds, Sound.Read(job.Entries["it_2.sound"]).Length);
        Assert.True(Strength(high, 880) > 5 * Strength(high, 440));
        Assert.Contains("base.xml", job.Dependencies.Keys);
        Assert.Equal(job.Entries["it_1.samples"], content.Job("it.xml").Run(new SoundImporter()).Entries["it_1.samples"]);
    }

    static string Tune(string chords, string phrase, string played = "p") =>
        $"{Band}\n<chords name='c'>{chords}</chords>\n<phrase name='p'>{phrase}</phrase>\n<section chords='c' lead='{played}' /></tune>";

    /// <summary>
    /// Multiplies the first channel by a turning unit vector and sums. A tone at that frequency
    /// adds up, while others largely cancel out. The sum grows with the length of the wave, so
    /// compare only strengths from the same wave.
    /// </summary>
    static double Strength(Waveform wave, double hertz) => Enumerable.Range(0, wave.Frames)
        .Select(i => wave.Samples[i * wave.Channels] * Complex.FromPolarCoordinates(1, Math.Tau * hertz * i / wave.Rate))
        .Aggregate(Complex.Add).Magnitude;

    ImportJob Import(string xml) => content.Write("it.xml", xml).Job("it.xml").Run(new SoundImporter());

    Waveform Record(string xml)
    {
        var job = Import(xml);
        Assert.Empty(job.Problems);
        return Waveform.Read(job.Entries["it.samples"]);
    }

    /// <summary>
    /// Assert.Single makes sure that one mistake does not set off a string of further complaints.
    /// </summary>
    void AssertRefused(string xml, int line, string complaint)
    {
        var problem = Assert.Single(Import(xml).Problems);
        Assert.Contains(complaint, problem.Message);
        Assert.Equal(("it.xml", line), (problem.File, problem.Line));
    }
}
