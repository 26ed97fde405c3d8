/*
 * Picks one action a turn: the chase in the Kill state, otherwise the lesson's drag while its hand
 * shows, where a dead tutCockroach selects step 1 and a living one step 0.
 */
namespace Nookery.Game.Tests;

/// <summary>Follows the hunt's own lesson, and chases the running cockroaches with the spray's cloud.</summary>
sealed class HuntHand : RoomHand<CockroachPhase>
{
    public static void Chase(GameRun game, CockroachPhase hunt)
    {
        var spray = hunt.fryingSpray;
        game.Host.Press(game.ScreenPointOf(spray));
        // Looks for living prey again before each move, and adds the spray's distance from its
        // spark so that the spark meets the prey.
        for (var step = 0; step < 200 && hunt.cockroaches.Find(each => !each.IsDie) is { } prey; step++)
            game.Host.MoveTo(GuideHand.OnScreen(prey.Object.Position + spray.Object.Position - spray.spark.Position), frames: 4);
        game.Host.Release();
    }

    protected override void Play(GameRun game, CockroachPhase hunt)
    {
        if (hunt.cockroachState == CockroachPhase.CockroachState.Kill)
            Chase(game, hunt);
        else if (hunt.IsOnTutorial && hunt.tutHand.Object.IsActive)
            GuideHand.Do(game, hunt.tutCockroach!.IsDie
                ? new(hunt.step1_StartMove.Position, hunt.step1_EndMoce.Position)
                : new(hunt.step0_StartMove.Position, hunt.step0_EndMoce.Position));
    }
}
