namespace Nookery.Game;

/// <summary>Within a range of levels, an ad shows only at every so many calls.</summary>
public sealed class IntervalLevelShowfull
{
    public int startlevel;
    public int endLevel;

    /// <summary>Negative for a rule that could not be read.</summary>
    public int deltal4Show = -1;

    /// <summary>Reads "first level,last level,calls".</summary>
    public void fromStringData(string text)
    {
        deltal4Show = -1;
        if (text.Count(',') == 2 && StepShow.Numbers(text).ToArray() is [var start, var end, var calls] && start < end)
            (startlevel, endLevel, deltal4Show) = (start, end, calls);
    }
}
