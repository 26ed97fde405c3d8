/*
 * Plays the whole game under different ad rules and checks when the strip, the interstitials and
 * the ad on a return appear. Start brings up a game at level 3 and clears the screen, so that
 * whatever shows afterwards was caused by the test. Results are read from the views of the
 * placeholder networks and from the height that SafeArea keeps for the banner, which have to
 * agree. Waiting is done in two ways: Run plays frames, while a change of Time.UtcNow skips time
 * without playing it.
 */
using static Nookery.Game.Tests.AdViewer;

namespace Nookery.Game.Tests;

/// <summary>The ads that nobody asks for, in the whole game: with the documented line, without it, and once they are bought off.</summary>
public sealed class UnaskedAdTests
{
    /// <summary>
    /// The strip now on the screen, or null. It is looked up afresh at each use, so a value read
    /// before a Run says nothing about the time after it.
    /// </summary>
    static Services.PlaceholderView? Strip => Placeholders.Showing.FirstOrDefault(view => view.Shape == AdShape.Strip);

    [Theory]
    [InlineData("shipped", false)]
    [InlineData("everything", true)]
    [InlineData("bought off", false)]
    [InlineData("banned", false)]
    public void The_strip_interstitials_and_the_ad_on_a_return_come_only_when_they_are_on(string setting, bool areOn)
    {
        // The shipped case adds no rules. The other three switch everything on, and two of them
        // then take it away by a purchase or a ban, which must win over the rules.
        using var game = Start(setting == "shipped" ? null : Everything);
        if (setting == "bought off")
            AdsHelper.setRemoveAds(1);
        AdsHelper.Instance.IsDisabled = setting == "banned";
        game.Run(10);
        Assert.Equal((areOn, areOn), (Strip is not null, SafeArea.Instance.GetHeightBanner() > 0));

        // Pairs of level and seconds skipped, played in order in one game. With ads on, level 2 is
        // refused in spite of 70 seconds, and level 3 shows with none added. Level 4 is then too
        // early after 55 seconds, but gets its ad once 5 more are added.
        Assert.Equal([false, areOn, false, areOn], new[] { (2, 70), (3, 0), (4, 55), (4, 5) }.Select(next =>
        {
            game.Run(0.5f);
            Time.UtcNow += TimeSpan.FromSeconds(next.Item2);
            return Shows(() => GameManager.Instance.ShowAdsFull("win_popup", next.Item1, null));
        }));
        // Seconds spent in the background: 19 are too few and 20 bring an ad. The next 20 bring
        // none, as they follow directly on that ad.
        Assert.Equal([false, areOn, false], new[] { 19, 20, 20 }.Select(seconds => Shows(() =>
        {
            game.Host.SetPaused(true);
            Time.UtcNow += TimeSpan.FromSeconds(seconds);
            game.Host.SetPaused(false);
        })));

        // Answers whether the cause brought up a full-screen ad, and closes it so that the next
        // step starts clean. Time must then run at its normal pace and the waiting cover must be
        // gone, whether an ad came or not.
        bool Shows(Action cause)
        {
            cause();
            game.Run(0.5f);
            var shows = Placeholders.FullScreen is not null;
            if (shows)
                game.CloseAd();
            game.Run(2.5f);
            Assert.Equal((1, false, false), (Time.Scale, Time.IsHeld, SDKManager.Instance.obWaitAd.IsActive));
            return shows;
        }
    }

    [Fact]
    public void A_new_player_meets_the_first_interstitial_after_the_third_room_and_the_next_room_waits_beneath_it()
    {
        using var game = new GameRun(new() { Level = 1, Config = { ["ads_region_android"] = Everything } });
        game.Run(10);

        Assert.Equal([false, false, true], new[] { 1, 2, 3 }.Select(level =>
        {
            // Two minutes pass before every room's end, so it is the level and not the time that
            // keeps the first two rooms free of ads.
            Time.UtcNow += TimeSpan.FromMinutes(2);
            game.Tap(game.Win().nextClaimBtn);
            game.Run(5);
            var shows = Placeholders.FullScreen is not null;
            if (shows)
                game.CloseAd();
            // The next room must be reached in all three rounds, with or without an ad in between.
            game.RunUntil(() => game.IsInRoom && game.Level.currentInfo.index == level + 1);
            game.WaitForRoom();
            return shows;
        }));
    }

    [Fact]
    public void The_way_home_is_taken_once_although_the_interstitials_end_is_reported_late_or_never()
    {
        using var game = Start("""{ "default": { "maskAdsStatus": 2, "cf_open_ad_showat": 0, "fullLevelStart": 1 } }""");
        game.StartRoom(DataManager.Instance.LastLevel());
        var max = Placeholders[AdNetwork.Max];
        // The ad can be closed but its end is not reported, so the player is still in the room
        // right after CloseAd. The way home is then taken without the report within the next
        // seconds.
        max.Omits.Add(AdEventKind.Dismissed);
        GameManager.Instance.BackToMenu();
        game.CloseAd();
        Assert.True(game.IsInRoom);

        game.Run(3);
        game.WaitForHome();
        var room = game.StartRoom(DataManager.Instance.LastLevel());
        max.Omits.Clear();
        // The missing report arrives when a new room is already open. Comparing the room object
        // itself shows that the player was neither sent home a second time nor given another room.
        max.Tell(new(AdEventKind.Dismissed, AdFormat.Full, Id: max.Loads.All.Last(load => load.Format == AdFormat.Full).Id));
        game.Run(3);

        Assert.Equal((true, room), (game.IsInRoom, game.Level));
    }

