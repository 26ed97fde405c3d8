/*
 * Checks the turnable rooms that have a task or a long ending: the pond with its fish and birds,
 * the farm, and two rooms whose endings turn them back. The tests place named items, tap or pause
 * at awkward moments, and compare progress, clips and popups. Some restart the game to see what a
 * reopened room keeps. Find, Item and Place do the searching and placing for all of them.
 */
namespace Nookery.Game.Tests;

public sealed class SolidVipTests
{
    const int Pond = 5116, Farm = 5503;

    [Fact]
    public void A_fish_caught_before_its_turn_counts_once_and_stays_caught_in_a_reopened_room()
    {
        using var game = new GameRun();
        var level = game.StartRoom(Pond);
        var fishing = Find<Level5116Fish>(game);
        Place(game, "jetty", "fisher", "bait");
        // This tap comes before the wait for the reel and must not keep the reel from becoming
        // active.
        game.Host.Tap(FishingHand.PointOf(fishing));
        game.RunUntil(() => fishing.isActiveReel);

        // A tap on the fisher is no catch; the reel stays active.
        game.Host.Tap(game.ScreenPointOf(fishing.fisherAnim));
        Assert.True(fishing.isActiveReel);

        game.Host.Tap(FishingHand.PointOf(fishing));
        game.Run(1);
        game.Host.Tap(FishingHand.PointOf(fishing));
        // Three placed items make 3 steps. The catch, though tapped twice, is added later and
        // once, which gives 4 and not 5.
        Assert.Equal(3, level.idxProcess);
        game.Run(8);
        Assert.Equal((4, 0), (level.idxProcess, level.currentIndex));

        // After the game was killed, the catch must come back from what was saved: the same count,
        // no active reel and the clip "Caught".
        game.Restart(killed: true);
        level = game.StartRoom(Pond);
        fishing = Find<Level5116Fish>(game);
        game.Run(3);
        Assert.Equal((4, false, "Caught"), (level.idxProcess, fishing.isActiveReel, fishing.fishAnim.Current));

        game.AutoPlay();
        Assert.Equal(level.maxProcess, level.idxProcess);
    }

    [Fact]
    public void The_fish_turns_with_the_room_and_is_not_caught_through_a_pause()
    {
        using var game = new GameRun();
        var level = game.StartRoom(Pond);
        var fishing = Find<Level5116Fish>(game);
        Place(game, "jetty", "fisher", "bait");
        game.RunUntil(() => fishing.isActiveReel);
        var before = FishingHand.PointOf(fishing);
        level.baseObj!.LocalRotation = Maths.Euler(0, 45, 0);
        // The fish's point on screen moves with the room, so PointOf has to be asked again before
        // every tap.
        Assert.NotEqual(before, FishingHand.PointOf(fishing));

        level.Pause();
        game.Host.Tap(FishingHand.PointOf(fishing));
        Assert.True(fishing.isActiveReel);

        level.Resume();
        game.Host.Tap(FishingHand.PointOf(fishing));
        Assert.False(fishing.isActiveReel);

        level.Pause();
        // The catch is made but not yet counted. Eight paused seconds must leave the progress at
        // 3, and it may reach 4 only after resuming.
        game.Run(8);
        Assert.Equal(3, level.idxProcess);
        level.Resume();
        game.RunUntil(() => level.idxProcess == 4, atMost: 8);
    }

    [Fact]
    public void The_tree_has_birds_and_their_song_only_once_it_stands_and_sends_them_off_once()
    {
        using var game = new GameRun();
        game.StartRoom(Pond);
        var tree = Find<Level5116_TreeInteract>(game);
        var song = Find<PlayEnvironmentSound>(game).Get<SoundSource>()!;
        game.Host.Tap(game.ScreenPointOf(tree));
        // Gives birds or song that did not wait for the tree more than 5 seconds to show up after
        // the tap.
        game.Run(5.2f);
        Assert.DoesNotContain(tree.birds, bird => bird.Object.IsActive);
        Assert.False(song.IsPlaying);

        Place(game, "tree");
        game.Host.Tap(game.ScreenPointOf(tree));
        Assert.All(tree.birds, bird => Assert.True(bird.IsPlayingClip("Fly")));

        game.RunUntil(() => song.IsPlaying, atMost: 6);
        // The birds have flown once the song plays, and another tap must not start them again.
        game.Host.Tap(game.ScreenPointOf(tree));
        Assert.DoesNotContain(tree.birds, bird => bird.IsPlaying);
    }

