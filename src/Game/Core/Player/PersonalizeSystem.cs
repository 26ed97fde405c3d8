using static Nookery.Game.PrefsOf<Nookery.Game.PersonalizeSystem>;

namespace Nookery.Game;

/// <summary>How much help each type of player gets with the hard slots of a room.</summary>
public sealed class CFPersonalizeSystem : IPlausible
{
    /// <summary>The reached level from which the help applies; 0 or less switches it off.</summary>
    public int levelEnablePersonalize;

    /// <summary>The lowest score of each type.</summary>
    public int[] poolType = [0];

    /// <summary>For each type, the percentage of hard slots that begin with a hint.</summary>
    public int[] poolScore = [0];

    public bool IsPossible() => poolScore.Length >= Math.Max(poolType.Length, 1);
}

/// <summary>The score of each level, by how many starts its first win took.</summary>
public sealed class UserPersonalizeInfo
{
    public Dictionary<int, int> listLevelScore = [];
}

/// <summary>
/// Sorts players into types by how many tries they need for new levels. Only those take part whom it has known from level 1.
/// </summary>
public sealed class PersonalizeSystem : Singleton<PersonalizeSystem>
{
    const string FileName = "personalize.info";
    const int LevelsForEachJudgement = 3;
    const int LastEasyLevel = 4;

    public CFPersonalizeSystem defaultPersonalizeSys = new();

    UserPersonalizeInfo personalizeInfo = new();

    [Pref("personalize_enable_xodd")] public static int flagEnable { get => Int(); set => Store(value); }
    [Pref("current_personalize_score")] public static int CurrentScore { get => Int(); set => Store(value); }

    public CFPersonalizeSystem personalizeSystem { get; private set; } = new();

    protected override void OnCreated()
    {
        base.OnCreated();
        LoadData();
        FIRParserOtherConfig.OnGetConfigComplete += OnGetConfigComplete;
        if (DataManager.Level == 1 && flagEnable == 0)
            flagEnable = 1;
    }

    protected override void OnDestroyed() => FIRParserOtherConfig.OnGetConfigComplete -= OnGetConfigComplete;

    public void LoadData()
    {
        personalizeInfo = SaveSystem.LoadRecord<UserPersonalizeInfo>(FileName) ?? new();
        OnGetConfigComplete();
    }

    public void SaveFile() => SaveSystem.SaveRecord(FileName, personalizeInfo);

    public void OnGetConfigComplete()
    {
        var text = ConfigManager.CF_PersonalizeSys;
        personalizeSystem = (text.Length > 3 ? Json.ReadOrWarn<CFPersonalizeSystem>(text, "cf_personalize_system") : null)
            ?? defaultPersonalizeSys;
    }

    public int GetPlayerType() => Math.Max(Array.FindLastIndex(personalizeSystem.poolType, lowest => CurrentScore >= lowest), 0);

    /// <summary>Scores the first win of a level, which took <paramref name="countPlay"/> starts.</summary>
    public void OnCompleteLevel(int level, int countPlay, float playTime = 0, float requireTime = 0)
    {
        var scores = personalizeInfo.listLevelScore;
        if (level == 1 || !scores.TryAdd(level, (int)(1f / Math.Max(countPlay, 1) * 100)))
            return;

        if (scores.Count % LevelsForEachJudgement == 0)
        {
            // The first rooms are so easy that only a flawless run says anything.
            var average = (int)(scores.Values.Sum(score => (long)score) / scores.Count);
            CurrentScore = level > LastEasyLevel ? average : average >= 100 ? 80 : 0;
        }

        SaveFile();
    }
}
