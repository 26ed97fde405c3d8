namespace Nookery.Game;

/// <summary>A poolable package that has expired, and when.</summary>
public sealed record IAPElementInfo(EPackName packType, long lastExpireTime);

/// <summary>The offer that was drawn last, the ends of the cooldowns, and the draws of one day.</summary>
public sealed class RandomOfferSaveData
{
    public EPackName currentOffer;
    public bool hasActiveOffer;
    public Dictionary<EPackName, long> expireCooldowns = [];
    public Dictionary<EPackName, long> purchaseCooldowns = [];
    public int dailyActivationCount;
    public long lastActivationDateBin;
}

/// <summary>The file of the offer pool.</summary>
public sealed class OfferPoolData
{
    public List<IAPElementInfo> listOffer = [];
    public RandomOfferSaveData randomData = new();
}
