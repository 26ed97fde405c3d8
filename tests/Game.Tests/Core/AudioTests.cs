namespace Nookery.Game.Tests;

public sealed class AudioTests : IDisposable
{
    readonly GameHost host = new(new() { Assemblies = [typeof(AudioManager).Assembly], Content = new Bundles() });
    readonly AudioManager audio;

    public AudioTests() => audio = Content.Require<Template>("scenes/parts/audio").Spawn<AudioManager>();

    static IEnumerable<string> Heard => Audio.Played.Select(played => played.Name);

    public void Dispose() => host.Dispose();

    [Fact]
    public void The_sound_switch_counts_when_a_sound_is_asked_for()
    {
        audio.PlayLoop("Countdown");
        audio.PlayOneShot("win", delay: 0.5f);
        audio.EnableSound(false);
        audio.PlayOneShot("Lose");
        host.Run(0.4f);
        Assert.Equal(["Countdown"], Heard);

        host.Run(0.2f);
        Assert.Equal(["Countdown", "win"], Heard);
        Assert.True(audio.IsLooping("Countdown"));
    }

    [Fact]
    public void Music_runs_unheard_while_it_is_switched_off()
    {
        audio.EnableMusic(false);
        audio.PlayMusic("BG", 0.5f);
        Assert.Equal((true, 0), (audio.musicPlayer.IsPlaying, audio.musicPlayer.volume));

        audio.EnableMusic(true);
        Assert.Equal(1, audio.musicPlayer.volume);
    }

    [Fact]
    public void A_loop_that_is_stopped_during_its_delay_never_starts()
    {
        audio.PlayLoop("Countdown", delay: 0.5f);
        audio.StopLoop();
        host.Run(1);

        Assert.Empty(Heard);
    }

    [Fact]
    public void Items_sound_by_material_and_fall_back_to_the_plain_sound()
    {
        var items = ItemAudioManager.Instance;
        items.PlayItemSound(SoundType.Wood, 10);
        items.PlayItemSound(SoundType.Glass, "no such sound");
        items.PlayOtherSFX("WindMagic");

        Assert.Equal(["Wood_2", "Normal", "WindMagic"], Heard);
    }
}
