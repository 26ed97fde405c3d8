namespace Nookery.Game;

/// <summary>The show controllers.</summary>
public enum EShowPack { Normal }

/// <summary>One product of a promo pack and what it gives.</summary>
public sealed class GroupPackData
{
    public string sku = "";

    /// <summary>Takes the place of <see cref="sku"/> while the pack is on sale.</summary>
    public string saleSku = "";

    /// <summary>Labels on the card; an empty one is hidden.</summary>
    public string xValue = "", saleValue = "";

    public float usdValue;
    public DataResource[] gifts = [];
}

/// <summary>The rules of one promo pack. A limit, time or level of 0 is none.</summary>
public sealed class DB_PackConfig
{
    public PackType type;

    /// <summary>The language keys of its title and of the lines below.</summary>
    public string name = "";

    public string[] des = [];
    public EShowPack typeShow;
    public byte priority;
    public int maxNumOfPurchases;

    /// <summary>Seconds from its activation.</summary>
    public long timeActive;

    public short lvActive;

    /// <summary>Flags: it is queued on a new day, and at a start.</summary>
    public byte activeNewDay, activeOnStart;

    public int levelStartSale;

    /// <summary>The seconds of one sale.</summary>
    public int saleTime;

    // When a level's end shows it: how often for one place and level, on which levels, and at which places.
    public byte showInSection;
    public short levelLoop;
    public List<int> lvShow = [];
    public byte showAnyWhere;
    public List<short> posShow = [];

    public GroupPackData[] groupData = [];
}

/// <summary>The rules of all promo packs.</summary>
public sealed class DB_PackConfigSO : Record
{
    public List<DB_PackConfig> data = [];
}

/// <summary>Where the shop looks up a pack's rules.</summary>
public interface IConfigIAPController
{
    DB_PackConfig? GetPackConfig(PackType packType);
}
