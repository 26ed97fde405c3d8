namespace Nookery.Game;

/// <summary>A player's standing in three numbers. The game itself keeps them in <see cref="DataManager"/>.</summary>
public class DataPlayer
{
    public int curLevel = 1;
    public int countStar;
    public int countCoin;
}
