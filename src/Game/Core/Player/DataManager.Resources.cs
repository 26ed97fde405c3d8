namespace Nookery.Game;

// Coins, stars and hearts, and how many rewarded ads a day allows.
public sealed partial class DataManager
{
    const int StartingHearts = 5;

    /// <summary>The old count, the new one, whether they are seconds of unlimited hearts, and how long a display should wait.</summary>
    public static event Action<int, int, bool, float>? OnAddHeart;

    public static int Gold => GameRes.getRes(RES_type.GOLD);
    public static int Star => GameRes.getRes(RES_type.STAR);
    public static int Heart => GameRes.getRes(RES_type.HEART, StartingHearts);

    /// <summary>The seconds granted since the stretch of unlimited hearts began.</summary>
    public static int HeartUnlimited => GameRes.getRes(RES_type.HEART_UNLIMITED);

    static ConfigWatchAds AdLimits => ConfigManager.Instance.GetWatchAdsConfig();

    public static void AddCoin(int value, string des = "") => GameRes.AddRes(RES_type.GOLD, value, des);

    public static void AddStar(int value, string des = "")
    {
        GameRes.AddRes(RES_type.STAR, value, des);
        if (value > 0)
            StarCached += value;
    }

    /// <summary>Adds hearts up to the maximum, or seconds of unlimited hearts.</summary>
    public static void AddHeart(int amount, bool isUnlimitedHeart = false, string? location = "", float delay = 0)
    {
        // Asking closes a stretch that has run out, which would otherwise swallow the new seconds.
        if (isUnlimitedHeart)
            HeartManager.Current?.HasUnlimitedHeart(out _);

        var before = isUnlimitedHeart ? HeartUnlimited : Heart;
        var added = isUnlimitedHeart ? amount : Math.Min(amount, HeartManager.MAX_HEART - before);
        GameRes.AddRes(isUnlimitedHeart ? RES_type.HEART_UNLIMITED : RES_type.HEART, added, location);
        OnAddHeart?.Invoke(before, isUnlimitedHeart ? HeartUnlimited : Heart, isUnlimitedHeart, delay);
    }

    public static void DecreaseHeart(int amount, string where)
    {
        if (HeartManager.Instance.HasUnlimitedHeart(out _))
            return;

        AddHeart(-amount);
        LogTracker.LogResSink("use", where, [new(RES_type.HEART, amount)]);
    }

    public static void IncreaseHeart(int amount)
    {
        AddHeart(amount);
        LogTracker.LogResEarn("reward", "refill", [new(RES_type.HEART, amount)]);
    }

    public static void ResetUnlimitedHeart() => GameRes.AddRes(RES_type.HEART_UNLIMITED, -HeartUnlimited, "");

    /// <summary>Pays at once, with nothing shown.</summary>
    public static void AddResources(DataResource[]? resources, string? reason, string? where)
    {
        if (resources is null or [])
            return;

        foreach (var resource in resources)
            Credit(resource, where);
        LogEarning(resources, reason, where);
    }

    public static List<RewardData> GetRandomBooster(int count, InfoRewardData infoRewardData) => infoRewardData.DrawBoosters();

    /// <summary>Whether a loss is followed by an interstitial. Asking counts one of the day's losses that are spared it.</summary>
    public static bool isShowFullToLose()
    {
        if (showFullToLoseCount >= AdLimits.showFullToLoseCount)
            return true;

        showFullToLoseCount++;
        return false;
    }

    public static bool isHeartRewardAdsPerDay() => IsWithin(heartRewardAdsPerDay, AdLimits.heartRewardAdsPerDay);

    public static bool isBoosterRewardAdsPerDay() => IsWithin(boosterRewardAdsPerDay, AdLimits.boosterRewardAdsPerDay);

    public static bool isBonusTimeRewardAdsPerDay() => IsWithin(bonusTimeRewardAdsPerDay, AdLimits.bonusTimeRewardAdsPerDay);

    static bool IsWithin(int count, int limit) => limit < 0 || count < limit;

    static void Credit(DataResource resource, string? where)
    {
        var type = resource.dataTypeResource.type;
        if (type is RES_type.HEART or RES_type.HEART_UNLIMITED)
            AddHeart(resource.amount, type == RES_type.HEART_UNLIMITED, where);
        else
            GameRes.AddRes(type, resource.amount, where);
    }

    static void LogEarning(DataResource[] resources, string? reason, string? where)
    {
        if (!string.IsNullOrEmpty(where))
            LogTracker.LogResEarn(reason ?? "", where, resources);
    }
}
