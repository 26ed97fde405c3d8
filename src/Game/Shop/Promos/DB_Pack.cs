namespace Nookery.Game;

/// <summary>A promo pack: its rules, and the card that shows it on its own, if it has one.</summary>
public sealed class DB_Pack
{
    public PackType type;
    public string templatePath = "";

    public DB_PackConfig Config { get; private set; } = new();

    public GroupPackData[] groupData => Config.groupData;
    public long timeActive => Config.timeActive;
    public int maxNumOfPurchases => Config.maxNumOfPurchases;
    public string name => Config.name;
    public string[] des => Config.des;

    /// <summary>The product by which reports name the pack.</summary>
    public string FirstSku => groupData.FirstOrDefault()?.sku ?? "";

    public void SetConfig(DB_PackConfig config) => Config = config;
}

/// <summary>The promo packs that exist.</summary>
public sealed class Db_PackDataSO : Record
{
    public List<DB_Pack> allPackData = [];
}
