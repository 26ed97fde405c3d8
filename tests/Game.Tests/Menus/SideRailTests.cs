/*
 * Fills both side rails of the home screen and checks, at a tall, a narrower and a wide screen
 * size, that each button can be tapped and that the rails line up row by row.
 */
namespace Nookery.Game.Tests;

public sealed class SideRailTests
{
    [Theory]
    [InlineData(540, 960)]
    [InlineData(450, 1000)]
    [InlineData(1280, 720)]
    public void The_side_buttons_of_a_full_home_stand_in_level_rows_and_can_all_be_tapped(int width, int height)
    {
        using var game = new GameRun(Shopping.OnAFriday with { Level = 52, HasOffers = true, HasStarStreak = true });
        Screen.Fit(width, height);
        game.ClosePopups();
        game.Run(1);

        var rails = Street.Home.Object.GetAllInChildren<SideRail>().ConvertAll(rail => rail.Object.GetAllInChildren<ButtonOnMenu>(false));
        Assert.True(rails[0].Count != rails[1].Count && rails.Max(rail => rail.Count) >= 9);
        Assert.All(rails.SelectMany(rail => rail), each => Assert.True(Reach.Has(each.Button), each.Name));
        // Zip ends with the shorter rail, so the surplus buttons of the longer one are not
        // compared.
        Assert.All(rails[0].Zip(rails[1]),
            row => Assert.Equal(Canvas.ScreenPointOf(row.First.Object).Y, Canvas.ScreenPointOf(row.Second.Object).Y, tolerance: 0.5));
    }
}
