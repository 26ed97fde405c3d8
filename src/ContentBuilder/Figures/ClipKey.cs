/*
 * Reads the written keys of a clip line and works out the value at a given time. ReadAll splits
 * the attribute, has Read take each key apart with the caller's readValues, and insists on rising
 * times. ValueAt depends on that order for its search and its division.
 */
namespace Nookery.ContentBuilder;

/// <summary>One key of a clip as it is written, "0.5: 12 out": when, what, and the ease of the way there.</summary>
/// <param name="Ease">None holds the key before until this one's time.</param>
sealed record ClipKey(float Time, float[] Values, Ease? Ease)
{
    /// <summary>
    /// The word "hold" stands for null, so a lookup must go by whether the word was found and not
    /// by the ease it gives.
    /// </summary>
    static readonly Dictionary<string, Ease?> ShortEases = new()
    {
        ["smooth"] = Engine.Ease.InOutSine,
        ["in"] = Engine.Ease.InQuad,
        ["out"] = Engine.Ease.OutQuad,
        ["back"] = Engine.Ease.OutBack,
        ["bounce"] = Engine.Ease.OutBounce,
        ["elastic"] = Engine.Ease.OutElastic,
        ["hold"] = null,
    };

    /// <summary>Reads the attribute "keys"; reports the first wrong key and then gives none.</summary>
    /// <param name="readValues">Answers null for words that it refuses.</param>
    public static ClipKey[] ReadAll(SourceElement line, string expected, Func<string[], float[]?> readValues)
    {
        var written = line.Text("keys");
        if (!line.Has("keys"))
            return [];

        List<ClipKey> keys = [];
        foreach (var text in written.Split(',', StringSplitOptions.TrimEntries))
        {
            var key = Read(text, readValues);
            if (key is null || (keys.Count > 0 && key.Time <= keys[^1].Time))
            {
                line.Report($"the key \"{text}\": expected " + (key is null
                    ? $"\"seconds: value ease\" with {expected}, and perhaps one of the eases "
                        + $"{string.Join(", ", ShortEases.Keys)}, linear, in-out-cubic, …"
                    : "a later time than that of the key before"));
                return [];
            }

            keys.Add(key);
        }

        return [.. keys];
    }

    public static float ValueAt(ClipKey[] keys, int index, float time)
    {
        // With keys at 1 and 3, time 0.5 gives index 0 and the first values, time 3 gives -1 and
        // the last, and time 2 is halfway. At least one key is needed.
        var next = Array.FindIndex(keys, key => key.Time > time);
        if (next <= 0)
            return keys[next == 0 ? 0 : ^1].Values[index];

        var (from, to) = (keys[next - 1], keys[next]);
        return float.Lerp(from.Values[index], to.Values[index], to.Ease?.Evaluate((time - from.Time) / (to.Time - from.Time)) ?? 0);
    }

    static ClipKey? Read(string text, Func<string[], float[]?> readValues)
    {
        // A key without a colon counts as one at time 0.
        var halves = text.Split(':', 2);
        if ((halves.Length == 1 ? 0 : SourceElement.ParseNumber(halves[0])) is not (>= 0 and var time))
            return null;

        // The last word is tried as an ease if others precede it, so a look called "in" can still
        // be named alone. Otherwise it stays a value, as in "0: 4 8".
        var words = halves[^1].Split(default(char[]), StringSplitOptions.RemoveEmptyEntries);
        var ease = ShortEases["smooth"];
        if (words.Length > 1 && TryReadEase(words[^1], out var named))
            (words, ease) = (words[..^1], named);

        return readValues(words) is { } values ? new ClipKey(time, values, ease) : null;
    }

    static bool TryReadEase(string word, out Ease? ease)
    {
        if (ShortEases.TryGetValue(word, out ease))
            return true;

        // "in-out-cubic" matches InOutCubic. No match gives the enum's default, which is taken to
        // be Unset.
        ease = Enum.GetValues<Ease>().FirstOrDefault(known => $"{known}".Equals(word.Replace("-", ""), StringComparison.OrdinalIgnoreCase));
        return ease != Engine.Ease.Unset;
    }
}
