/*
 * Answers one item with two figures in turn: the ceiling light's chained clips play first, and
 * Chain's callback starts the looping fire.
 */
namespace Nookery.Game;

/// <summary>The dining hall's ceiling light swings into place, and then the fire is lit.</summary>
public sealed class Level242 : FigureRoom
{
    const int LightOrder = 45, FireOrder = 46;

    public Skeleton animCeilingLight;
    public List<string> CeilingLight = [];
    public Skeleton animFire;
    public string Fire;

    public override void Declare(Needs needs)
    {
        base.Declare(needs);
        needs.Figure(animCeilingLight).Clips(2, CeilingLight);
        needs.Figure(animFire).Clips(Fire);
        needs.Reaction(PlayAnimCeilingLight);
    }

    public void PlayAnimCeilingLight(Item item)
    {
        new Act(animCeilingLight, CeilingLight).Chain(0, 1, LightOrder, () => PlaySkeletonAnimation(animFire, Fire, FireOrder, loop: true));
        // Hidden without waiting for the chain, because the skeleton shows the light from here on.
        item.Vanish(0);
    }
}
