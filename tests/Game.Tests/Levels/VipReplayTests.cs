/*
 * Plays each VIP room to its end, restarts the game and opens the room again, to check that the
 * replay stops in the state the ending left behind.
 */
namespace Nookery.Game.Tests;

public sealed class VipReplayTests
{
    [Theory]
    [InlineData(5001)]
    [InlineData(5005)]
    [InlineData(5006)]
    [InlineData(5007)]
    public void A_replay_shows_what_the_ending_has_left_in_the_room(int id)
    {
        using var game = new GameRun();
        game.StartRoom(id);
        game.AutoPlay();
        // After a restart the second visit has to rely on saved progress.
        game.Restart();

        var ending = (VipEnding)game.StartRoom(id).phases[^1];
        game.Run(6);

        Assert.True(ending.animEnding!.Object.IsActiveInScene);
        Assert.Equal(ending.animNameReplay, ending.animEnding.Current()!.Name);
        if (ending is Level5007 sea)
            Assert.Equal(sea.mermaid.Position, sea.pearl.Object.Position);
    }
}
