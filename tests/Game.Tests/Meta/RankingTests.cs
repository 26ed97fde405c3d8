/*
 * Checks the leaderboards, the weekly prize and the handling of failed or late requests. Tests of
 * boards and prizes use a TestBackend filled by WithRivals and started through Start. Tests of
 * failures and timing use StartByHand, which makes this class the game's web client: Send leaves
 * each request open in calls until Answer completes it, so a test decides when and in which order
 * replies arrive. Both ways set the server's address before the game starts, because the player's
 * entry is posted from the start on.
 */
namespace Nookery.Game.Tests;

public sealed class RankingTests : IWeb
{
    const int Tab = 4;
    /// <summary>
    /// Players b, c and d leave out their points and count as 0. The own rank is counted from zero,
    /// so 40 is shown as position 41.
    /// </summary>
    const string Board =
        """{"data":[{"userid":"a","point":9,"avatar":99},{"userid":"b"},{"userid":"c"},{"userid":"d"}],"rankUser":{"rank":40}}""";

    /// <summary>
    /// Kept in the order of sending. Tests pick a call from the front by its number or from the
    /// back with ^1.
    /// </summary>
    readonly List<(WebCall Call, TaskCompletionSource<WebAnswer> Answer)> calls = [];

    static RankingManager Rankings => RankingManager.Instance;

    public Task<WebAnswer> Send(WebCall call)
    {
        calls.Add((call, new()));
        // The task stays unfinished, so the game sees a request under way until Answer sets its
        // result.
        return calls[^1].Answer.Task;
    }

    [Fact]
    public void Three_boards_come_from_the_server_and_from_the_store_when_that_has_stopped()
    {
        using var backend = WithRivals(6);
        using var game = Start(backend, points: 35);
        var popup = OpenBoards(game);
        var (week, all) = ((UIWeeklyRankPanel)popup.rankTabPanels[0], (UIWorldRankPanel)popup.rankTabPanels[1]);
        Assert.Equal(["6", "5", "4"], week.podium.topPlayers.Select(row => row.nameText.text));
        // The week's points are 60 to 10 for the rivals and 35 for the player. The podium takes
        // 60, 50 and 40, so the list begins with the player in fourth place.
        Assert.Equal(("35 30 20 10", "4"), (Points(week), week.myRank.positionText.text));

        Choose(game, popup.tabButtons[1]);
        Assert.Equal(("600 500 400 300 200 100", "7"), (Points(all), all.myRank.positionText.text));
        Choose(game, all.countryTabButton);
        // Only rivals 1 to 4 share the player's country code; 5 and 6, who lead the world, drop
        // out.
        Assert.Equal("400 300 200 100", Points(all));

        backend.Stop();
        game.Restart();
        game.ClosePopups();
        // With the server stopped, these rows can only come from what the game stored before the
        // restart.
        Assert.Equal("35 30 20 10", Points(OpenBoards(game).rankTabPanels[0]));
    }

    [Theory]
    [InlineData(5, 45, 600, 1)]
    [InlineData(5, 25, 0, 0)]
    [InlineData(4, 99, 0, 0)]
    public void Monday_always_closes_the_week_and_pays_the_first_three_of_enough_players(int rivals, int points, int gold, int hints)
    {
        using var backend = WithRivals(rivals);
        using var game = Start(backend, points);
        OpenBoards(game);
        game.Restart(after: TimeSpan.FromDays(5));
        // Five days lead past a Monday: the points are back at 0 and the new week ends on the
        // Monday after.
        Assert.Equal((0, new DateTime(2026, 3, 16).Ticks), (RankingManager.WeeklyPoint, Rankings.TimeWeeklyEnd));

        if (gold > 0)
        {
            var popup = game.WaitForPopup<UIRankingRewardPopup>();
            popup.claimButton.onClick.Invoke();
            // The second press comes before the reward is collected and must not add to the purse.
            popup.claimButton.onClick.Invoke();
            game.Collect();
        }

        game.Restart();
        // Another start neither offers nor pays the prize again, and the cases without a prize
        // still have an empty purse.
        Assert.Equal(((gold, hints, 0, 0, 0), null), (Gifts.Purse, game.Popup<UIRankingRewardPopup>()));
    }

