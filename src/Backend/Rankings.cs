using System.Text.Json;

namespace Nookery.Backend;

/// <summary>The players' entries, and the boards of the world, the week and each country.</summary>
sealed class Rankings(Store store, TimeProvider clock)
{
    const int RowsOfABoard = 100;

    // Every player loads the whole board, so one entry must not fill it.
    const int LargestEntry = 2000;

    // Of two players with the same points, the one who posted first is ahead.
    const string Board = """
        SELECT entry, iif(posted < $1, 0, weeklyPoint) AS thisWeek, userid FROM users
        WHERE $2 IS NULL OR country = $2
        ORDER BY iif($3, thisWeek, point) DESC, posted, rowid
        """;

    public void Map(RouteGroupBuilder api)
    {
        api.MapPost("v1/users", (Entry entry) =>
        {
            if (string.IsNullOrEmpty(entry.Userid))
                return Results.BadRequest();

            var text = JsonSerializer.Serialize(entry);
            if (text.Length > LargestEntry)
                return Results.StatusCode(StatusCodes.Status413PayloadTooLarge);

            store.Run("REPLACE INTO users VALUES ($1, $2, $3, $4, $5, $6)",
                entry.Userid, entry.Point, entry.WeeklyPoint, entry.CountryCode, clock.GetUtcNow(), text);
            return Results.Ok(new { success = true });
        });

        api.MapGet("v1/leaderboard/global", (string? userId) => List(userId));
        api.MapGet("v1/leaderboard/weekly", (string? userId) => List(userId, isWeekly: true));
        api.MapGet("v1/leaderboard/country/{code}", (string code, string? userId) => List(userId, code));
    }

    object List(string? userId, string? country = null, bool isWeekly = false)
    {
        var today = clock.GetUtcNow().UtcDateTime.Date;
        var monday = new DateTimeOffset(today.AddDays(-(((int)today.DayOfWeek + 6) % 7)));
        var rows = store.Rows(Board, row => (Entry: row.GetString(0), ThisWeek: row.GetInt32(1), Id: row.GetString(2)),
            monday, country, isWeekly);

        return new
        {
            success = true,
            rankBy = isWeekly ? "weeklyPoint" : "point",
            data = rows.Take(RowsOfABoard).Select(row => JsonSerializer.Deserialize<Entry>(row.Entry)! with { WeeklyPoint = row.ThisWeek }),

            // A stranger comes behind everybody: the game would read a missing rank as first place.
            rankUser = new { rank = rows.TakeWhile(row => row.Id != userId).Count() },
        };
    }

    sealed record Entry(string Userid = "", int Level = 0, int Point = 0, int WeeklyPoint = 0, int Avatar = 0, int FrameAvatar = 0,
        string CountryCode = "", string UserName = "", bool IsPremium = false, string PackageName = "");
}
