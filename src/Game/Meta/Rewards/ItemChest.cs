/*
 * Shows either a list of rewards or a text, above or below its anchor. SetInfo fills the rows and
 * SetActive then picks rows or text and places the tooltip. Hiding switches the rows off as well,
 * so SetInfo is needed again before they are next shown.
 */
namespace Nookery.Game;

/// <summary>The tooltip that tells what one step of the star streak gives.</summary>
public class ItemChest : Component
{
    public SceneObject holder;

    /// <summary>The first row, which is copied for the others.</summary>
    public PreviewReward previewReward;

    public CanvasRect rectArrow;
    public SceneObject txtObj;
    public ClipPlayer animationChest;

    readonly List<PreviewReward> previewRewards = [];

    public void SetInfo(IReadOnlyList<RewardData> rewardDatas)
    {
        Object.LocalScale = Vector3.One;
        previewRewards.ForEach(row => row.Object.SetActive(false));
        for (var i = 0; i < rewardDatas.Count; i++)
        {
            // The rows are kept and reused. Row 0 is the authored one itself, and a copy is made
            // only when the list is longer than before.
            if (i == previewRewards.Count)
                previewRewards.Add(i == 0 ? previewReward : previewReward.Object.Copy(holder).Get<PreviewReward>()!);

            previewRewards[i].SetInfo(rewardDatas[i]);
        }
    }

    public void SetActive(bool active, bool top, bool reward)
    {
        Object.SetActive(active);
        holder.SetActive(reward);
        txtObj.SetActive(!reward);

        if (!active)
        {
            previewRewards.ForEach(row => row.Object.SetActive(false));
            return;
        }

        animationChest.Play();
        Object.Rect!.position = new(0, top ? 100 : -300);
        rectArrow.position = new(rectArrow.position.X, top ? -105 : 105);
        rectArrow.Object.LocalScale = new(1, top ? 1 : -1, 1);
    }
}
