namespace Nookery.Game;

/// <summary>The game's prices, gifts and unlock levels. Remote configuration may replace any of them.</summary>
public sealed class GameConfig : IPlausible
{
    public int hintPrice = 500;
    public int frozenPrice = 300;
    public int compassPrice = 400;
    public int bonusTimePrice = 800;
    public int heartPrice = 800;
    public int magicWandPrice = 200;
    public int starX2Price = 200;
    public int timeBufferPrice = 200;
    public int hintFindObjPrice = 800;

    /// <summary>Coins for a win, by difficulty.</summary>
    public int[] goldWins = [20, 40, 60];

    /// <summary>Seconds, by the length of the win streak.</summary>
    public int[] streakWinBonus = [20, 40, 60];

    public int[] streakWinBonusPaintRoller = [1, 5, 10, 25, 100];

    /// <summary>The seconds that are bought after a time-out.</summary>
    public int timeBonus = 60;

    public int countHintFree = 3;
    public int countFrozenFree = 1;
    public int countCompassFree = 1;
    public int countStarPiggy = 100;
    public int turnOnStarChest = 1;

    public int levelUnlockHint = 2;
    public int levelUnlockCompass = 3;
    public int levelUnlockFreeze = 4;
    public int levelUnlockMagicWand = 7;
    public int levelUnlockTimeBuffer = 8;
    public int levelUnlockStarX2 = 9;
    public int levelUnlockStreakWin = 10;
    public int levelUnlockVip = 10;
    public int levelUnlockRollerStreak = 20;
    public int levelUnlockFindObj = 20;
    public int levelUnlockPiecePuzzle = 999;

    public bool IsPossible()
    {
        int[] amounts =
        [
            hintPrice, frozenPrice, compassPrice, bonusTimePrice, heartPrice, magicWandPrice, starX2Price, timeBufferPrice,
            hintFindObjPrice, countHintFree, countFrozenFree, countCompassFree, .. goldWins, .. streakWinBonus,
        ];
        return amounts.Min() >= 0 && timeBonus > 0 && countStarPiggy > 0 && streakWinBonusPaintRoller.Length > 0;
    }
}
