namespace Nookery.Engine;

/// <summary>A value through time, written as "0: 1; 0.3 OutBack: 1.2": the time, the ease that leads there, and the value.</summary>
public sealed class Keyframes
{
    readonly (float Time, Ease Ease, Vector4 Value)[] keys;

    Keyframes((float, Ease, Vector4)[] keys, int width) => (this.keys, Width) = (keys, width);

    /// <summary>How many numbers the widest key has; a colour has four, a flag one.</summary>
    public int Width { get; }

    /// <summary>The time of the last key.</summary>
    public float End => keys[^1].Time;

    /// <summary>Reads keys whose values are up to four numbers, a colour, or true or false; one number alone stands for all four.</summary>
    public static Keyframes Parse(string text)
    {
        var keys = new List<(float Time, Ease, Vector4)>();
        var width = 1;

        foreach (var key in text.Split(';', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            var halves = key.Split(':');
            var moment = halves.Length == 1 ? ["0"] : Values.Words(halves[0]);
            var value = Values.Words(halves[^1]);
            if (halves.Length > 2 || moment.Length is not (1 or 2) || value.Length is < 1 or > 4)
                throw new FormatException($"expected a key such as \"0.3 OutBack: 1.2\", not \"{key}\"");

            var time = Values.Parse<float>(moment[0]);
            if (time < 0 || keys.Count > 0 && time < keys[^1].Time)
                throw new FormatException($"expected times that rise from 0, not \"{key}\"");

            var own = value[0].StartsWith('#') ? 4 : value.Length;
            if (own > 1 && width > 1 && own != width)
                throw new FormatException($"expected {width} numbers as in the keys before, not \"{key}\"");

            width = Math.Max(width, own);
            keys.Add((time, moment.Length == 2 ? Values.Parse<Ease>(moment[1]) : Ease.Unset, ParseValue(halves[^1].Trim())));
        }

        return keys.Count > 0 ? new([.. keys], width) : throw new FormatException("expected at least one key");
    }

    /// <summary>The value at a time; the first and the last key hold before and after.</summary>
    /// <param name="usual">The ease of keys that name none.</param>
    public Vector4 At(float time, Ease usual = Ease.Linear)
    {
        var index = IndexAt(time);
        var from = keys[index];
        if (index == keys.Length - 1 || time <= from.Time)
            return from.Value;

        var to = keys[index + 1];
        var ease = to.Ease == Ease.Unset ? usual : to.Ease;
        return Vector4.Lerp(from.Value, to.Value, ease.Evaluate((time - from.Time) / (to.Time - from.Time)));
    }

    /// <summary>The value of the key reached last, for what jumps instead of gliding.</summary>
    public Vector4 HeldAt(float time) => keys[IndexAt(time)].Value;

    int IndexAt(float time)
    {
        var index = 0;
        while (index < keys.Length - 1 && keys[index + 1].Time <= time)
            index++;

        return index;
    }

    static Vector4 ParseValue(string text) => text switch
    {
        "true" => Vector4.One,
        "false" => Vector4.Zero,
        ['#', ..] => Color.Parse(text).ToVector4(),
        _ => Values.Numbers(text) is [var single] ? new(single) : new([.. Values.Numbers(text), 0, 0]),
    };
}
