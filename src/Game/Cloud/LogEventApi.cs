namespace Nookery.Game;

/// <summary>How hard a level is, as the backend's event log names it.</summary>
public enum TypeDif { Easy, Normal, Hard }

/// <summary>How a level began or ended.</summary>
public enum LevelPassStatus { Play, PlayRe, PlayAgain, Win, WinAgain, Lose, LoseAgain, Skip, End4Re, EndOther }

/// <summary>The client of the backend's own event log. There is no backend yet, so it keeps and sends nothing.</summary>
public sealed class LogEventApi
{
    static LogEventApi? instance;

    public static LogEventApi Instance() => instance ??= new();

    public void logLogin() { }

    public void logLevel(int lv, string gameMode, TypeDif typeDif, LevelPassStatus passLevelStatus, int dua, string where) { }

    public void logResource(int level, string flowType, string itemType, int itemId, string currency, int amount, int valueBefore,
        int valueAfter, string description)
    { }

    public void pushMemLog() { }
}
