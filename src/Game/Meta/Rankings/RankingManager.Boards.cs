/*
 * Serves the three boards through one path, GetBoard, with a Board record naming the request and
 * the fields of RankingData to use. Stored rows are answered while they are fresh; otherwise
 * APIClient is asked, and Take checks and stores the reply. Take strips the player's row before
 * storing, and Answer adds a current one through WithPlayer, so new points show without a fetch.
 */
namespace Nookery.Game;

// The three boards. Each is answered with its rows, the player's among them, and the player's place from 0; or with no rows.
public sealed partial class RankingManager
{
    public void GetWeeklyRank(Action<List<UserRankData>?, int> callback) => GetBoard(new("weekly_rank", APIClient.Instance.GetListWeekly,
        data => ref data.weeklyRank, data => ref data.userWeeklyRank, IsWeekly: true), callback);

    public void GetWorldRank(Action<List<UserRankData>?, int> callback) => GetBoard(new("world_rank", APIClient.Instance.GetListGlobal,
        data => ref data.globalRank, data => ref data.userGlobalRank), callback);

    public void GetCountryRank(Action<List<UserRankData>?, int> callback) => GetBoard(new("country_rank", APIClient.Instance.GetListCountry,
        data => ref data.countryRank, data => ref data.userCountryRank), callback);

    /// <summary>Among equals the player comes last.</summary>
    static List<UserRankData> WithPlayer(List<UserRankData> rivals, bool isWeekly) =>
        [.. rivals.Where(row => !row.IsPlayer).Append(GetUserRankData()).OrderByDescending(row => isWeekly ? row.weeklyPoint : row.point)];

    void GetBoard(Board board, Action<List<UserRankData>?, int> callback)
    {
        CheckEndWeek();
        // Read after CheckEndWeek and kept for Take, which compares it to learn whether the week
        // closed during the request.
        var week = TimeWeeklyEnd;
        if (rankingData is null)
            callback(null, 0);
        else if (board.Rows(rankingData).Count > 0 && !Refresh(board.Key))
            Answer(rankingData, isFetched: false);
        else
            board.Request(DataManager.Instance.GetUserID(), Take);

        void Take(List<UserRankData>? rows, int rank)
        {
            // A reply may come when its week has closed.
            CheckEndWeek();
            // A late reply spoils just the weekly board; the other two do not start anew with a
            // week.
            if (rows is null || (board.IsWeekly && week != TimeWeeklyEnd))
            {
                callback(null, 0);
                return;
            }

            // Rows returns a reference, so this replaces the list inside rankingData itself.
            board.Rows(rankingData) = rows.FindAll(row => !row.IsPlayer);
            board.Rank(rankingData) = rank;
            Answer(rankingData, isFetched: true);
        }

        // Only the service knows how far below the listed rows a player stands.
        void Answer(RankingData data, bool isFetched)
        {
            var shown = WithPlayer(board.Rows(data), board.IsWeekly);
            // With 50 rivals and the player last, the index is 50: a stored rank of 120 is kept,
            // while 30 is raised to 50. A player above any rival takes the index in the list.
            var place = shown[^1].IsPlayer ? Math.Max(board.Rank(data), shown.Count - 1) : shown.FindIndex(row => row.IsPlayer);
            if (isFetched)
            {
                // Set before SaveData so that the place is saved with the rows. LockAPI then
                // starts the two hours in which stored rows will do.
                board.Rank(data) = place;
                SaveData();
                LockAPI(board.Key);
            }

            callback(shown, place);
        }
    }

    /// <summary>
    /// Returning by reference lets one lambda both read a field and assign it.
    /// </summary>
    delegate ref T Stored<T>(RankingData data);

    sealed record Board(string Key, Action<string, Action<List<UserRankData>?, int>> Request, Stored<List<UserRankData>> Rows,
        Stored<int> Rank, bool IsWeekly = false);
}
