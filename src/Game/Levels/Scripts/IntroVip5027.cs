namespace Nookery.Game;

/// <summary>A steam engine waits beside the room, and in the end puffs off on a round trip.</summary>
public sealed class IntroVip5027 : LevelVipBase
{
    // The places of its clips in animNameEnding.
    const int AfterTrip = 0, Trip = 1, Waiting = 2;

    public PlayParallelAudio? outroSfx;

    /// <summary>Draws the layer "Ending" over the room until the engine sets off.</summary>
    public Camera cameraIntro;

    public ParticleEmitter fx_smoke;

    public override void SetUp(Level level, UIScreenGameplay uiGameplay)
    {
        base.SetUp(level, uiGameplay);
        SetAnimEnding(animNameEnding[Waiting], 0, loop: true);
        cameraIntro.Object.SetActive(true);
    }

    public override void Begin()
    {
        base.Begin();
        ZoomInOutEnding(SetOff, OnWin);
    }

    public override void Declare(Needs needs)
    {
        needs.Figure(animEnding).Clips(3, animNameEnding);
        needs.That(cameraIntro.layers == Layer.Ending, "cameraIntro must draw only the layer Ending, or it hides the room");
    }

    void SetOff()
    {
        fx_smoke.Play();
        cameraIntro.Object.SetActive(false);
        outroSfx?.PlaySound();
        SetAnimEnding(animNameEnding[Trip], 0, loop: false, () =>
        {
            SetAnimEnding(animNameEnding[AfterTrip], 0, loop: true);
            fx_smoke.Stop();
        });
    }
}
