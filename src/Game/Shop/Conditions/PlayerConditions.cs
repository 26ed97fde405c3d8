namespace Nookery.Game;

/// <summary>Which ads an <see cref="AdsShowCountCondition"/> counts.</summary>
public enum EAdsCountType { Total, Full, Rewarded }

/// <summary>Which streak a <see cref="WinLossCountCondition"/> counts.</summary>
public enum EWinLossCountType { ConsecutiveWin, ConsecutiveLoss }

/// <summary>The player is on one of the milestone levels or, without those, within a range. A top below 1 is no top.</summary>
public sealed record LevelCondition(int minLevel, int maxLevel, List<int>? specificLevels) : IOfferCondition
{
    public bool IsMet() => specificLevels is [_, ..]
        ? specificLevels.Contains(DataManager.Level)
        : DataManager.Level >= minLevel && (maxLevel < 1 || DataManager.Level <= maxLevel);

    public bool IsMilestoneMet(int lastActivatedLevel) =>
        specificLevels?.Exists(milestone => DataManager.Level >= milestone && lastActivatedLevel < milestone) == true;

    public string GetDescription() => specificLevels is [_, ..]
        ? "Player level at milestones: " + string.Join(", ", specificLevels)
        : $"Player level between {minLevel} and {(maxLevel < 1 ? int.MaxValue : maxLevel)}";
}

/// <summary>The player has begun so many sessions.</summary>
public sealed record SessionCondition(int sessionRequire) : IOfferCondition
{
    public bool IsMet() => LogEventManager.SessionNumber >= sessionRequire;
}

/// <summary>The player's stock of a resource compares as asked.</summary>
public sealed record ResourceRequirement(RES_type type, int require, EOperatorCompare operatorCompare) : IOfferCondition
{
    public bool IsMet() => operatorCompare.Holds(GameRes.getRes(type), require);
}

/// <summary>The dollars that the player has spent compare as asked.</summary>
public sealed record TotalSpendCondition(int requireSpend, EOperatorCompare operatorCompare) : IOfferCondition
{
    public bool IsMet() => operatorCompare.Holds(IAPManager.Instance.GetTotalSpend(), requireSpend);

    public string GetOperatorSymbol() => new[] { "<", "<=", ">", ">=", "==", "!=" }.ElementAtOrDefault((int)operatorCompare) ?? "??";

    public string GetDescription() => $"Total spend must be {GetOperatorSymbol()} {requireSpend} USD";
}

/// <summary>The ads that the player has seen compare as asked.</summary>
public sealed record AdsShowCountCondition(EAdsCountType adsCountType, int requireCount, EOperatorCompare operatorCompare) : IOfferCondition
{
    string Counter => adsCountType switch
    {
        EAdsCountType.Full => "count_full_4_point",
        EAdsCountType.Rewarded => "count_gift_4_point",
        _ => "mem_count_to_show",
    };

    public bool IsMet() => operatorCompare.Holds(Prefs.GetInt(Counter), requireCount);

    public string GetDescription() => $"Total ads shown must be {operatorCompare} {requireCount}";
}

/// <summary>The player's wins or losses in a row compare as asked.</summary>
public sealed record WinLossCountCondition(EWinLossCountType countType, int requireCount, EOperatorCompare operatorCompare)
    : IOfferCondition
{
    bool CountsWins => countType == EWinLossCountType.ConsecutiveWin;

    public bool IsMet() => operatorCompare.Holds(CountsWins ? DataManager.streakWin : DataManager.TempLose, requireCount);

    public string GetDescription() => $"Consecutive {(CountsWins ? "wins" : "losses")} must be {operatorCompare} {requireCount}";
}
