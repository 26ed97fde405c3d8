namespace Nookery.Game;

/// <summary>The order in which the levels are played.</summary>
public sealed class ConfigLevelOrder
{
    public List<LevelOrder> levelOrders = [];
}

/// <summary>The difficulty and drop distance of the levels.</summary>
public sealed class ConfigLevelInfo
{
    public List<LevelInfo> levelInfos = [];
}

/// <summary>The levels that are played from one of their other bundles.</summary>
public sealed class LevelBundleConfig
{
    public string bundleName = "default";
    public List<LevelBundle> levelBundles = [];
}

/// <summary>A level's id, and the place, from 1, of the bundle among its others.</summary>
public sealed class LevelBundle
{
    public int ID;
    public int bundleID;
}

/// <summary>The stars that fill the starlight jar, and what it holds.</summary>
public sealed class StarlightJarConfig : IPlausible
{
    public int require = 5000;
    public bool isEnable = true;
    public DataResource[] rewards = [new(RES_type.GOLD, 5000)];

    // One that is switched off sells nothing.
    public bool IsPossible() =>
        !isEnable || (require >= 0 && RewardLists.ArePossible(rewards) && Array.Exists(rewards, RewardLists.IsOfUse));
}

/// <summary>The daily limits around ads; a negative one is no limit.</summary>
public sealed class ConfigWatchAds
{
    public int showFullToLoseCount = -1;
    public int heartRewardAdsPerDay = -1;
    public int boosterRewardAdsPerDay = -1;
    public int bonusTimeRewardAdsPerDay = -1;
}
