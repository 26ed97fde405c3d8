namespace Nookery.Game;

/// <summary>One received reward, which pops in after those before it.</summary>
public class UIRewardItemInfo : Component
{
    public Image iconImg;
    public Text amountText;
    public SceneObject holder;

    /// <summary>Takes the effect that belongs to the kind of resource.</summary>
    public SceneObject holderRect;

    public void Setup(DataResource resource, int index)
    {
        var type = resource.dataTypeResource.type;
        var info = DataManager.Instance.GetInfoResource(type);

        Object.SetActive(true);
        iconImg.sprite = info.icon;
        info.FX?.Spawn(holderRect);
        amountText.SetAmount(RewardAmounts.Exact(type, resource.amount));

        holder.LocalScale = Vector3.Zero;
        Tween.Delay(index * 0.1f, PopIn).EndsWith(Object);
    }

    void PopIn()
    {
        holder.LocalScale = new(2);
        holder.ScaleTo(1, 0.2f);
    }
}
