/*
 * Drives the backend through its HTTP routes and checks statuses, JSON replies and, through Store,
 * the rows behind them. The constructor trades the secret for a bearer token, which Post and
 * Succeeds send along; Ask is called directly where a test needs the status or its own headers.
 * xUnit builds a new instance for each case, so no rows or tokens carry over. Tests move
 * backend.Now forward to reach an expiry or a new week.
 */
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Nookery.Game.Tests;

public sealed class BackendTests : IDisposable
{
    readonly TestBackend backend = new();
    readonly (string, string) token;

    public BackendTests()
    {
        var granted = backend.Ask("POST api/auth/token", "{}", ("X-Client-Data", backend.Secret)).Body!;
        token = ("Authorization", $"Bearer {granted["accessToken"]}");
    }

    public void Dispose() => backend.Dispose();

    [Fact]
    public void Only_the_secret_earns_a_token_which_outlasts_a_restart_but_not_its_hour()
    {
        // A wrong secret, a missing secret, an invented token and no token must each end in 401.
        Assert.Equal(401, backend.Ask("POST api/auth/token", "{}", ("X-Client-Data", "guess")).Status);
        Assert.Equal(401, backend.Ask("POST api/auth/token", "{}").Status);
        Assert.Equal(401, backend.Ask("POST api/sync/pull", """{"deviceId":"a"}""", ("Authorization", "Bearer guess")).Status);
        Assert.Equal(401, backend.Ask("POST api/apps", "{}").Status);

        var secret = backend.Secret;
        backend.Stop();
        backend.Start();
        // The token dates from the constructor, so 59 minutes pass here and the later minute makes
        // exactly 60, at which it is already refused.
        backend.Now += TimeSpan.FromMinutes(59);
        Assert.Equal((secret, 200), (backend.Secret, backend.Ask("GET api/apps", null, token).Status));

        backend.Now += TimeSpan.FromMinutes(1);
        Assert.Equal(401, backend.Ask("GET api/apps", null, token).Status);
    }

    [Fact]
    public void A_save_comes_back_exactly_and_only_to_its_own_device()
    {
        // The quote in the device id would break a statement built by joining strings. The text
        // would show up trimming, reformatting, a wrong encoding or a cut at the NUL.
        const string device = "a'; DROP TABLE saves; --", text = " {\"name\": \"Zoë 🐈\"}\0\n";

        Assert.True(Succeeds("sync/push", new { deviceId = device, userId = "u", data = text }));
        // Empty data is refused, and the pull below shows that it did not wipe the earlier save.
        Assert.False(Succeeds("sync/push", new { deviceId = device, data = "" }));
        Assert.False(Succeeds("sync/push", new { deviceId = "", data = "x" }));

        Assert.Equal(text, (string?)Post("sync/pull", new { deviceId = device })["data"]);
        // The stranger shares the user id but not the device, and having no save counts as success
        // with empty data.
        var stranger = Post("sync/pull", new { deviceId = "b", userId = "u" });
        Assert.Equal((true, ""), ((bool)stranger["success"]!, (string?)stranger["data"]));
    }

    [Fact]
    public void A_code_needs_a_save_and_is_good_once_and_for_five_minutes()
    {
        Assert.False(Succeeds("otp/generate", new { deviceId = "a" }));
        Post("sync/push", new { deviceId = "a", data = "first" });
        Post("sync/push", new { deviceId = "b", data = "other" });
        // Both codes are made before the clock moves: one to be used in time, the other left to
        // expire unused.
        var (code, lateCode) = (Code(), Code());
        Assert.Matches("^[A-Z0-9]{10}$", code);

        backend.Now += TimeSpan.FromSeconds(299);
        // Consuming the code puts "a"'s save in place of "b"'s own "other".
        Assert.Equal("first", (string?)Post("otp/consume", new { deviceId = "b", otp = code })["data"]);
        Assert.False(Succeeds("otp/consume", new { deviceId = "c", otp = code }));
        backend.Now += TimeSpan.FromSeconds(1);
        Assert.False(Succeeds("otp/consume", new { deviceId = "c", otp = lateCode }));

        // The two devices now share one save, so a push from "b" is what "a" pulls.
        Post("sync/push", new { deviceId = "b", data = "second" });
        Assert.Equal("second", (string?)Post("sync/pull", new { deviceId = "a" })["data"]);

        string Code() => (string)Post("otp/generate", new { deviceId = "a" })["otp"]!;
    }

