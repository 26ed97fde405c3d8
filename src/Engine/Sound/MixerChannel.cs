namespace Nookery.Engine;

/// <summary>One waveform on its way through the mixer; touched only under the mixer's lock.</summary>
sealed class MixerChannel
{
    /// <summary>Volume crosses its whole range in 12 ms: too slow to click, too fast to be heard as a fade.</summary>
    const float GainStep = 1 / (0.012f * Mixer.Rate);

    Waveform? wave;
    double cursor;
    float gain;

    /// <summary>Tells one use of this channel from the next, so that a late order cannot reach a newer sound.</summary>
    public long Ticket { get; private set; }
    public float Volume { get; set; }
    public float Pitch { get; set; }
    public bool Loops { get; set; }
    public bool IsPaused { get; set; }
    public bool IsStopping { get; set; }

    public bool IsFree => wave == null;

    public void Start(long ticket, Waveform waveform, double fromSeconds, float volume)
    {
        Ticket = ticket;
        wave = waveform;
        cursor = fromSeconds * waveform.Rate;
        IsPaused = IsStopping = false;

        // A sound keeps its own attack; a loop, or a sound entered midway, would begin with a step.
        gain = fromSeconds == 0 && !Loops ? volume : 0;
    }

    public void AddTo(Span<float> stereo, bool isSuspended)
    {
        if (wave == null)
            return;

        var isHeld = IsPaused || IsStopping || isSuspended;
        var wantedGain = isHeld ? 0 : Volume;
        var stride = (double)Pitch * wave.Rate / Mixer.Rate;
        var frames = wave.Frames;

        for (var i = 0; i < stereo.Length; i += 2)
        {
            if (isHeld && gain == 0)
                break;

            if (cursor >= frames)
            {
                if (!Loops || frames == 0)
                {
                    wave = null;
                    return;
                }

                cursor %= frames;
            }

            gain = MathF.Abs(wantedGain - gain) <= GainStep ? wantedGain : gain + MathF.CopySign(GainStep, wantedGain - gain);
            if (gain > 0)
            {
                var left = Interpolate(wave, frames, 0);
                stereo[i] += left * gain;
                stereo[i + 1] += (wave.Channels == 2 ? Interpolate(wave, frames, 1) : left) * gain;
            }

            cursor += stride;
        }

        if (IsStopping && gain == 0)
            wave = null;
    }

    /// <summary>A cubic through four neighbours: a straight line would add a hiss to everything played at another rate.</summary>
    float Interpolate(Waveform from, int frames, int side)
    {
        var frame = (int)cursor;
        var t = (float)(cursor - frame);
        float a = At(frame - 1), b = At(frame), c = At(frame + 1), d = At(frame + 2);
        return (b + 0.5f * t * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a)))) / 32768;

        short At(int index)
        {
            if ((uint)index < frames)
                return from.Samples[index * from.Channels + side];

            return Loops ? from.Samples[(index + frames) % frames * from.Channels + side] : (short)0;
        }
    }
}
