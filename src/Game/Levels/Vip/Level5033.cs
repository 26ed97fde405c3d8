namespace Nookery.Game;

/// <summary>The windmill isle: the sails start.</summary>
public sealed class Level5033 : VipEnding
{
    public PlayParallelAudio outroSfx;

    protected override int EndingNames => 2;

    protected override void Show()
    {
        outroSfx.PlaySound();
        PlayThenLoop();
    }
}
