namespace Nookery.Game;

/// <summary>The rules of the offers to watch an ad for a reward.</summary>
public sealed class ConfigAdReward
{
    public List<AdsRewardPlacementInfo> placementInfos = [];
}

/// <summary>The rule of one such offer.</summary>
public sealed class AdsRewardPlacementInfo
{
    public string placement = "";

    /// <summary>The reached level from which it is no longer made; 0 or less for no limit.</summary>
    public int level;

    /// <summary>The hours for which any purchase switches it off.</summary>
    public int deactiveTimeAfterIAP;
}

/// <summary>The saved state of one such offer.</summary>
public sealed class AdRewardPlacementData
{
    public string placement = "";
    public int level;

    /// <summary>The ticks of the instant until which it is off.</summary>
    public long nextTimeActive;
}
