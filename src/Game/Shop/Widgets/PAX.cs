namespace Nookery.Game;

/// <summary>The pictures of coins, from a few to a barrowful.</summary>
public sealed class PAX : master.SingletonSO<PAX>
{
    public Sprite[] coins = [];

    /// <summary>The amounts from which the second picture, the third and so on are shown.</summary>
    public int[] rangeCoin = [];

    /// <summary>The reward as a big slot shows it: coins with the picture that suits their number.</summary>
    public static DataResource Pictured(DataResource reward) => reward is { dataTypeResource.type: RES_type.GOLD, icon: null }
        ? new(reward.dataTypeResource, reward.amount) { icon = Instance?.GetSprCoin(reward.amount) }
        : reward;

    public Sprite GetSprCoin(int coin) => Array.FindIndex(rangeCoin, threshold => threshold > coin) is >= 0 and var index
        ? coins[index]
        : coins[^1];
}
