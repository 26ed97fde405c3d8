/*
 * Wires three independent scenes to their skeletons: the wrapping, the two children and the
 * bamboo. The class only forwards: a Loading and a Relay take the first and the last, and TakeOver
 * serves the children from their roles. For the wrapping, Declare and React are handed the same
 * placements, clips and bone names, so a change to one call belongs in the other too.
 */
namespace Nookery.Game;

/// <summary>The yard before New Year: cakes are wrapped, two children play, and the bamboo is raised.</summary>
public sealed class Level232 : FigureRoom
{
    static readonly Role[] children = [Role.Arrives(179, 0), Role.Arrives(180, 2, track: 1)];

    public List<Placement> placementWrappings = [];
    public Skeleton animWrapping;
    public List<string> animNameWrappings = [];

    /// <summary>The bones that show only when the whole group is there.</summary>
    public List<string> slotNameWrapping = [];

    public Skeleton animBoyAndGirl;
    public List<string> animNameBoyAndGirls = [];
    public Skeleton animBamboo;
    public List<string> animNameBamboos = [];

    readonly Loading itemWrappings = new(Role.Arrives(23, 0));
    readonly Relay bamboo = new(138, 139);

    /// <summary>
    /// Built anew on each read from the fields as they stand then, since a field initializer could
    /// not read them.
    /// </summary>
    Act Wrapping => new(animWrapping, animNameWrappings);

    public override void Declare(Needs needs)
    {
        base.Declare(needs);
        itemWrappings.Declare(needs, PlayAnimWrapping, placementWrappings, Wrapping, slotNameWrapping);
        needs.Figure(animBoyAndGirl).Clips(4, animNameBoyAndGirls);
        needs.Reaction(PLayAnimBoyAndGirl).By(children);
        needs.Figure(animBamboo).Clips(4, animNameBamboos);
        bamboo.Declare(needs, PLayAnimBamboo);
    }

    public void PlayAnimWrapping(Item item) => itemWrappings.React(item, placementWrappings, Wrapping, slotNameWrapping);

    public void PLayAnimBoyAndGirl(Item item) => new Act(animBoyAndGirl, animNameBoyAndGirls).TakeOver(item, children, after: 0);

    public void PLayAnimBamboo(Item item) => bamboo.React(item, new(animBamboo, animNameBamboos));
}
