namespace Nookery.Game;

/// <summary>One reward: so many of a kind, or so many seconds of unlimited hearts.</summary>
public class RewardData(RES_type rewardType, int rewardAmount)
{
    public RES_type rewardType = rewardType;
    public int rewardAmount = rewardAmount;

    public RewardData() : this(RES_type.GOLD, 0) { }

    public Sprite? icon => DataManager.Instance.GetInfoResource(rewardType).icon;

    /// <summary>Reads the short form of content: "GOLD:800".</summary>
    public static RewardData Parse(string text)
    {
        var resource = DataResource.Parse(text);
        return new(resource.dataTypeResource.type, resource.amount);
    }

    public DataResource ToResource(int times = 1) => new(rewardType, int.CreateSaturating((long)rewardAmount * times));
}
