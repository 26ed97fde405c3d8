namespace Nookery.Game;

/// <summary>Whether a package is on sale, and if not, why.</summary>
public enum EPackStatus { Inactive, Active, Expired, OutOfStock }

/// <summary>What the player has done with one package. Its times are those of <see cref="ShopTime"/>.</summary>
public sealed class PackageData
{
    public EPackName packType;

    /// <summary>Since it was last activated or reset.</summary>
    public int countPurchase;

    public long activeTime;
    public long lastPurchaseTime;
    public long lastDeactiveTime;
    public EPackStatus status;
    public bool isActive;
    public int lastActivatedLevel;
    public List<int> bundleIndexPurchased = [];

    public void AddBundleIndexPurchased(int index) => bundleIndexPurchased.Add(index);

    public bool IsBundlePurchased(int index) => bundleIndexPurchased.Contains(index);
}

/// <summary>The file of all packages' states.</summary>
public sealed class InappPurchaseData
{
    public List<PackageData> listPackage = [];
}
