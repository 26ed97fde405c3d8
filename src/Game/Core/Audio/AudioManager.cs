namespace Nookery.Game;

/// <summary>Plays the music, the effects and one looping effect, as far as the player's two switches allow.</summary>
public sealed class AudioManager : Singleton<AudioManager>
{
    public AudioContainerSO commonSound;
    public AudioContainerSO musics;
    public SoundSource soundPlayer;
    public SoundSource musicPlayer;
    public SoundSource loopSoundPlayer;

    float musicVolume = 1, loopVolume = 1;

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

    /// <summary>Something is taken in hand: the sound heard most of all, and so never quite the same.</summary>
    public void PlayPick() => PlayOneShot("New_Pick", pitch: Dice.Range(0.97f, 1.03f));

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
            loopVolume = volume;
            (loopSoundPlayer.volume, loopSoundPlayer.pitch, loopSoundPlayer.loop) = (IsSoundOn ? volume : 0, pitch, true);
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

        musicVolume = volume;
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

    public void EnableMusic(bool status)
    {
        MusicSetting = status ? 1 : 0;
        musicPlayer.volume = status ? musicVolume : 0;
    }

    /// <summary>What has begun runs on as music does, unheard while effects are switched off.</summary>
    public void EnableSound(bool status)
    {
        SoundSetting = status ? 1 : 0;
        soundPlayer.volume = SoundSetting;
        loopSoundPlayer.volume = status ? loopVolume : 0;
        ItemAudioManager.Current?.otherSound.volume = SoundSetting;
    }

    /// <summary>A sound that is asked for while effects are switched off never begins.</summary>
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
