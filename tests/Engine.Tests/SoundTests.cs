/*
 * Plays a generated sine through SoundSource and checks both what the engine says of it
 * (IsPlaying, Audio.Played) and the samples a Mixer gives out. The constructor starts a GameHost,
 * and the tests then work through engine-wide state such as Time.Scale, Audio.Output and the error
 * log. Source makes a source that holds the hum, while Listen steps the game and reads one frame
 * of samples in turn. Tests that need no samples move time on with host.Run alone.
 */
namespace Nookery.Engine.Tests;

public sealed class SoundTests : IDisposable
{
    /// <summary>
    /// The division comes first, so a frame's buffer holds a whole number of samples for each
    /// channel.
    /// </summary>
    const int SamplesPerFrame = Mixer.Rate / 60 * Mixer.Channels;

    /// <summary>The largest step between two samples of the hum at full volume, with a little to spare.</summary>
    const float Smooth = 0.012f;

    readonly MemoryContent content = new();
    readonly GameHost host;
    readonly Sound hum = new(Hum(seconds: 1));

    public SoundTests() => host = new GameHost(new() { Content = content });

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData(1, 1, false)]
    [InlineData(1, 1, true)]
    [InlineData(2, 0.5f, false)]
    [InlineData(0.5f, 2, true)]
    public void A_sound_lasts_its_length_in_real_time_with_or_without_a_device(float pitch, float seconds, bool hasDevice)
    {
        Audio.Output = hasDevice ? new Mixer() : null;
        // Game time stands still, so a sound that ends here must be counting real time. The length
        // is that of the hum divided by the pitch: one second at pitch 2 lasts 0.5, and the checks
        // fall 0.05 before and after that.
        Time.Scale = 0;
        var source = Source();
        source.pitch = pitch;
        source.Play();

        host.Run(seconds - 0.05f);
        Assert.True(source.IsPlaying);
        host.Run(0.1f);
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void A_paused_sound_goes_on_where_it_was()
    {
        var source = Source();
        source.Play();
        Listen(0.5f);

        source.Pause();
        Assert.False(source.IsPlaying);
        // These three frames let the sound die away before silence is demanded. The two seconds
        // after them outlast the half second left of the hum, so a pause that merely muted it
        // would leave nothing to resume.
        Listen(0.05f);
        Assert.Equal(0, Listen(2).Max());

        source.Resume();
        Assert.Equal(0.5f, Listen(0.4f).Max(), 0.01f);
        Assert.True(source.IsPlaying);
        // Heard so far are 0.5 and 0.4 seconds, and 0.2 more pass the end of the one-second hum.
        Listen(0.2f);
        Assert.False(source.IsPlaying);
        Assert.Equal(0, Listen(0.1f).Max());
    }

    [Fact]
    public void One_shots_overlap_and_a_delayed_one_begins_when_it_is_due()
    {
        var source = Source();
        source.volume = 0.5f;
        source.PlayOnce(hum);
        source.PlayOnce(hum, volume: 0.5f);
        source.PlayOnce(hum, pitch: 2, delay: 0.5f);
        source.PlayOnce(null);

        // A shot's volume is multiplied by that of its source: 0.5 * 1 and 0.5 * 0.5. The delayed
        // shot is not listed until it begins, and the null one adds nothing.
        Assert.Equal([0.5f, 0.25f], Audio.Played.Select(played => played.Volume));
        // Both shots began together and so add up in phase: the hum peaks at 0.5, and 0.5 * (0.5 +
        // 0.25) = 0.375.
        Assert.Equal(0.375f, Listen(0.4f).Max(), 0.01f);
        Assert.Equal(2, Audio.Played.Count);

        host.Run(0.2f);
        Assert.Equal(2, Audio.Played[2].Pitch);
        Assert.Equal(0.5, Audio.Played[2].At, 0.04);
    }

    [Fact]
    public void A_source_sounds_only_while_its_object_is_on()
    {
        // The sound's file is its length in seconds as a float. It must be in the content before
        // the template names it.
        content.Add("hum.sound", BitConverter.GetBytes(1f));
        var tap = Template.Parse("""
            <object name="tap" active="false"><SoundSource sound="hum" loop="true" playsWhenEnabled="true" /></object>
            """).Spawn();
        var source = tap.Get<SoundSource>()!;

        source.Play();
        Assert.Empty(Audio.Played);

        tap.SetActive(true);
        // Three seconds outlast the one-second hum, so only the loop can keep it playing.
        host.Run(3);
        Assert.True(source.IsPlaying);

        source.PlayOnce(hum, delay: 0.5f);
        tap.Destroy();
        host.Run(1);
        Assert.False(source.IsPlaying);
        // The one entry is the loop's start. The shot was due after 0.5 seconds, but its object
        // was destroyed before that.
        Assert.Equal("hum", Assert.Single(Audio.Played).Name);
    }

    [Fact]
    public void Music_fades_in_and_out_and_the_loop_is_replaced()
    {
        var music = Source();
        (music.loop, music.volume, music.fadeSeconds) = (true, 0.5f, 1);
        music.Play();
        // Halfway through the fade the peak is still under half of the full 0.25, which is volume
        // 0.5 times the hum's own 0.5.
        Assert.InRange(Listen(0.5f).Max(), 0.02f, 0.12f);
        Assert.Equal(0.25f, Listen(2).Max(), 0.01f);

        music.Stop();
        // A stopped source counts as silent at once, though its fade can be heard for another
        // second.
        Assert.False(music.IsPlaying);
        Listen(0.5f);
        Assert.InRange(Listen(0.6f).Max(), 0.02f, 0.12f);
        Assert.Equal(0, Listen(0.1f).Max());

        var loop = Source();
        loop.loop = true;
        loop.Play();
        Listen(0.2f);
        loop.volume = 0.2f;
        loop.Play();
        // Leaves the first loop time to fade out. If it went on under the second, the two would
        // add up to more than 0.2 * 0.5 = 0.1.
        Listen(0.1f);
        Assert.Equal(0.1f, Listen(2).Max(), 0.01f);
    }

    [Fact]
    public void No_order_makes_a_click()
    {
        var source = Source();
        source.loop = true;
        Action[] orders =
        [
            source.Play, source.Pause, source.Resume, () => source.volume = 0, () => source.volume = float.NaN, () => source.volume = 1,
            source.Play, () => host.SetPaused(true), () => host.SetPaused(false), () => source.pitch = 0.7f, source.Stop,
        ];

        var heard = new List<float>();
        foreach (var order in orders)
        {
            order();
            // Rounds to 67 frames, which is longer than the hum, so the seam of the loop is heard
            // too. It is also about 122.8 cycles, so the Pause after the first Play does not fall
            // on a zero crossing, where a hard cut would go unnoticed.
            heard.AddRange(Listen(1.12f));
        }

        Assert.Equal(0.5f, heard.Max(), 0.01f);
        // Skipping one sample per channel compares neighbours of the same channel. A NaN sample
        // fails here as well, since it is not less than Smooth, whereas Max above passes over it.
        Assert.All(heard.Zip(heard.Skip(Mixer.Channels), (a, b) => MathF.Abs(a - b)), step => Assert.True(step < Smooth));
    }

    [Fact]
    public void Many_sounds_at_once_are_turned_down_rather_than_clipped()
    {
        // Played in the same frame, a hundred hums would add up to a peak of 50.
        for (var i = 0; i < 100; i++)
            Source().PlayOnce(hum);

        Assert.InRange(Listen(0.2f).Max(MathF.Abs), 0.9f, 1);

        // A clipped sine is nearly square, and its power near 1 rather than a half.
        Assert.InRange(Listen(0.5f).Average(sample => sample * sample), 0.3f, 0.6f);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(20)]
    public void Samples_are_read_only_when_heard_and_damaged_ones_are_logged_once(float seconds)
    {
        host.ExpectsErrors = true;
        content.Add("torn.sound", BitConverter.GetBytes(seconds)).Add("torn.samples", "not samples at all");
        var torn = Content.Load<Sound>("torn");

        var music = Source();
        music.loop = true;
        music.Play(torn);
        // Neither this run, in which Listen has not yet set up a device, nor the silent one below
        // may read the samples, so the damage stays unnoticed until the volume is back at 1.
        host.Run(0.1f);
        music.volume = 0;
        Listen(0.1f);
        Assert.Empty(Log.TakeErrors());

        music.volume = 1;
        Listen(0.1f);
        // A second source asks for the same damaged samples, and still only one error may be
        // logged.
        Source().PlayOnce(torn);
        Assert.Equal(0, Listen(0.1f).Max());
        Assert.Contains("\"torn\"", Assert.Single(Log.TakeErrors()));
        Assert.True(music.IsPlaying);
    }

    [Fact]
    public void Playing_makes_no_garbage()
    {
        var source = Source();
        source.loop = true;
        source.Play();
        // Eight seconds outlast the warm-up and the 120 measured frames, so the loop and the shot
        // are both being mixed all the while.
        source.PlayOnce(new(Hum(seconds: 8)));
        Listen(1);

        var buffer = new float[SamplesPerFrame];
        Assert.Equal(0, Garbage.Of(() =>
        {
            for (var frame = 0; frame < 120; frame++)
            {
                host.Step();
                Audio.Output!.Read(buffer);
            }
        }));
    }

    /// <summary>
    /// An amplitude of 16384 is half of the 16-bit range, hence the peaks of 0.5 in the tests. At
    /// 110 Hz a whole second holds whole cycles, so the end meets the start without a step when
    /// looped.
    /// </summary>
    static Waveform Hum(int seconds) =>
        new(22050, 1, [.. Enumerable.Range(0, 22050 * seconds).Select(i => (short)(16384 * Math.Sin(Math.Tau * 110 * i / 22050)))]);

    SoundSource Source()
    {
        var source = new SceneObject("source").Add<SoundSource>();
        source.sound = hum;
        return source;
    }

    /// <summary>Steps the game as a window with a sound device does, and returns what the device got.</summary>
    float[] Listen(float seconds)
    {
        // Keeps a device that a test has already chosen. The length is rounded to whole frames of
        // a sixtieth of a second, so 0.05 seconds are 3 frames.
        Audio.Output ??= new Mixer();
        var heard = new float[(int)MathF.Round(seconds * 60) * SamplesPerFrame];
        for (var start = 0; start < heard.Length; start += SamplesPerFrame)
        {
            host.Step();
            Audio.Output.Read(heard.AsSpan(start, SamplesPerFrame));
        }

        return heard;
    }
}
