namespace Nookery.Game;

/// <summary>The saved window of the once-a-day gate: the stamp of its start, and the keys that have passed since.</summary>
public sealed class DayChecker : IPlausible
{
    public const string FileName = "day_check_qmrv";

    public long timeLoged;
    public List<string> keys = [];

    /// <summary>A day after the window's start, which moves back with a clock that was fast.</summary>
    public DateTime FindEnd()
    {
        var begin = timeLoged;
        if (TimeHelper.HasMoved(ref begin))
        {
            timeLoged = begin;
            SaveSystem.SaveRecord(FileName, this);
        }

        return TimeHelper.TimestampToDateTime(begin).AddDays(1);
    }

    public bool IsPossible() => timeLoged >= 0 && timeLoged <= TimeHelper.TicksToTimestamp(DateTime.MaxValue.Ticks);
}
