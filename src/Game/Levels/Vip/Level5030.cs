namespace Nookery.Game;

/// <summary>The circus: a drum roll, and the trapeze.</summary>
public sealed class Level5030 : DoubleEnding
{
    const int DrumOrder = 51;

    public PlayParallelAudio outroSfx;

    protected override void Show()
    {
        outroSfx.PlaySound();
        this.Later(0.5f, () => PlayThenLoop());
        Extra.Chain(0, 1, DrumOrder);
    }
}
