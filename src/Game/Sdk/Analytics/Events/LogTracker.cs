/*
 * Keeps the state of the running level and the counts around it, and passes both on to
 * LogEventVelmora. CurrentLevel and the level type have to be set before a level is reported,
 * because together they form the pref keys of PlayIndex and LoseIndex. LevelPlay, LevelEnd and
 * LevelSecondChance change the counts first and then call the private LogLevel, which reads them
 * back for the event. The purchase, resource and VIP methods keep no state and only turn enums
 * into text or pass their arguments along.
 */
namespace Nookery.Game;

/// <summary>Where the game reports what happens. It also counts the streaks and each level's tries, even when nothing is sent.</summary>
public static class LogTracker
{
    /// <summary>
    /// Held in memory only, so it starts at 0 in each run, and all tutorials share it.
    /// </summary>
    static int actionIndex;

    public static int CurrentLevel { get; set; }

    public static string? levelType { get; private set; }

    /// <summary>The seconds that the running level allows.</summary>
    public static int requireTime { get; set; }

    public static string? PlayType { get; private set; }

    /// <summary>How often this level was begun, second chances included.</summary>
    public static int PlayIndex
    {
        // Each pair of level type and level has a count of its own. Changing either property
        // switches to another count and leaves the old one stored.
        get => Prefs.GetInt($"qzv_play_index_{levelType}_{CurrentLevel}");
        set => Prefs.SetInt($"qzv_play_index_{levelType}_{CurrentLevel}", value);
    }

    /// <summary>How often this level was lost since it was last won.</summary>
    public static int LoseIndex
    {
        get => Prefs.GetInt($"qzv_lose_index_{levelType}_{CurrentLevel}");
        set => Prefs.SetInt($"qzv_lose_index_{levelType}_{CurrentLevel}", value);
    }

    static LevelController Controller => GameManager.Instance.levelController;

    public static int ConsecutiveWin() => Prefs.GetInt("consecutive_win");

    public static int ConsecutiveLose() => Prefs.GetInt("consecutive_lose");

    /// <summary>
    /// With add the value is added to the streak; without it the value replaces the streak, which
    /// is how LevelEnd resets it to 0.
    /// </summary>
    public static void SetConsecutiveWin(int value, bool add) => Prefs.SetInt("consecutive_win", add ? ConsecutiveWin() + value : value);

    public static void SetConsecutiveLose(int value, bool add) => Prefs.SetInt("consecutive_lose", add ? ConsecutiveLose() + value : value);

    /// <summary>
    /// The arms are tried in order: a Normal level with id 1500 is "normal_3d", one of another type
    /// with id 5600 is "SVip", and a Normal level with id 20 is "normal". The text is part of the
    /// pref keys, so a changed name begins new counts.
    /// </summary>
    public static void SetLevelType(InfoLevel infoLevel) => levelType = infoLevel switch
    {
        { levelType: LevelType.Normal, id: >= 1001 and <= 1999 } => "normal_3d",
        { levelType: not LevelType.Normal, id: >= 5501 and <= 5999 } => "SVip",
        _ => infoLevel.levelType.ToString().ToLowerInvariant(),
    };

    public static void LevelPlay(string? playType)
    {
        // Counted before logging, so the event's play_index includes this try.
        PlayIndex++;
        PlayType = playType;
        LogLevel(ELogEventName.level_play);
    }

    public static void LevelEnd(bool isWin, int progress, string boosterName, string boosterQuantity, string result)
    {
        // A win adds 1 to the winning streak and sets the losing one to 0; a loss does the
        // reverse.
        SetConsecutiveWin(isWin ? 1 : 0, add: isWin);
        SetConsecutiveLose(isWin ? 0 : 1, add: !isWin);

        // A loss is counted before the event, which therefore includes it. Wins are reported to
        // AppsFlyer for odd levels below 200 and for every tenth from 200 on: 7 gives
        // level_success_0007, 210 gives level_success_0210, while 8 and 205 give nothing.
        if (!isWin)
            LoseIndex++;
        else if (CurrentLevel >= 200 ? CurrentLevel % 10 == 0 : CurrentLevel % 2 == 1)
            AppsFlyerHelperScript.logEvent($"level_success_{CurrentLevel:0000}");

        LogLevel(ELogEventName.level_end, progress, boosterName, boosterQuantity, result);

        // Only now: the event of a win tells how many losses it took.
        if (isWin)
            LoseIndex = 0;
    }

