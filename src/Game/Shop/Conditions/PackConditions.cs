namespace Nookery.Game;

/// <summary>Another package has one of some statuses.</summary>
public sealed record PurchasedPackCondition(EPackName requiredPack, List<EPackStatus> requiredStatuses) : IOfferCondition
{
    public bool IsMet() => requiredStatuses.Count > 0 && requiredStatuses.Contains(IAPManager.Instance.GetPackStatus(requiredPack));

    public string GetDescription() => $"Pack '{requiredPack}' must be [{string.Join(" | ", requiredStatuses)}]";
}

/// <summary>A package has been active for so many seconds.</summary>
public sealed record TimeExpireCondition(int duration, EPackName packType) : IOfferCondition
{
    public bool IsMet() => IAPManager.Instance.GetPackageData(packType) is { status: EPackStatus.Active } state &&
        ShopTime.Now >= ShopTime.ToDate(state.activeTime).AddSeconds(duration);

    public EPackStatus GetConditionStatus() => EPackStatus.Expired;
}

/// <summary>A package has been bought so often; a limit below 1 is none.</summary>
public sealed record LimitStockCondition(int maxPurchase, EPackName packType) : IOfferCondition
{
    public bool IsMet() => maxPurchase >= 1 && IAPManager.Instance.GetPackageData(packType).countPurchase >= maxPurchase;

    public EPackStatus GetConditionStatus() => EPackStatus.OutOfStock;
}
