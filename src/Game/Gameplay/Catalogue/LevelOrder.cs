namespace Nookery.Game;

/// <summary>A row of the play order: the level with this id stands at this place.</summary>
public class LevelOrder
{
    public int level;
    public int id;
}
