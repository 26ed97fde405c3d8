namespace Nookery.Game;

/// <summary>Puts the letters of a duration, written as in English ("01d:23h", "+20s"), into the player's language.</summary>
public static class TimeUnits
{
    const int LongestUnit = 4;

    // Where there is room, a unit stands apart: in bold letters "1ч" passes for 14.
    const string Gap = "\u00A0";

    /// <summary>For a text that is written anew as time passes: it makes no garbage.</summary>
    public static void SetCountdown(this Text text, ReadOnlySpan<char> english) =>
        text.SetText(Translate(english, gap: "", stackalloc char[english.Length * LongestUnit]));

    /// <summary>For a text that is written once: it follows a later change of language. A plain count ("x5") stays as it is.</summary>
    public static void SetAmount(this Text text, string english) => text.SetKey("amount", new Amount(english));

    static ReadOnlySpan<char> Translate(ReadOnlySpan<char> english, string gap, Span<char> words)
    {
        var length = 0;
        for (var i = 0; i < english.Length; i++)
        {
            var letter = english.Slice(i, 1);
            var unit = i > 0 && char.IsAsciiDigit(english[i - 1]) && KeyOf(english[i]) is { } key ? Languages.Get(key) : letter;

            // A language that shares the English letter keeps its case too.
            if (unit.Length > LongestUnit || unit.Equals(letter, StringComparison.OrdinalIgnoreCase))
            {
                words[length++] = english[i];
                continue;
            }

            gap.CopyTo(words[length..]);
            unit.CopyTo(words[(length + gap.Length)..]);
            length += gap.Length + unit.Length;
        }

        return words[..length];
    }

    static string? KeyOf(char letter) => char.ToLowerInvariant(letter) switch
    {
        'd' => "unit_days",
        'h' => "unit_hours",
        'm' => "unit_minutes",
        's' => "unit_seconds",
        _ => null,
    };

    // A text fills its key's placeholder again whenever the language has changed.
    sealed record Amount(string English)
    {
        public override string ToString() => new(Translate(English, Gap, new char[English.Length * LongestUnit]));
    }
}
