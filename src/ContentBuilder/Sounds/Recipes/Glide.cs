namespace Nookery.ContentBuilder;

/// <summary>Values spread evenly over a layer's length and joined by soft curves: a sweep of pitch, a swell of volume.</summary>
readonly struct Glide(float[] points)
{
    public bool IsEmpty => points.Length == 0;

    /// <summary>Reads frequencies, each in hertz or as a note; a required one that is absent is a problem.</summary>
    public static Glide ReadPitch(SourceElement element, string name, bool isRequired = true) =>
        element.Value(name, isRequired ? null : new Glide([]), "hertz from 20 to 16000, or notes like C5", ParsePitch, new Glide([440]));

    /// <summary>Reads any count of numbers within limits; none when the attribute is absent.</summary>
    public static float[] ReadList(SourceElement element, string name, float min, float max)
    {
        var numbers = element.Numbers(name);
        if (numbers.Any(number => number < min || number > max))
            element.Report(FormattableString.Invariant($"{name}=\"{element.Text(name)}\": expected numbers from {min} to {max}"));

        return numbers;
    }

    /// <summary>The value at a share of the length, from 0 to 1.</summary>
    public double At(double share)
    {
        var place = Math.Clamp(share, 0, 1) * (points.Length - 1);
        var before = (int)place;
        var t = place - before;
        return t == 0 ? points[before] : double.Lerp(points[before], points[before + 1], t * t * (3 - 2 * t));
    }

    static Glide? ParsePitch(string text)
    {
        var hertz = Array.ConvertAll(text.Split(' ', StringSplitOptions.RemoveEmptyEntries),
            word => Notes.Parse(word) is { } note ? (float)Instrument.Hertz(note) : SourceElement.ParseNumber(word) ?? 0);
        return hertz.Length > 0 && hertz.All(one => one is >= 20 and <= 16000) ? new Glide(hertz) : null;
    }
}
