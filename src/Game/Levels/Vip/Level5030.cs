namespace Nookery.Game;

/// <summary>The circus: a drum roll, and the trapeze.</summary>
public sealed class Level5030 : VipEnding
{
    const int DrumOrder = 51;

    public PlayParallelAudio outroSfx;
    public Skeleton animEndingExtra;
    public List<string> animNameEndingExtra = [];

    protected override int EndingNames => 2;

    public override void Declare(Needs needs)
    {
        base.Declare(needs);
        needs.Figure(animEndingExtra).Clips(2, animNameEndingExtra);
    }

    protected override void Show()
    {
        outroSfx.PlaySound();
        this.Later(0.5f, () => PlayThenLoop());
        new Act(animEndingExtra, animNameEndingExtra).Chain(0, 1, DrumOrder);
    }
}
