namespace Nookery.ContentBuilder;

/// <summary>The recording of one sound: layers are added to it, then it is given its room and its loudness.</summary>
sealed class Tape(int rate, int channelCount)
{
    /// <summary>Leaves room for the overshoot between samples when the mixer changes the rate.</summary>
    const float Ceiling = 0.84f;

    readonly float[][] channels = [.. Enumerable.Repeat(Array.Empty<float>(), channelCount)];
    int frames;

    /// <summary>The samples of the first channel.</summary>
    public float[] Mono => channels[0][..frames];

    public void Add(float[] samples, double atSeconds, float gain, float pan = 0)
    {
        var start = (int)Math.Round(atSeconds * rate);
        Lengthen(start + samples.Length);

        for (var side = 0; side < channels.Length; side++)
        {
            var sideGain = channels.Length == 1 ? gain : gain * MathF.Sqrt(side == 0 ? 1 - pan : 1 + pan);
            var target = channels[side].AsSpan(start, samples.Length);
            for (var i = 0; i < samples.Length; i++)
                target[i] += samples[i] * sideGain;
        }
    }

    /// <summary>Ends the recording: as a loop of <paramref name="loopSeconds"/>, or, without those, where it has died away.</summary>
    public Waveform Finish(float loudness, float room, double roomSeconds, double? loopSeconds)
    {
        var result = channels.Select(channel => channel[..frames]).ToArray();
        for (var side = 0; side < result.Length; side++)
        {
            Array.Resize(ref result[side], frames + (int)(rate * roomSeconds));
            var noOffset = new Sieve(Passband.High, 28, rate);
            foreach (ref var sample in result[side].AsSpan())
                sample = noOffset.Pass(sample);
        }

        if (room > 0)
            Reverb.Add(result, rate, room, roomSeconds);

        result = loopSeconds is { } seconds ? [.. result.Select(side => Fold(side, (int)Math.Round(seconds * rate)))] : Trim(result);

        var measured = loopSeconds == null ? Levels.Loudest(rate, result) : Levels.Lasting(rate, result);
        var gain = MathF.Min(Levels.Gain(loudness - measured), Ceiling / result.Max(Levels.Peak));
        var samples = new short[result[0].Length * result.Length];
        for (var i = 0; i < samples.Length; i++)
            samples[i] = (short)MathF.Round(result[i % result.Length][i / result.Length] * gain * short.MaxValue);

        return new Waveform(rate, result.Length, samples);
    }

    void Lengthen(int needed)
    {
        frames = Math.Max(frames, needed);
        for (var side = 0; side < channels.Length; side++)
        {
            if (channels[side].Length < frames)
                Array.Resize(ref channels[side], frames * 2);
        }
    }

    /// <summary>What rings on past the end of a loop is heard over its beginning, so the seam is a moment like any other.</summary>
    static float[] Fold(float[] samples, int length)
    {
        var loop = new float[length];
        for (var i = 0; i < samples.Length; i++)
            loop[i % length] += samples[i];

        return loop;
    }

    float[][] Trim(float[][] sides)
    {
        var inaudible = sides.Max(Levels.Peak) * Levels.Gain(-54);
        var fade = rate / 50;
        var end = Math.Min(sides[0].Length, fade + sides.Max(side => Array.FindLastIndex(side, sample => MathF.Abs(sample) > inaudible)));

        foreach (var side in sides)
        {
            for (var i = 0; i < Math.Min(fade, end); i++)
                side[end - 1 - i] *= (float)i / fade;
        }

        return [.. sides.Select(side => side[..end])];
    }
}
