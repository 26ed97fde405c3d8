/*
 * Checks rooms in which placed items set off something larger: figures that replace items,
 * cabinets that close, dancers and fish that move together. The tests start a room, place some or
 * all of its items, and compare the scene with what the level's script or the test row says.
 */
namespace Nookery.Game.Tests;

public sealed class SetRoomTests
{
    /// <summary>
    /// A row lists figures as "object:clip" and the items they replace. For room 87, elder-dancing
    /// must play 18_idle, younger-dancing 19_idle, and items 18 and 19 must vanish.
    /// </summary>
    [Theory]
    [InlineData(80, "family:pose", "65 66 67 68 69")]
    [InlineData(87, "elder-dancing:18_idle younger-dancing:19_idle", "18 19")]
    [InlineData(124, "band:play", "42 43 44 45")]
    [InlineData(136, "maple:81_idle bamboo:75_idle", "56 75 80 81")]
    [InlineData(187, "blue-singer:sing workout:run weighing:weigh sleeper:doze patient:happy listener:listen", "2 3 4 5 6 7 10 12 13")]
    public void A_won_room_plays_its_figures_in_place_of_their_items(int room, string clips, string takenOver)
    {
        using var game = new GameRun();
        var level = game.StartRoom(room);
        var items = game.Phase.items.OfType<Item>().Where(item => takenOver.Split(' ').Contains(item.Name)).ToList();
        var figures = clips.Split(' ').Select(pair => Part(level, pair.Split(':')[0]).Get<Skeleton>()!).ToList();
        Assert.DoesNotContain(figures, figure => figure.Object.IsActiveInScene);

        game.PlaceAll();
        game.Run(4);

        // Rebuilds the row's text from the running figures in the same order, so one comparison
        // covers names and clips.
        Assert.Equal(clips, string.Join(' ', figures.Select(figure => $"{figure.Name}:{figure.Current()?.Name}")));
        Assert.All(figures, figure => Assert.True(figure.Object.IsActiveInScene));
        // An item counts as replaced if its object is inactive or its renderer is off. A name that
        // matches no item leaves the count short and fails.
        Assert.Equal(takenOver.Split(' ').Length, items.Count(item => !item.Object.IsActiveInScene || !item.spriteRenderer.Enabled));
    }

    [Fact]
    public void A_cabinet_closes_its_glass_when_it_is_full_and_no_sooner()
    {
        using var game = new GameRun();
        var level = game.StartRoom(97);
        var cabinets = level.Get<Level97>()!.glassCabinetPlacements;

        while (level.idxProcess < level.maxProcess)
        {
            game.Place();
            game.Run(1);
            // Compares all cabinets after each single placement, so glass that shows too early
            // fails as well as glass that shows too late.
            Assert.All(cabinets, cabinet => Assert.Equal(cabinet.isDone, cabinet.glassChild.Object.IsActiveInScene));
        }

        game.Run(1);
        Assert.All(cabinets, cabinet => Assert.Equal(1, cabinet.glassChild.color.A));
    }

    [Fact]
    public void The_sisters_keep_in_step_and_the_koi_stay_in_their_pond()
    {
        using var game = new GameRun();
        var level = game.StartRoom(87);
        var sisters = level.Get<Level87>()!.anim;
        var fish = level.Object.Branch().Select(obj => obj.Get<PondShore>()).OfType<PondShore>().ToList();

        game.PlaceAll();
        game.Run(1);
        Assert.Equal(sisters[0].TrackTime(), sisters[1].TrackTime(), tolerance: 0.02f);

        for (var second = 0; second < 40; second++)
        {
            game.Run(1);
            // Looks once a second for 40 seconds and allows a fish at most one unit from the
            // water. The distance leaves out Z.
            Assert.All(fish, each => Assert.InRange(Ashore(each), 0, 1));
        }

        static float Ashore(PondShore fish) => (fish.water.Nearest(fish.Object.Position) - fish.Object.Position).XY().Length();
    }

    /// <summary>
    /// Single throws when the name is missing or occurs twice in the level.
    /// </summary>
    static SceneObject Part(Level level, string name) => level.Object.Branch().Single(obj => obj.Name == name);
}
