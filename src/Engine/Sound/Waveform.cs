namespace Nookery.Engine;

/// <summary>The samples of a sound: 16 bits each, left and right in turn when there are two channels.</summary>
public sealed record Waveform(int Rate, int Channels, short[] Samples)
{
    public int Frames => Samples.Length / Channels;
}