    [Fact]
    public void Who_plays_across_Monday_ends_the_old_week_before_anything_of_the_new_one()
    {
        using var backend = WithRivals(5);
        using var game = Start(backend, points: 45);
        OpenBoards(game);
        game.OpenTab(2);
        game.StartRoom(8);
        Time.UtcNow += TimeSpan.FromDays(5);
        Rankings.AddPoint(7);
        game.Run(1);
        // The old 45 points are closed off before the 7 are added, otherwise this would be 52. The
        // prize waits while the player is in a room.
        Assert.Equal((7, null), (RankingManager.WeeklyPoint, game.Popup<UIRankingRewardPopup>()));

        // A room's promo comes first.
        GameManager.Instance.BackToMenu();
        game.WaitForPopup<UIVipPromoPopup>().Hide();
        game.Tap(game.WaitForPopup<UIRankingRewardPopup>().claimButton);
        game.Collect();
        Assert.Equal("7", OpenBoards(game).rankTabPanels[0].myRank.pointText.text);
        game.Restart();
        Assert.Equal(((600, 1, 0, 0, 0), 7), (Gifts.Purse, RankingManager.WeeklyPoint));
    }

    [Fact]
    public void The_offer_of_a_start_waits_for_the_weeks_prize()
    {
        using var backend = WithRivals(5);
        using var game = Start(backend, points: 99, hasOffers: true);
        OpenBoards(game);

        // The special pack begins at this level.
        DataManager.SetLevel(28);
        game.Restart(after: TimeSpan.FromDays(5));
        var prize = game.WaitForPopup<UIRankingRewardPopup>();
        game.Run(3);
        // Three seconds with the prize left open: the promo must not start behind it. Once the
        // prize is taken, it has three seconds to appear.
        Assert.Null(Shopping.Packs.CurrentPromo);

        game.Tap(prize.claimButton);
        game.Collect();
        game.RunUntil(() => Shopping.Packs.CurrentPromo is not null, atMost: 3);
    }

