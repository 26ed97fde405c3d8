/*
 * Passes each item on to a helper that does the work: a TripleAnim for the dancers and a
 * PairReaction for the two guests. Declare registers the same slots, act and name lists that the
 * reactions use later, so both must change together. The fire's sound and the ending can also be
 * started by calls from outside.
 */
namespace Nookery.Game;

/// <summary>The haunted inn: dancers, a zombie and a vampire at their drinks, a fire, and in the end the ghosts.</summary>
public sealed class Level5019 : VipEnding
{
    public PlayParallelAudio outroSFX;
    public TripleAnim tripleAnimDancing;
    public List<Placement> placementAlcohol = [];
    public Skeleton animAlcohol;
    public List<string> animNameAlcohol = [];
    public List<string> animNameAlcoholZombie = [];
    public List<string> animNameAlcoholVampire = [];
    public PlayParallelAudio fireBrokeOutSFX;

    readonly PairReaction guests = new(30, 31);

    protected override int EndingNames => 2;

    Act Guests => new(animAlcohol, animNameAlcohol);

    public override void Declare(Needs needs)
    {
        base.Declare(needs);
        tripleAnimDancing.Declare(needs, PlayTripleAnimDancing);
        guests.Declare(needs, PLayAnimAlcohol, placementAlcohol, Guests, animNameAlcoholZombie, animNameAlcoholVampire);
        needs.Reaction(PlayFireBrokeOutSFX);
    }

    public void PlayTripleAnimDancing(Item item) => tripleAnimDancing.TakeOver(item);

    public void PLayAnimAlcohol(Item item) => guests.React(item, placementAlcohol, Guests, animNameAlcoholZombie, animNameAlcoholVampire);

    /// <summary>
    /// The caller sets the delay, so the sound can be matched to whatever starts it; no group of
    /// slots is involved.
    /// </summary>
    public void PlayFireBrokeOutSFX(float delay) => this.Later(delay, fireBrokeOutSFX.PlaySound);

    public void PlayEnding() => Begin();

    protected override void Show()
    {
        // The sound comes in 0.75 seconds after the ending's animation has started.
        this.Later(0.75f, outroSFX.PlaySound);
        PlayThenLoop();
    }
}
