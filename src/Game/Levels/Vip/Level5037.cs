namespace Nookery.Game;

/// <summary>The sky whale takes two riders on, and swims off.</summary>
public sealed class Level5037 : VipEnding
{
    static readonly Role[] riders = [Role.Arrives(85, 1, track: 1), Role.Arrives(86, 3, track: 2)];

    public PlayParallelAudio outroSfx;

    /// <summary>The swimming off, then arrival and loop of each rider.</summary>
    protected override int EndingNames => 5;

    protected override float WinDelay => 1;

    public override void Declare(Needs needs)
    {
        base.Declare(needs);
        needs.Reaction(PutItemEnding).By(riders);
    }

    public void PutItemEnding(Item item) => Ending.TakeOver(item, riders, after: 0.1f);

    protected override void Show()
    {
        outroSfx.PlaySound();
        PlayOnce();
    }
}
