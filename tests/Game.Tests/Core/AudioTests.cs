/*
 * Plays sounds through the audio part of the shipped content and checks them from two sides: the
 * names and pitches recorded in Audio.Played, and the volumes of the sound sources. The host is
 * made by a field initialiser, so it stands before the constructor spawns the part from its
 * content. Tests that use a delay run the host to let it pass, and disposing the host ends the
 * test.
 */
namespace Nookery.Game.Tests;

public sealed class AudioTests : IDisposable
{
    readonly GameHost host = new(new() { Assemblies = [typeof(AudioManager).Assembly], Content = new Bundles() });
    readonly AudioManager audio;

    public AudioTests() => audio = Content.Require<Template>("scenes/parts/audio").Spawn<AudioManager>();

    static IEnumerable<string> Heard => Audio.Played.Select(played => played.Name);

    public void Dispose() => host.Dispose();

    [Fact]
    public void The_sound_switch_hushes_what_plays_and_lets_nothing_new_begin()
    {
        SoundSource[] players = [audio.soundPlayer, audio.loopSoundPlayer, ItemAudioManager.Instance.otherSound];
        audio.PlayLoop("Countdown", volume: 0.5f);
        audio.PlayOneShot("win", delay: 0.5f);
        audio.EnableSound(false);
        audio.PlayOneShot("Lose");
        // 0.6 s leads past the 0.5 s delay. "win" was asked for before the switch went off and is
        // still recorded, while "Lose" came after it and is dropped.
        host.Run(0.6f);
        Assert.Equal(["Countdown", "win"], Heard);
        Assert.All(players, player => Assert.Equal(0, player.volume));

        audio.EnableSound(true);
        Assert.True(audio.IsLooping("Countdown"));
        // The middle value belongs to loopSoundPlayer, which gets back the 0.5 given to PlayLoop
        // and not full volume.
        Assert.Equal([1, 0.5f, 1], players.Select(player => player.volume));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Music_runs_unheard_while_it_is_switched_off_and_comes_back_as_loud_as_it_was(bool beganBefore)
    {
        // With false the music is asked for while it is already off, so its 0.5 must be remembered
        // without having been heard.
        audio.EnableMusic(beganBefore);
        audio.PlayMusic("BG", 0.5f);
        audio.EnableMusic(false);
        Assert.Equal((true, 0), (audio.musicPlayer.IsPlaying, audio.musicPlayer.volume));

        audio.EnableMusic(true);
        Assert.Equal(0.5f, audio.musicPlayer.volume);
    }

    [Fact]
    public void Things_taken_in_hand_sound_a_little_different_each_time()
    {
        for (var i = 0; i < 10; i++)
            audio.PlayPick();

        Assert.Equal(10, Audio.Played.Select(played => played.Pitch).Distinct().Count());
        Assert.All(Audio.Played, played => Assert.InRange(played.Pitch, 0.97f, 1.03f));
    }

    [Fact]
    public void A_loop_that_is_stopped_during_its_delay_never_starts()
    {
        audio.PlayLoop("Countdown", delay: 0.5f);
        audio.StopLoop();
        // One second is twice the delay, so a start that was merely put off would show in Heard.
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
