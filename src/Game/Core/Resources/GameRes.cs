namespace Nookery.Game;

/// <summary>The player's counters and level numbers, kept in prefs. Every change of a counter goes through here.</summary>
public static class GameRes
{
    const string CounterPrefix = "game_res_";
    const string LevelPrefix = "game_res_lv_";
    const string CommonLevelKey = LevelPrefix + "common";
    const int Absent = -100000234;

    // Displays ask every frame, so the keys are put together once.
    [Shared]
    static readonly string[] counterKeys = [.. Enum.GetValues<RES_type>().Select(type => CounterPrefix + NameOf(type))];

    [Shared]
    static readonly string[] levelKeys = [.. Enum.GetValues<Level_type>().Select(type => LevelPrefix + NameOf(type))];

    /// <summary>The common level, which begins at the adventure level.</summary>
    public static int lvCommon
    {
        get
        {
            if (Store.getInt(CommonLevelKey, 0) <= 0)
                SetLevel(Level_type.Common, GetLevel(Level_type.Adventure));
            return LevelCommon();
        }
    }

    static PlayerPrefsBase Store => PlayerPrefsBase.Instance();

    /// <summary>A counter that was never written takes the default, unless that is 0.</summary>
    public static int getRes(RES_type type, int defaultva = 0) =>
        Read(counterKeys.ElementAtOrDefault((int)type) ?? CounterPrefix + NameOf(type), defaultva);

    public static int getRes(string nameRes, int defaultva = 0) => Read(CounterPrefix + nameRes, defaultva);

    public static int GetRes(DataTypeResource dataTypeResource, int defaultVal = 0) => getRes(dataTypeResource.type, defaultVal);

    /// <summary>Changes a counter, never below 0. False when the balance did not cover it; a delayed change always answers true.</summary>
    public static bool AddRes(RES_type type, int value, string? desUpdate, bool isLog = true, float delayTime = 0,
        Action<int, int>? cbAddRes = null) => Change(new(type, NameOf(type), value, desUpdate ?? "", isLog), delayTime, cbAddRes);

    public static bool AddRes(DataTypeResource dataTypeResource, int value, string? desUpdate, bool isLog = true, float delayTime = 0,
        Action<int, int>? cbAddRes = null) => AddRes(dataTypeResource.type, value, desUpdate, isLog, delayTime, cbAddRes);

    /// <summary>The same for a counter that the player record does not mirror.</summary>
    public static bool AddRes(string nameRes, int value, string? desUpdate, bool isLog = true, float delayTime = 0,
        Action<int, int>? cbAddRes = null) => Change(new(null, nameRes, value, desUpdate ?? "", isLog), delayTime, cbAddRes);

    public static bool isAddRes(RES_type type, int value) => isAddRes(NameOf(type), value);

    public static bool isAddRes(string nameRes, int value) => (long)getRes(nameRes) + value >= 0;

    public static int LevelCommon() => Store.getInt(CommonLevelKey, 1);

    public static int GetLevel(Level_type lvType = Level_type.Normal, int defaultValue = 1) =>
        lvType == Level_type.Common ? LevelCommon() : Store.getInt(levelKeys[(int)lvType], defaultValue);

    public static int GetLevel(string name, int defaultValue = 1) =>
        name == "" ? LevelCommon() : Store.getInt(LevelPrefix + name, defaultValue);

    public static void SetLevel(Level_type lvType, int lv) => Store.setInt(levelKeys[(int)lvType], lv);

    public static void SetLevel(string name, int lv) => Store.setInt(name == "" ? CommonLevelKey : LevelPrefix + name, lv);

    /// <summary>Raises the common level, and the mode's own with it.</summary>
    public static void IncreaseLevel(Level_type lvType = Level_type.Normal) =>
        IncreaseLevel(lvType == Level_type.Common ? "" : NameOf(lvType));

    public static void IncreaseLevel(string name)
    {
        SetLevel(Level_type.Common, lvCommon + 1);
        if (name != "")
            SetLevel(name, GetLevel(name) + 1);
    }

    /// <summary>Carries over the single level number of early versions.</summary>
    public static void transLevelOld2New()
    {
        var old = Store.getInt("game_res_level", 1);
        if (GetLevel() < old)
            SetLevel(Level_type.Normal, old);
    }

    static string NameOf(Enum kind) => $"{kind}".ToLowerInvariant();

    static int Read(string key, int otherwise)
    {
        if (Store.getInt(key, Absent) is var value and not Absent)
            return value;

        if (otherwise != 0)
            Store.setInt(key, otherwise);
        return otherwise;
    }

    static bool Change(CounterChange change, float delay, Action<int, int>? whenApplied)
    {
        if (delay <= 0)
            return Apply(change, null);

        Helper.Object.CallAfter(delay, () => Apply(change, whenApplied));
        return true;
    }

    static bool Apply(CounterChange change, Action<int, int>? whenApplied)
    {
        var before = getRes(change.Name);
        var after = int.CreateSaturating((long)before + change.Value);

        // The counter comes first: whatever goes wrong in a listener, the player has what is due.
        Store.setInt(CounterPrefix + change.Name, Math.Max(after, 0));
        if (change.Type is { } type)
            DataCollection.CollectResourceData(type, Math.Max(after, 0));

        whenApplied?.Invoke(before, after);
        if (change.IsLogged)
            Report(change, before, after);

        Observer.Notify(ObserverName.resources_changed, change.Value);
        return after >= 0;
    }

    static void Report(CounterChange change, int before, int after)
    {
        var (name, isSource) = (change.Name, change.Value >= 1);
        AdjustHelper.LogEvent(isSource ? AdjustEventName.ResGet : AdjustEventName.ResSpend,
            new Dictionary<string, string> { [name] = $"{change.Value}", ["des"] = change.Reason });
        LogEventApi.Instance()
            .logResource(LevelCommon(), isSource ? "source" : "sink", name, 1, name, change.Value, before, after, change.Reason);
    }

    readonly record struct CounterChange(RES_type? Type, string Name, int Value, string Reason, bool IsLogged);
}