    [Theory]
    [InlineData("auth/token")]
    [InlineData("sync/pull")]
    [InlineData("apps")]
    [InlineData("login")]
    [InlineData("v1/users")]
    public void Only_UTF_8_is_read(string path)
    {
        int Status(string charset) => backend.Ask($"POST api/{path}", """{"deviceId":"a","userid":"a"}""", token,
            ("X-Client-Data", backend.Secret), ("Content-Type", $"application/json; charset={charset}")).Status;

        // One charset name is unknown and the other is real, so recognising the name is not enough
        // to be let through.
        Assert.Equal((200, 415, 415), (Status("UTF-8"), Status("klingon"), Status("utf-7")));
    }

    [Fact]
    public void No_entry_is_so_large_that_a_board_of_them_could_not_be_loaded()
    {
        var huge = new string('x', 900_000);
        Assert.All(["userid", "userName", "countryCode", "packageName"], field =>
        {
            // The indexer form lets the huge value overwrite "a" when the field is userid itself,
            // where Add would throw on the duplicate key.
            var entry = new Dictionary<string, string> { ["userid"] = "a", [field] = huge };
            Assert.Equal(413, backend.Ask("POST api/v1/users", JsonSerializer.Serialize(entry)).Status);
        });
        Assert.Equal("0", backend.Store.Text("SELECT count(*) FROM users"));

        // The longest allowed name must still fit, even in a letter that takes three bytes in
        // UTF-8.
        Post("v1/users", new { userid = "ann", userName = new string('ก', UIExtention.LongestLine) });
        Assert.Equal("ann:0 / 0", Board("global", "ann"));
    }

    [Theory]
    [InlineData("sync/push", "saves")]
    [InlineData("login", "events")]
    [InlineData("v1/users", "users")]
    public void Broken_and_oversized_bodies_are_refused_and_not_stored(string path, string table)
    {
        var huge = $$"""{"deviceId":"a","userid":"a","data":"{{new string('x', 1 << 20)}}"}""";

        // The body breaks off inside the string, so it is not valid JSON.
        Assert.Equal(400, backend.Ask($"POST api/{path}", """{"deviceId":"a","userid":"a","data":"x""", token).Status);
        Assert.Equal(413, backend.Ask($"POST api/{path}", huge, token).Status);
        Assert.Equal("0", backend.Store.Text($"SELECT count(*) FROM {table}"));
    }

    [Fact]
    public void Each_board_has_its_own_order_and_a_rank_for_everybody()
    {
        Post("v1/users", new { userid = "old", point = 900, weeklyPoint = 900, countryCode = "GB" });
        // This is the last second of a Sunday in UTC; one second later the weekly points of "old"
        // count as 0.
        backend.Now = new(2026, 3, 8, 23, 59, 59, DateTimeKind.Utc);
        Assert.Equal("old:900 / 0", Board("weekly", "old"));

        backend.Now += TimeSpan.FromSeconds(1);
        Post("v1/users", new { userid = "ann", point = 1, weeklyPoint = 1, countryCode = "fr" });
        // The second entry replaces the first, country included, so "ann" moves from fr to gb.
        Post("v1/users", new { userid = "ann", point = 500, weeklyPoint = 10, countryCode = "gb" });
        Post("v1/users", new { userid = "bob", point = 100, weeklyPoint = 20, countryCode = "fr" });

        // Ranks count from zero. By points the order is 900, 500, 100, which puts "ann" at 1.
        Assert.Equal("old:0 ann:10 bob:20 / 1", Board("global", "ann"));
        Assert.Equal("bob:20 ann:10 old:0 / 2", Board("weekly", "old"));
        // Country codes match in any case, and a user who is not on the board is ranked after its
        // two rows.
        Assert.Equal("old:0 ann:10 / 2", Board("country/Gb", "stranger"));

        // The rivals' 200 points fall between "ann" and "bob". Two leaders and 98 rivals fill the
        // 100 rows, while "bob" is ranked 2 + 100 = 102 without being listed.
        for (var rival = 0; rival < 100; rival++)
            Post("v1/users", new { userid = $"r{rival}", point = 200 });
        Assert.EndsWith("r97:0 / 102", Board("global", "bob"));
    }

    JsonNode Post(string path, object body) => backend.Ask($"POST api/{path}", JsonSerializer.Serialize(body), token).Body!;

    bool Succeeds(string path, object body) => (bool)Post(path, body)["success"]!;

    /// <summary>
    /// Asks without a token and shows weekly points on whichever board, as in "bob:20 ann:10 old:0
    /// / 2", where the last number is the user's rank.
    /// </summary>
    string Board(string name, string user)
    {
        var board = backend.Ask($"GET api/v1/leaderboard/{name}?rankBy=point&userId={user}").Body!;
        var rows = board["data"]!.AsArray().Select(row => $"{row!["userid"]}:{row["weeklyPoint"]}");
        return $"{string.Join(' ', rows)} / {board["rankUser"]!["rank"]}";
    }
}
