/*
 * Checks the helps that show or make the next move: hint ghosts, the compass, the magic wand, the
 * idle outline, personalised ghosts and the shaking booster button. Most tests open a ChainRoom
 * from a line of rules, let items loose with Release or move them with Drop, run the game until
 * the effect has appeared, and compare names. Ghosts reads which slots show a ghost. Names come in
 * the order of the phase's own list, not in the order in which the helps appeared.
 */
using static Nookery.Game.Tests.ChainRoom;

namespace Nookery.Game.Tests;

public sealed class HintTests
{
    /// <summary>
    /// With 5 and 3 loose, two of the three ghosts go to them and the last to slot 1. In the third
    /// case placing 3 opens 1 and 2, but nothing opens 4 or 5. In the last, loose item 1 is passed
    /// over because its slot is closed.
    /// </summary>
    [Theory]
    [InlineData("1 2 3 4 5", "5 3", "1 3 5")]
    [InlineData("1 2 3 4 5", "", "1 2 3")]
    [InlineData("1 2 3>1,2 4! 5!", "", "1 2 3")]
    [InlineData("1! 2", "1", "2")]
    public void The_hint_booster_serves_loose_items_first_and_then_the_slots_that_can_be_reached(string rules, string loose, string ghosts)
    {
        using var game = Open(rules);
        Release(game, loose);

        Assert.True(game.Phase.GetHint(3));
        game.Run(4);
        Assert.Equal(ghosts, Ghosts(game));
    }

    [Fact]
    public void A_ghost_goes_with_the_placing_and_a_booster_with_nothing_to_show_says_so()
    {
        using var game = Open("1 2");
        game.Phase.GetHint(3);
        game.Drop(1);

        Assert.Equal("2", Ghosts(game));
        // Slot 1 is filled and slot 2 already has its ghost, so the booster has nothing to add and
        // must return false.
        Assert.False(game.Phase.GetHint(3));
    }

    /// <summary>
    /// The item loosed first goes first, otherwise the first in the list with an open slot. When
    /// loose item 4 waits behind 2&gt;3&gt;4, variant 1 places 2, the start of the chain, and
    /// variant 0 places 4 itself. A slot that nothing opens, or a circle such as 2&gt;3 3&gt;2,
    /// ends in no placing, even though item 1 would fit.
    /// </summary>
    [Theory]
    [InlineData("1 2 3", "3 2", 1, "3")]
    [InlineData("1! 2 3", "", 1, "2")]
    [InlineData("1 2>3 3>4 4", "4", 1, "2")]
    [InlineData("1 2>3 3>4 4", "4", 0, "4")]
    [InlineData("1 2!", "2", 1, "")]
    [InlineData("1 2>3 3>2", "2", 1, "")]
    public void The_compass_places_exactly_one_item_or_gives_up(string rules, string loose, int variant, string placed)
    {
        using var game = Open(rules, new() { Prefs = { ["typeBooster_Compass"] = variant } });
        Release(game, loose);

        Assert.Equal(placed != "", game.Phase.Hint());
        game.Run(4);
        Assert.Equal(placed, Names(game.Phase.items.Where(item => item.isDone)));
        Assert.Equal(placed == "" ? 0 : 1, game.Phase.currentDone);
        // Also holds when the compass gives up: no tween may stay on the phase and no outline may
        // stay lit.
        Assert.False(Tween.IsRunning(game.Phase));
        Assert.All(game.Phase.items, item => Assert.Equal(0, ((Item)item).spriteRenderer.material.outlineColor.A));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(1001)]
    public void The_compass_alone_wins_a_room(int room)
    {
        using var game = new GameRun();
        var level = game.StartRoom(room);
        var phase = game.Phase;
        // The loop only counts: one hint for each item must be enough, so a single refused or
        // wasted hint leaves the room unfinished.
        foreach (var _ in phase.items)
        {
            Assert.True(phase.Hint());
            game.Run(1.5f);
        }

        game.RunUntil(() => level.IsCompleted, atMost: 3);
        Assert.All(phase.items, item => Assert.True((item.Object.Position - item.placementBase!.Object.Position).Length() < 0.01f));
    }

    [Fact]
    public void The_wand_spends_one_charge_for_each_item_and_marks_its_slot_only_during_a_drag()
    {
        using var game = Open("1 2 3");
        game.Controller.AddHintMagicWand(2);
        // The drops miss by 3 units, so the items stay loose. Item 1 is picked up twice but pays
        // once, which leaves the second charge for 2 and none for 3.
        foreach (var name in (int[])[1, 1, 2, 3])
            game.Drop(name, off: 3);

        // The pattern asks for a marker that exists but is inactive; a slot without a charge has
        // no marker at all.
        Assert.Equal("1 2", Names(game.Phase.placements.Where(slot => slot.hintMagicWand is { IsActive: false })));
        game.Item(1).BeginDrag();
        Assert.True(game.Slot(1).hintMagicWand!.IsActive);
    }

    [Fact]
    public void The_wand_shows_an_item_a_free_slot_when_its_twin_has_taken_the_marked_one()
    {
        using var game = Open("1 2=1");
        game.Controller.AddHintMagicWand(2);
        // Misses to the left on purpose: 3 units to the right would be within 1 unit of slot 2,
        // which takes the twin as well.
        game.Drop(1, off: -3);
        // Dragging item 2 spends the second charge, and it then fills the slot that was marked for
        // item 1.
        game.Drop(2, slot: 1);

        game.Item(1).BeginDrag();
        Assert.Equal("2", Names(game.Phase.placements.Where(slot => slot.hintMagicWand is { IsActiveInScene: true })));
        Assert.Equal(0, game.Controller.curCountHintMagic);
    }