    [Fact]
    public void When_a_network_has_no_banner_the_next_one_takes_its_place()
    {
        // The failure has to be set before the start, or AdMob could have loaded a banner already.
        using var game = Start(Everything, () => Placeholders[AdNetwork.AdMob].FailsLoads = true);
        game.Run(10);

        Assert.Equal(AdNetwork.Max, Placeholders.Showing.Single().Network);
    }

    [Theory]
    [InlineData(4, 1, 5, 1, true)]
    [InlineData(5, 1, 4, 1, false)]
    [InlineData(5, 0, 5, 1, true)]
    [InlineData(5, 1, 5, 0, false)]
    public void The_strip_and_its_room_come_and_go_with_a_late_download(int mask, int flag, int nextMask, int nextFlag, bool comes)
    {
        // The server must be plugged in before the game starts and stays silent until Answer. Up
        // to then the game runs on the rules in its own file.
        var server = new LateConfig();
        using var game = new GameRun(new()
        {
            Config = { ["ads_region_android"] = Rules(mask), ["cf_ads_placement"] = Place(flag) },
            BeforeStart = server.PlugIn,
        });
        game.Run(10);
        // Each row starts in the opposite state. With the flag at 1, a mask going from 4 to 5
        // brings the strip and from 5 to 4 removes it. With the mask at 5, the flag alone decides.
        Assert.Equal((!comes, !comes), StripAndRoom());

        server.Answer(game.Host, $"\"ads_region_android\": {Rules(nextMask)}, \"cf_ads_placement\": {Place(nextFlag)}");
        game.Run(1);
        Assert.Equal((comes, comes), StripAndRoom());

        // The reported campaign begins with the name of the second rule set, whose mask is 4. The
        // strip therefore goes in every row, even where the download had just brought it.
        SdkRun.Attribution.ReportConversion("""{ "campaign": "c7_summer_x" }""");
        game.Run(1);
        Assert.Equal((false, false), StripAndRoom());

        static string Rules(int mask) =>
            $$"""{ "default": { "maskAdsStatus": {{mask}}, "cf_open_ad_showat": 0 }, "c7_summer": { "maskAdsStatus": 4 } }""";

        static string Place(int flag) => $$"""{ "bn_menu": { "flag": {{flag}} } }""";

        static (bool, bool) StripAndRoom() => (Strip is not null, SafeArea.Instance.GetHeightBanner() > 0);
    }

    [Theory]
    [InlineData("level", "", 9)]
    [InlineData("session", """ "bn_session_start": 9, """)]
    [InlineData("time", """ "bn_time_start": 900, """)]
    [InlineData("a small memory")]
    [InlineData("networks without ads")]
    [InlineData("the player")]
    public void No_room_is_kept_for_a_strip_that_is_held_back_by(string cause, string rules = "", int fromLevel = 0)
    {
        // Each cause fills in just one of the obstacles, and the mask and flag would otherwise
        // allow the strip. The rules text carries its own trailing comma because it is placed in
        // front of another entry.
        using var game = new GameRun(new()
        {
            Config =
            {
                ["ads_region_android"] = $$"""{ "default": { {{rules}} "maskAdsStatus": 1, "cf_open_ad_showat": 0 } }""",
                ["cf_ads_placement"] = $$"""{ "bn_menu": { "flag": 1, "lv": {{fromLevel}} } }""",
            },
            BeforeStart = () => Array.ForEach(Enum.GetValues<AdNetwork>(),
                network => Placeholders[network].FailsLoads = cause == "networks without ads"),
        });
        if (cause == "a small memory")
            AutoPerformanceOptimizer.Instance.ApplyLowEndSettings(1);
        game.Run(10);
        // The only case in which the strip does come up first; the player then closes it.
        if (cause == "the player")
            game.Tap(Strip!.CloseButton);

        // Looked at every second and not just at the end, so that a strip or an empty space that
        // comes back for a moment is caught as well.
        for (var second = 0; second < 45; second++)
        {
            game.Run(1);
            Assert.Equal((null, 0), (Strip, SafeArea.Instance.GetHeightBanner()));
        }
    }

    [Fact]
    public void A_collapsible_native_ad_hands_its_place_back_to_the_strip()
    {
        using var game = Start(Everything);
        game.Run(10);
        // The native ad has to be loaded before showBanner asks for it with the collapse flag.
        AdsHelper.Instance.loadNativeCl4NextShow("menu");
        game.Run(0.5f);

        AdsHelper.Instance.showBanner("menu", AD_BANNER_POS.BOTTOM, default, flagCollapse: 2);
        game.Run(0.5f);
        game.Tap(Assert.Single(Placeholders.Showing, view => view.Format == AdFormat.NtCl).CloseButton);
        // Nothing takes the place in the very moment of closing; the banner is back within the
        // second that follows.
        Assert.Null(Strip);
        game.Run(1);

        Assert.Equal(AdFormat.Banner, Placeholders.Showing.Single().Format);
    }

