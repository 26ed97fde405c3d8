/*
 * Plays the hidden-object mini game the way a player would, with taps, drags, restarts and stepped
 * time on a GameRun, and then reads hints, gold, level status and the clock. Open and Load bring a
 * run to a scene that is ready for taps, while Menu, TimeOut and Find cover the steps the tests
 * repeat. Scene and Hud look through MiniGameCtrl at whatever is loaded now, so they are valid
 * only between a finished load and the way back to the menu. Time passes by explicit game.Run
 * calls, and several of their lengths are part of what is tested.
 */
namespace Nookery.Game.Tests;

public sealed class SearchTests
{
    static MiniGameCtrl Games => MiniGameCtrl.Instance;

    /// <summary>
    /// Read anew on each use, so after a restart or a retry it gives the new scene. A test that
    /// needs the former one has to keep it in a local first.
    /// </summary>
    static LevelFindObject Scene => (LevelFindObject)Games.minigameObj!;

    static UIScreenPlayFindObject Hud => Scene.uiScreenMenuFind;

    static int Hints => Road.Owned(RES_type.HINT_FINFOBJ);

    [Fact]
    public void A_newcomer_joins_takes_three_hints_and_learns_to_zoom()
    {
        using var game = new GameRun(new() { Level = 5 });
        MenuRoutes.OpenFindObject();
        game.Tap(game.WaitForPopup<UIJoinMiniGame>().btnJoin);
        game.Tap(Menu(game).previewMiniGames[0]);
        game.WaitForPopup<UIBuyBoosterPopup>();

        // Not yet claimed, so still to come.
        game.Restart(killed: true);
        MenuRoutes.OpenFindObject();
        game.Tap(Menu(game).previewMiniGames[0]);
        // The double tap is part of the check: a claim that paid for both taps would give six
        // hints, not three.
        game.DoubleTap(game.WaitForPopup<UIBuyBoosterPopup>().claimBtn);
        game.Run(2);
        Assert.Equal((3, "3"), (Hints, Hud.btnHint.txtCount.text));

        Input.FeedWheel(1);
        game.Run(1);
        // The zoom alone brings the hand to the first thing, and it costs no hint, so the count is
        // still three.
        Assert.Equal((Scene.objFinds[0], 3), (Hud.tutHand.target, Hints));
        Find(game, Scene.objFinds[0]);
        game.Run(0.1f);
        Assert.False(Hud.tutHand.Object.IsActive);

        game.Restart(killed: true);
        // Both the hints and the mark that they were given have to survive a killed process, or
        // the gift would come again.
        Assert.Equal((3, 1), (Hints, Games.giveHint));
    }

    /// <summary>
    /// Each row holds a scene's id and its number of things, so a scene that gains or loses a thing
    /// needs its row changed too.
    /// </summary>
    [Theory]
    [InlineData(1, 10)]
    [InlineData(2, 12)]
    [InlineData(3, 15)]
    [InlineData(4, 18)]
    [InlineData(5, 21)]
    [InlineData(6, 24)]
    public void Every_scene_is_won_by_taps_within_its_time(int id, int things)
    {
        using var game = Open(id);
        Assert.Equal(things, Scene.objFinds.Length);

        foreach (var thing in Scene.objFinds)
        {
            Find(game, thing);
            // This pause sets the pace: scene 6 with 24 things spends 24 × 0.55 = 13.2 seconds
            // here, which its clock has to allow.
            game.Run(0.55f);
        }

        game.WaitForPopup<UIWinMiniGamePopup>(atMost: 5);
        Assert.Equal(DataLevelMiniGameSO.Done, Games.GetStatusLevel(id));
    }

    [Fact]
    public void A_miss_blocks_for_a_second_and_quick_finds_leave_the_strip_whole()
    {
        using var game = Open();
        var (first, second) = (Scene.objFinds[0], Scene.objFinds[3]);
        // This point must hit no thing in scene 1. The tap on a real thing right after it is then
        // swallowed by the block.
        game.Host.Tap(new(540, 430));
        game.Host.Tap(PointOn(first));
        Assert.False(first.isComplete);

        game.Run(1);
        Find(game, first);
        game.Run(0.5f);
        // Comes half a second after the first find, to catch two strip animations that disturb
        // each other.
        Find(game, second);
        game.Run(2);

        // Found entries go to the end of the strip in the order of finding. The next two checks
        // make sure that the list agrees with the positions on screen and that no body is left
        // shifted inside its entry.
        Assert.Equal([first, second], Hud.Entries.TakeLast(2).Select(entry => entry.objFind));
        Assert.Equal(Hud.Entries, Hud.Entries.OrderBy(entry => entry.body.Object.Position.X));
        Assert.All(Hud.Entries, entry => Assert.Equal(Vector2.Zero, entry.body.position));
    }

