namespace Nookery.Engine;

/// <summary>A sound that began to play, and the real second at which it did.</summary>
public readonly record struct PlayedSound(Sound Sound, float Volume, float Pitch, bool Loops, double At)
{
    public string Name => Sound.Name;
}

/// <summary>All that the <see cref="SoundSource"/>s are playing, and the mixer that it goes to.</summary>
public static class Audio
{
    const int Remembered = 1024;

    static readonly Roster<SoundPlayback> playbacks = new();
    static readonly List<PlayedSound> played = [];

    /// <summary>The mixer that a sound device reads. Without one everything plays the same, unheard.</summary>
    public static Mixer? Output { get; set; }

    /// <summary>The latest sounds that began, oldest first.</summary>
    public static IReadOnlyList<PlayedSound> Played => played;

    internal static Roster<SoundPlayback> Playbacks => playbacks;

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
            playback.Source.Steer(playback);
            if (!playback.Step(isSuspended ? 0 : Time.RealDelta))
                playbacks.Remove(playback);
        }
    }
}
