namespace Nookery.Game;

/// <summary>How forgiving a drop is as time passes: "30:80,60:90" allows 80% of the distance up to 30% of the time, then 90%.</summary>
public sealed class DropZones(string text)
{
    readonly (int UpTo, int Percent)[] zones = text.Length == 0 ? [] : [.. text.Split(',').Select(Parse)];

    /// <summary>Beyond the last bound the last zone holds; without zones the distance stays as it is.</summary>
    public int PercentAt(float percentOfTimeUsed)
    {
        foreach (var (upTo, percent) in zones)
        {
            if (percentOfTimeUsed <= upTo)
                return percent;
        }

        return zones.Length == 0 ? 100 : zones[^1].Percent;
    }

    static (int, int) Parse(string zone)
    {
        var parts = zone.Split(':');
        return (Number(0), Number(1));

        int Number(int index) => int.TryParse(parts.ElementAtOrDefault(index), out var number) ? number : 0;
    }
}
