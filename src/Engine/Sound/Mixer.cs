namespace Nookery.Engine;

/// <summary>Adds up all that is playing into one stereo stream, which a sound device may read from any thread.</summary>
public sealed class Mixer
{
    public const int Rate = 44100;
    public const int Channels = 2;

    const int BlockFrames = 128;
    const float Ceiling = 0.98f;
    const float RecoveryPerBlock = 0.01f;

    readonly Lock gate = new();
    readonly MixerChannel[] channels = [.. Enumerable.Range(0, 64).Select(_ => new MixerChannel())];
    float[] ready = new float[BlockFrames * Channels];
    float[] ahead = new float[BlockFrames * Channels];
    int handedOut = BlockFrames * Channels;
    float limit = 1;
    long lastTicket;

    /// <summary>Holds every sound where it is, as while the game is paused by the system.</summary>
    public bool IsSuspended { get; set; }

    /// <summary>Fills a buffer of any length with the next samples, left and right in turn, always between -1 and 1.</summary>
    public void Read(Span<float> stereo)
    {
        lock (gate)
        {
            while (!stereo.IsEmpty)
            {
                if (handedOut == ready.Length)
                    MixBlock();

                var count = Math.Min(stereo.Length, ready.Length - handedOut);
                ready.AsSpan(handedOut, count).CopyTo(stereo);
                handedOut += count;
                stereo = stereo[count..];
            }
        }
    }

    /// <summary>Returns the ticket by which the sound is steered, or 0 when every channel is busy.</summary>
    internal long Start(Waveform wave, double fromSeconds, float volume, float pitch, bool loops)
    {
        lock (gate)
        {
            foreach (var channel in channels)
            {
                if (!channel.IsFree)
                    continue;

                (channel.Volume, channel.Pitch, channel.Loops) = (volume, pitch, loops);
                channel.Start(++lastTicket, wave, fromSeconds, volume);
                return lastTicket;
            }

            return 0;
        }
    }

    internal void Steer(long ticket, float volume, float pitch, bool loops, bool isPaused)
    {
        lock (gate)
        {
            if (Find(ticket) is { } channel)
                (channel.Volume, channel.Pitch, channel.Loops, channel.IsPaused) = (volume, pitch, loops, isPaused);
        }
    }

    internal void Stop(long ticket)
    {
        lock (gate)
        {
            Find(ticket)?.IsStopping = true;
        }
    }

    MixerChannel? Find(long ticket)
    {
        foreach (var channel in channels)
        {
            if (channel.Ticket == ticket)
                return channel;
        }

        return null;
    }

    /// <summary>Mixes one block ahead of what is handed out, so that the volume is already down when a peak arrives.</summary>
    void MixBlock()
    {
        (ready, ahead) = (ahead, ready);
        Array.Clear(ahead);
        foreach (var channel in channels)
            channel.AddTo(ahead, IsSuspended);

        var nextLimit = MathF.Min(MathF.Min(1, limit + RecoveryPerBlock), Ceiling / MathF.Max(Peak(ready), Peak(ahead)));
        for (var i = 0; i < ready.Length; i++)
            ready[i] *= float.Lerp(limit, nextLimit, (i / Channels + 1f) / BlockFrames);

        limit = nextLimit;
        handedOut = 0;
    }

    static float Peak(float[] block)
    {
        var peak = 0f;
        foreach (var sample in block)
            peak = MathF.Max(peak, MathF.Abs(sample));

        return peak;
    }
}
