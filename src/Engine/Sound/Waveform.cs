/*
 * Holds a sound's samples in memory and turns them to and from bytes: a header of three ints, then
 * the raw samples.
 */
using System.Runtime.InteropServices;

namespace Nookery.Engine;

/// <summary>The samples of a sound: 16 bits each, left and right in turn when there are two channels.</summary>
public sealed record Waveform(int Rate, int Channels, short[] Samples)
{
    const int HeaderBytes = 3 * sizeof(int);

    /// <summary>
    /// One frame is a sample for each channel, so 400 stereo samples are 200 frames.
    /// </summary>
    public int Frames => Samples.Length / Channels;

    public float Seconds => (float)Frames / Rate;

    /// <summary>Reads what <see cref="Write"/> wrote.</summary>
    public static Waveform Read(ReadOnlySpan<byte> data)
    {
        // Length must match exactly: 100 stereo frames need 12 + 400 bytes. The long product keeps
        // a huge frame count from overflowing into a match.
        if (data.Length < HeaderBytes
            || MemoryMarshal.Cast<byte, int>(data[..HeaderBytes]) is not [> 0 and var rate, (1 or 2) and var channels, > 0 and var frames]
            || data.Length - HeaderBytes != (long)frames * channels * sizeof(short))
        {
            throw new InvalidDataException("the samples do not match their header");
        }

        return new Waveform(rate, channels, MemoryMarshal.Cast<byte, short>(data[HeaderBytes..]).ToArray());
    }

    public void Write(BinaryWriter writer)
    {
        // Read matches the header by position, so this order must stay the same in both.
        writer.Write(Rate);
        writer.Write(Channels);
        writer.Write(Frames);
        writer.Write(MemoryMarshal.AsBytes(Samples.AsSpan()));
    }
}
