namespace Nookery.Game;

/// <summary>Remembers across runs which ad-unit ids keep failing, so that a walk starts below them. The last id is always tried.</summary>
public static class FailureMemory
{
    // Ids come from configuration; without the prefix, one of them could name any other pref.
    const string KeyPrefix = "ad_id_failures_";
    const int Most = 127;
    const int DayShift = 8;

    static int Today => Math.Clamp(SDKManager.Instance.dayRR, 0, Most) << DayShift;

    public static void setStatusIdLoad4All(AdECPMs waterfall, string id, bool isLoaded)
    {
        if (waterfall.isContain(id) && waterfall.list[^1].adsId != id)
            Prefs.SetInt(KeyPrefix + id, isLoaded ? 0 : Math.Min((byte)Prefs.GetInt(KeyPrefix + id) + 1, Most) | Today);
    }

    /// <summary>The index of the first id with fewer failures than the limit. Those of the first day are forgiven later.</summary>
    public static int getIdxLoad4All(AdECPMs waterfall, int limit)
    {
        for (var index = 0; index < waterfall.list.Count - 1; index++)
        {
            var key = KeyPrefix + waterfall.list[index].adsId;
            var memory = Prefs.GetInt(key);
            if ((byte)memory < limit)
                return index;

            if (memory >> DayShift == 0 && Today > 0)
            {
                Prefs.SetInt(key, Today);
                return index;
            }
        }

        return waterfall.list.Count - 1;
    }
}
