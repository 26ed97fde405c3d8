namespace Nookery.Game;

/// <summary>Plays the music, the effects and one looping effect, as far as the player's two switches allow.</summary>
public sealed class AudioManager : Singleton<AudioManager>
{
    public AudioContainerSO commonSound;
    public AudioContainerSO musics;
    public SoundSource soundPlayer;
    public SoundSource musicPlayer;
    public SoundSource loopSoundPlayer;

    public static int SoundSetting
    {
        get => Prefs.GetInt("sound_setting", 1);
        set => Prefs.SetInt("sound_setting", value);
    }

    public static int MusicSetting
    {
        get => Prefs.GetInt("music_setting", 1);
        set => Prefs.SetInt("music_setting", value);
    }

    public static bool IsSoundOn => SoundSetting == 1;

    public static bool IsMusicOn => MusicSetting == 1;

    public Sound? lastMusicClip { get; private set; }

    protected override void OnCreated()
    {
        base.OnCreated();
        Object.SurvivesScenes = true;
    }

    public void PlayOneShot(string clipName, float volume = 1, float pitch = 1, float delay = 0)
    {
        if (IsSoundOn)
            PlayOneShot(commonSound.GetClip(clipName), volume, pitch, delay);
    }

    public void PlayOneShot(Sound? clip, float volume = 1, float pitch = 1, float delay = 0) =>
        PlayOn(soundPlayer, clip, volume, pitch, delay);

    public void PlayLoop(string clipName, float volume = 1, float pitch = 1, float delay = 0)
    {
        if (IsSoundOn)
            PlayLoop(commonSound.GetClip(clipName), volume, pitch, delay);
    }

    public void PlayLoop(Sound? clip, float volume = 1, float pitch = 1, float delay = 0)
    {
        if (!IsSoundOn || clip is null)
            return;

        After(delay, loopSoundPlayer, () =>
        {
            (loopSoundPlayer.volume, loopSoundPlayer.pitch, loopSoundPlayer.loop) = (volume, pitch, true);
            loopSoundPlayer.Play(clip);
        });
    }

    /// <summary>Also calls off a loop that still waits for its delay, which nobody would stop otherwise.</summary>
    public void StopLoop()
    {
        loopSoundPlayer.StopRoutines();
        loopSoundPlayer.Stop();
    }

    public bool IsLooping(string clipName) => loopSoundPlayer.sound?.Name == clipName && loopSoundPlayer.IsPlaying;

    public void PlayMusic(string clipName, float volume = 1, bool isLoop = true) => PlayMusic(musics.GetClip(clipName), volume, isLoop);

    /// <summary>Music runs even while it is switched off, unheard, so that the switch brings it back at once.</summary>
    public void PlayMusic(Sound? clip, float volume = 1, bool isLoop = true)
    {
        lastMusicClip = clip;
        if (clip is null)
            return;

        (musicPlayer.volume, musicPlayer.loop) = (IsMusicOn ? volume : 0, isLoop);
        musicPlayer.Play(clip);
    }

    public void StopSound() => soundPlayer.Stop();

    public void StopMusic() => musicPlayer.Stop();

    public void StopAllMusic()
    {
        StopMusic();
        lastMusicClip = null;
    }

    public void ResumeMusic() => musicPlayer.Play();

    public void EnableMusic(bool status) => musicPlayer.volume = MusicSetting = status ? 1 : 0;

    public void EnableSound(bool status) => SoundSetting = status ? 1 : 0;

    /// <summary>The switch counts when a sound is asked for, not when its delay ends.</summary>
    internal static void PlayOn(SoundSource source, Sound? clip, float volume, float pitch, float delay)
    {
        if (IsSoundOn && clip is not null)
            After(delay, source, () => source.PlayOnce(clip, volume, pitch));
    }

    // In game time, unlike a source's own delay: a sound keeps in step with the motion that it belongs to.
    static void After(float delay, SoundSource source, Action play)
    {
        if (delay > 0)
            source.CallAfter(delay, play);
        else
            play();
    }
}
