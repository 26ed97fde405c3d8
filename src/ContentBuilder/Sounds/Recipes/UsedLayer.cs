/*
 * Builds the named recipe along with this layer and plays it as one mono sound, transposed on top
 * of the caller's tuning.
 */
namespace Nookery.ContentBuilder;

/// <summary>The layers of another recipe, taken in by its key.</summary>
sealed class UsedLayer : SoundLayer
{
    readonly Recipe? recipe;
    readonly float semitones;

    public UsedLayer(ImportJob job, SourceElement element, string[] users) : base(element)
    {
        semitones = element.Number("transpose", 0, min: -36, max: 36);
        var key = element.Text("sound");
        var file = key + ".xml";

        // Checked before the recipe is built, since building it builds its own uses in turn: if a
        // uses b and b uses a, that would never end.
        if (users.Contains(file))
            element.Report($"\"{key}\" would contain itself: expected another recipe");
        else if (!job.Exists(file) || job.ReadRawXml(file).Name != "sound")
            element.Report($"sound=\"{key}\": expected the key of a recipe, like \"sounds/Spawn\"");
        else
            recipe = new Recipe(job, job.ReadXml(file), users);
    }

    protected override float[] Play(double tuning, Hiss hiss) => recipe!.Play(tuning * Factor(semitones), hiss).Mono;
}
