/*
 * Checks a level from start to win or loss: hearts, clock, streak, combo stars, configuration,
 * idle hints, the record of moves and memory use. Most tests start a small room with two items for
 * each phase, act through the game helpers and compare several values in one tuple, so that side
 * effects show too. The clock doesn't run from the moment a room opens: placing an item or calling
 * StartTimer sets it going, and tests that depend on time do one of these first. Game time passes
 * only while a helper runs the game.
 */
namespace Nookery.Game.Tests;

public sealed class LevelTests
{
    [Fact]
    public void A_room_is_won_phase_by_phase_and_gives_its_heart_back()
    {
        using var game = SmallRoom.Game(phases: 2);
        var hearts = DataManager.Heart;
        var level = game.StartRoom(SmallRoom.Entry());
        // Starting costs a heart at once. Two phases of two items make 4 steps.
        Assert.Equal((hearts - 1, 60f, 4), (DataManager.Heart, level.countdown, level.maxProcess));

        game.Place();
        game.Place();
        game.Run(2.5f);
        Assert.Equal(12, CamCtrl.Instance.mainCamera.Object.Position.X, 0.01f);
        Assert.InRange(level.countdown, 40, 58);

        game.PlaceAll();
        // The time left is noted when the last item is placed and must be the same at the win
        // popup, so the celebration costs no time.
        var left = level.countdown;
        game.WaitForPopup<UIWinPopup>();
        // The heart paid at the start is back, the level has moved from 2 to 3 and the streak has
        // begun.
        Assert.Equal((hearts, left, 3, 1), (DataManager.Heart, level.countdown, DataManager.Level, DataManager.streakWin));
    }

    [Fact]
    public void The_clock_stands_under_a_popup_and_while_frozen_and_giving_up_loses_heart_and_streak()
    {
        using var game = SmallRoom.Game();
        var hearts = DataManager.Heart;
        var level = game.StartRoom(SmallRoom.Entry(seconds: 8));
        DataManager.streakWin = 2;
        game.Place();
        Assert.True(game.Hud.timeOutWarningFX.IsActive);
        level.TriggerAddTime(10);
        Assert.False(game.Hud.timeOutWarningFX.IsActive);
        // Takes the ten seconds off directly, which brings the room back to its last seconds for
        // the checks that follow.
        level.countdown -= 10;

        game.Tap(game.Hud.btnPause);
        game.WaitForPopup<UISettingPopup>();
        var left = level.countdown;
        game.Run(10);
        Assert.False(game.Hud.timeOutWarningFX.IsActive);
        // Freezing before the popups close leaves no gap in which the clock could tick, so the
        // time must still equal the value noted under the popup.
        level.SetFREEZE_TIME(true);
        game.ClosePopups();
        game.Run(10);
        // A loss reported while the clock is frozen must be ignored.
        level.NotifyLose();
        Assert.Equal((left, false), (level.countdown, level.IsCompleted));

        level.SetFREEZE_TIME(false);
        Assert.True(game.Hud.timeOutWarningFX.IsActive);
        var timeOut = game.WaitForPopup<UITimeOutPopup>();
        // One close may not be enough to dismiss this popup, so it is closed until it is gone.
        while (timeOut.isShowing)
            timeOut.OnClose();

        game.WaitForPopup<UILosePopup>();
        Assert.Equal((hearts - 1, 0, 2), (DataManager.Heart, DataManager.streakWin, DataManager.Level));
    }

    [Fact]
    public void An_item_placed_before_bought_seconds_arrive_still_counts()
    {
        using var game = SmallRoom.Game();
        var level = game.StartRoom(SmallRoom.Entry(seconds: 5));
        game.Place();
        game.WaitForPopup<UITimeOutPopup>();
        game.ClosePopups();

        game.Place();

        // The clock is still at zero here, so the win can come only from the item, not from added
        // time.
        Assert.True(level.countdown <= 0);
        game.WaitForPopup<UIWinPopup>();
    }

