/*
 * Checks how log events are written, queued in a file, sent and retried. A test logs events and
 * then answers a call by its index in sdk.Calls, or leaves it unanswered so that the event stays
 * in flight. Queued reads the file itself, one event a line, with time, tries, address and body
 * parted by ";s;". Sent gives the bodies in the order of their calls.
 */
namespace Nookery.Game.Tests;

public sealed class EventLogTests : IDisposable
{
    static readonly WebAnswer accepted = new("""{"status":1}""");

    readonly SdkRun sdk = new(() => BuildSettings.Set(Setting.LogAddress, "https://log.example/api"));

    /// <summary>
    /// Asked for anew at each use, so that no instance from before a restart is held on to.
    /// </summary>
    static LogEventApi Api => LogEventApi.Instance();

    static string QueueFile => DataFolder.PathOf(EventQueue.FileName);

    static string[] Queued => File.Exists(QueueFile) ? File.ReadAllLines(QueueFile) : [];

    public void Dispose() => sdk.Dispose();

    [Fact]
    public void Each_event_has_its_address_and_its_members_in_order()
    {
        Api.logLevel(3, "say \"hé\"", TypeDif.Hard, LevelPassStatus.WinAgain, 42, "home");
        Api.logInApp("pack", "t1", "s3cret", "EUR", 0.693f, "shop");
        Api.logResource(3, "sink", "GOLD", 1, "GOLD", -5, 50, 45, "hint");
        Api.logSessionMode(3, "vip", 10, 70, 60);
        // The count runs on across both kinds of ad: 1 for the reward, then 2 for the
        // interstitial.
        Api.LogAds(AdsTypeLog.Reward, "heart");
        Api.LogAds(AdsTypeLog.Interstitial, "win");

        Assert.Equal($"https://log.example/api/logLevel?gameid=1&deviceid={Helper.DeviceId}&version=51&platform=ANDROID&country="
            + $"&createTime={Time.UnixMilliseconds / 1000}", sdk.Calls[0].Call.Address);
        // Bodies are compared as text, so the order of members matters. The purchase token given
        // above must not appear; the plain word purchaseToken stands in its place.
        Assert.Equal(
        [
            """{"level":3,"mode":"say \"hé\"","levelDifficulty":"Hard","duration":"42","passLevelStatus":"WinAgain","where":"home"}""",
            """{"level":1,"productId":"pack","transactionId":"t1","purchaseToken":"purchaseToken","currencyCode":"EUR","price":0.693,"""
                + "\"where\":\"shop\"}",
            """{"level":3,"flowType":"sink","itemType":"GOLD","itemId":1,"currency":"GOLD","amount":-5,"valueBefore":50,"""
                + "\"valueAfter\":45,\"dictionaryDetail\":\"hint\"}",
            """{"level":3,"mode":"vip","startTime":10,"endTime":70,"duration":60}""",
            """{"level":1,"typeAd":"Reward","where":"heart","count":1}""",
            """{"level":1,"typeAd":"Interstitial","where":"win","count":2}""",
        ], Sent());
    }

    /// <summary>
    /// The reply has to be read as JSON: a search for the text "status":1 would wrongly accept both
    /// the 10 and the HTML page.
    /// </summary>
    [Theory]
    [InlineData("""{"status":1}""", 0)]
    [InlineData("""{ "status": 1 }""", 0)]
    [InlineData("""{"status":10}""", 1)]
    [InlineData("<html>\"status\":1</html>", 1)]
    [InlineData("", 1)]
    public void An_event_stays_queued_unless_its_status_is_one(string reply, int left)
    {
        Api.logLogin();
        sdk.Answer(0, new(reply));

        Assert.Equal(left, Queued.Length);
    }

    [Fact]
    public void Events_in_flight_at_a_crash_are_sent_again_once_each_and_in_order()
    {
        // The first body contains the queue file's own separator and must still come back whole.
        string[] bodies = ["""{"a":"x;s;y"}""", """{"b":2}"""];
        Array.ForEach(bodies, body => Api.LogEvent(MyEventLog.logDie, body));
        sdk.KillAndRestart();
        Prefs.SetInt("mem_flag_log", 0);

        Api.logLogin();
        Api.pushMemLog();
        Api.pushMemLog();
        sdk.Host.Run(1.1f);
        // After the login and two pushes the first event has been tried once and the second not
        // yet; it goes out when the first is accepted.
        Assert.Equal(["1", "0"], Queued.Select(line => line.Split(";s;")[1]));
        sdk.Answer(0, accepted);
        sdk.Answer(1, accepted);

        Assert.Equal(bodies, Sent());
        Assert.Empty(Queued);
    }

    [Fact]
    public void An_event_that_the_server_refuses_does_not_hold_up_the_next()
    {
        Array.ForEach(["[1]", "[2]", "[3]"], body => Api.LogEvent(MyEventLog.logDie, body));
        sdk.KillAndRestart();

        Api.pushMemLog();
        sdk.Answer(0, new("""{"status":0}"""));
        Api.pushMemLog();
        sdk.Answer(1, accepted);
        sdk.Answer(2, accepted);

        // The refused event goes to the back, so "[1]" is tried again only after "[3]".
        Assert.Equal(["[1]", "[2]", "[3]", "[1]"], Sent());
    }

    [Fact]
    public void Loading_drops_only_damaged_lines_and_old_events_that_were_tried_often()
    {
        // Age and tries must both be high for a drop: 4 days with 4 tries goes, while 10 days with
        // 3 tries and 2 days with 5 stay. The other lines lack a field, have a spoiled time or are
        // cut off at the end, and a Windows line ending does no harm.
        File.WriteAllText(QueueFile, Line(4, 4) + Line(10, 3) + "1;s;2;s;three\nx" + Line(1, 1) + Line(2, 5).Replace("\n", "\r\n")
            + Line(0, 0)[..^3]);

        Api.LogEvent(MyEventLog.logDie, "{}");
        // Count is read again each round because an accepted answer lets the next event out and so
        // adds a call.
        for (var call = 0; call < sdk.Calls.Count; call++)
            sdk.Answer(call, accepted);

        Assert.Equal(["{}", "[10]", "[2]"], Sent());

        static string Line(int days, int tries) =>
            $"{Time.UnixMilliseconds - days * TimeSpan.MillisecondsPerDay};s;{tries};s;https://log.example/api/login;s;[{days}]\n";
    }

    [Fact]
    public void A_full_queue_drops_its_oldest_event()
    {
        // The loop runs once more than the limit, so 1001 events are logged and "[0]" is the one
        // to go.
        for (var number = 0; number <= EventQueue.MostEntries; number++)
            Api.LogEvent(MyEventLog.logDie, $"[{number}]");
        sdk.Host.Run(1.1f);

        Assert.Equal((1000, "[1]", "[1000]"), (Queued.Length, Queued[0].Split(";s;")[3], Queued[^1].Split(";s;")[3]));
    }

    IEnumerable<string> Sent() => sdk.Calls.Select(sent => Uri.UnescapeDataString(sent.Call.Body!));
}
