namespace Nookery.Engine;

/// <summary>A sound that began to play, and the real second at which it did.</summary>
public readonly record struct PlayedSound(Sound Sound, float Volume, float Pitch, bool Loops, double At)
{
    public string Name => Sound.Name;
}

/// <summary>The sounds that belong to no object: one-shots, the music and one loop. A missing sound plays nothing.</summary>
public static class Audio
{
    const int Remembered = 1024;

    static readonly Roster<SoundPlayback> playbacks = new();
    static readonly List<PlayedSound> played = [];
    static SoundPlayback? music;
    static SoundPlayback? loop;

    /// <summary>The mixer that a sound device reads. Without one everything plays the same, unheard.</summary>
    public static Mixer? Output { get; set; }

    /// <summary>The latest sounds that began, on sources too, oldest first.</summary>
    public static IReadOnlyList<PlayedSound> Played => played;

    /// <summary>The music that is playing.</summary>
    public static Sound? Music => music is { IsPlaying: true } ? music.Sound : null;

    /// <summary>The loop that is playing.</summary>
    public static Sound? Loop => loop is { IsPlaying: true } ? loop.Sound : null;

    /// <summary>The volume of the present music; the next is started with its own.</summary>
    public static float MusicVolume
    {
        get => music?.Volume ?? 0;
        set => music?.Volume = value;
    }

    internal static Roster<SoundPlayback> Playbacks => playbacks;

    /// <summary>Plays over whatever else is playing, after a delay in real seconds.</summary>
    public static void PlayOnce(Sound? sound, float volume = 1, float pitch = 1, float delay = 0)
    {
        if (sound is not null)
            Start(new SoundPlayback(sound, volume, pitch, delay: delay));
    }

    /// <summary>Fades in while the former music fades out.</summary>
    public static void PlayMusic(Sound? sound, float volume = 1, bool loops = true, float fadeSeconds = 0.5f)
    {
        if (sound is null)
            return;

        StopMusic(fadeSeconds);
        music = Start(new SoundPlayback(sound, volume, pitch: 1, loops, fadeSeconds: fadeSeconds));
    }

    public static void StopMusic(float fadeSeconds = 0.5f) => music?.Stop(fadeSeconds);

    /// <summary>Takes the place of the former loop.</summary>
    public static void PlayLoop(Sound? sound, float volume = 1, float pitch = 1)
    {
        if (sound is null)
            return;

        StopLoop();
        loop = Start(new SoundPlayback(sound, volume, pitch, loops: true));
    }

    public static void StopLoop() => loop?.Stop();

    internal static SoundPlayback Start(SoundPlayback playback)
    {
        playbacks.Add(playback);
        playback.BeginIfDue();
        return playback;
    }

    internal static void Note(PlayedSound sound)
    {
        if (played.Count == Remembered)
            played.RemoveRange(0, Remembered / 2);

        played.Add(sound);
    }

    /// <summary>Comes last in a frame, so that a sound reaches the mixer with whatever was set after its start.</summary>
    internal static void Step(bool isSuspended)
    {
        Output?.IsSuspended = isSuspended;
        foreach (var playback in playbacks)
        {
            playback.Source?.Steer(playback);
            if (!playback.Step(isSuspended ? 0 : Time.RealDelta))
                playbacks.Remove(playback);
        }
    }
}