    /// <summary>
    /// Links 1, 2 and 3 earn 1 + 1 + 5 = 7 stars, doubled to 14. With 4.2 seconds between them each
    /// link starts a new combo, so 1 + 1 + 1 = 3 is doubled to 6. An event room never gets past
    /// link 1, even without a pause.
    /// </summary>
    [Theory]
    [InlineData(LevelType.Normal, 0, 3)]
    [InlineData(LevelType.Normal, 4.1f, 1)]
    [InlineData(LevelType.Event, 0, 1)]
    public void Quick_links_form_a_combo_whose_stars_the_booster_doubles(LevelType type, float pause, int lastLink)
    {
        using var game = SmallRoom.Game();
        DataManager.Instance.starConfig.configs = [new() { comboStart = 1, starGet = 1 }, new() { comboStart = 3, starGet = 5 }];
        game.Controller.BuffStar(2);
        var level = game.StartRoom(SmallRoom.Entry(type));
        level.StartTimer();

        for (var link = 0; link < 3; link++)
        {
            game.Run(pause + 0.1f);
            level.BeginCombo(Vector3.Zero);
        }

        Assert.Equal((lastLink, lastLink == 3 ? 14 : 6), (level.currentCombo, level.currentStar));
        // The ratio is back to 1 although the stars were doubled: the booster is used up by this
        // room and recorded as used once.
        Assert.Equal(("star_x2", "1", 1), (game.Controller.useBoosterName, game.Controller.useBoosterQuantity, game.Controller.ratioStar));
    }

    /// <summary>
    /// A streak of 5 adds 60 seconds and a streak of 1 adds 20, but only in the current level, 3.
    /// Replaying level 2 gets just the 30 bought seconds, and an event room gets neither.
    /// </summary>
    [Theory]
    [InlineData(LevelType.Normal, 3, 5, 60 + 60 + 30)]
    [InlineData(LevelType.Normal, 3, 1, 60 + 20 + 30)]
    [InlineData(LevelType.Normal, 2, 5, 60 + 30)]
    [InlineData(LevelType.Event, 3, 5, 60)]
    public void Streak_and_bought_seconds_reach_the_clock(LevelType type, int index, int streak, float seconds)
    {
        using var game = SmallRoom.Game(setup: new() { Level = 3 });
        DataManager.streakWin = streak;
        var boosters = GameRes.getRes(RES_type.TIMEBUFFER);
        game.Controller.AddTimeStartLv(30);

        var level = game.StartRoom(SmallRoom.Entry(type, index: index));
        // Leaves the added seconds time to arrive. Nothing has been placed, so the clock hasn't
        // started and the sum must match exactly.
        game.Run(6);

        Assert.Equal(seconds, level.countdown);
        // An event room can't use the bought seconds, so they come back as one time booster.
        Assert.Equal(type == LevelType.Event ? boosters + 1 : boosters, GameRes.getRes(RES_type.TIMEBUFFER));
    }

    [Fact]
    public void Winning_the_last_finished_level_again_leaves_the_streak_alone()
    {
        using var game = SmallRoom.Game(setup: new() { Level = 3 });
        // The player is at level 3, so index 2 is the level finished last. Winning it again must
        // not count as progress or lengthen the streak.
        game.StartRoom(SmallRoom.Entry(index: 2)).NotifyWin();

        game.WaitForPopup<UIWinPopup>();

        Assert.Equal((0, 3), (DataManager.streakWin, DataManager.Level));
    }

    [Fact]
    public void An_event_level_touches_neither_progress_nor_streak_nor_hearts()
    {
        using var game = SmallRoom.Game();
        DataManager.streakWin = 2;
        var before = (DataManager.CurrentLevelID, DataManager.PlayCurrentLevelCount, DataManager.Heart);

        var level = game.StartRoom(SmallRoom.Entry(LevelType.Event));
        // Empties the clock by hand so that the loss is accepted at once.
        level.countdown = 0;
        level.NotifyLose();

        Assert.Equal(2, DataManager.streakWin);
        Assert.Equal(before, (DataManager.CurrentLevelID, DataManager.PlayCurrentLevelCount, DataManager.Heart));
    }

    [Fact]
    public void A_failed_load_costs_no_heart_and_begins_nothing()
    {
        using var game = SmallRoom.Game();
        // The missing room logs errors, which are expected here and checked at the end.
        game.Host.ExpectsErrors = true;
        var old = game.StartRoom(SmallRoom.Entry());
        // Read after the first room has taken its heart, so the comparison concerns the failed
        // load alone.
        var hearts = DataManager.Heart;
        var missing = SmallRoom.Entry();
        missing.downloadInfo.key = "rooms/nowhere";

        game.Controller.LoadLevel(missing, "home");
        game.WaitForHome();

        Assert.Equal((hearts, false, null), (DataManager.Heart, game.Controller.isLoad, game.Controller.currentLevel));
        // The room that was open before must be gone even though its successor never arrived.
        Assert.False(old.Exists());
        Assert.All(Log.TakeErrors(), error => Assert.Contains("rooms/nowhere", error));
    }