    [Fact]
    public void A_prize_that_is_never_claimed_is_paid_at_the_next_start()
    {
        using var backend = WithRivals(5);
        using var game = Start(backend, points: 99);
        OpenBoards(game);
        game.Restart(after: TimeSpan.FromDays(5));
        // Ends the game with the prize on screen but unclaimed. With 99 points against at most 50
        // the player was first, hence the 1000 gold and 2 hints.
        game.Restart(killed: true);

        Assert.Equal((1000, 2, 0, 0, 0), Gifts.Purse);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_claimed_prize_is_paid_once_if_the_game_ends_at_its_list_or_in_its_flight(bool isInFlight)
    {
        using var backend = WithRivals(5);
        using var game = Start(backend, points: 99);
        OpenBoards(game);
        game.Restart(after: TimeSpan.FromDays(5));
        game.WaitForPopup<UIRankingRewardPopup>().claimButton.onClick.Invoke();
        game.KillWhileCollecting(isInFlight);

        // The claim was made before the game ended, so the next start must show the full prize in
        // the purse once, with no popup to claim it again.
        Assert.Equal(((1000, 2, 0, 0, 0), null), (Gifts.Purse, game.Popup<UIRankingRewardPopup>()));
    }

    [Fact]
    public void Without_a_server_points_are_counted_and_the_tab_says_why_it_is_closed()
    {
        using var game = Gifts.Start(new() { Level = 15, BeforeStart = () => Web.Client = this });
        game.OpenTab(Tab);
        var panel = Scenes.Find<UIRankMenuPanel>()!;

        Assert.Equal((true, true, "rank_needs_server"), (Rankings.IsActiveAndEnable(), panel.lockObj.IsActive, panel.levelUnlockText.key));
        // This class is the web client here but no server address is set, so an empty list shows
        // that nothing was sent.
        Assert.Empty(calls);
    }

    [Fact]
    public void The_tab_stops_waiting_when_its_post_fails_and_tries_again_at_a_later_visit()
    {
        using var game = StartByHand();
        game.Host.ExpectsErrors = true;
        game.OpenTab(Tab);
        var panel = Scenes.Find<UIRankMenuPanel>()!;

        Answer(game, calls.Count - 1, new(Error: "HTTP 404") { Status = 404 });
        Assert.Equal((false, true), (panel.loading.IsActive, panel.error.IsActive));

        game.OpenTab(2);
        // A failed post is not repeated within the minute after it, so the later visit has to come
        // after that.
        game.Run(60);
        game.OpenTab(Tab);
        Assert.Equal((true, false), (panel.loading.IsActive, panel.error.IsActive));
    }

    [Fact]
    public void A_failed_post_is_tried_again_and_its_alert_keeps_its_address_out_of_the_log()
    {
        using var game = StartByHand();
        BuildSettings.Set(Setting.RankingAlertAddress, "https://chat.example/space?key=s3cret&token=t0ken");
        game.Host.ExpectsErrors = true;
        List<bool> answers = [];
        // Joins the post already sent at the start instead of sending its own, which is why the
        // next call, number 1, is the alert.
        Rankings.UpdateUser(answers.Add);
        Answer(game, 0, new(Error: "HTTP 503") { Status = 503 });
        Assert.Contains("[POST Error]", calls[1].Call.Body);
        // The caller hears nothing while the alert about the failure is still under way.
        Assert.Empty(answers);

        // The error body repeats the key from the alert's address, so logging the body as it came
        // would show the key too.
        Answer(game, 1, new(Error: "HTTP 400") { Status = 400, ErrorBody = "No such key: s3cret" });
        Assert.DoesNotContain("s3cret", string.Concat(Log.TakeErrors()));

        Rankings.UpdateUser(answers.Add);
        game.Run(60);
        Rankings.UpdateUser(answers.Add);
        Answer(game, 2, new("{}"));
        // The first false is the failed post. The second is the request made right after it,
        // refused without a call, and the third request, a minute later, is sent as call 2 and
        // succeeds.
        Assert.Equal([false, false, true], answers);
    }

    [Theory]
    [InlineData("""{"data":[]}""")]
    [InlineData("""{"rankUser":{}}""")]
    [InlineData("<html>")]
    public void A_reply_that_is_no_board_fails_and_leaves_the_last_good_one_for_the_minute_after(string reply)
    {
        using var game = StartByHand();
        List<(int?, int)> answers = [];
        void Ask() => APIClient.Instance.GetListWeekly("a&b #", (rows, rank) => answers.Add((rows?.Count, rank)));

        Ask();
        Answer(game, ^1, new(Board));
        // A good board is reused for a minute. Only after that does the next Ask send a request
        // that the bad reply can answer.
        game.Run(60);
        Ask();
        Answer(game, ^1, new(reply));
        // Nothing answers this one by hand: it must get the last good board at once, without a new
        // call.
        Ask();

        Assert.Equal([(4, 40), (null, -1), (4, 40)], answers);
        Assert.EndsWith("weekly?rankBy=point&userId=a%26b%20%23", calls[^1].Call.Address);
    }

    [Fact]
    public void A_late_reply_for_the_world_never_shows_as_the_country()
    {
        using var game = StartByHand();
        Answer(game, 0, new("{}"));
        game.OpenTab(Tab);
        var popup = game.Popup<UIRankingPopup>()!;
        var all = (UIWorldRankPanel)popup.rankTabPanels[1];
        game.Tap(popup.tabButtons[1]);
        game.Tap(all.countryTabButton);
        // The calls end with the world's request and then the country's, so ^2 is the one the
        // player has already turned away from.
        Answer(game, ^2, new(Board));
        Assert.Equal(("", true), (Points(all), popup.waitObj.IsActive));
        Assert.Contains("/country/XX?", calls[^1].Call.Address);

        game.Tap(all.worldTabButton);
        // The late reply was not lost: it was kept for the world board and shows there without
        // another answer.
        Assert.Equal(("9 0 0 0", "41"), (Points(all), all.myRank.positionText.text));
        // Avatar 99 shows the same picture as player b, who names no avatar.
        Assert.Equal(all.listPlayer[1].avatarImg.sprite, all.listPlayer[0].avatarImg.sprite);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void A_reply_fills_its_board_for_a_player_who_has_looked_at_another_meanwhile(int other)
    {
        using var game = StartByHand();
        Answer(game, 0, new("{}"));
        game.OpenTab(Tab);
        var popup = game.Popup<UIRankingPopup>()!;
        game.Tap(popup.tabButtons[other]);
        game.Tap(popup.tabButtons[0]);
        Assert.Equal((true, false), (popup.waitObj.IsActive, popup.rankTabPanels[0].note.Object.IsActive));

        // Call 1 is the week's request from the first opening. Of its four players three go to the
        // podium, which leaves d with 0 in the list.
        Answer(game, 1, new(Board));
        Assert.Equal(("0", false), (Points(popup.rankTabPanels[0]), popup.waitObj.IsActive));
    }

    [Fact]
    public void A_rivals_name_of_any_length_is_cut_before_it_is_measured()
    {
        using var game = StartByHand();
        Answer(game, 0, new("{}"));
        game.OpenTab(Tab);
        // Zero-width spaces take no room on screen, so shortening by measured width alone would
        // never cut this name. The cut has to go by length first.
        var name = new string('\u200B', 20_000);
        Answer(game, 1, new(Board.Replace("\"a\"", $"\"a\",\"userName\":\"{name}\"")));

        var week = (UIWeeklyRankPanel)game.Popup<UIRankingPopup>()!.rankTabPanels[0];
        Assert.InRange(week.podium.topPlayers[0].nameText.text.Length, 1, 200);
    }

    static TestBackend WithRivals(int count)
    {
        var backend = new TestBackend();
        for (var n = 1; n <= count; n++)
        {
            // The higher the number, the better the rival stands on both boards, so a test can
            // work out places from the count alone: rival 4 has 400 points in all and 40 this
            // week.
            var entry = new UserRankData { userid = $"r{n}", userName = $"{n}", point = 100 * n, weeklyPoint = 10 * n };
            entry.countryCode = n <= 4 ? "XX" : "fr";
            backend.Ask("POST api/v1/users", Json.Write(entry));
        }

        return backend;
    }

    static GameRun Start(TestBackend backend, int points, bool hasOffers = false)
    {
        var game = Gifts.Start(new()
        {
            Level = 15,
            HasOffers = hasOffers,
            BeforeStart = () => BuildSettings.Set(Setting.RankingAddress, $"{backend.Address}"),
        });
        // Points are added once the game runs, so they go through the same count as points won in
        // play.
        Rankings.AddPoint(points);
        return game;
    }

    static UIRankingPopup OpenBoards(GameRun game)
    {
        game.OpenTab(Tab);
        var popup = game.WaitForPopup<UIRankingPopup>();
        // The boards must be filled by now, so callers can read the rows straight away.
        Assert.False(popup.waitObj.IsActive);
        return popup;
    }

    static void Choose(GameRun game, Component button)
    {
        game.Tap(button);
        game.Run(0.3f);
    }

    /// <summary>
    /// Unused rows stay in the list as inactive objects and are left out, so a board without
    /// players gives an empty string.
    /// </summary>
    static string Points(UIRankTabPanel panel) =>
        string.Join(' ', panel.listPlayer.Where(row => row.Object.IsActive).Select(row => row.pointText.text));

    // The first call is the post of a new player's entry.
    GameRun StartByHand() => Gifts.Start(new()
    {
        Level = 15,
        BeforeStart = () =>
        {
            Web.Client = this;
            BuildSettings.Set(Setting.RankingAddress, "https://ranks.example");
        },
    });

    void Answer(GameRun game, Index call, WebAnswer answer)
    {
        // A call can be answered only once, since SetResult throws on a finished task. The short
        // run after it lets the game take up the reply.
        calls[call].Answer.SetResult(answer);
        game.Run(0.1f);
    }
}