    [Fact]
    public void A_finger_that_rests_on_a_thing_finds_nothing()
    {
        using var game = Open();
        game.Host.Press(PointOn(Scene.objFinds[0]));
        // Held for 0.4 seconds, the touch no longer counts as a tap when it is released, even
        // though it never moved.
        game.Run(0.4f);
        game.Host.Release();
        Assert.False(Scene.objFinds[0].isComplete);
    }

    [Fact]
    public void The_strip_scrolls_to_a_find_and_is_the_players_again_when_that_has_landed()
    {
        using var game = Open();
        var strip = Canvas.ScreenPointOf(Hud.scrollRect.Object);
        // Drags 400 units to the right across the strip's middle, which lowers the scroll position
        // when the strip accepts it.
        void Pull() => game.Host.Drag(strip - new Vector2(200, 0), strip + new Vector2(200, 0));

        Find(game, Scene.objFinds[^1]);
        game.Run(0.2f);
        Pull();
        // The pull came 0.2 seconds after the find and must change nothing: the strip still lands
        // at 8.5 / 9, about 0.944. A second later the same pull has to bring it below 0.8.
        Assert.Equal(8.5 / 9, Hud.scrollRect.HorizontalPosition, tolerance: 0.01);

        game.Run(1);
        Pull();
        Assert.True(Hud.scrollRect.HorizontalPosition < 0.8);
    }

    [Fact]
    public void A_hint_is_bought_and_used_but_not_spent_when_all_is_marked()
    {
        // Exactly enough for two purchases, so the final check for zero gold also shows that
        // neither double tap bought twice.
        using var game = Open(coins: 1600);
        for (var bought = 0; bought < 2; bought++)
        {
            game.Tap(Hud.btnHint);
            game.DoubleTap(game.WaitForPopup<UIBuyBoosterPopup>().buyCoinBtn);
            game.Run(1.5f);
            // In the second round each thing is marked beforehand, so the tap on the hint button
            // has nothing left to mark.
            if (bought == 1)
                Array.ForEach(Scene.objFinds, thing => thing.SpawnHint());

            game.Tap(Hud.btnHint);
            game.Run(3.1f);
            // The loop counter doubles as the expected stock: round 0 buys a hint and uses it,
            // leaving 0, and round 1 buys one that cannot be used, leaving 1.
            Assert.Equal((bought, true), (Hints, Scene.objFinds[0].CheckHint()));
        }

        Assert.Equal(0, DataManager.Gold);
    }

