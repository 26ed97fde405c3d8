/*
 * Covers the prompts that can stand between the player and the game: rating, offline warning,
 * update offer and promoted games. Tests open them through Shell or the puzzle control, or let a
 * configuration offer the update at the start, and then tap their buttons by path. Callers hand in
 * what should happen next, so much here checks that it runs once per request, also when no prompt
 * appears. Repeats depend on stored state and the wall clock, moved by hand or by a restart.
 */
using static Nookery.Game.Tests.ShellRun;

namespace Nookery.Game.Tests;

public class PromptTests
{
    /// <summary>
    /// Four stars lead on to the store's review, three do not; both count as an answer.
    /// </summary>
    [Theory]
    [InlineData(3, 0)]
    [InlineData(4, 1)]
    public void A_rating_is_asked_for_once_even_while_the_game_stands_still(int stars, int reviews)
    {
        using var run = new ShellRun().Begin();
        // With game time at zero, the prompt can be used only if its waits and taps do not depend
        // on scaled time.
        Time.Scale = 0;
        var done = 0;

        Assert.True(Shell.showRate(() => done++));
        run.Tap<PopupRateCtl>($"panel/star{stars}");
        run.Tap<PopupRateCtl>("panel/rate");

        Assert.Equal((1, reviews), (done, Plugin.ReviewRequests));
        Assert.Contains($"game_rate_{stars}", Events);
        // False means that no prompt was opened. The callback runs all the same, which brings the
        // count to 2.
        Assert.False(Shell.showRate(() => done++));
        Assert.Equal(2, done);
    }

    [Fact]
    public void A_rating_that_is_put_off_lets_everybody_go_on_and_comes_again()
    {
        using var run = new ShellRun().Begin();
        var done = 0;
        Shell.showRate(() => done++);
        // The prompt is already open, so this second caller has to wait for the same answer.
        Shell.showRate(() => done++);

        // Closing has no effect right after opening; two seconds later the same tap works and
        // releases both callers.
        run.Tap<PopupRateCtl>("panel/close");
        Assert.Equal(0, done);

        run.Host.Run(2);
        run.Tap<PopupRateCtl>("panel/close");
        Assert.Equal(2, done);
        // Putting it off is no rating, so the prompt opens again, here without a callback.
        Assert.True(Shell.showRate(null));
    }

    [Fact]
    public void A_missing_rating_prompt_holds_nobody_up()
    {
        using var run = new ShellRun(missing: "Popup/PopupRate").Begin();
        var isDone = false;

        Assert.False(Shell.showRate(() => isDone = true));
        Assert.True(isDone);
    }

    [Theory]
    [InlineData(Reachability.None, 9, true)]
    [InlineData(Reachability.None, 10, false)]
    [InlineData(Reachability.Mobile, 10, true)]
    public void Only_a_seasoned_player_is_stopped_for_being_offline(Reachability line, int session, bool goesOn)
    {
        // The start itself adds one to the stored count, so 9 stored makes this the tenth session,
        // the first in which a missing connection stops the player.
        using var run = new ShellRun(() => Prefs.SetInt("mem_gl_count_play", session - 1)).Begin();
        Device.Current.Reachability = line;

        Assert.Equal(goesOn, Shell.checkConnection("", ""));
        Assert.Equal(goesOn ? null : "Warning!", Scenes.Find<PopupNoConnectionCtr>()?.title.text);

        if (!goesOn)
            run.Tap<PopupNoConnectionCtr>("panel/ok");
        // Looks for visible popups only: the tap on ok may leave the object behind, but hidden.
        Assert.Null(Scenes.Find<PopupNoConnectionCtr>(includeInactive: false));
    }

    /// <summary>
    /// Status 1 is an offer that can be closed; 2 is forced, has no close button and stays even
    /// after the store was opened.
    /// </summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(2, true)]
    public void An_update_leads_to_the_store_and_a_forced_one_stays(int status, bool stays)
    {
        using var run = new ShellRun(() => BuildSettings.Set(Setting.StoreAddress, "https://store.example/")).Begin();
        // A version below the running one must not bring up the popup, whatever the status.
        Shell.showUpdate(AppConfig.verapp - 1, status, "a.b", "", "", "");
        Assert.Null(Scenes.Find<UpdateGameController>());

        Shell.showUpdate(AppConfig.verapp + 1, status, "a.b&c", "", "", "");
        run.Tap<UpdateGameController>("panel/update");

        var popup = Scenes.Find<UpdateGameController>()!;
        // The slash at the end of the store address is not doubled, and the & in the id is escaped
        // so that it cannot start another parameter.
        Assert.Equal(["https://store.example/store/apps/details?id=a.b%26c"], Device.Current.OpenedLinks);
        Assert.Equal((stays, !stays), (popup.IsRunning, popup.btClose.IsActive));
    }

