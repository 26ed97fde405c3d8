namespace Nookery.Game;

/// <summary>From this link of a combo on, each link earns this many stars.</summary>
public class StarAddConfig
{
    public int comboStart;
    public int starGet;
}

/// <summary>The stars that the links of a combo earn, in rising order of their first link.</summary>
public class StarConfict : Record
{
    public List<StarAddConfig> configs = [];

    public int GetStarToAdd(int combo) => configs.FindLast(row => row.comboStart <= combo)?.starGet ?? 0;
}
