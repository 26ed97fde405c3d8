using System.Globalization;

namespace Nookery.Game;

/// <summary>The ways in which the time that is left of something is written, each frame and without garbage.</summary>
public static class CountdownText
{
    const int Longest = 48;

    /// <summary>"03D 23h".</summary>
    public static void SetDaysAndHours(this Text text, TimeSpan left, string whenOver)
    {
        if (left > TimeSpan.Zero)
            Show(text, (left.Days, "00D "), (left.Hours, "00h"));
        else
            text.SetCountdown(whenOver);
    }

    /// <summary>"03D:07:45".</summary>
    public static void SetDaysToMinutes(this Text text, TimeSpan left) =>
        Show(text, (left.Days, "00D:"), (left.Hours, "00:"), (left.Minutes, "00"));

    /// <summary>"12 : 34".</summary>
    public static void SetMinutesAndSeconds(this Text text, int minutes, int seconds) => Show(text, (minutes, "00 : "), (seconds, "00"));

    /// <summary>"1d05h", "03h07m", "04m09s" or "42s".</summary>
    public static void SetLargestUnits(this Text text, TimeSpan left)
    {
        if (left.Days > 0)
            Show(text, (left.Days, "0d"), (left.Hours, "00h"));
        else if (left.Hours > 0)
            Show(text, (left.Hours, "00h"), (left.Minutes, "00m"));
        else if (left.Minutes > 0)
            Show(text, (left.Minutes, "00m"), (left.Seconds, "00s"));
        else
            Show(text, (left.Seconds, "00s"));
    }

    // An interpolated text would box its numbers for as long as the runtime has not optimised it.
    static void Show(Text text, params ReadOnlySpan<(int Number, string Format)> parts)
    {
        Span<char> words = stackalloc char[Longest];
        var length = 0;
        foreach (var (number, format) in parts)
        {
            number.TryFormat(words[length..], out var written, format, CultureInfo.InvariantCulture);
            length += written;
        }

        text.SetCountdown(words[..length]);
    }
}
