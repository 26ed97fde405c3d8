namespace Nookery.Game;

/// <summary>A row of the remote tuning: a level's difficulty and drop distance.</summary>
public class LevelInfo
{
    public int id;
    public int timeLevel;
    public int diff;
    public float maxSpace;
}
