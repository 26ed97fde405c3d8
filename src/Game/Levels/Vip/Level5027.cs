/*
 * Starts the ending's sound, its own clip and the clip of a second figure together, and removes
 * that second figure once its clip has run.
 */
namespace Nookery.Game;

/// <summary>The launch pad: the gantry goes, and the rocket lifts off.</summary>
public sealed class Level5027 : VipEnding
{
    const int GantryOrder = 15;

    public PlayParallelAudio outroSfx;
    public Skeleton animEndingExtra;
    public string animNameEndingExtra;

    protected override float WinDelay => 3;

    public override void Declare(Needs needs)
    {
        base.Declare(needs);
        needs.Figure(animEndingExtra).Clips(animNameEndingExtra);
    }

    protected override void Show()
    {
        outroSfx.PlaySound();
        PlayOnce();
        // Must not loop, since completing the clip is what hides the figure.
        PlaySkeletonAnimation(animEndingExtra, animNameEndingExtra, GantryOrder, loop: false, onComplete: () => animEndingExtra.Vanish());
    }
}
