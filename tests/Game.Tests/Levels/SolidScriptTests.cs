/*
 * Checks scripts of rooms that can be turned: openings that wait for a touch, reactions that wait
 * for a set of items, and parts that depend on the room's rotation. Items are addressed by name
 * through ItemOf, and Place puts them down in the order given, which decides when a reaction may
 * start. Where something must not happen yet, the tests let time pass before they look.
 */
namespace Nookery.Game.Tests;

public sealed class SolidScriptTests
{
    [Fact]
    public void The_hand_turns_the_room_to_both_sides_once_and_never_again()
    {
        // The preference is set to 0 so that the lesson is shown in this run; the later restart
        // has to remember that it was seen.
        using var game = new GameRun(new() { Prefs = { [Tut3D.ShownPref] = 0 } });
        var level = game.StartRoom(1001);
        var lesson = (Tut3D)level.phases[0];
        Assert.True(lesson.hand.Object.IsActive);

        // The room must come within half a degree of 50, then -40, then 0, with at most 3 seconds
        // for each. Since every wait starts where the last one ended, the order is checked too.
        foreach (var degrees in new[] { 50, -40, 0 })
            game.RunUntil(() => MathF.Abs(Maths.TurnBetween(degrees, level.baseObj!.LocalAngles.Y)) < 0.5f, atMost: 3);
        game.RunUntil(() => level.CurrentHomeDecor is not null, atMost: 1);
        Assert.False(lesson.hand.Object.IsActive);

        game.Restart();
        Assert.NotNull(game.StartRoom(1001).CurrentHomeDecor);
    }

    [Fact]
    public void The_suitcase_waits_for_a_tap_on_its_lock_and_opens_only_once()
    {
        using var game = new GameRun();
        var level = game.StartRoom(1003);
        var opening = (Lv33D)level.phases[0];
        // Without a touch the suitcase must still be in "Appear" after 5 seconds.
        game.Run(5);
        Assert.Equal("Appear", opening.animator.Current);

        game.Host.Tap(game.ScreenPointOf(opening.lock33D));
        game.RunUntil(() => opening.IsWin);
        game.Run(2);
        // A second tap on the lock after the win must not advance the level again: the index stays
        // at 1 and the level stays open.
        game.Host.Tap(game.ScreenPointOf(opening.lock33D));
        game.Run(3);

        Assert.Equal(1, level.currentIndex);
        Assert.False(level.IsCompleted);
    }

    [Theory]
    [InlineData(1011)]
    [InlineData(1012)]
    public void A_box_is_gone_before_the_furnishing_begins_and_the_room_can_be_turned(int id)
    {
        using var game = new GameRun();
        var level = game.StartRoom(id);
        var opening = (BoxOpening)level.phases[0];
        Assert.True(opening.SMR.Object.IsActiveInScene);

        game.RunUntil(() => opening.IsWin);
        Assert.False(opening.SMR.Object.IsActive);

        // Drags 200 pixels to the right in 10 frames. The room must answer with a negative turn of
        // 10 to 45 degrees.
        game.Host.Press(new(300, 1400));
        game.Host.MoveTo(new(500, 1400), frames: 10);
        game.Run(0.5f);
        Assert.InRange(Maths.TurnBetween(0, level.baseObj!.LocalAngles.Y), -45, -10);
    }

    /// <summary>
    /// A row gives the items placed first, the one that completes the set, the item whose animator
    /// is watched, and the clip it must reach. In room 1014 the last item, the watering can, is the
    /// watched one itself, so its animator is read before it is placed.
    /// </summary>
    [Theory]
    [InlineData(1010, "wardrobe coral_dress mint_dress", "gold_dress", "wardrobe", "Asset_Room_10_12_Anim_Close")]
    [InlineData(1014, "sunflowers stool", "watering_can", "watering_can", "Asset_Room_14_17_Idle")]
    [InlineData(1024, "blue_towel red_towel", "shirt", "blue_towel", "Flutter")]
    [InlineData(1024, "van front_wheel back_wheel roof_rack tent big_case middle_case", "small_case", "van", "Rumble")]
    [InlineData(1033, "chest", "key", "chest", "Asset_Room_33_2_TuongTac")]
    [InlineData(1040, "cabinet", "biscuit_jar", "cabinet", "Asset_Room_40_43_TuongTac")]
    [InlineData(1040, "mouse_house mouse barrel", "cat", "mouse_house", "Asset_Room_40_01_TuongTac")]
    public void A_reaction_waits_for_the_last_thing_that_it_needs(int id, string first, string last, string actor, string clip)
    {
        using var game = new GameRun();
        game.StartRoom(id);
        Place(game, first);
        game.Run(6);
        var animator = ItemOf(game, actor).animator!;
        Assert.NotEqual(clip, animator.Current);

        Place(game, last);
        game.RunUntil(() => animator.Current == clip, atMost: 6);
    }

    [Fact]
    public void The_curtain_takes_its_pose_in_the_drum_however_the_room_is_turned()
    {
        using var game = new GameRun();
        var level = game.StartRoom(1026);
        var script = level.Get<level1026>()!;
        // With the room turned by 30 degrees, a pose set in world space would differ from the
        // local one that is checked below.
        level.baseObj!.LocalAngles = new(0, 30, 0);
        Place(game, "washing_machine curtain");

        var curtain = ItemOf(game, "curtain").Object;
        Assert.Same(script.washingMachine, curtain.Parent);
        Assert.Equal(script.posCurtain, curtain.LocalPosition);
    }

    [Fact]
    public void A_tap_on_the_red_button_calls_the_studios_script()
    {
        using var game = new GameRun();
        var level = game.StartRoom(1035);
        var speaker = level.Get<Level1035>()!.speaker;
        Place(game, "mixing_desk speakers");
        Assert.False(speaker.IsPlaying);

        game.Host.Tap(game.ScreenPointOf(level.Object.GetInChildren<TapSignal>()!));
        Assert.True(speaker.IsPlaying);
    }

    [Fact]
    public void The_trainer_exercises_after_every_third_idle_pass()
    {
        using var game = new GameRun();
        var animator = game.StartRoom(1036).Get<Level1036>()!.animator;
        List<string> passes = [];
        animator.Completed += passes.Add;
        Place(game, "mat trainer");
        // 32 passes make 8 rounds of 4. Indexes 0, 1 and 2 of a round must be "Idle" and index 3
        // something else; three distinct clips in all mean that two different exercises occur.
        game.RunUntil(() => passes.Count == 32, atMost: 60);

        Assert.Equal(passes.Select((_, index) => index % 4 < 3), passes.Select(clip => clip == "Idle"));
        Assert.Equal(3, passes.Distinct().Count());
    }

    /// <summary>
    /// Finds an item by its landing parent, so "curtain" stands for "curtain-landing". The cast
    /// throws if the phase holds an item that is not an Item3D.
    /// </summary>
    static Item3D ItemOf(GameRun game, string name) =>
        game.Phase.items.Cast<Item3D>().Single(item => item.anim_Parent!.Name == $"{name}-landing");

    static void Place(GameRun game, string names)
    {
        foreach (var name in names.Split(' '))
            game.Place(ItemOf(game, name));
    }
}
