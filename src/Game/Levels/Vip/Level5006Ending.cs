namespace Nookery.Game;

/// <summary>The end of the spring picnic: the cake has its moment.</summary>
public sealed class Level5006Ending : VipEnding
{
    public SceneObject cake;
    public PlayParallelAudio outroSFX;

    protected override int EndingNames => 2;

    protected override void Show()
    {
        outroSFX.PlaySound();
        cake.SetActive(false);
        PlayThenLoop();
    }

    protected override void ShowOutcome() => cake.SetActive(false);
}
