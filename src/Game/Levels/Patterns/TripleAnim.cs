namespace Nookery.Game;

/// <summary>A figure with three loops: for its whole group, for its first item alone, and for any other item.</summary>
public sealed class TripleAnim
{
    public Item firstItem;
    public List<PlacementBase> placementTripleAnims = [];
    public Skeleton animTripleAnim;
    public List<string> animNameTripleAnims = [];

    public void Declare(Needs needs, Delegate reaction)
    {
        needs.Figure(animTripleAnim).Clips(3, animNameTripleAnims);
        needs.Reaction(reaction).ByGroup(placementTripleAnims).By(firstItem);
    }

    public void PlayTripleAnim(int id)
    {
        if (!placementTripleAnims.Exists(slot => slot.id == id))
            return;

        var clip = placementTripleAnims.AreDone() ? 0 : id == firstItem.id ? 1 : 2;
        new Act(animTripleAnim, animNameTripleAnims).Loop(clip, firstItem.layerID);
    }

    public void TakeOver(Item item)
    {
        PlayTripleAnim(item.id);
        item.Vanish();
    }
}
