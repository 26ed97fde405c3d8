using System.Text.Json.Serialization;

namespace Nookery.Game;

/// <summary>Daily, weekly and monthly packages begin anew with the calendar; a repeatable one is on sale whatever its status.</summary>
public enum EOfferType { OneTime, Daily, Weekly, Monthly, LimitedTime, Repeatable }

/// <summary>How the rules for beginning combine. <see cref="NOT"/> asks none of them.</summary>
public enum LogicOperator { AND, OR, NOT }

/// <summary>The definition of a package: when it is on sale, in which popup, and what it holds. Nobody changes one in play.</summary>
public sealed record IAPPackageInfo : IPlausible
{
    public EPackName packType;
    public EOfferType offerType;

    /// <summary>Language keys, or words that are shown as they stand.</summary>
    public string packName = "", promoteText = "";

    public List<ActiveConditionWrapper> activeConditions = [];
    public LogicOperator activeConditionLogic;
    public List<DeactiveConditionWrapper> deactiveConditions = [];
    public EPackStatus defaultStatus;

    /// <summary>Once it has expired it is noted in the offer pool.</summary>
    public bool isPoolable;

    /// <summary>The popup's template, loaded at once or, by its address, in the background. Configuration names neither.</summary>
    [JsonIgnore] public string popupPath = "", assetPath = "";

    public IAPBundleInfo[] bundles = [];

    [JsonIgnore] public bool HasPopup => popupPath != "" || assetPath != "";

    /// <summary>The purchases after which it is sold out; 0 for none.</summary>
    [JsonIgnore] public int Stock => deactiveConditions.Find(rule => rule.type == EDeactiveConditionType.LimitStock)?.maxPurchase ?? 0;

    /// <summary>A package of which the catalogue lacks a product is not offered, for it would have a dead button.</summary>
    [JsonIgnore] public bool IsAvailable => Array.TrueForAll(bundles, bundle => bundle.IsAvailable);

    /// <summary>The index is -1, and the bundle empty, when there is none of that product.</summary>
    public IAPBundleInfo GetIAPBundle(string id, out int index)
    {
        index = Array.FindIndex(bundles, bundle => bundle.id == id);
        return index >= 0 ? bundles[index] : new();
    }

    /// <summary>The bundle for a spend tier, else the first, else an empty one.</summary>
    public IAPBundleInfo GetBundleInfo(int tier)
    {
        if (bundles is [var first, ..])
            return Array.Find(bundles, bundle => bundle.packTier == tier) ?? first;

        Log.Error("Bundles is null for pack: " + packName);
        return new();
    }

    public bool CanActive() => IsAvailable && (activeConditions.Count == 0 || activeConditionLogic switch
    {
        LogicOperator.AND => activeConditions.TrueForAll(rule => OfferConditions.Holds(rule.GetCondition)),
        LogicOperator.OR => activeConditions.Exists(rule => OfferConditions.Holds(rule.GetCondition)),
        _ => true,
    });

    /// <summary>Null for a package without a rule that ends it in time.</summary>
    public DateTime? FindExpiry(long activeTime) =>
        PackExpiryCalculator.GetNextExpiryTime(activeConditions, deactiveConditions, ShopTime.ToDate(activeTime));

    /// <summary>The activation itself for a package without such a rule.</summary>
    public DateTime GetTimeExpire(long activeTime) => FindExpiry(activeTime) ?? ShopTime.ToDate(activeTime);

    public bool HasLimitTime() => deactiveConditions.Exists(rule => rule.type == EDeactiveConditionType.TimeExpire);

    public bool HasMilestoneCondition() => GetMilestoneLevelCondition() is not null;

    public LevelCondition? GetMilestoneLevelCondition() =>
        activeConditions.Find(rule => rule is { type: EActiveConditionType.Level, specificLevels.Count: > 0 })?.GetCondition()
            as LevelCondition;

    /// <summary>The popup as its template holds it, to be copied; null when there is none.</summary>
    public UIPackPopup? GetPackPopup() => Content.Find<Template>(assetPath != "" ? assetPath : popupPath)?.Root.Get<UIPackPopup>();

    public void GetPackPopupAsync(Action<UIPackPopup?> onLoaded)
    {
        if (assetPath == "")
        {
            onLoaded(GetPackPopup());
            return;
        }

        Content.LoadAsync<Template>(assetPath).Completed += handle =>
        {
            if (!handle.Succeeded)
                Log.Error("[IAP] Failed to load popup asset bundle: " + assetPath);
            onLoaded(handle.Result?.Root.Get<UIPackPopup>());
        };
    }

    public bool IsPossible() =>
        Enum.IsDefined(packType) && Enum.IsDefined(offerType) && Enum.IsDefined(defaultStatus) &&
        activeConditions.Concat<IPlausible>(deactiveConditions).Concat(bundles).All(part => part?.IsPossible() == true) &&
        IsWorthBuying(IAPManager.Instance.packageContainer.GetPackObject(packType)?.packageInfo.GetPackPopup());

    /// <summary>Each bundle gives something of use, those that are free can be claimed, and it is not over before all is taken.</summary>
    bool IsWorthBuying(UIPackPopup? popup) => bundles.Length > 0 &&
        (popup is not StepChainPopup || FindExpiry(ShopTime.Stamp) is not null) &&
        (Stock == 0 || popup is null || popup.StockOf(this) is > 0 and var due && Stock >= due) && bundles.Index().All(bundle =>
        (!bundle.Item.IsFree || popup?.CanClaim(this, bundle.Index) == true) &&
        Array.Exists((popup?.GoodsOf(this, bundle.Index) ?? bundle.Item).rewards, RewardLists.IsOfUse));
}