    [Fact]
    public void A_cow_waits_for_the_grass_and_one_that_comes_later_eats_at_once()
    {
        using var game = new GameRun();
        game.StartRoom(Farm);
        Place(game, "manger", "daisy");
        Assert.Equal("Wait", Item(game, "daisy").animator!.Current);

        // The grass is what both cows need. The daisy cow was already waiting for it, while the
        // clover cow comes after it and must be eating within the half second that Place lets
        // pass.
        Place(game, "grass", "barn", "calf", "clover");
        Assert.All(["daisy", "clover"], cow => Assert.Equal("Eat", Item(game, cow).animator!.Current));
    }

    [Theory]
    [InlineData(5501)]
    [InlineData(5502)]
    public void An_ending_turns_the_room_back_and_a_pause_does_not_give_turning_back(int id)
    {
        using var game = new GameRun();
        var level = game.StartRoom(id);
        // Stops two steps before the end, so that the room can be turned by 30 degrees while the
        // ending has not begun.
        game.AutoPlay(until: () => level.idxProcess >= level.maxProcess - 2);
        level.baseObj!.LocalRotation = Maths.Euler(0, 30, 0);
        game.AutoPlay(until: () => level.currentIndex == 1);
        level.Pause();
        game.Run(1);
        level.Resume();

        // For a turn about Y, Forward.Z is the cosine of the angle: 30 degrees would give 0.866,
        // and 0.999 allows less than 3 degrees.
        Assert.True(level.baseObj.Forward.Z > 0.999f);
        Assert.False(Find<DragRotate>(game).isActive);
        game.WaitForPopup<UIRateMapVipPopup>(atMost: 8);
    }

    [Fact]
    public void The_beanstalk_is_grown_before_the_rating_and_grows_again_in_the_replay()
    {
        using var game = new GameRun();
        game.StartRoom(Farm);
        game.AutoPlay(until: () => game.Level.currentIndex == 1);
        var farm = Find<Level5503>(game);
        game.RunUntil(() => game.Popup<UIRateMapVipPopup>() is not null);
        Assert.Equal("Aloft", farm.catGrow.Current);
        // When the rating appears, the ending camera must already have arrived at the centre of
        // the last zoom view.
        Assert.True(Vector3.Distance(farm.camEnding.Object.Position, game.Level.viewZoom[^1].Center) < 0.01f);

        game.ClosePopups();
        game.Restart();
        game.StartRoom(Farm);
        farm = Find<Level5503>(game);
        game.RunUntil(() => farm.catGrow.Current == "Aloft");
        Assert.True(farm.bean.Object.IsActiveInScene);
        // In the replay the beanstalk grows again, but the ending camera stays off.
        Assert.False(farm.camEnding.Object.IsActive);
    }

    /// <summary>
    /// Searches all components below the level and throws unless exactly one has the type.
    /// </summary>
    static T Find<T>(GameRun game) => game.Level.Object.Branch().SelectMany(obj => obj.Components).OfType<T>().Single();

    static Item3D Item(GameRun game, string name) =>
        game.Phase.items.Cast<Item3D>().Single(item => item.anim_Parent!.Name == $"{name}-landing");

    static void Place(GameRun game, params string[] names)
    {
        // Half a second passes after each item, so a check that follows a Place sees the scene
        // that much later.
        foreach (var name in names)
        {
            game.Place(Item(game, name));
            game.Run(0.5f);
        }
    }
}