    [Fact]
    public void The_strip_covers_no_control_of_any_screen_or_popup()
    {
        using var game = Start(Everything);
        game.Run(10);
        // The upper edge of the strip in world units, the measure in which the controls are
        // compared. A control counts as covered when its lower edge lies beneath this line, unless
        // it is as tall as the screen.
        var top = Canvas.ScreenToWorld(UIManager.Instance.popupHolder, new(0, SdkUtil.getHeightBanner() - 1)).Y;
        var screenHeight = UIManager.Instance.popupHolder.Rect!.WorldArea.Height;
        List<string> covered = [];
        foreach (var tab in Scenes.Find<UIMenuTabSystem>()!.tabButtons)
        {
            game.Tap(tab);
            game.Run(0.6f);
            Check(UIManager.Instance.Object, includeInactive: false);
            game.ClosePopups();
        }

        game.StartRoom(DataManager.Instance.LastLevel());
        // Without a strip in the room the check would prove nothing.
        Assert.NotNull(Strip);
        Check(UIManager.Instance.Object, includeInactive: false);

        // Popups are found by type, so a new one is checked without being listed here. Types
        // without a template of the same name are passed over. Inactive controls count too, since
        // the popup is spawned bare and has not decided what to show.
        foreach (var type in typeof(PopupUI).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(PopupUI))))
        {
            if (Content.Find<Template>("ui/Popups/" + type.Name)?.Spawn(UIManager.Instance.popupHolder) is not { } popup)
                continue;

            Layout.Now(popup);
            Check(popup, includeInactive: true);
            popup.Destroy();
        }

        Assert.True(covered.Count == 0, string.Join(", ", covered));

        // What scrolls can be moved out from under it, as long as its window ends above; what fills the screen is hit anywhere.
        void Check(SceneObject root, bool includeInactive) => covered.AddRange(root.GetAllInChildren<Widget>(includeInactive)
            .Select(widget => widget.Object.GetInParents<ScrollView>()?.Object ?? widget.Object).Distinct()
            .Where(control => control.Rect!.WorldArea is var area && area.Y < top && area.Height < screenHeight)
            .Select(control => control.Path));
    }

    [Theory]
    [InlineData(1920, false)]
    [InlineData(2000, false)]
    [InlineData(2400, true)]
    public void Above_the_strip_all_ghosts_of_a_full_room_lie_between_the_tray_and_the_top_bar(int height, bool keepsItsSize)
    {
        // Pixels kept free at the top: on a screen of 2400 the ghosts must end at 2160, on one of
        // 1920 at 1680.
        const int topBar = 240;
        using var game = Start(Everything, () => Screen.Fit(Screen.Width, height));
        game.StartRoom(7);
        game.Run(3);
        var (tray, camera) = (game.Hud.scrollRect.Object, CamCtrl.Instance.mainCamera);
        var trayTop = Canvas.ScreenPointOf(tray).Y + tray.Rect!.Extent.Y / 2;

        // The two shorter screens need a changed camera scale to fit the room above the strip; the
        // tallest does without.
        Assert.Equal((height, keepsItsSize), (Screen.Height, camera.Scale == 1));
        Assert.All(game.Phase.placements.SelectMany(slot => slot.Object.GetAllInChildren<Renderer>(true)), ghost =>
        {
            Assert.InRange(camera.WorldToScreen(ghost.Bounds.Min).Y, trayTop, height);
            Assert.InRange(camera.WorldToScreen(ghost.Bounds.Max).Y, 0, height - topBar);
        });
        // Fitting the view must not keep the room from being completed.
        game.PlaceAll();
    }

    [Fact]
    public void A_steady_frame_of_the_mediator_allocates_nothing()
    {
        using var run = new MediatorRun($"\"ads_region_android\": {Everything}");
        AdsHelper.Instance.showBanner("menu", AD_BANNER_POS.BOTTOM, default);
        run.Host.Run(30);
        Assert.NotNull(Strip);

        // The smallest of four one-second runs is taken, so a stray allocation in one of them does
        // not fail the test, while one that recurs every second does.
        Assert.Equal(0, Enumerable.Range(0, 4).Min(_ =>
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            run.Host.Run(1);
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }));
    }

    static GameRun Start(string? rules, Action? beforeStart = null)
    {
        var game = new GameRun(new()
        {
            Level = 3,
            Config = rules is null ? [] : new() { ["ads_region_android"] = rules },
            BeforeStart = beforeStart,
        });
        // A launch ad may or may not be up, depending on the rules. It is closed before the popups
        // so that each test begins with a free screen.
        if (Placeholders.FullScreen is not null)
            game.CloseAd();
        game.ClosePopups();
        return game;
    }
}
