using System.Globalization;

namespace Nookery.Game;

/// <summary>Helpers for texts and buttons: words in the player's language, countdowns, and fitting on one line.</summary>
public static class UIExtention
{
    /// <summary>More characters than any line has room for. A text from outside may hold many more, in letters without width.</summary>
    public const int LongestLine = 100;

    const string Ellipsis = "...";

    /// <summary>Shows the words of a key and goes on following the language. Without a key it does nothing.</summary>
    public static void SetText(this Text text, string? key, StateCapText caps, FormatText format = FormatText.None, object? argument = null)
    {
        if (string.IsNullOrEmpty(key))
            return;

        var words = Localiser(text);
        (words.key, words.stateCap, words.stateFormat) = (key, caps, format);
        words.objectFormat = argument is null ? null : Convert.ToString(argument, CultureInfo.InvariantCulture);
        Write(text, key, caps, format, argument);
    }

    /// <summary>Shows the words of a key this once. The size is left to the language, whatever <paramref name="sizeRate"/> says.</summary>
    public static void SetText(this Text text, string? key, float sizeRate, StateCapText caps, FormatText format, object? argument)
    {
        if (string.IsNullOrEmpty(key))
            return;

        Localiser(text);
        Write(text, key, caps, format, argument);
    }

    /// <summary>Shows a value that no language changes.</summary>
    public static void SetValue(this Text text, object? value)
    {
        Localiser(text).key = "";
        text.text = Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
    }

    /// <summary>Leaves the text's font and size to the language from now on, whatever <paramref name="sizeRate"/> says.</summary>
    public static void SetSize(this Text text, float sizeRate) => Localiser(text);

    public static void TimeRemain(this Text text, long start, long span, Action? onTimeUp = null) =>
        WhileTimeRemains(Remaining(start, span), onTimeUp,
            left => text.SetText("time_remain_x", StateCapText.None, FormatText.F_String, TwoUnits(left, "00", ' ')));

    public static void CountTime(this Text text, long start, long span, Action? onTimeUp = null) =>
        WhileTimeRemains(Remaining(start, span), onTimeUp, left => text.text = TwoUnits(left, "0", ':'));

    public static void CountTime(this Text text, DateTime start, DateTime end, Action? onTimeUp = null) =>
        WhileTimeRemains(end - start, onTimeUp, left => text.text = TwoUnits(left, "00", ' '));

    public static void CountTime2(this Text text, long start, long span, Action? onTimeUp = null) =>
        DownToZero(Remaining(start, span), onTimeUp,
            left => text.text = $"{left.Days:#0}D {left.Hours:00}H {left.Minutes:00}M {left.Seconds:00}S");

    public static void CountTime3(this Text text, long start, long span, Action? onTimeUp = null) =>
        WhileTimeRemains(Remaining(start, span), onTimeUp, left => text.text = $@"{left:hh\:mm\:ss}");

    public static void CountTimeLeft(this Text text, long start, long span, Action? onTimeUp = null) =>
        DownToZero(Remaining(start, span), onTimeUp,
            left => text.SetText("time_left_x", 1, StateCapText.None, FormatText.F_String, $@"{left:dd\:hh\:mm\:ss}"));

    public static float GetTextWidth(this Text text, string content) => text.WidthOf(content);

    /// <summary>Cuts the content to one line. Room for the ellipsis is always kept, so what fits only without it is cut too.</summary>
    public static void AdjustContentTextInLine(this Text text, float maxWidth, string content, bool useTextMutil = false)
    {
        if (useTextMutil)
            Localiser(text);

        var room = maxWidth - text.WidthOf(Ellipsis);
        for (var accepted = 0; accepted < content.Length;)
        {
            // A letter goes or stays together with its accents.
            var next = accepted + StringInfo.GetNextTextElementLength(content, accepted);
            if (next > LongestLine || text.WidthOf(content.AsSpan(0, next)) > room)
            {
                text.text = content[..accepted] + Ellipsis;
                return;
            }

            accepted = next;
        }

        text.text = content;
    }

    /// <summary>A button that is not interactable dims all that it holds by itself.</summary>
    public static void SetInteractable(this Button button, bool interactable) => button.interactable = interactable;

    /// <summary>The sum from one index to another, both included, as far as the list goes.</summary>
    public static int SumRange(this IReadOnlyList<int> list, int min, int max) => list.Where((_, i) => i >= min && i <= max).Sum();

    public static int IndexOf<T>(this IEnumerable<T> sequence, Func<T, bool> predicate) =>
        sequence.Index().Where(each => predicate(each.Item)).Select(each => each.Index).FirstOrDefault(-1);

    static void Write(Text text, string key, StateCapText caps, FormatText format, object? argument)
    {
        try
        {
            text.text = MutilLanguage.getStringWithKey(key, caps, format, argument);
            text.font = DataManager.Instance.SelectedLanguage.Font;
        }
        catch (Exception error)
        {
            DebugSystem.Log("tesskit: ex=" + error);
        }
    }

    static TextMutil Localiser(Text text)
    {
        var words = text.Object.GetOrAdd<TextMutil>();
        words.Initialized(false, false);
        return words;
    }

    static TimeSpan Remaining(long start, long span) => TimeSpan.FromMilliseconds(start + span - TimeHelper.GetUtcTime());

    static string TwoUnits(TimeSpan left, string dayDigits, char gap) => left.Days >= 1
        ? $"{left.Days.ToString(dayDigits, CultureInfo.InvariantCulture)}D{gap}{left.Hours:00}H"
        : $"{left.Hours:00}H{gap}{left.Minutes:00}M";

    static void WhileTimeRemains(TimeSpan left, Action? onTimeUp, Action<TimeSpan> show)
    {
        if (left > TimeSpan.Zero)
            show(left);
        else
            onTimeUp?.Invoke();
    }

    static void DownToZero(TimeSpan left, Action? onTimeUp, Action<TimeSpan> show)
    {
        show(left > TimeSpan.Zero ? left : TimeSpan.Zero);
        if (left <= TimeSpan.Zero)
            onTimeUp?.Invoke();
    }
}
