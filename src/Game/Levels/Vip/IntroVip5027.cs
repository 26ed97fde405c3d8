namespace Nookery.Game;

/// <summary>A steam engine waits beside the room, and in the end puffs off on a round trip.</summary>
public sealed class IntroVip5027 : VipEnding
{
    // The places of its clips in animNameEnding.
    const int AfterTrip = 0, Trip = 1, Waiting = 2;

    public PlayParallelAudio? outroSfx;

    /// <summary>Draws the layer "Ending" over the room, and does not zoom with it, until the engine sets off.</summary>
    public Camera cameraIntro;

    public ParticleEmitter fx_smoke;

    protected override int EndingNames => 3;

    public override void SetUp(Level level, UIScreenGameplay uiGameplay)
    {
        base.SetUp(level, uiGameplay);
        SetAnimEnding(animNameEnding[Waiting], 0, loop: true);
        cameraIntro.Object.SetActive(true);
    }

    public override void Declare(Needs needs)
    {
        base.Declare(needs);
        needs.That(cameraIntro.layers == Layer.Ending, "cameraIntro must draw only the layer Ending, or it hides the room");
    }

    protected override void Show()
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
