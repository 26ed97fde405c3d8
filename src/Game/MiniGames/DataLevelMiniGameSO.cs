namespace Nookery.Game;

/// <summary>The mini-games. Their names are part of storage keys.</summary>
public enum TypeMiniGame { None, FindObject, PiecePuzzle }

/// <summary>One level of a mini-game, which is offered once the room that it is tied to is finished.</summary>
public sealed class InfoLevelMiniGame : IChecked
{
    public int id;

    /// <summary>The id of that room.</summary>
    public int idHomeDecor;

    public float timeLevel = 120;
    public Sprite iconLevel;
    public ContentDownloadInfo downloadInfo = new();

    public IEnumerable<string> Check()
    {
        if (timeLevel <= 0)
            yield return "timeLevel must be above 0";
        if (Content.Find<LevelContainerSO>("records/LevelContainerSO")?.GetLevelById(idHomeDecor) is not { levelType: LevelType.Normal })
            yield return $"idHomeDecor: there is no normal room {idHomeDecor}";
        if (!Content.Has<Template>(downloadInfo.key))
            yield return $"there is no level \"{downloadInfo.key}\"";
    }
}

/// <summary>A level's place in its mini-game: its number from 1, that of its room, and whether that room is finished.</summary>
public sealed record LinkInforLVHomeDecor(int id, int idxHomeDecor, int index, bool unlock);

/// <summary>The levels of one mini-game, and how far the player has come in each.</summary>
public sealed class DataLevelMiniGameSO : Record, IChecked
{
    public const int Locked = 0, Open = 1, Done = 2;

    /// <summary>It keys the saved statuses, so it never changes and is never shown.</summary>
    public string nameMiniGame;

    public Sprite iconMiniGame;
    public List<InfoLevelMiniGame> infoLevelMiniGame = [];

    string StatusKey => nameMiniGame.ToLowerInvariant();

    public IEnumerable<string> Check() =>
        infoLevelMiniGame.CountBy(level => level.id).Where(id => id.Value > 1).Select(id => $"the id {id.Key} is there twice");

    /// <summary>
    /// The levels in the order of their rooms. The first is always open, and so is what follows a level that is done: one that is
    /// added later was not there to be opened by that win.
    /// </summary>
    public List<LinkInforLVHomeDecor> SortLevelMiniGame()
    {
        var tied = DataManager.Instance.listLevelsGame
            .SelectMany(room => infoLevelMiniGame.Where(level => level.idHomeDecor == room.id), (room, level) => (room, level))
            .Select((pair, place) =>
                new LinkInforLVHomeDecor(pair.level.id, pair.room.index + 1, place + 1, place == 0 || pair.room.finishLevel))
            .ToList();

        foreach (var (place, level) in tied.Index())
        {
            if (place == 0 || GetStatusLevel(tied[place - 1].id) == Done)
                SetStatusLevel(level.id, Open);
        }

        return tied;
    }

    public InfoLevelMiniGame? GetInfoLevelByIdx(int idx) => infoLevelMiniGame.ElementAtOrDefault(idx);

    public InfoLevelMiniGame? GetInfoLevel(int id) => infoLevelMiniGame.Find(level => level.id == id);

    public int GetStatusLevel(int id) => DataManager.Instance.GetMiniGameStatusLevel(StatusKey, id);

    /// <summary>A level that is done stays so.</summary>
    public void SetStatusLevel(int id, int status) => DataManager.Instance.SetMiniGameStatusLevel(StatusKey, id, status);
}
