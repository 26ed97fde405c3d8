/*
 * Shows the remaining time as two units, chosen by style and by how much is left. Show picks the
 * units; Write puts the digits into a buffer on the stack, while WriteDays sets a text by key.
 * They share shownDays, which spares the label a repeated day text.
 */
namespace Nookery.Game;

/// <summary>The ways in which the shop writes the time that is left.</summary>
public enum CountdownStyle
{
    /// <summary>02d:05h, 05h:07m, 07:09.</summary>
    Card,

    /// <summary>02d05h, 05h:07m, 07m09s.</summary>
    Popup,

    /// <summary>02d05h, 05h07m, 07m09s, 09s.</summary>
    Button,

    /// <summary>2 Days, 05h:07m.</summary>
    Days,

    /// <summary>53h07m.</summary>
    Hours,

    /// <summary>53h:7m.</summary>
    LooseHours,
}

/// <summary>Writes the time that is left into a label, without garbage.</summary>
public sealed class Countdown(Text label, CountdownStyle style)
{
    /// <summary>
    /// The day count now on the label, or 0 while it shows digits.
    /// </summary>
    int shownDays;

    public void Show(TimeSpan left)
    {
        left = left > TimeSpan.Zero ? left : TimeSpan.Zero;
        // Counts the days in: 2 days and 5 hours give 53. The styles without a day unit need this.
        var hours = (int)left.TotalHours;
        // Comes before the test for zero, so this style ends at "00h:0m" where the others end at
        // "00:00".
        if (style == CountdownStyle.LooseHours)
            Write(hours, "h:", left.Minutes, "m", lastDigits: "0");
        else if (left == TimeSpan.Zero)
            Write(0, ":", 0, "");
        else if (style == CountdownStyle.Hours)
            Write(hours, "h", left.Minutes, "m");
        else if (left.Days >= 1 && style == CountdownStyle.Days)
            WriteDays(left.Days);
        else if (left.Days >= 1)
            Write(left.Days, style == CountdownStyle.Card ? "d:" : "d", left.Hours, "h");
        else if (hours >= 1 || style == CountdownStyle.Days)
            Write(hours, style == CountdownStyle.Button ? "h" : "h:", left.Minutes, "m");
        else if (style == CountdownStyle.Card)
            Write(left.Minutes, ":", left.Seconds, "");
        else
            Write(left.Minutes >= 1 || style == CountdownStyle.Popup ? left.Minutes : null, "m", left.Seconds, "s");
    }

    void WriteDays(int days)
    {
        if (days != shownDays)
            label.SetKey("shop_days", shownDays = days);
    }

    /// <summary>
    /// A null first number is left out together with its unit, which is how Button gets from
    /// "01m00s" to "59s".
    /// </summary>
    void Write(int? first, string afterFirst, int last, string afterLast, string lastDigits = "00")
    {
        // Room for two numbers and their short units; longer units would need a larger buffer.
        Span<char> words = stackalloc char[32];
        var length = first is { } number ? Append(words, number, "00", afterFirst) : 0;
        length += Append(words[length..], last, lastDigits, afterLast);
        label.SetCountdown(words[..length]);
        // The day text is gone from the label, so WriteDays must set it again even for the same
        // number.
        shownDays = 0;
    }

    /// <summary>
    /// Returns the characters written, which the caller uses as the offset for the next part.
    /// </summary>
    static int Append(Span<char> words, int number, string digits, string unit)
    {
        number.TryFormat(words, out var length, digits);
        unit.CopyTo(words[length..]);
        return length + unit.Length;
    }
}
