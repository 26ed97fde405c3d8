/*
 * Reads a sound's settings and layers once, then renders them as often as asked. Record makes one
 * finished waveform for each variant by calling Play and then Finish on the tape. Play alone
 * returns the raw mix, which is what a recipe nested through UsedLayer contributes, so the nested
 * one's loudness, room and variants have no effect there.
 */
namespace Nookery.ContentBuilder;

/// <summary>An effect or an ambience: a few layers laid over one another.</summary>
sealed class Recipe : IRecording
{
    public const int Rate = 44100;

    const double RoomSeconds = 0.9;

    readonly List<SoundLayer> layers = [];
    readonly float loudness;
    readonly float room;
    readonly float[] variants;
    readonly double? loopSeconds;

    /// <summary><paramref name="users"/> are the files that are taking this one in, outermost first.</summary>
    public Recipe(ImportJob job, SourceElement root, params string[] users)
    {
        // Read first, because the default loudness and the noise layers below depend on whether
        // there is a loop.
        loopSeconds = root.Has("loop") ? root.Number("loop", min: 0.5f, max: 60) : null;
        loudness = root.Number("loudness", loopSeconds == null ? -17 : -28, min: -50, max: -6);
        room = root.Number("room", 0.08f, min: 0, max: 1);
        variants = Glide.ReadList(root, "variants", -24, 24);

        foreach (var element in root.Children("notes", "knock", "tone", "noise", "use"))
        {
            layers.Add(element.Name switch
            {
                "notes" => new NotesLayer(element),
                "knock" => new KnockLayer(element),
                "tone" => new ToneLayer(element),
                "noise" => new NoiseLayer(element, loopSeconds),
                _ => new UsedLayer(job, element, [.. users, root.File]),
            });
        }

        if (layers.Count == 0)
            root.Report("<sound> is empty: expected <notes>, <knock>, <tone>, <noise> or <use> in it");
    }

    public IEnumerable<(string Key, Waveform Wave)> Record(string key)
    {
        // Without variants the key stays bare and the factor is 1; "-12 12" gives key_1 at half
        // the frequency and key_2 at double.
        var takes = variants.Length == 0 ? [(key, 0f)] : variants.Select((semitones, i) => ($"{key}_{i + 1}", semitones));
        foreach (var (name, semitones) in takes)
            yield return (name, Play(SoundLayer.Factor(semitones), new Hiss(name)).Finish(loudness, room, RoomSeconds, loopSeconds));
    }

    public Tape Play(double tuning, Hiss hiss)
    {
        var tape = new Tape(Rate, channelCount: 1);
        foreach (var layer in layers)
            layer.AddTo(tape, tuning, hiss);

        return tape;
    }
}
