namespace Nookery.Game;

/// <summary>The saved window of the once-a-day gate: the stamp of its start, and the keys that have passed since.</summary>
public sealed class DayChecker : IPlausible
{
    public const string FileName = "day_check_qmrv";

    public long timeLoged;
    public List<string> keys = [];

    public bool IsPossible() => timeLoged >= 0 && timeLoged <= TimeHelper.TicksToTimestamp(DateTime.MaxValue.Ticks);
}