    /// <summary>
    /// Item 1 is loose too, but its slot stays closed until 7 is placed, so only 2 can be outlined.
    /// With six items loose nothing is outlined.
    /// </summary>
    [Theory]
    [InlineData("1 2", "2")]
    [InlineData("1 2 3 4 5 6", "")]
    public void An_idle_player_is_shown_a_loose_item_that_fits_until_they_act(string loose, string outlined)
    {
        using var game = Open("1 2 3 4 5 6 7>1");
        string Outlined() => Names(game.Phase.items.OfType<Item>().Where(item => item.spriteRenderer.material.outlineColor.A > 0));
        Release(game, loose);
        // This drop fails but counts as an action, so the idle time starts again from here: no
        // outline after 4 seconds, one after 5.
        game.Drop(1);

        game.Run(4);
        Assert.Equal("", Outlined());
        game.Run(1);
        Assert.Equal(outlined, Outlined());
        game.Item(1).BeginDrag();
        Assert.Equal("", Outlined());
    }

    /// <summary>
    /// Five slots are listed as hard. A share of 50 takes the first two, 5 and 4; 140 can't take
    /// more than the list holds, and 6 is filled by the time the ghosts are read.
    /// </summary>
    [Theory]
    [InlineData(50, "5 4")]
    [InlineData(140, "5 4 3 2")]
    public void A_struggling_player_gets_ghosts_on_a_share_of_the_hard_slots_once_they_are_open(int share, string ghosts)
    {
        var config = $$"""{"levelEnablePersonalize":2,"poolType":[0],"poolScore":[{{share}}]}""";
        var setup = new GameSetup { Level = 5, Config = { ["cf_personalize_system"] = config } };
        setup.Prefs["personalize_enable_xodd"] = 1;
        using var game = Open("6>1,5 5 4 3 2 1", setup, "hardItems='slots/5 slots/4 slots/3 slots/2 slots/6'");

        // Slot 5 opens only when 6 is placed, so its ghost must wait although the slot was already
        // chosen.
        Assert.DoesNotContain("5", Ghosts(game));
        game.Drop(6);
        Assert.Equal(ghosts, Ghosts(game));
    }

    [Theory]
    [InlineData(18)]
    [InlineData(21)]
    [InlineData(10)]
    public void No_ghost_shows_before_its_phase_begins(int room)
    {
        var config = """{"levelEnablePersonalize":2,"poolType":[0],"poolScore":[100]}""";
        var setup = new GameSetup { Level = 5, Config = { ["cf_personalize_system"] = config } };
        setup.Prefs["personalize_enable_xodd"] = 1;
        using var game = new GameRun(setup);
        var level = game.StartRoom(room);
        var later = (HomeDecorBase)level.phases[1];
        game.Run(1);
        // The second phase may already have ghost objects, but none may be visible in the scene
        // yet.
        Assert.DoesNotContain(later.placements, slot => slot.hintObject is { Object.IsActiveInScene: true });

        level.phases[0].OnWin();
        // Once the first phase is won, each hard slot must have a ghost object, active exactly
        // when the slot is open.
        Assert.All(later.hardItems, slot => Assert.Equal(slot.canOpen, slot.hintObject!.Object.IsActive));
    }

    [Fact]
    public void A_room_keeps_its_own_ghosts_for_a_player_whose_hints_are_personalised()
    {
        var setup = new GameSetup { Level = 6 };
        setup.Prefs["personalize_enable_xodd"] = 1;
        using var game = new GameRun(setup);

        game.StartRoom(DataManager.Instance.listLevelsGame.Single(entry => entry.id == 4));
        game.Run(2);

        Assert.Contains("4", Ghosts(game).Split(' '));
    }

    [Fact]
    public void The_booster_button_shakes_for_an_idle_owner_of_hints_until_something_is_placed()
    {
        using var game = Open("1 2");
        List<bool> shakes = [];
        game.Phase.ActionShakeBooster += shakes.Add;
        // One second longer than the configured idle time, so a shake that is due has surely
        // happened.
        var wait = ABTestConfig.Config_AbTestHint().timeTutHint + 1;
        GameRes.AddRes(RES_type.HINT, 1, "");

        // As an opening task does, while the button is still closed.
        game.Level.StartTimer();
        game.Run(wait);
        Assert.Empty(shakes);

        // AddRes adds to the balance, so taking the whole balance away leaves zero: an idle player
        // with a loose item but no hints gets no shake.
        GameRes.AddRes(RES_type.HINT, -GameRes.getRes(RES_type.HINT), "");
        Release(game, "1");

        game.Run(wait);
        Assert.Empty(shakes);
        GameRes.AddRes(RES_type.HINT, 1, "");
        game.Run(wait * 2);
        game.Drop(1);
        // Two idle periods passed before the drop, yet one true is expected: the shake is
        // announced once, and the placing ends it.
        Assert.Equal([true, false], shakes);
    }

    /// <summary>
    /// An empty string releases nothing. The items are released in the order given, which matters
    /// to the compass and the booster, and the 0.6 seconds let them come to rest.
    /// </summary>
    static void Release(GameRun game, string names)
    {
        foreach (var name in Values.Words(names))
            game.Phase.SpawnItem(game.Item(int.Parse(name)), move: false);
        game.Run(0.6f);
    }

    /// <summary>
    /// The opacity limit leaves out ghosts that exist but are still, or already, almost invisible.
    /// </summary>
    static string Ghosts(GameRun game) =>
        Names(game.Phase.placements.Where(slot => slot.hintObject is { Object.IsActive: true, Opacity: > 0.3f }));
}
