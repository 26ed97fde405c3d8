/*
 * Sends each question about a mini-game to the record of its type, which holds the levels and
 * their saved statuses. The order of play is kept apart in links: SortLevelMiniGame works it out,
 * and the lookups by place only read it. Until a type has been sorted its list is empty and each
 * of its places is -1.
 */
namespace Nookery.Game;

/// <summary>The records of both mini-games, and their levels in the order of play as it was last worked out.</summary>
public sealed class DataMinigame : Component, IChecked
{
    public DataLevelMiniGameSO dataLevelPiecePuzzle;
    public DataLevelMiniGameSO dataLevelFindObject;

    readonly Dictionary<TypeMiniGame, List<LinkInforLVHomeDecor>> links = [];

    public List<LinkInforLVHomeDecor> linkInfoFindObj => LinksOf(TypeMiniGame.FindObject);

    public List<LinkInforLVHomeDecor> linkInfoPiecePuzzle => LinksOf(TypeMiniGame.PiecePuzzle);

    public IEnumerable<string> Check() =>
        string.Equals(dataLevelFindObject.nameMiniGame, dataLevelPiecePuzzle.nameMiniGame, StringComparison.OrdinalIgnoreCase)
            ? ["the mini-games need different names, or they share their saves"]
            : [];

    /// <summary>
    /// This also writes to the save, since sorting opens levels. It puts a new list in place, so
    /// one fetched earlier keeps its old unlock flags.
    /// </summary>
    public void SortLevelMiniGame(TypeMiniGame type) => links[type] = RecordOf(type)?.SortLevelMiniGame() ?? [];

    public List<LinkInforLVHomeDecor> LinksOf(TypeMiniGame type) => links.GetValueOrDefault(type) ?? [];

    public InfoLevelMiniGame? GetInfoLevel(TypeMiniGame type, int id) => RecordOf(type)?.GetInfoLevel(id);

    /// <summary>
    /// Here idx counts in the record's own list, while GetLinkInforLVByIdx counts in the order of
    /// play.
    /// </summary>
    public InfoLevelMiniGame? GetInfoByIdx(TypeMiniGame type, int idx) => RecordOf(type)?.GetInfoLevelByIdx(idx);

    public int GetStatusLevel(TypeMiniGame type, int id) => RecordOf(type)?.GetStatusLevel(id) ?? DataLevelMiniGameSO.Locked;

    public void SetStatusLevel(TypeMiniGame type, int id, int status) => RecordOf(type)?.SetStatusLevel(id, status);

    /// <summary>From 0; -1 for a level that is not listed.</summary>
    public int PlaceOf(TypeMiniGame type, int? id) => LinksOf(type).FindIndex(link => link.id == id);

    public LinkInforLVHomeDecor? GetLinkInforLVByIdx(TypeMiniGame type, int idx) => LinksOf(type).ElementAtOrDefault(idx);

    DataLevelMiniGameSO? RecordOf(TypeMiniGame type) => type switch
    {
        TypeMiniGame.FindObject => dataLevelFindObject,
        TypeMiniGame.PiecePuzzle => dataLevelPiecePuzzle,
        _ => null,
    };
}
