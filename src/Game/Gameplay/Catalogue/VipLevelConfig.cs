namespace Nookery.Game;

/// <summary>One VIP room's place in the play list, its price and its pictures.</summary>
public class VipConfig
{
    public int id;
    public int order;
    public Sprite? iconMapVip;
    public Sprite? promoImage;
    public string name = "";
    public int priceCoin;
}

/// <summary>All VIP rooms. Remote configuration can give each another place and price.</summary>
public class VipLevelConfig : Record
{
    public const string OverrideKey = "vip_level_order";

    public List<VipConfig> vipConfigs = [];

    /// <summary>The override that holds while none is stored.</summary>
    public string json = "";

    /// <summary>Reading writes the override into the authored entries, where it stays until the game ends.</summary>
    public List<VipConfig> VipMapsConfig
    {
        get
        {
            foreach (var row in Json.ReadOrWarn<List<Override?>>(Prefs.GetString(OverrideKey, json), OverrideKey) ?? [])
            {
                if (row is not null && GetMapVipInfo(row.id) is { } room)
                    (room.order, room.priceCoin) = (row.order, row.priceCoin is >= 0 and var price ? price : room.priceCoin);
            }

            return vipConfigs;
        }
        set => vipConfigs = value;
    }

    public int GetPriceLevel(int id) => VipMapsConfig.Find(room => room.id == id)?.priceCoin ?? 0;

    public Sprite? GetIconMapVip(int id) => GetMapVipInfo(id)?.iconMapVip;

    public VipConfig? GetMapVipInfo(int id) => vipConfigs.Find(room => room.id == id);

    /// <summary>For authors: the list in the form that remote configuration takes.</summary>
    public void GenerateJson() => json = Json.Write(vipConfigs.ConvertAll(room => new Override(room.id, room.order, room.priceCoin)));

    public void SetConfig() => Prefs.SetString(OverrideKey, json);

    sealed record Override(int id, int order, int? priceCoin);
}
