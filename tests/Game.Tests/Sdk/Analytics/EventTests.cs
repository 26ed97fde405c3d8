/*
 * Checks which events reach the collection service, in what form, and what becomes of them when
 * posts fail, the device is offline or the game is killed. Events go in through LogTracker or
 * LogEventManager and come out as bodies in SdkRun.Calls, one JSON record per line, which Posted
 * and Names take apart. A post stays in flight until the test answers it, so each test decides
 * when the service accepts or fails. Started uses up the two events of a first start, so that call
 * 0 is the test's own first post.
 */
using System.Text.Json.Nodes;

namespace Nookery.Game.Tests;

public class EventTests
{
    [Fact]
    public void Without_an_address_nothing_is_posted_or_cached()
    {
        using var sdk = new SdkRun();
        LogTracker.LevelPlay("home");
        sdk.Host.Run(1);

        Assert.Empty(sdk.Calls);
        Assert.False(Prefs.Has("logs_cache"));
    }

    [Fact]
    public void An_event_is_posted_with_its_common_fields_and_then_forgotten()
    {
        using var sdk = Started();
        // Three resources travel as one event: each field is a comma list in the same order, with
        // GOLD counted as currency, HINT as booster and PAINT_ROLLER as item.
        LogTracker.LogResEarn("reward", "level_win", [new(RES_type.GOLD, 50), new(RES_type.HINT, 1), new(RES_type.PAINT_ROLLER, 2)]);

        var call = Assert.Single(sdk.Calls).Call;
        var record = Assert.Single(Posted(sdk));
        Assert.Equal(("https://events.example/push", "k3y"), (call.Address, call.ApiKey));
        Assert.Equal(
            """{"resource_type":"currency,booster,item","resource_name":"GOLD,HINT,PAINT_ROLLER","resource_amount":"50,1,2",""" +
            "\"reason\":\"reward\",\"where\":\"level_win\"}", record["eventData"]!.ToJsonString());
        // The common fields come first, 41 of them, so adding or removing one means changing this
        // number.
        Assert.Equal(["eventData", "eventName", "ab_test"], record.Select(field => field.Key).Skip(41));
        // The sequence number is 3 because first_open and session_start took 1 and 2. The weekday
        // is 4 for Wednesday, which counts from Sunday as 1.
        Assert.Equal(("3", "20260304", "4 - Wednesday", "0"),
            ($"{record["sequenceId"]}", $"{record["event_date"]}", $"{record["local_weekday"]}", $"{record["active_day"]}"));

        sdk.Answer(0, new());
        sdk.KillAndRestart();
        // The accepted event is not posted again, and first_open is missing because this is no
        // longer the first start.
        Assert.Equal(["session_start"], Names(sdk));
    }

    [Fact]
    public void After_a_failure_the_service_has_a_rest_and_then_gets_the_failed_batch_behind_what_came_meanwhile()
    {
        using var sdk = Started();
        sdk.Host.ExpectsErrors = true;
        // a1 has to wait while the device is offline. Logging a2 with the connection back sends
        // both in one post, which then fails as a whole.
        Device.Current.Reachability = Reachability.None;
        LogEventManager.Instance.LogEvent("a1");
        Device.Current.Reachability = Reachability.Other;
        LogEventManager.Instance.LogEvent("a2");
        sdk.Answer(0, new(Error: "HTTP 503") { Status = 503 });
        sdk.Calls.Clear();

        LogEventManager.Instance.LogEvent("b");
        // The failure has started the rest period, so a new event is held back even though the
        // device is online.
        Assert.Empty(sdk.Calls);

        sdk.Host.Run(LogTallybox.PauseSeconds);
        sdk.Host.SetFocus(false);
        AnswerAll(sdk);
        // Losing the focus sends what is waiting. The new event b goes first, and the failed batch
        // follows in a second post with its own order kept.
        Assert.Equal((2, "b a1 a2"), (sdk.Calls.Count, string.Join(' ', Names(sdk))));
    }

    /// <summary>
    /// Status 400 means the event is given up, so none is left after a restart. Status 500 may
    /// pass, so the event is kept and posted once more.
    /// </summary>
    [Theory]
    [InlineData(400, 0)]
    [InlineData(500, 1)]
    public void An_event_that_the_service_does_not_take_keeps_no_other_from_it(int status, int left)
    {
        using var sdk = Started();
        sdk.Host.ExpectsErrors = true;
        Device.Current.Reachability = Reachability.None;
        Array.ForEach(["a", "bad", "c", "d"], name => LogEventManager.Instance.LogEvent(name));
        Device.Current.Reachability = Reachability.Other;

        // Any post that contains "bad" is refused, so a, c and d can arrive only in posts without
        // it. Each round logs a new event, answers the posts and then waits out the pause that a
        // failure brings.
        for (var later = 0; later < 5; later++)
        {
            LogEventManager.Instance.LogEvent($"{later}");
            AnswerAll(sdk, body => body.Contains("\"bad\"") ? new(Error: $"HTTP {status}") { Status = status } : new());
            sdk.Host.Run(LogTallybox.PauseSeconds);
        }

        // Only accepted posts are kept for the count. Result blocks on an unanswered post, so each
        // call must have its answer by now.
        sdk.Calls.RemoveAll(sent => sent.Answer.Task.Result.Error is not null);
        Assert.Equal(["0", "1", "2", "3", "4", "a", "c", "d"], Names(sdk).Order());
        sdk.KillAndRestart();
        Assert.Equal(left, Names(sdk).Count(name => name == "bad"));
    }

