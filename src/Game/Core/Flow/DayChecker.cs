namespace Nookery.Game;

/// <summary>The saved window of the once-a-day gate: the stamp of its start, and the keys that have passed since.</summary>
public sealed class DayChecker : IPlausible
{
    public const string FileName = "day_check_qmrv";

    public long timeLoged;
    public List<string> keys = [];

    public static DayChecker? Load()
    {
        if (SaveSystem.LoadRecord<DayChecker>(FileName) is not { } day)
            return null;

        var begin = TimeHelper.TimestampToDateTime(day.timeLoged);
        var hasMoved = TimeHelper.HasMoved(ref begin);
        day.timeLoged = TimeHelper.TicksToTimestamp(begin.Ticks);
        if (hasMoved)
            SaveSystem.SaveRecord(FileName, day);
        return day;
    }

    public bool IsPossible() => timeLoged >= 0 && timeLoged <= TimeHelper.TicksToTimestamp(DateTime.MaxValue.Ticks);
}
