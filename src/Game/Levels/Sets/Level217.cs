/*
 * Runs one skeleton through a two-item scene in which either item may be placed first. A placed
 * item enters through PlayAnimSantaClaus, and the slot group tells whether the pair is now
 * complete. Whichever item completes it leads to PlayFinale, directly for the sack and after the
 * arrival clip for Santa.
 */
namespace Nookery.Game;

/// <summary>Santa lands on the roof, and sets to work once his sack is there.</summary>
public sealed class Level217 : FigureRoom
{
    static readonly Role santa = Role.Arrives(55, 0), sack = Role.Arrives(56, 3);

    public List<Placement> placementSantaClause = [];
    public Skeleton animSantaClaus;

    /// <summary>His arrival, his waiting, the loop of the finale, and its beginning.</summary>
    public List<string> animNameSantaClause = [];

    readonly SlotGroup itemSantaSlause = new();

    Act Santa => new(animSantaClaus, animNameSantaClause);

    public override void Declare(Needs needs)
    {
        base.Declare(needs);
        needs.Figure(animSantaClaus).Clips(4, animNameSantaClause);
        needs.Reaction(PlayAnimSantaClaus).ByGroup(placementSantaClause, santa, sack);
        needs.Exactly(2, placementSantaClause);
    }

    public void PlayAnimSantaClaus(Item item)
    {
        if (!itemSantaSlause.Collect(item, placementSantaClause))
            return;

        if (item.id == santa.Id)
        {
            if (itemSantaSlause.IsComplete)
                Santa.Once(santa.Clip, santa.Order, () => PlayFinale(santa.Order));
            else
                Santa.Play(santa);
            item.Vanish(0);
        }
        else if (item.id == sack.Id && itemSantaSlause.IsComplete)
        {
            PlayFinale(sack.Order);
        }
    }

    void PlayFinale(int order)
    {
        Santa.Chain(3, 2, order);
        // A sack placed first has played nothing and is still in view, so the whole group is
        // hidden here.
        itemSantaSlause.Items.Vanish(0);
    }
}
