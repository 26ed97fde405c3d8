namespace Nookery.Game;

/// <summary>How far one mission has come.</summary>
public sealed class OfferMissionData
{
    public string id = "";
    public EOfferMissionType type;
    public int currentProgress;
    public bool isClaimed;
}

/// <summary>The progress in one tier of missions.</summary>
public sealed class OfferTierData
{
    public int tierIndex;
    public List<OfferMissionData> missions = [];

    public OfferMissionData? GetMissionData(string id) => missions.Find(mission => mission.id == id);

    public bool IsCleared(OfferTierConfig tierConfig) =>
        Array.TrueForAll(tierConfig.missions, mission => GetMissionData(mission.id)?.currentProgress >= mission.targetValue);
}

/// <summary>The progress in one package's missions.</summary>
public sealed class OfferPackData
{
    public EPackName packName;
    public List<OfferTierData> tiers = [];

    public OfferTierData? GetTierData(int tierIndex) => tiers.Find(tier => tier.tierIndex == tierIndex);

    public OfferTierData GetOrCreateTierData(int tierIndex)
    {
        if (GetTierData(tierIndex) is not { } tier)
            tiers.Add(tier = new() { tierIndex = tierIndex });
        return tier;
    }
}

/// <summary>The file of all missions' progress.</summary>
public sealed class OfferSaveData
{
    public List<OfferPackData> packDatas = [];
}