    /// <summary>Leaving or restarting a level counts as losing it.</summary>
    public static void LogLevelEnd(string result) =>
        LevelEnd(isWin: false, Progress(withoutSteps: 100), Controller.useBoosterName, Controller.useBoosterQuantity, result);

    public static void LevelSecondChance()
    {
        // A second chance raises the try count but touches neither the streaks nor LoseIndex.
        PlayIndex++;
        LogLevel(ELogEventName.level_second_chance, Progress(withoutSteps: 0));
    }

    public static void LogResEarn(string reason, string where, params IReadOnlyList<DataResource>? items) =>
        LogEventVelmora.LogResourceEarn(reason, where, items);

    public static void LogResSink(string reason, string where, params IReadOnlyList<DataResource>? items) =>
        LogEventVelmora.LogResourceSink(reason, where, items);

    public static void IAPShow(IAP_ShowType showType, IAP_ShowPosition showPosition, IAP_ShowAction showAction, string packName) =>
        LogEventVelmora.LogShowInapp($"{showPosition}", $"{showType}", $"{showAction}", packName.ToLowerInvariant());

    /// <summary>
    /// LogInappClick takes its strings in another order than LogShowInapp does. The compiler would
    /// not notice a swap, since all of them are strings.
    /// </summary>
    public static void IAPClick(IAP_ShowType showType, IAP_ShowPosition showPosition, string packName) =>
        LogEventVelmora.LogInappClick(packName.ToLowerInvariant(), $"{showType}", $"{showPosition}");

    /// <summary>
    /// The price is looked up under the name as given; only the event gets it in lower case.
    /// </summary>
    public static void IAPBuy(IAP_ShowType showType, IAP_ShowPosition showPosition, string packName) => LogEventVelmora.LogBuyInapp(
        packName.ToLowerInvariant(), $"{showPosition}", $"{showType}", InappHelper.Instance.getDecimalPrice(packName));

    public static void LogShowVip(IAP_ShowPosition position, string mapName) => LogEventVelmora.LogShowVip($"{position}", mapName);

    public static void LogClickVip(IAP_ShowPosition position, string mapName) => LogEventVelmora.LogClickVip($"{position}", mapName);

    public static void LogPurchaseVip(IAP_ShowPosition position, string mapName, int price) =>
        LogEventVelmora.LogPurchaseVip($"{position}", mapName, price);

    public static void LogTutorialAction(string? actionName, bool isStart = false)
    {
        // A start is action 0 and those after it are 1, 2 and so on. The index is also stored in a
        // pref whose key is the action's name itself.
        actionIndex = isStart ? 0 : actionIndex + 1;
        LogEventVelmora.LogTutorialAction(actionName, actionIndex);
        Prefs.SetInt(actionName ?? "", actionIndex);
    }

    /// <summary>
    /// Whole percent, rounded down: step 1 of 3 gives 33. With no level or no steps the caller's
    /// own value is used, 100 for leaving a level and 0 for a second chance.
    /// </summary>
    static int Progress(int withoutSteps) =>
        Controller.currentLevel is { maxProcess: > 0 } level ? level.idxProcess * 100 / level.maxProcess : withoutSteps;

    static void LogLevel(ELogEventName kind, int progress = 0, string boosters = "default", string counts = "0", string result = "") =>
        LogEventVelmora.LogLevel(kind, CurrentLevel, PlayIndex, LoseIndex, progress, requireTime, levelType, PlayType, boosters, counts,
            result);
}
