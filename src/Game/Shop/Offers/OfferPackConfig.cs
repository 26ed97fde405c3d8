namespace Nookery.Game;

/// <summary>What a mission counts.</summary>
public enum EOfferMissionType { WinLevel }

/// <summary>What a mission pays a player who bought its package in one spend tier.</summary>
public sealed class OfferRewardInfo
{
    public int purchaseTier;
    public DataResource[] rewards = [];
}

/// <summary>One mission of a package.</summary>
public sealed class OfferMissionConfig
{
    public string id = "";
    public EOfferMissionType type;
    public int targetValue;

    /// <summary>A language key, which is given the target.</summary>
    public string description = "";

    public OfferRewardInfo[] rewards = [];

    public DataResource[] RewardsOf(int purchaseTier) => Array.Find(rewards, each => each.purchaseTier == purchaseTier)?.rewards ?? [];
}

/// <summary>Missions that count at the same time.</summary>
public sealed class OfferTierConfig
{
    public OfferMissionConfig[] missions = [];

    public OfferMissionConfig GetMissionConfig(string id) => Array.Find(missions, mission => mission.id == id) ?? new();
}

/// <summary>The missions of one package, tier after tier.</summary>
public sealed class OfferPackConfig
{
    public EPackName packName;
    public OfferTierConfig[] tiers = [];
}
