/*
 * Turns a starting rule held as plain data into the condition object that evaluates it. The type
 * decides which fields GetCondition reads, and the others are ignored, so one flat record serves
 * all kinds. IsPossible tells whether the values are plausible.
 */
namespace Nookery.Game;

/// <summary>The kinds of rule by which a package begins.</summary>
public enum EActiveConditionType
{
    /// <summary>
    /// Progress is the kind for which GetCondition gives null.
    /// </summary>
    Level, Time, Progress, Session, DayOfWeek, ResourceRequire, PurchasedPack, TotalSpend, AdsShowCount, WinLossCount, Custom,
}

/// <summary>One rule for beginning as content and configuration write it: a kind, and the parameters of every kind.</summary>
public sealed class ActiveConditionWrapper : IPlausible
{
    public EActiveConditionType type;

    public int minLevel, maxLevel;
    public List<int>? specificLevels;

    /// <summary>Ticks of the player's wall clock.</summary>
    public long startTime, endTime;

    public int minSessions;
    public List<DayOfWeek>? allowedDays;

    public RES_type resType;
    public EOperatorCompare operatorCompare;
    public int requireAmount;

    public EPackName requiredPackName;
    /// <summary>
    /// A missing list reaches the condition as an empty one, as with allowedDays, whereas
    /// specificLevels is handed on even when null.
    /// </summary>
    public List<EPackStatus>? requiredPackStatuses;

    public EOperatorCompare spendOperatorCompare;
    public int minTotalSpend;

    public EAdsCountType adsCountType;
    public EOperatorCompare adsShowOperatorCompare;
    public int adsShowCount;

    public EWinLossCountType winLossCountType;
    public EOperatorCompare winLossOperatorCompare;
    public int winLossCount;

    public string? customConditionID, customParameter;

    /// <summary>Null for a kind that nothing evaluates.</summary>
    public IOfferCondition? GetCondition() => type switch
    {
        EActiveConditionType.Level => new LevelCondition(minLevel, maxLevel, specificLevels),
        EActiveConditionType.Time => new TimeCondition(new(startTime), new(endTime)),
        EActiveConditionType.Session => new SessionCondition(minSessions),
        EActiveConditionType.DayOfWeek => new DayOfWeekCondition(allowedDays ?? []),
        EActiveConditionType.ResourceRequire => new ResourceRequirement(resType, requireAmount, operatorCompare),
        EActiveConditionType.PurchasedPack => new PurchasedPackCondition(requiredPackName, requiredPackStatuses ?? []),
        EActiveConditionType.TotalSpend => new TotalSpendCondition(minTotalSpend, spendOperatorCompare),
        EActiveConditionType.AdsShowCount => new AdsShowCountCondition(adsCountType, adsShowCount, adsShowOperatorCompare),
        EActiveConditionType.WinLossCount => new WinLossCountCondition(winLossCountType, winLossCount, winLossOperatorCompare),
        EActiveConditionType.Custom => CustomConditionFactory.Create(customConditionID, customParameter),
        _ => null,
    };

    /// <summary>
    /// These fields are judged whatever the type, so a Level rule with a requireAmount of -1 fails
    /// too. A missing allowedDays passes, since null is not false. The times must lie between 0 and
    /// the last tick a DateTime can hold, with the start no later than the end; equal times pass,
    /// as do two zeros in a rule that uses no time.
    /// </summary>
    public bool IsPossible() =>
        Enum.IsDefined(type) && Enum.IsDefined(resType) && Enum.IsDefined(requiredPackName) &&
        allowedDays?.TrueForAll(Enum.IsDefined) != false && requireAmount >= 0 && minTotalSpend >= 0 &&
        startTime >= 0 && startTime <= endTime && endTime <= DateTime.MaxValue.Ticks;
}
