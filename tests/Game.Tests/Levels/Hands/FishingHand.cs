/*
 * Taps the middle of the phase's box, once a turn and only while isActiveReel is set.
 */
namespace Nookery.Game.Tests;

sealed class FishingHand : RoomHand<Level5116Fish>
{
    public static Vector2 PointOf(Level5116Fish phase) =>
        CamCtrl.Instance.mainCamera.WorldToScreen(phase.Object.ToWorldPoint(phase.Get<SolidBox>()!.offset)).XY();

    protected override void Play(GameRun game, Level5116Fish phase)
    {
        if (phase.isActiveReel)
            game.Host.Tap(PointOf(phase));
    }
}
