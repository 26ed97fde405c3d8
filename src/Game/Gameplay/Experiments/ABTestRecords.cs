using System.Diagnostics.CodeAnalysis;

namespace Nookery.Game;

/// <summary>Another order of the levels, and other countdowns. Both name levels by their ids as text.</summary>
public sealed class Config_ABTest001 : IPlausible
{
    [AllowNull] public List<string> configOrders { get; set => field = value?.FindAll(id => id is not null) ?? []; } = ["0"];
    public Dictionary<string, float> configTimeOfLevels = [];

    public bool IsPossible() => configTimeOfLevels.Values.All(seconds => seconds > 0 && float.IsFinite(seconds));
}

/// <summary>Other ways to help, on the reached levels that it lists.</summary>
public sealed class Config_AbTestHint
{
    /// <summary>2: hints cost nothing. 3: an item that was moved <see cref="moveTimes"/> times shows its slot.</summary>
    public int type = 1;

    public int moveTimes = 5;

    /// <summary>The idle seconds before a booster button begins to shake.</summary>
    public int timeTutHint = 10;

    [AllowNull] public List<int> levelCFHint { get; set => field = value ?? []; } = [2];
}

/// <summary>The ids of normal levels that the level list leaves out.</summary>
public sealed class Config_AbTestRemoveLv
{
    public List<int> levelRemoves = [];
}

/// <summary>Rows that take the place of the reward table's own.</summary>
public sealed class Config_AbTestRewardPiggy
{
    public List<InfoRewardData> rewardDataList = [];

    public InfoRewardData? GetRewardDataByKey(string text) => InfoRewardData.Find(rewardDataList, text);
}
