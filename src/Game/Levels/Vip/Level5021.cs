/*
 * Plays the ending with a ClipPlayer of its own, which stays hidden until Show activates and
 * starts it.
 */
namespace Nookery.Game;

/// <summary>The racetrack's finish.</summary>
public sealed class Level5021 : VipEnding
{
    public PlayParallelAudio outroSfx;
    public ClipPlayer animOutro;

    protected override int EndingNames => 0;

    public override void Declare(Needs needs)
    {
        base.Declare(needs);
        // Checks the start clip or, if that is null, the first in the list.
        needs.Player(animOutro).Clips(animOutro.start ?? animOutro.clips.FirstOrDefault()?.name);
        needs.That(!animOutro.Object.IsActive, "animOutro must be hidden, or a replay shows it");
    }

    protected override void Show()
    {
        outroSfx.PlaySound();
        animOutro.Object.SetActive(true);
        animOutro.Play();
    }
}
