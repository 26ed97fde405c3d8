namespace Nookery.Game;

/// <summary>A group of slots, and the figures that take the place of their items once all are filled.</summary>
public sealed class AnimationElements : IChecked
{
    public List<Placement> placements = [];
    public List<Item> items = [];
    public List<Skeleton> anims = [];
    public List<string> animNames = [];
    public List<int> layerId = [];

    public bool isDone => placements.TrueForAll(slot => slot.isDone);

    public void PlayAnim()
    {
        foreach (var (figure, clip, order) in anims.Zip(animNames, layerId))
            LevelVipBase.PlaySkeletonAnimation(figure, clip, order, loop: true);
        HiddenAllItem();
    }

    public void HiddenAllItem() => items.ForEach(item => item.Object.SetActive(false));

    public IEnumerable<string> Check() =>
        layerId.Count < Math.Min(anims.Count, animNames.Count) ? ["layerId needs a sorting order for each animation"] : [];
}
