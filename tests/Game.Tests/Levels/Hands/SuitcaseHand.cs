/*
 * Plays the suitcase opening by tapping the lock where it appears on screen.
 */
namespace Nookery.Game.Tests;

sealed class SuitcaseHand : RoomHand<Lv33D>
{
    protected override void Play(GameRun game, Lv33D phase) => game.Host.Tap(game.ScreenPointOf(phase.lock33D));
}
