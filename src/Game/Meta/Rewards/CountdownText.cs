namespace Nookery.Game;

/// <summary>The ways in which the time that is left of something is written, each frame and without garbage.</summary>
public static class CountdownText
{
    const int Longest = 32;

    /// <summary>"03D 23h".</summary>
    public static void SetDaysAndHours(this Text text, TimeSpan left, string whenOver)
    {
        Span<char> words = stackalloc char[Longest];
        words.TryWrite($"{left.Days:D2}D {left.Hours:D2}h", out var length);
        text.SetText(left > TimeSpan.Zero ? words[..length] : whenOver);
    }

    /// <summary>"03D:07:45".</summary>
    public static void SetDaysToMinutes(this Text text, TimeSpan left)
    {
        Span<char> words = stackalloc char[Longest];
        words.TryWrite($"{left.Days:D2}D:{left.Hours:D2}:{left.Minutes:D2}", out var length);
        text.SetText(words[..length]);
    }

    /// <summary>"12 : 34".</summary>
    public static void SetMinutesAndSeconds(this Text text, int minutes, int seconds)
    {
        Span<char> words = stackalloc char[Longest];
        words.TryWrite($"{minutes:D2} : {seconds:D2}", out var length);
        text.SetText(words[..length]);
    }

    /// <summary>"1d05h", "03h07m", "04m09s" or "42s".</summary>
    public static void SetLargestUnits(this Text text, TimeSpan left)
    {
        Span<char> words = stackalloc char[Longest];
        int length;
        if (left.Days > 0)
            words.TryWrite($"{left.Days}d{left.Hours:00}h", out length);
        else if (left.Hours > 0)
            words.TryWrite($"{left.Hours:00}h{left.Minutes:00}m", out length);
        else if (left.Minutes > 0)
            words.TryWrite($"{left.Minutes:00}m{left.Seconds:00}s", out length);
        else
            words.TryWrite($"{left.Seconds:00}s", out length);

        text.SetText(words[..length]);
    }
}
