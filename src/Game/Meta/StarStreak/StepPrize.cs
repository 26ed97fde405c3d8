namespace Nookery.Game;

/// <summary>What a step of the ladder pays: its one reward, or a chest where it has several.</summary>
public sealed class StepPrize : Component
{
    const float IconSize = 145;

    public IconText reward;
    public Image chestImg;

    public void Show(InfoRewardData step, bool isFull)
    {
        chestImg.Object.SetActive(step.ManyRes());
        chestImg.sprite = step.GetSprite() ?? chestImg.sprite;

        var single = step.GetRewardData();
        reward.SetIconText(single.rewardType, single.icon, single.rewardAmount, IconSize, true);
        reward.PlayAnim(isFull);
        reward.Object.SetActive(!step.ManyRes());
    }
}
