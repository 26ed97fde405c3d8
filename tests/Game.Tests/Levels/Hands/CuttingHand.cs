namespace Nookery.Game.Tests;

/// <summary>Holds the scissors for a second at a time.</summary>
sealed class CuttingHand : RoomHand<Level23Cut>
{
    protected override void Play(GameRun game, Level23Cut cutting)
    {
        game.Host.Press(game.ScreenPointOf(cutting.collider));
        game.Run(1);
        game.Host.Release();
    }
}
