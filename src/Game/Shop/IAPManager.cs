namespace Nookery.Game;

/// <summary>A promoted pack and the products that sell it.</summary>
public sealed class DB_Pack
{
    public List<DB_GroupPack> groupData = [];
}

/// <summary>One product of a pack, by its identifier in the store.</summary>
public sealed class DB_GroupPack
{
    public string sku = "";
}

/// <summary>Keeps the packs that are on sale. There is no store yet, so it knows none.</summary>
public sealed class IAPManager : Singleton<IAPManager>
{
    public Dictionary<PackType, DB_Pack> Promos { get; } = [];

    public DB_Pack? GetPromoData(PackType packType) => Promos.GetValueOrDefault(packType);
}
