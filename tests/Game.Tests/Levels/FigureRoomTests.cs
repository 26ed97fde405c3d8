/*
 * Checks which clips the figures of a room play, and on which tracks. The room tests place items
 * by touch through PlaceAllBut, which stops one step before the win, while the chimes test calls
 * the room's script directly.
 */
namespace Nookery.Game.Tests;

public sealed class FigureRoomTests
{
    /// <summary>One item is kept for the end. Each figure is written with the clips that it loops, track after track.</summary>
    [Theory]
    [InlineData(217, 55, "delivery: deliver")]
    [InlineData(217, 56, "delivery: deliver")]
    [InlineData(218, 60, "dance: dance drums-plays fan-plays back-plays", "swinging: fly")]
    [InlineData(225, 39, "dance: dance drums-plays beast-plays brass-plays", "ride: wait")]
    [InlineData(232, 139, "wrapping: fold", "pole: chime", "children: son-claps daughter-claps")]
    [InlineData(239, 67, "feeding: feed")]
    [InlineData(239, 68, "feeding: feed")]
    [InlineData(242, 45, "light: shine", "fire: burn")]
    [InlineData(243, 89, "pair: pas-de-deux")]
    public void The_last_loops_play_after_the_win(int id, int last, params string[] expected)
    {
        using var game = new GameRun();
        var level = game.StartRoom(id);
        // The kept item is then the only one left, so Place without an argument takes it.
        PlaceAllBut(game, last);
        game.Place();
        game.Run(4);

        var showing = level.Object.Branch().Where(obj => obj.IsActive).Select(obj => obj.Get<Skeleton>()).OfType<Skeleton>();
        // Other figures may loop as well, but each expected line must match a figure's whole list
        // of loops.
        Assert.Superset(expected.ToHashSet(), showing.Select(LoopsOf).ToHashSet());
    }

    [Fact]
    public void The_seagull_waits_on_a_track_of_its_own_until_the_people_come()
    {
        using var game = new GameRun();
        var script = game.StartRoom(239).Get<Level239>()!;
        var figure = script.animPeopleAndSeagull;

        PlaceAllBut(game, 67);
        game.Run(2);

        // Track 0 must still be empty while item 67 is missing, with the perch already playing on
        // track 1.
        Assert.Equal((null, "perch"), (figure.Current(0)?.Name, figure.Current(1)?.Name));
    }

    [Fact]
    public void The_chimes_wait_until_their_pole_has_risen()
    {
        using var game = new GameRun();
        var script = game.StartRoom(232).Get<Level232>()!;

        // No time passes between the two calls, so the second must queue its chime behind the rise
        // and not replace it.
        script.PLayAnimBamboo(game.Item(138));
        script.PLayAnimBamboo(game.Item(139));
        Assert.Equal("rise", script.animBamboo.Current()?.Name);
        game.Run(3);
        Assert.Equal("chime", script.animBamboo.Current()?.Name);
    }

    /// <summary>
    /// Needs another placeable item at each step: First throws if the kept one is all that can be
    /// placed.
    /// </summary>
    static void PlaceAllBut(GameRun game, int id)
    {
        while (game.Level.idxProcess < game.Level.maxProcess - 1)
            game.Place(game.Phase.items.First(item => item.id != id && game.IsPlaceable(item)));
    }

    /// <summary>
    /// Joins the names in track order and skips empty tracks and clips that do not loop, as in
    /// "pole: chime".
    /// </summary>
    static string LoopsOf(Skeleton figure)
    {
        var loops = Enumerable.Range(0, Skeleton.TrackCount).Select(figure.Current).Where(clip => clip is { Loops: true });
        return $"{figure.Name}: {string.Join(' ', loops.Select(clip => clip!.Name))}";
    }
}
