/*
 * Answers what things cost, what is given free and from which level things unlock, by reading
 * gameConfig at each call. OnGetConfigComplete puts a whole new record there, so an answer that a
 * caller keeps can go out of date. A few results are worked out: GetGoldWin clamps the difficulty
 * to the list, so that with three entries difficulty 5 pays the third, and pays 20 when there are
 * no entries. GetPriceBooster picks by kind, and GetLevelUnlockPlayPopup takes the lowest of four
 * unlock levels.
 */
namespace Nookery.Game;

// Prices, free boosters, bonuses and the levels that unlock things.
public partial class ConfigManager
{
    public int HeartPrice => gameConfig.heartPrice;

    public int GetPriceHint() => gameConfig.hintPrice;
    public int GetPriceFrozen() => gameConfig.frozenPrice;
    public int GetPriceCompass() => gameConfig.compassPrice;
    public int GetPriceBonusTime() => gameConfig.bonusTimePrice;
    public int GethintFindObjPrice() => gameConfig.hintFindObjPrice;
    public int GetTimeBonus() => gameConfig.timeBonus;
    public int GetCountHintFree() => gameConfig.countHintFree;
    public int GetCountFrozenFree() => gameConfig.countFrozenFree;
    public int GetCountCompassFree() => gameConfig.countCompassFree;
    public int GetCountStarPiggy() => gameConfig.countStarPiggy;
    public int GetLevelUnlockHint() => gameConfig.levelUnlockHint;
    public int GetLevelUnlockFreeze() => gameConfig.levelUnlockFreeze;
    public int GetLevelUnlockCompass() => gameConfig.levelUnlockCompass;
    public int GetLevelUnlockMagicWand() => gameConfig.levelUnlockMagicWand;
    public int GetLevelUnlockTimeBuffer() => gameConfig.levelUnlockTimeBuffer;
    public int GetLevelUnlockStarX2() => gameConfig.levelUnlockStarX2;
    public int GetLevelUnlockVip() => gameConfig.levelUnlockVip;
    /// <summary>
    /// One of the four levels that GetLevelUnlockPlayPopup compares. With 10 here and 12, 15 and 20
    /// for the others, the start popup begins at level 10.
    /// </summary>
    public int GetLevelUnlockStreakWin() => gameConfig.levelUnlockStreakWin;
    public int GetLevelUnlockFindObj() => gameConfig.levelUnlockFindObj;
    public int GetLevelUnlockPiecePuzzle() => gameConfig.levelUnlockPiecePuzzle;
    public int GetTurnOnStarChest() => gameConfig.turnOnStarChest;
    /// <summary>
    /// Despite its name this reads levelUnlockRollerStreak, which is the field to change for it.
    /// </summary>
    public int GetTurnOnStarStreak() => gameConfig.levelUnlockRollerStreak;
    public int[] GetStreakWinBonus() => gameConfig.streakWinBonus;
    public int[] GetStreakWinBonusPaintRoller() => gameConfig.streakWinBonusPaintRoller;
    /// <summary>
    /// Taken from the array itself, so that the count follows when remote configuration brings a
    /// longer or shorter list.
    /// </summary>
    public int GetCountStreakWinBonusPaintRoller() => gameConfig.streakWinBonusPaintRoller.Length;

    /// <summary>The coins for winning a level of this difficulty.</summary>
    public int GetGoldWin(int typeLevel) => gameConfig.goldWins is [_, ..] wins ? wins[Math.Clamp(typeLevel, 0, wins.Length - 1)] : 20;

    /// <summary>The price of a start booster; 0 for any other kind.</summary>
    public int GetPriceBooster(RES_type type) => type switch
    {
        RES_type.STARX2 => gameConfig.starX2Price,
        RES_type.TIMEBUFFER => gameConfig.timeBufferPrice,
        RES_type.MAGICWAND => gameConfig.magicWandPrice,
        _ => 0,
    };

    /// <summary>The first level that begins with the start popup: the first at which that has something to offer.</summary>
    public int GetLevelUnlockPlayPopup() =>
        new[] { GetLevelUnlockStreakWin(), GetLevelUnlockStarX2(), GetLevelUnlockTimeBuffer(), GetLevelUnlockMagicWand() }.Min();
}
