namespace Nookery.Game;

/// <summary>Two children at the pond, of whom the second falls in step with the first.</summary>
public sealed class Level87 : Component, IRoomScript
{
    const int FirstChild = 18;

    /// <summary>The first child, and the other.</summary>
    public List<Skeleton> anim = [];

    public void Declare(Needs needs)
    {
        var reaction = needs.Reaction(PlayAnimChild, times: 2).By(FirstChild);
        if (!needs.AtLeast(2, anim))
            return;

        foreach (var child in needs.All<Item>().Where(item => reaction.CallsIn(item).Any()))
        {
            reaction.By(child);
            needs.Figure(FigureOf(child)).Clips(ClipOf(child));
        }
    }

    public void PlayAnimChild(Item item)
    {
        var other = anim[item.id == FirstChild ? 1 : 0];
        LevelVipBase.PlaySkeletonAnimation(FigureOf(item), ClipOf(item), item.layerID, loop: true, other.TrackTime());
        item.spriteRenderer.Enabled = false;
    }

    static string ClipOf(Item child) => $"{child.id}_idle";

    Skeleton FigureOf(Item child) => anim[child.id == FirstChild ? 0 : 1];
}
