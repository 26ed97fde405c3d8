namespace Nookery.Engine;

/// <summary>One playing of a sound. It runs on the engine's real time, and tells the mixer, if there is one, what to do.</summary>
sealed class SoundPlayback(Sound sound, float volume, float pitch, bool loops = false, float delay = 0, float fadeSeconds = 0)
{
    /// <summary>A sound that reaches the mixer this little late still gets its beginning.</summary>
    const float Lateness = 0.5f;

    readonly int firstFrame = Time.Frame;
    float fade = fadeSeconds > 0 ? 0 : 1;
    double position;
    bool hasBegun;
    Task<Waveform>? samples;
    Mixer? mixer;
    long ticket;

    public required SoundSource Source { get; init; }
    public float Volume { get; set; } = volume;
    public float Pitch { get; set; } = pitch;
    public bool Loops { get; set; } = loops;
    public bool IsPaused { get; set; }

    /// <summary>Stopped or over; it may still be fading out.</summary>
    public bool HasEnded { get; private set; }

    public bool IsPlaying => hasBegun && !HasEnded && !IsPaused;

    /// <summary>A one-shot is also as loud as its source is.</summary>
    public bool IsOneShot { get; init; }

    float Level => Limited(IsOneShot ? Volume * Source.volume : Volume, 0, 4);
    float Speed => Limited(Pitch, 0.05f, 8);

    public void Stop(float seconds = 0)
    {
        if (HasEnded && seconds >= fadeSeconds)
            return;

        HasEnded = true;
        fadeSeconds = seconds;
    }

    public void BeginIfDue()
    {
        if (hasBegun || delay > 0)
            return;

        hasBegun = true;
        Audio.Note(new PlayedSound(sound, Level, Pitch, Loops, Time.Real));
    }

    /// <summary>Returns false once there is nothing left of it.</summary>
    public bool Step(float seconds)
    {
        if (IsPaused || Time.Frame == firstFrame)
            seconds = 0;

        if (hasBegun)
            position += seconds * Speed;
        else
            delay -= seconds;

        fade = fadeSeconds > 0 ? Math.Clamp(fade + (HasEnded ? -seconds : seconds) / fadeSeconds, 0, 1) : HasEnded ? 0 : 1;
        if (HasEnded && (fade == 0 || IsPaused || !hasBegun))
        {
            mixer?.Stop(ticket);
            return false;
        }

        BeginIfDue();
        if (Loops)
            position %= sound.Length;

        if (hasBegun)
            TellMixer();

        // The device is always a little behind the clock, so a sound that is over is left to run out there.
        var isOver = position >= sound.Length;
        HasEnded |= isOver;
        return !isOver;
    }

    /// <summary>One value that is no number would silence the whole mix for good.</summary>
    static float Limited(float value, float min, float max) => value >= min ? MathF.Min(value, max) : min;

    void TellMixer()
    {
        // Squared, a fade sounds even to the ear.
        var gain = Level * fade * fade;
        if (mixer is not null)
        {
            mixer.Steer(ticket, gain, Speed, Loops, IsPaused);
            return;
        }

        if (Audio.Output is null || Level == 0 || IsPaused)
            return;

        samples ??= sound.Fetch();
        if (!samples.IsCompletedSuccessfully)
            return;

        mixer = Audio.Output;
        ticket = mixer.Start(samples.Result, position < Lateness ? 0 : position, gain, Speed, Loops);
    }
}
