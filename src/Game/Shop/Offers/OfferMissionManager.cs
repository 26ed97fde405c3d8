/*
 * Keeps mission progress in a save file and matches it to packConfigs by package name, tier index
 * and mission id. ActiveOffer has to create a package's records before anything can be counted.
 * OnLevelWin then feeds ModifyProgress, which advances just the first uncleared tier of each
 * package that has not expired. Finished missions are paid through ClaimReward or handed over by
 * TakeFinished, and both set isClaimed, so neither pays what the other has paid.
 */
namespace Nookery.Game;

/// <summary>Counts the missions that come with some packages, one tier at a time, and pays each once.</summary>
public sealed class OfferMissionManager : Singleton<OfferMissionManager>
{
    public const string FileName = "offer_mission_data";

    public OfferPackConfig[] packConfigs = [];

    public OfferSaveData Data { get; private set; } = new();

    protected override void OnCreated()
    {
        base.OnCreated();
        LoadData();
    }

    public void LoadData() => Data = ShopFiles.Load<OfferSaveData>(FileName) ?? new();

    public void SaveData() => ShopFiles.Save(FileName, Data);

    /// <summary>
    /// An unknown package gets an empty configuration, so callers loop over no tiers and need no
    /// null check.
    /// </summary>
    public OfferPackConfig GetPackConfig(EPackName packName) => Array.Find(packConfigs, pack => pack.packName == packName) ?? new();

    public OfferPackData? GetPackData(EPackName packName) => Data.packDatas.Find(pack => pack.packName == packName);

    /// <summary>Begins to count a package's missions; what has been counted stays.</summary>
    public void ActiveOffer(EPackName packName)
    {
        if (GetPackData(packName) is not { } pack)
            Data.packDatas.Add(pack = new() { packName = packName });

        foreach (var (index, config) in GetPackConfig(packName).tiers.Index())
        {
            var tier = pack.GetOrCreateTierData(index);
            // Only missions without a record are added. If the configuration gains a mission
            // later, calling this again adds it at zero and leaves the others' progress alone.
            foreach (var mission in config.missions.Where(mission => tier.GetMissionData(mission.id) is null))
                tier.missions.Add(new() { id = mission.id, type = mission.type });
        }

        SaveData();
    }

    public void OnLevelWin() => ModifyProgress(EOfferMissionType.WinLevel, 1);

    public void ModifyProgress(EOfferMissionType type, int amount)
    {
        var hasChanged = false;
        // An expired package keeps its records but stops counting.
        foreach (var pack in Data.packDatas.Where(pack => IAPManager.Instance.GetPackStatus(pack.packName) != EPackStatus.Expired))
        {
            // Skips a package whose tiers are all cleared, where the index is -1. Clearing depends
            // on progress and not on claiming, so unclaimed rewards do not hold back the next
            // tier.
            if (GetWorkingTierIndex(pack) is not (>= 0 and var index) || pack.GetTierData(index) is not { } tier)
                continue;

            foreach (var mission in tier.missions.Where(mission => mission.type == type && !mission.isClaimed))
            {
                var target = GetPackConfig(pack.packName).tiers[index].GetMissionConfig(mission.id).targetValue;
                // Progress stops at the target: 4 of 5 plus 3 gives 5, and the surplus is not
                // carried on. The tier was chosen before the loop, so the next one starts counting
                // with the next call.
                if (mission.currentProgress < target)
                    (mission.currentProgress, hasChanged) = (Math.Min(mission.currentProgress + amount, target), true);
            }
        }

        if (hasChanged)
            SaveData();
    }

    /// <summary>One more than the tiers that are cleared from the first on, but no more than there are.</summary>
    public int GetUnlockedTabCount(EPackName packName) =>
        GetPackData(packName) is not { } pack ? 1
        : GetWorkingTierIndex(pack) is >= 0 and var working ? working + 1
        : Math.Max(1, GetPackConfig(packName).tiers.Length);

    public void ClaimReward(EPackName packName, int tierIndex, string missionId, int purchaseTier)
    {
        var config = GetPackConfig(packName).tiers.ElementAtOrDefault(tierIndex)?.GetMissionConfig(missionId);
        var mission = GetPackData(packName)?.GetTierData(tierIndex)?.GetMissionData(missionId);
        // Does nothing for a tier that is not configured, a mission without a record, one already
        // claimed or one short of its target.
        if (config is null || mission is not { isClaimed: false } || mission.currentProgress < config.targetValue)
            return;

        // Marked and saved before the reward is announced, so a second claim made while listeners
        // handle it finds the mission taken.
        mission.isClaimed = true;
        SaveData();
        GameEvent.NotifyReceiveResources(ETypeReceiveGiftt.fixed_ui, "reward", "OfferMission", null, config.RewardsOf(purchaseTier));
    }

    /// <summary>Claims all that is finished, and gives the rewards to the caller.</summary>
    public List<DataResource> TakeFinished(EPackName packName, int purchaseTier)
    {
        // Unlike ClaimReward this announces nothing; the missions are marked as claimed here, so
        // the caller must pay out the list or the rewards are lost.
        List<DataResource> rewards = [];
        foreach (var (index, config) in GetPackConfig(packName).tiers.Index())
        {
            foreach (var mission in GetPackData(packName)?.GetTierData(index)?.missions ?? [])
            {
                if (mission.isClaimed || mission.currentProgress < config.GetMissionConfig(mission.id).targetValue)
                    continue;

                mission.isClaimed = true;
                rewards.AddRange(config.GetMissionConfig(mission.id).RewardsOf(purchaseTier));
            }
        }

        if (rewards.Count > 0)
            SaveData();
        return rewards;
    }

    public void ResetOffer(EPackName packName)
    {
        // The records go, claims included, and the package counts nothing more until ActiveOffer
        // creates them afresh.
        if (Data.packDatas.RemoveAll(pack => pack.packName == packName) > 0)
            SaveData();
    }

    /// <summary>The first tier that is not cleared; -1 when all are.</summary>
    int GetWorkingTierIndex(OfferPackData pack) =>
        GetPackConfig(pack.packName).tiers.Index().IndexOf(tier => pack.GetTierData(tier.Index)?.IsCleared(tier.Item) != true);
}
