/*
 * Drags the pearl in one stroke, and rests before letting go so that it can catch up.
 */
namespace Nookery.Game.Tests;

/// <summary>Brings the pearl to the mermaid.</summary>
sealed class PearlHand : RoomHand<Level5007>
{
    protected override void Play(GameRun game, Level5007 room)
    {
        // Without isDrag the turn passes with no touch.
        if (!room.pearl.isDrag)
            return;

        game.Host.Press(game.ScreenPointOf(room.pearl));
        game.Host.MoveTo(GuideHand.OnScreen(room.mermaid.Position), frames: 12);
        game.Run(0.3f);
        game.Host.Release();
    }
}
