namespace Nookery.Game;

/// <summary>Candy land: someone nibbles now and then, and in the end the syrup fountain runs.</summary>
public sealed class Level5031 : VipEnding
{
    const int NibblerOrder = 105;

    public PlayParallelAudio outroSfx;
    public Skeleton animEatCandy;

    /// <summary>The idle loop, and the fidget.</summary>
    public List<string> animNameEatCandys = [];

    public float timeEatCandy = 5;

    protected override void OnFrame() => Fidget.Step(ref timeEatCandy, new(animEatCandy, animNameEatCandys), NibblerOrder);

    public override void Declare(Needs needs)
    {
        base.Declare(needs);
        needs.Figure(animEatCandy).Clips(2, animNameEatCandys);
    }

    protected override void Show()
    {
        outroSfx.PlaySound();
        PlayOnce();
    }
}
