namespace Nookery.Game;

// The level list, the progress along it, and the levels of the mini-games.
public sealed partial class DataManager
{
    const int MiniGameLevelOpen = 1;

    public static event Action<int>? OnLevelSet;

    /// <summary>The highest level that the player has reached.</summary>
    public static int Level => GameRes.GetLevel(Level_type.Adventure);

    /// <summary>The levels in the order in which the home screen lists them.</summary>
    public List<InfoLevel> listLevelsGame { get; private set; } = [];

    public static void SetLevel(int level, string where = "")
    {
        GameRes.SetLevel(Level_type.Adventure, level);
        Log.Guard(OnLevelSet, level);
        DebugSystem.Log("ddddd:" + where);
        MarkDirty();
    }

    public void SetListLevel(IEnumerable<InfoLevel> list) => listLevelsGame = [.. list];

    public int GetTotalLevel() => listLevelsGame.Count;

    public InfoLevel? GetInfoLevelById(int id) => listLevelsGame.Find(level => level.id == id);

    public InfoLevel? GetLevelByIdx(int index) => listLevelsGame.Find(level => level.index == index);

    /// <summary>As <see cref="GetLevelByIdx"/>, but the last level stands for all places from the end on.</summary>
    public InfoLevel? GetInfoLevelByIdx(int index) => index >= GetTotalLevel() ? listLevelsGame.LastOrDefault() : GetLevelByIdx(index);

    /// <summary>The entry of the reached level.</summary>
    public InfoLevel LastLevel() => listLevelsGame[Math.Clamp(Level, 1, GetTotalLevel()) - 1];

    public List<DataMap> GetLevelsData() => data.levelData;

    public void ModifyListDataLevel(IEnumerable<DataMap> list)
    {
        data.levelData = [.. list];
        MarkDirty();
    }

    public bool IsLevelFinished(int id) => data.levelData.Find(level => level.id == id) is { isFinished: true };

    public void FinishLevel(int id)
    {
        if (!IsLevelFinished(id))
            Put(data.levelData, new(id) { isFinished = true }, level => level.id == id);
    }

    public List<DataMapMiniGame> GetMiniGameData() => data.miniGameData;

    public int GetMiniGameStatusLevel(string name, int id) =>
        data.miniGameData.Find(level => level.miniGameName == name && level.id == id)?.status ?? 0;

    /// <summary>A finished level stays finished.</summary>
    public void SetMiniGameStatusLevel(string name, int id, int status)
    {
        if (GetMiniGameStatusLevel(name, id) <= MiniGameLevelOpen)
            Put(data.miniGameData, new(name, id, status), level => level.miniGameName == name && level.id == id);
    }
}
