/*
 * Starts the ending clip and hides the chicken at once, while timers bring the sound after 0.05
 * seconds, the clip of animPeople after 1, and IsMoveCamera off after 1.2. ShowOutcome just hides
 * the chicken.
 */
namespace Nookery.Game;

/// <summary>The end of the lumber camp: a hen is chased.</summary>
public sealed class Level5004 : VipEnding
{
    public Skeleton animPeople;
    public string animNamePeople;
    public SceneObject chicken;

    public override void Declare(Needs needs)
    {
        base.Declare(needs);
        needs.SoundOn(this);
        needs.Figure(animPeople).Clips(animNamePeople);
    }

    protected override void Show()
    {
        this.Later(0.05f, OwnSound!.PlaySound);
        PlayOnce();
        chicken.SetActive(false);
        this.Later(1, () => animPeople.Play(animNamePeople));
        this.Later(1.2f, () => IsMoveCamera = false);
    }

    protected override void ShowOutcome() => chicken.SetActive(false);
}
