namespace Nookery.Game;

/// <summary>On the pier the people and a seagull find one another.</summary>
public sealed class Level239 : FigureRoom
{
    public List<Placement> placementPeopleAndSeagulls = [];
    public Skeleton animPeopleAndSeagull;

    /// <summary>All together, then arrival and loop of the people and of the seagull.</summary>
    public List<string> animNamePeopleAndSeagulls = [];

    readonly Meeting itemPeopleAndSeagulls = new(67, 68, order: 68);

    public override void Declare(Needs needs)
    {
        base.Declare(needs);
        needs.Figure(animPeopleAndSeagull).Clips(5, animNamePeopleAndSeagulls);
        itemPeopleAndSeagulls.Declare(needs, PLayAnimPeopleAndSeagull, placementPeopleAndSeagulls);
    }

    public void PLayAnimPeopleAndSeagull(Item item) =>
        itemPeopleAndSeagulls.React(item, placementPeopleAndSeagulls, new(animPeopleAndSeagull, animNamePeopleAndSeagulls));
}
