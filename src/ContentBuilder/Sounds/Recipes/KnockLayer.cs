namespace Nookery.ContentBuilder;

/// <summary>A struck object: its overtones and how long they ring tell wood from glass.</summary>
sealed class KnockLayer(SourceElement element) : SoundLayer(element)
{
    readonly Glide pitch = Glide.ReadPitch(element, "pitch");
    readonly float length = element.Number("length", 0.12f, min: 0.005f, max: 10);
    readonly float[] ratios = Glide.ReadList(element, "overtones", 1, 30);
    readonly float bright = element.Number("bright", 0.55f, min: 0.05f, max: 1.5f);

    protected override float[] Play(double tuning, Hiss hiss)
    {
        var hertz = pitch.At(0) * tuning;

        // No two strikes hit the same spot. Overtones set off in turn up and down: all at once they would make a harsh spike.
        var overtones = ratios.Select(
            (ratio, i) => new Overtone(ratio, Math.Pow(-bright, i + 1) * (1 + 0.3 * hiss.Next()), 1 / Math.Sqrt(ratio)));
        var body = new Instrument([new(1, 1), .. overtones]) { Ring = length / Instrument.RingShare(hertz), Attack = 0.0008 };
        return body.Play(hertz, length, Rate);
    }
}