    /// <summary>
    /// Either a web link or a store address is enough. A market link needs the store address to
    /// become a web link, so alone it leads nowhere.
    /// </summary>
    [Theory]
    [InlineData("", "https://store.example", true)]
    [InlineData("https://a.example/new", "", true)]
    [InlineData("", "", false)]
    [InlineData("market://details?id=a.b", "", false)]
    public void An_update_is_offered_only_where_its_button_leads_somewhere(string link, string store, bool isOffered)
    {
        using var run = new MediatorRun($$""" "cf_game_update_android": { "status": 2, "version": 52, "link": "{{link}}" } """,
            () => BuildSettings.Set(Setting.StoreAddress, store));

        Assert.Equal(isOffered, Scenes.Find<UpdateGameController>(includeInactive: false) is not null);
    }

    [Fact]
    public void An_update_that_was_put_off_comes_again_after_thirty_hours()
    {
        const string offer = """ "cf_game_update_android": { "status": 1, "version": 52, "link": "https://a.example/new" } """;
        using var run = new MediatorRun(offer);

        // The hours add up from the first offer: 29 is too soon and 31 is late enough. That
        // showing starts the wait anew, so one hour later nothing appears.
        Assert.Equal([false, true, false], new[] { 29, 2, 1 }.Select(hours =>
        {
            run.Restart(offer, TimeSpan.FromHours(hours));
            return Scenes.Find<UpdateGameController>(includeInactive: false) is not null;
        }).ToList());
    }

    [Fact]
    public void Promoted_games_take_turns_after_two_showings_or_a_click()
    {
        using var run = new ShellRun().Begin();
        var control = PuzzleControl.getInstance();
        control.updateListGames([PromotionTests.Game("one"), PromotionTests.Game("two")]);
        control.load4Show();
        // Refused until the level, session and day limits on the next line are lowered.
        Assert.False(control.showGame("home", null));
        (control.levelShow, control.sessionShow, control.dayShow) = (1, 1, 0);

        List<string> shown = [];
        for (var turn = 0; turn < 4; turn++)
        {
            // The callback runs while the popup is open, so it can read the name of the game
            // shown.
            Assert.True(control.showGame("home", _ => shown.Add(Scenes.Find<PopupPuzzleOther>()!.gameName.text)));
            run.Host.Run(3);
            if (turn == 2)
                run.Tap<PopupPuzzleOther>("panel/install");
            run.Tap<PopupPuzzleOther>("panel/close");

            // A second showing right after the first is refused; the 90 seconds that follow make
            // the next turn possible.
            Assert.False(control.showGame("home", null));
            Time.UtcNow += TimeSpan.FromSeconds(90);
        }

        // Either game may begin, so the expectation is built from the first one seen. It stays for
        // two showings, the other comes third, and the click on that one ends its turn after a
        // single showing.
        Assert.Equal([shown[0], shown[0], shown[0] == "one" ? "two" : "one", shown[0]], shown);
        Assert.Equal([$"https://games.example/{shown[2]}"], Device.Current.OpenedLinks);
        Assert.True(Assert.Single(SdkRun.Attribution.CrossPromotions.All).IsClick);
    }

    [Fact]
    public void A_damaged_entry_does_not_cost_the_other_games()
    {
        var good = new MoreGameOb { gameName = "Pairs", gameId = "a.pairs", isStatic = 1, linkStore = "https://games.example/a" };
        // Entries end with a semicolon. The first is malformed and must be dropped alone, while
        // the second is written by the object's own text form.
        using var run = new ShellRun(() => Prefs.SetString("my_more_game_data_mem", $"name:Too,short:1,x:2;{good};"));

        // The strict comparison allows neither a trace of the damaged entry nor a field lost in
        // reading.
        Assert.Equivalent(new[] { good }, Shell.listMoreGame, strict: true);
    }
}