    [Fact]
    public void Seconds_are_sold_once_by_coins_and_by_ad_and_a_lost_scene_takes_no_tap_until_the_retry()
    {
        using var game = Open(coins: 2000);
        Road.RewardAds();
        var (price, seconds) = (ConfigManager.Instance.GetPriceBonusTime(), ConfigManager.Instance.GetTimeBonus());
        foreach (var byAd in (bool[])[false, true])
        {
            var page = TimeOut(game).page;
            game.DoubleTap(byAd ? page.buyFreeBtn : page.buyCoinBtn);
            game.Run(2);
            // Holds in both rounds: the double tap on the coin button is charged once, and the ad
            // that follows costs no gold.
            Assert.Equal(2000 - price, DataManager.Gold);
            // Two seconds have run since the purchase, so the clock may have lost at most that
            // much of the bonus. A bonus granted twice would exceed the upper bound.
            Assert.InRange(Scene.timePlay, seconds - 2, seconds);
        }

        var lost = Scene;
        game.Tap(TimeOut(game).page.closeBtn);
        game.Run(0.1f);
        // Taps through the host and not through Find, because Find fails when a tap is not
        // accepted, and here it must not be.
        game.Host.Tap(PointOn(lost.objFinds[0]));
        Assert.Equal(0, lost.curProcess);

        game.DoubleTap(game.WaitForPopup<UILoseMiniGamePopup>().btnRetry);
        WaitForScene(game);
        // The retry builds a new scene object, which is why the old one was kept in a local for
        // comparison.
        Assert.NotSame(lost, Scene);
        Find(game, Scene.objFinds[0]);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void No_popup_opens_after_the_way_back(bool isWon)
    {
        using var game = Open();
        // Taken before the scene ends, so that the tap below follows at once, while the win or
        // time-out popup is still on its way.
        var back = Hud.btnBack;
        if (isWon)
            Scene.Win();
        else
            Scene.AddTime(-(int)Scene.timePlay);

        game.Tap(back);
        // Gives a delayed popup time to appear, since checking right after the tap would prove
        // little.
        game.Run(4);

        Assert.Null(game.Popup<PopupUI>());
        Assert.Null(Games.minigameObj);
        Assert.IsType<UIScreenMenuFindObj>(UIManager.Instance.CurrentScreen);
    }

    [Fact]
    public void A_claim_that_is_cut_short_is_paid_once_and_the_next_scene_waits_for_its_room()
    {
        using var game = new GameRun(new() { Level = 10, Coins = 0 });
        Load(game, 1);
        Scene.Win();
        game.DoubleTap(game.WaitForPopup<UIWinMiniGamePopup>().nextClaimBtn);
        // Kills the process directly after the claim, before its reward has visibly arrived. The
        // next start has to settle it, once, despite the double tap.
        game.Restart(killed: true);
        game.Run(3);
        Assert.Equal(20, DataManager.Gold);

        Games.OpenFindObjectMenu();
        // Winning scene 1 is not enough to offer scene 2, so a single card is active. The second
        // appears after the room named by its idHomeDecor has been completed.
        Assert.Equal([DataLevelMiniGameSO.Done], Offered());

        game.StartRoom(Games.GetInfoLevelMiniGame(2)!.idHomeDecor);
        game.PlaceAll();
        game.WaitForPopup<UIWinPopup>();
        game.ClosePopups();
        GameManager.Instance.BackToMenu();
        game.WaitForHome();
        Games.OpenFindObjectMenu();
        Assert.Equal([DataLevelMiniGameSO.Done, DataLevelMiniGameSO.Open], Offered());

        IEnumerable<int> Offered() => Menu(game).previewMiniGames.Where(card => card.Object.IsActive).Select(card => card.statusLevel);
    }

    [Fact]
    public void A_scene_that_is_added_after_the_win_before_it_is_open()
    {
        using var game = new GameRun(new() { Level = 10 });
        // Writes the status of scene 1 directly, without a win that could open scene 2 on the way.
        // The menu itself must work out that the second card is open, giving 2 for the first and 1
        // for the next.
        DataManager.Instance.SetMiniGameStatusLevel("findobject", 1, DataLevelMiniGameSO.Done);

        Games.OpenFindObjectMenu();

        Assert.Equal([2, 1, 0, 0, 0, 0], Menu(game).previewMiniGames.Select(card => card.statusLevel));
    }

    [Fact]
    public void Without_a_connection_the_win_pays_nothing_twice_and_goes_on_when_that_is_back()
    {
        using var game = new GameRun(new() { Coins = 0, Prefs = { ["cf_lv_checkcon"] = 0 } });
        Load(game, 1);
        Scene.Win();
        var popup = game.WaitForPopup<UIWinMiniGamePopup>();
        var online = Device.Current.Reachability;
        game.Tap(popup.nextClaimBtn);
        // The connection drops after the claim was tapped, so the reward is paid but the popup has
        // to stay, with its claim button gone.
        Device.Current.Reachability = Reachability.None;
        game.Run(3);
        Assert.Equal((20, true, false), (DataManager.Gold, popup.isShowing, popup.nextClaimBtn.Object.IsActive));

        Device.Current.Reachability = online;
        game.Tap(Scenes.Find<PopupNoConnectionCtr>()!.panel.Find("ok")!);
        game.Run(1);
        game.Tap(popup.nextBtn);
        Menu(game);
        // Still 20 after the popup is left through its next button, so the resumed flow has not
        // paid again.
        Assert.Equal(20, DataManager.Gold);
    }

    [Fact]
    public void The_clock_never_runs_under_the_offer_of_a_hint()
    {
        using var game = Open(coins: 2000);
        game.Tap(TimeOut(game).page.buyCoinBtn);
        game.Run(0.6f);
        game.Tap(Hud.btnHint);
        game.Run(2);

        // Accepts either outcome, offer open or not, as long as the pause matches it. An open
        // offer over a running clock fails, and so does a pause without an offer.
        Assert.Equal(game.Popup<UIBuyBoosterPopup>() is not null, Scene.paused);
    }

    [Fact]
    public void A_room_after_a_search_has_its_own_camera_and_touches()
    {
        using var game = new GameRun(new() { Coins = 0 });
        // Remembered before the search, as the mini game may change it on the shared camera
        // control and the room has to get it back.
        var tookOneFinger = CamCtrl.Instance.dragCamera.takesOneFinger;
        Load(game, 1);
        Road.RewardAds();
        Scene.Win();
        var popup = game.WaitForPopup<UIWinMiniGamePopup>();
        game.Tap(popup.claimBtn);
        game.RunUntil(() => popup.nextBtn.Object.IsActive);
        game.Run(0.5f);
        // The plain claim pays 20 in the tests above, so these are its multiples by 2, 3 and 5.
        // Which one comes up is left open.
        Assert.Contains(DataManager.Gold, (int[])[40, 60, 100]);

        game.DoubleTap(popup.nextBtn);
        game.Tap(Menu(game).btnContinue);
        game.WaitForRoom();
        game.Place();
        Assert.Equal(tookOneFinger, CamCtrl.Instance.dragCamera.takesOneFinger);
    }

    [Fact]
    public void An_unknown_scene_leads_back_to_the_menu()
    {
        using var game = new GameRun();
        Games.OpenFindObjectMenu();
        // No such scene exists, so the load has to give up by itself and leave a menu that still
        // reacts.
        Games.LoadMiniGame(99);
        game.Run(4);

        game.Tap(Menu(game).btnBack);
        game.WaitForHome();
    }

    [Fact]
    public void The_testers_panel_plays_to_the_win_and_gives_the_speed_back()
    {
        using var game = Open();
        var panel = Hud.cheatFindObj;
        panel.Object.SetActive(true);
        game.Run(0.1f);
        game.Tap(panel.scaleBtn);
        game.Tap(panel.autoPlayButton);
        game.RunUntil(() => Scene.isCompelte);
        panel.CompleteLv();
        game.WaitForPopup<UIWinMiniGamePopup>();

        // The panel completes a scene that auto-play has already won, and that must still count as
        // one win. The speed has to be 1 again, or later steps would run too fast.
        Assert.Equal((1, 1f), (Games.ConsecutiveWin, Time.Scale));
    }

    /// <summary>
    /// The caller owns the returned run and has to dispose it, as the tests do with using.
    /// </summary>
    internal static GameRun Open(int id = 1, int coins = 0)
    {
        var game = new GameRun(new() { Coins = coins });
        Load(game, id);
        return game;
    }

    static void Load(GameRun game, int id)
    {
        // Marks the gift of hints and the zoom lesson as done before the scene loads, so neither
        // gets in the way of a test's taps.
        Games.giveHint = TutHand.tutFindObj = 1;
        Games.OpenFindObjectMenu();
        Games.LoadMiniGame(id);
        WaitForScene(game);
    }

    static void WaitForScene(GameRun game)
    {
        // The pattern also fails while minigameObj is null, so this waits for a scene that exists,
        // is not yet complete and is no longer covered by the loading popup.
        game.RunUntil(() => Games is { isLoad: false, minigameObj.isCompelte: false } && game.Popup<UILoadingPopup>() is null);
        game.Run(1.2f);
        Hud.cheatFindObj.Object.SetActive(false);
    }

    static UIScreenMenuFindObj Menu(GameRun game)
    {
        game.RunUntil(() => UIManager.Instance.CurrentScreen is UIScreenMenuFindObj && game.Popup<UILoadingPopup>() is null);
        game.Run(0.5f);
        return (UIScreenMenuFindObj)UIManager.Instance.CurrentScreen!;
    }

    static UiPopupTimeOutMiniGame TimeOut(GameRun game)
    {
        // The cast drops the fraction: with 61.7 seconds left it takes off 61 and leaves 0.7, so
        // the clock runs out by itself while the popup is awaited.
        Scene.AddTime(-(int)Scene.timePlay);
        return game.WaitForPopup<UiPopupTimeOutMiniGame>();
    }

    static void Find(GameRun game, ObjFind thing)
    {
        // For taps that must succeed. Completion is checked at once, without running time in
        // between, so the scene has to be ready and not blocked by a miss.
        game.Host.Tap(PointOn(thing));
        Assert.True(thing.isComplete, $"a tap does not find {thing.Object.Name}");
    }

    /// <summary>Where a hint points: the middle of a thing, which may have no paint.</summary>
    internal static Vector2 PointOn(ObjFind thing) => CamCtrl.Instance.mainCamera.WorldToScreen(thing.Object.Position).XY();
}
