namespace Nookery.Engine;

/// <summary>Plays sounds for an object, and falls silent when that is switched off or destroyed.</summary>
public sealed class SoundSource : Component
{
    public Sound? sound;
    public bool loop;
    public float volume = 1;
    public float pitch = 1;
    public bool playsWhenEnabled;

    /// <summary>Its sound fades in when played and out when stopped or replaced: for music and ambience.</summary>
    public float fadeSeconds;

    SoundPlayback? own;

    /// <summary>Whether its sound or one of its one-shots is playing and not paused.</summary>
    public bool IsPlaying
    {
        get
        {
            foreach (var playback in Audio.Playbacks)
            {
                if (playback.Source == this && playback.IsPlaying)
                    return true;
            }

            return false;
        }
    }

    // Not IsRunning: a neighbour may play while it is being created, before anything is enabled.
    bool CanPlay => !IsDestroyed && Enabled && Object.IsActiveInScene;

    protected override void OnEnabled()
    {
        if (playsWhenEnabled && own is not { IsPlaying: true })
            Play();
    }

    protected override void OnDisabled() => Stop();

    /// <summary>Plays its sound from the start.</summary>
    public void Play()
    {
        own?.Stop(fadeSeconds);
        if (sound is not null && CanPlay)
            own = Audio.Start(new SoundPlayback(sound, volume, pitch, loop, fadeSeconds: fadeSeconds) { Source = this });
    }

    /// <summary>Makes this its sound and plays it.</summary>
    public void Play(Sound? newSound)
    {
        sound = newSound;
        Play();
    }

    /// <summary>Plays over whatever the source is playing, after a delay in real seconds. Volume and pitch multiply the source's.</summary>
    public void PlayOnce(Sound? oneShot, float volume = 1, float pitch = 1, float delay = 0)
    {
        if (oneShot is not null && CanPlay)
            Audio.Start(new SoundPlayback(oneShot, volume, pitch * this.pitch, delay: delay) { Source = this, IsOneShot = true });
    }

    /// <summary>Ends its sound and its one-shots, the delayed ones too.</summary>
    public void Stop()
    {
        foreach (var playback in Audio.Playbacks)
        {
            if (playback.Source == this)
                playback.Stop(playback.IsOneShot ? 0 : fadeSeconds);
        }
    }

    public void Pause() => SetPaused(true);

    /// <summary>Goes on where it was paused; starts nothing that was not.</summary>
    public void Resume() => SetPaused(false);

    internal void Steer(SoundPlayback playback)
    {
        if (!CanPlay)
            playback.Stop(playback.IsOneShot ? 0 : fadeSeconds);
        else if (playback == own && !playback.HasEnded)
            (playback.Volume, playback.Pitch, playback.Loops) = (volume, pitch, loop);
    }

    void SetPaused(bool isPaused)
    {
        foreach (var playback in Audio.Playbacks)
        {
            if (playback.Source == this)
                playback.IsPaused = isPaused;
        }
    }
}
