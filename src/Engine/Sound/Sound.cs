namespace Nookery.Engine;

/// <summary>An effect or a piece of music. Loading it reads its length alone; its samples wait until somebody can hear them.</summary>
[AssetKind(Kind)]
public sealed class Sound : Asset
{
    public const string Kind = "sound";

    /// <summary>The ending of the entry beside it that holds its <see cref="Waveform"/>.</summary>
    public const string SamplesKind = "samples";

    /// <summary>A longer sound is megabytes: it is read beside the game and forgotten when nobody plays it any more.</summary>
    const float ShortSeconds = 8;

    Waveform? kept;

    /// <summary>A sound made at run time.</summary>
    public Sound(Waveform wave) : this(wave.Seconds) => kept = wave;

    Sound(float length) => Length = length;

    /// <summary>In seconds, at pitch 1.</summary>
    public float Length { get; }

    public static Sound Read(byte[] bytes) =>
        bytes.Length == sizeof(float) && BitConverter.ToSingle(bytes) is > 0 and < float.PositiveInfinity and var length
            ? new Sound(length)
            : throw new InvalidDataException("it has no length");

    /// <summary>Samples that are missing or damaged are logged once and play as silence.</summary>
    internal Task<Waveform> Fetch()
    {
        var ended = Content.Ended;
        return kept is null && Length > ShortSeconds
            ? Background.Run(() => ReadSamples(ended))
            : Task.FromResult(kept ??= ReadSamples(ended));
    }

    Waveform ReadSamples(CancellationToken ended)
    {
        try
        {
            return Waveform.Read(Content.Source.Read($"{Key}.{SamplesKind}"));
        }
        catch (Exception error) when (!ended.IsCancellationRequested &&
            error is IOException or InvalidDataException or KeyNotFoundException or UnauthorizedAccessException)
        {
            Log.Error($"the sound \"{Key}\" cannot be read: {error.Message}");
            return kept = new Waveform(Mixer.Rate, 1, []);
        }
    }
}
