namespace Nookery.ContentBuilder;

/// <summary>Plays a recipe or a tune through the synthesiser and keeps the samples.</summary>
public sealed class SoundImporter : Importer
{
    public override string[] Roots => ["sound", "tune"];

    public override void Import(ImportJob job)
    {
        var root = job.ReadXml();
        IRecording recording = root.Name == "tune" ? new Tune(root) : new Recipe(job, root);
        if (job.Problems.Count > 0)
            return;

        foreach (var (key, wave) in recording.Record(job.Key))
        {
            if (!wave.Samples.AsSpan().ContainsAnyExcept((short)0))
                root.Report($"\"{key}\" is silent: expected something to hear");

            job.Write(key, Sound.Kind, writer => writer.Write(wave.Seconds));
            job.Write(key, Sound.SamplesKind, wave.Write);
        }
    }
}

/// <summary>A source that has been read and can now be played.</summary>
interface IRecording
{
    /// <summary>The sounds that it makes, each under its key.</summary>
    IEnumerable<(string Key, Waveform Wave)> Record(string key);
}
