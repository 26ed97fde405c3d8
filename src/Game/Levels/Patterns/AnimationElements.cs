namespace Nookery.Game;

/// <summary>A group of slots, and the figures that take the place of their items once all are filled.</summary>
public sealed class AnimationElements
{
    public List<Placement> placements = [];
    public List<Item> items = [];
    public List<Skeleton> anims = [];
    public List<string> animNames = [];
    public List<int> layerId = [];

    public bool isDone => placements.AreDone();

    /// <summary>Each group has its figures, and each of its items calls the reaction with the group's index.</summary>
    public static void Declare(Needs needs, Delegate reaction, List<AnimationElements> animationElements)
    {
        needs.AtLeast(1, animationElements);
        foreach (var (index, group) in animationElements.Index())
        {
            needs.Reaction(reaction).With(index).ByGroup(group.placements);
            needs.AtLeast(1, group.anims);
            needs.Exactly(group.anims.Count, group.animNames);
            needs.Exactly(group.anims.Count, group.layerId);
            foreach (var (figure, clip) in group.anims.Zip(group.animNames))
                needs.Figure(figure).Clips(clip);
        }
    }

    public void PlayAnim()
    {
        foreach (var (figure, clip, order) in anims.Zip(animNames, layerId))
            LevelVipBase.PlaySkeletonAnimation(figure, clip, order, loop: true);
        HiddenAllItem();
    }

    public void HiddenAllItem() => items.Vanish();
}
