namespace Nookery.Game;

/// <summary>One reward in the tooltip of a chest.</summary>
public class PreviewReward : Component
{
    public Image icon;
    public Text txtCount;

    public void SetInfo(RewardData reward)
    {
        Object.SetActive(true);
        icon.sprite = reward.icon;
        txtCount.SetAmount(RewardAmounts.InMinutes(reward.rewardType, reward.rewardAmount));
    }
}