    [Fact]
    public void The_item_configuration_reaches_the_phases_in_their_order()
    {
        using var game = SmallRoom.Game(2, setup: new() { Prefs = { ["cf_level_item_777"] = """{"items":[{"itemsRemoved":["1"]}]}""" } });

        var level = game.StartRoom(SmallRoom.Entry());

        // The only configuration entry applies to the first phase: item 1 is removed there, so 3
        // of the 4 steps remain and item 2 is alone.
        Assert.Equal((3, "2"), (level.maxProcess, Assert.Single(game.Phase.items).Name));
    }

    [Theory]
    [InlineData(1, 0)]
    [InlineData(0, 1)]
    public void An_opening_interaction_is_played_only_while_configuration_wants_it(int isWanted, int firstPhase)
    {
        using var game = SmallRoom.Game(opening: """<object name="opening"><Phase phaseType="FistInteractPhase" /></object>""");
        DataManager.OnOFF_InteractMap = isWanted;

        var level = game.StartRoom(SmallRoom.Entry());

        // When it isn't wanted, the opening stays in the list of phases but is skipped: the room
        // begins at index 1 and the opening is inactive.
        Assert.Equal((firstPhase, isWanted == 1), (level.currentIndex, level.phases[0].Object.IsActive));
    }

    [Fact]
    public void A_beginner_who_idles_sees_the_next_item_in_its_slot_until_something_is_placed()
    {
        using var game = SmallRoom.Game();
        var level = game.StartRoom(SmallRoom.Entry());
        level.StartTimer();

        game.Run(9);
        Assert.Null(level.Object.Find("ItemHightlight"));
        // Brings the idle time from 9 to 11 seconds, past the point where the highlight appears.
        game.Run(2);
        Assert.Equal(new(3, 4), level.Object.Find("ItemHightlight")!.Position.XY());
        game.Place();
        Assert.Null(level.Object.Find("ItemHightlight"));
    }

    [Theory]
    [InlineData(2, true)]
    [InlineData(3, true)]
    [InlineData(4, true)]
    [InlineData(6, false)]
    public void The_idle_hint_shows_in_the_first_rooms_as_they_are_shipped(int place, bool shows)
    {
        using var game = new GameRun(new() { Level = place });
        // The place counts from 1 and the list from 0.
        var level = game.StartRoom(DataManager.Instance.listLevelsGame[place - 1]);
        game.Place();
        game.Run(11);

        Assert.Equal(shows, level.Object.Find("ItemHightlight") is not null);
    }

    /// <summary>
    /// In the first room item 2 fills its own slot, so its twin is shown slot 1, the free one. In
    /// the second, item 1 needs slot 2 filled first, so the hint passes over it and shows 2.
    /// </summary>
    [Theory]
    [InlineData("1 2=1 3", 2, 1)]
    [InlineData("1<2 2 3", 3, 2)]
    public void The_idle_hint_shows_only_a_slot_that_would_take_its_item(string rules, int placed, int shown)
    {
        using var game = ChainRoom.Open(rules, phase: "IDItemHints='1 2'");
        game.Drop(placed);
        game.Run(11);

        Assert.Equal(game.Slot(shown).Object.Position, game.Level.Object.Find("ItemHightlight")!.Position);
    }

    [Fact]
    public void Moves_statuses_and_steps_are_noted_by_phase_and_item()
    {
        using var game = SmallRoom.Game(phases: 2);
        var level = game.StartRoom(SmallRoom.Entry());
        // A miss counts as a move too, so item 2 gets two moves from one miss and one hit.
        game.Drop(2, off: 3);
        game.Drop(2);
        game.Drop(1);
        game.Drop(4, off: 3);
        // No item has this name, so the call must leave the lists unchanged and not fail.
        level.AddCountMoveItem("pearl");

        Assert.Equal(["1001", "1002", "2003", "2004"], level.idItemMaps);
        Assert.Equal([1, 2, 0, 1], level.countMoveItems);
        // 2 stands for a placed item, 1 for one that was moved but not placed, and 0 for one not
        // touched. The ids above are the phase times 1000 plus the item, so item 3 of phase 2 is
        // 2003.
        Assert.Equal([2, 2, 0, 1], level.statusItems);
        // Only placings become steps, in the order they were made: item 2 before item 1, each with
        // room and phase in front.
        Assert.Equal(" 777_1_2, 777_1_1", level.levelStep);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(1001)]
    public void A_steady_frame_of_a_running_room_allocates_nothing(int id)
    {
        using var game = new GameRun();
        game.StartRoom(id);
        game.Place();
        // Replaces the drawing with nothing, so that only the room's own frame work is measured.
        game.Host.Painter = static _ => { };
        // Lets work that happens once, such as the first placing and the start of the idle hint,
        // finish before the measured half second.
        game.Run(25);

        Assert.Equal(0, Garbage.Of(() => game.Run(0.5f)));
    }
}
