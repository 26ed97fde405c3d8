/*
 * Plays room 5011 up to its last step, which only a tap on the cupid completes.
 */
namespace Nookery.Game.Tests;

public sealed class CupidTests
{
    [Fact]
    public void The_park_waits_for_a_tap_on_the_cupid_which_counts_once()
    {
        using var game = new GameRun();
        var level = game.StartRoom(5011);
        var park = level.phases.OfType<Level5011>().Single();
        // The spot is taken before play begins, and all three taps go there.
        var tap = TaskMove.Tap(park.cupid.Object.Position);
        game.ClosePopups();
        game.Cheats().AutoPlayLv();
        game.RunUntil(() => park.cupid.isEnding, 90, "the last item is placed");

        game.Run(10);
        Assert.Equal(level.maxProcess - 1, level.idxProcess);
        Assert.True(park.NextMove is { IsTap: true });

        // The first tap brings idxProcess up to maxProcess, and the later two must leave it there.
        for (var taps = 0; taps < 3; taps++)
        {
            GuideHand.Do(game, tap);
            game.Run(1.5f);
            Assert.Equal(level.maxProcess, level.idxProcess);
        }

        game.RunUntil(() => level.IsCompleted || game.Popup<PopupUI>() is not null, 20, "the wedding is over");
    }
}
