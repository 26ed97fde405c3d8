namespace Nookery.Game;

/// <summary>The icon and amount that <see cref="ResourcesFx"/> sends to where a reward belongs.</summary>
public class FlyingReward : Component
{
    /// <summary>All that shows.</summary>
    public SceneObject picture;

    public Image icon;
    public Text amount;
    public SceneObject effectHolder;

    public void Show(DataResource reward)
    {
        var type = reward.dataTypeResource.type;
        var info = DataManager.Instance.GetInfoResource(type);
        amount.SetAmount(RewardAmounts.Rounded(type, reward.amount));
        icon.sprite = info.icon;
        info.FX?.Spawn(effectHolder);
    }

    public void Vanish()
    {
        picture.SetActive(false);
        Object.Destroy(afterSeconds: 3);
    }
}