    [Fact]
    public void Events_in_flight_and_waiting_outlive_a_killed_game_once_each()
    {
        using var sdk = Started();
        LogEventManager.Instance.LogEvent("flying");
        Device.Current.Reachability = Reachability.None;
        LogEventManager.Instance.LogEvent("waiting");
        sdk.Host.Step();

        // The posts made after this restart are not answered either, so the second restart has to
        // bring them again without doubling them. Of the two session_start events, one comes from
        // each restart.
        sdk.KillAndRestart();
        sdk.Host.Step();
        sdk.KillAndRestart();

        Assert.Equal(["flying", "waiting", "session_start", "session_start"], Names(sdk));
    }

    [Fact]
    public void Events_go_out_in_batches_and_beyond_the_bound_the_oldest_batch_is_dropped()
    {
        using var sdk = Started();
        Device.Current.Reachability = Reachability.None;
        // This logs two events more than the bound, numbered from 0 to Bound + 1.
        for (var i = 0; i < LogTallybox.Bound + 2; i++)
        {
            LogEventManager.Instance.LogEvent($"{i}");
            sdk.Host.Step();
        }

        Device.Current.Reachability = Reachability.Other;
        sdk.Host.SetFocus(false);
        // The newest, unfilled batch goes out first and alone, and the older ones follow only once
        // it is answered.
        Assert.Equal(["500", "501"], Names(sdk));

        AnswerAll(sdk);
        // 502 events were logged and the oldest batch of 50 was dropped, which leaves 452,
        // numbered from 50 to 501.
        Assert.Equal(Enumerable.Range(LogTallybox.BatchSize, 452), Names(sdk).Select(int.Parse).Order());
        Assert.All(sdk.Calls, sent => Assert.InRange(sent.Call.Body!.Split('\n').Length, 1, LogTallybox.BatchSize));
    }

    /// <summary>
    /// Exactly 1800 seconds away still belongs to the old session, and one second more begins a new
    /// one.
    /// </summary>
    [Theory]
    [InlineData(1800, 1)]
    [InlineData(1801, 2)]
    public void A_new_session_begins_after_more_than_half_an_hour_away(int seconds, int sessions)
    {
        using var sdk = new SdkRun();
        sdk.Host.SetPaused(true);
        Time.UtcNow += TimeSpan.FromSeconds(seconds);
        sdk.Host.SetPaused(false);

        Assert.Equal(sessions, LogEventManager.SessionNumber);
    }

    [Fact]
    public void A_win_tells_the_losses_before_it_and_ends_their_streak()
    {
        using var sdk = Started();
        LogTracker.CurrentLevel = 7;
        foreach (var isWin in new[] { false, false, true })
            LogTracker.LevelEnd(isWin, 50, "default", "0", "");

        // Each loss counts itself, giving 1 and 2. The win repeats the 2 losses before it, and
        // only after that is the index set back to 0.
        Assert.Equal([1, 2, 2], Posted(sdk).Select(record => (int)record["eventData"]!["lose_index"]!));
        Assert.Equal((0, 1, 0), (LogTracker.LoseIndex, LogTracker.ConsecutiveWin(), LogTracker.ConsecutiveLose()));
    }

    [Fact]
    public void Only_some_wins_reach_the_attribution_service()
    {
        using var sdk = new SdkRun();
        foreach (var level in new[] { 7, 8, 199, 200, 201, 210 })
        {
            LogTracker.CurrentLevel = level;
            LogTracker.LevelEnd(true, 100, "default", "0", "Win");
        }

        // Of the six wins, those at levels 8 and 201 are not passed on. The level is padded to
        // four digits in the name, so 7 becomes 0007.
        Assert.Equal(["level_success_0007", "level_success_0199", "level_success_0200", "level_success_0210"],
            SdkRun.Attribution.Events.All.Select(sent => sent.Name));
    }

    [Fact]
    public void The_games_switch_silences_all_but_purchases()
    {
        using var sdk = Started();
        LogEventVelmora.EnableLog = 0;
        LogTracker.LogShowVip(IAP_ShowPosition.home_popup, "Garden");
        LogTracker.IAPShow(IAP_ShowType.pack, IAP_ShowPosition.home_popup, IAP_ShowAction.auto_show, "Starter");

        // Both events were logged with the switch at 0, but only the one about a purchase offer
        // gets through.
        Assert.Equal(["iap_show"], Names(sdk));
    }

    /// <summary>
    /// Answers and clears the posts of the first start, so later indexes and name lists hold only
    /// what the test itself causes.
    /// </summary>
    static SdkRun Started()
    {
        var sdk = new SdkRun(SdkRun.SetUpEventService);
        Assert.Equal(["first_open", "session_start"], Names(sdk));
        AnswerAll(sdk);
        sdk.Calls.Clear();
        return sdk;
    }

    /// <summary>Answers every post, also those that an answer brings.</summary>
    static void AnswerAll(SdkRun sdk, Func<string, WebAnswer>? service = null)
    {
        // Answering a post can add another to Calls, so the count is read anew on each turn. A
        // foreach would throw when the list grows.
        for (var call = 0; call < sdk.Calls.Count; call++)
        {
            // A completed task must be skipped, because setting its result a second time throws.
            if (!sdk.Calls[call].Answer.Task.IsCompleted)
                sdk.Answer(call, service?.Invoke(sdk.Calls[call].Call.Body!) ?? new());
        }
    }

    /// <summary>
    /// The query is lazy and reads Calls at the moment it is enumerated, so it has to be used
    /// before a restart clears them.
    /// </summary>
    static IEnumerable<JsonObject> Posted(SdkRun sdk) =>
        sdk.Calls.SelectMany(sent => sent.Call.Body!.Split('\n')).Select(line => JsonNode.Parse(line)!.AsObject());

    static IEnumerable<string> Names(SdkRun sdk) => Posted(sdk).Select(record => $"{record["eventName"]}");
}
