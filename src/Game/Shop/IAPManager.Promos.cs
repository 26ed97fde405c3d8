/*
 * Joins a promo pack's content, its configured rules and the player's counters to answer whether
 * it can be sold now. GetPromoData attaches the current rules to the pack, and the queries by type
 * go through it; those that take a pack and read its Config rely on that having happened. Counters
 * are kept per type in dataPackage, filled by LoadPromos and written through Change, which saves
 * at once. Start times are on the scale of Now, and durations are multiplied by 1000 to match it.
 */
namespace Nookery.Game;

// The promo packs: whether each is active, on sale or sold out, and which product sells it.
public sealed partial class IAPManager
{
    /// <summary>
    /// A type without an entry has never been written to, and reads as start 0 and no purchases.
    /// </summary>
    readonly Dictionary<PackType, DataPackage> dataPackage = [];

    static long Now => TimeHelper.GetUtcTime();

    /// <summary>The product of the configured price tier where the catalogue has one, else the plain one.</summary>
    public static string skuConfig(string sku) =>
        ConfigManager.CF_Tier_IAP is >= 1 and var tier && InappHelper.Instance.IsContain($"{sku}_{tier}") ? $"{sku}_{tier}" : sku;

    /// <summary>Whether a product is a group's own or its sale's, in any price tier: the tier may have changed since the order.</summary>
    public static bool Sells(GroupPackData group, string id) => IsOfTier(id, group.sku) || IsOfTier(id, group.saleSku);

    /// <summary>
    /// True if d1 goes before d2. A pack with a time limit beats one without, whatever their
    /// priorities, and of two limits the longer wins; priority decides only when neither has one.
    /// </summary>
    public static bool ComparePriorityPackData(DB_Pack d1, DB_Pack d2) =>
        d1.timeActive <= 0 && d2.timeActive <= 0 ? d1.Config.priority > d2.Config.priority : d1.timeActive > d2.timeActive;

    public override List<DB_Pack> GetAllPackData() => dbPack.allPackData;

    /// <summary>
    /// Null if either the pack or its rules are missing. Callers then take it as not active, not on
    /// sale and already bought to the limit.
    /// </summary>
    public override DB_Pack? GetPromoData(PackType type)
    {
        if (dbPack.allPackData.Find(each => each.type == type) is not { } pack ||
            ConfigManager.Instance.GetPackConfig(type) is not { } rules)
            return null;

        // Repeated at each lookup, so that changed configuration reaches a pack that was fetched
        // before.
        pack.SetConfig(rules);
        return pack;
    }

    /// <summary>
    /// Accepts the id in any price tier, of a group's normal or sale product; the first pack that
    /// sells it is taken.
    /// </summary>
    public DB_Pack? GetDBPack(string id) => ConfiguredPromos().FirstOrDefault(pack => GroupOf(pack, id) >= 0);

    public override bool IsActive(PackType type) => GetPromoData(type) is { } pack && IsActive(pack);

    public override bool IsActive(DB_Pack pack)
    {
        // A subscription needs only its products in the catalogue. Other packs must be below their
        // purchase limit and started; with timeActive 60 and a start of 1000000, the pack is
        // active up to 1059999 and over at 1060000.
        var start = GetTimeActive(pack.type);
        return IsAvailable(pack) && (pack.type == PackType.SubPack ||
            (!IsMaxPurchase(pack) && (pack.timeActive <= 0 ? start > 0 : Now >= start && Now < start + pack.timeActive * 1000)));
    }

    /// <summary>Active, and worth offering: nobody is sold a removal of ads that are gone already.</summary>
    public bool IsOnOffer(PackType type) =>
        IsActive(type) && !(type is PackType.RemoveAds or PackType.RemoveAdsBundle or PackType.SubPack && AdsHelper.isRemoveAds());

    public override bool IsMaxPurchase(PackType type) => GetPromoData(type) is not { } pack || IsMaxPurchase(pack);

    /// <summary>
    /// A maximum of 0 or less means no limit.
    /// </summary>
    public override bool IsMaxPurchase(DB_Pack pack) => pack.maxNumOfPurchases > 0 && GetNumOfPurchase(pack.type) >= pack.maxNumOfPurchases;

    public override bool IsSale(PackType type) => GetPromoData(type) is { } pack && isSale(pack);

    public override void ActivePack(PackType type)
    {
        // A start that is already set stays, even after its time has run out, so the pack can
        // begin again only once RemovePack has put it back to 0.
        if (GetTimeActive(type) < 1 && !IsMaxPurchase(type))
            SetTimeActive(type, Now);
    }

    public override void RemovePack(PackType type) => SetTimeActive(type, 0);

    public override void SetTimeActive(PackType type, long time) => Change(type, counters => counters.time_active = time);

    public override long GetTimeActive(PackType type)
    {
        var begin = dataPackage.GetValueOrDefault(type)?.time_active ?? 0;
        // HasMoved gets the start by reference and may change it, so the new value is stored and
        // returned.
        if (TimeHelper.HasMoved(ref begin))
            SetTimeActive(type, begin);
        return begin;
    }

    public override long GetTimeStartSale(PackType type) => TimeHelper.Past(dataPackage.GetValueOrDefault(type)?.start_time_sale ?? 0);

    public override int GetNumOfPurchase(PackType type) => dataPackage.GetValueOrDefault(type)?.GetTotalPurchase() ?? 0;

    public override void AddPurchase(PackType type, int index, string sku) => SetNumOfPuschase(type, sku, 1, isAdd: true);

    public void SetNumOfPuschase(PackType type, string sku, int v, bool isAdd) =>
        Change(type, counters => counters.SetPurchase(sku, v, isAdd));

    // As with packages, nobody is offered what the catalogue lacks.
    static bool IsAvailable(DB_Pack pack) =>
        Array.TrueForAll(pack.groupData, group => InappHelper.Instance.IsContain(skuConfig(group.sku)));

    /// <summary>
    /// For the product "gems", both "gems" and "gems_2" match, but "gems2", "gems_" and "gems_big"
    /// do not. An empty sku matches nothing.
    /// </summary>
    static bool IsOfTier(string id, string sku) => sku != "" && id.StartsWith(sku, StringComparison.Ordinal) &&
        (id == sku || (id[sku.Length..] is ['_', .. var tier] && uint.TryParse(tier, out _)));

    /// <summary>
    /// Gives -1 when no group sells the id.
    /// </summary>
    static int GroupOf(DB_Pack pack, string id) => Array.FindIndex(pack.groupData, group => Sells(group, id));

    IEnumerable<DB_Pack> ConfiguredPromos() => dbPack.allPackData.Select(pack => GetPromoData(pack.type)).OfType<DB_Pack>();

    void LoadPromos()
    {
        foreach (var type in Enum.GetValues<PackType>())
        {
            if (ShopFiles.Load<DataPackage>(DataPackage.FileOf(type), TypeSave.Encryption) is { } counters)
                dataPackage[type] = counters;
        }
    }

    /// <summary>
    /// Creates the counters at the first write and saves just this type's file.
    /// </summary>
    void Change(PackType type, Action<DataPackage> change)
    {
        dataPackage.TryAdd(type, new());
        change(dataPackage[type]);
        ShopFiles.Save(DataPackage.FileOf(type), dataPackage[type], TypeSave.Encryption);
    }

    bool isSale(DB_Pack pack)
    {
        var (rules, start) = (pack.Config, GetTimeStartSale(pack.type));
        // With saleTime 0 or less the sale lasts from the required level on. Otherwise it runs for
        // saleTime from the start that salePack has stored.
        return HasReachedSale(pack) && (rules.saleTime <= 0 || (Now >= start && Now < start + rules.saleTime * 1000L));
    }

    /// <summary>
    /// A levelStartSale of 0 or less means that the pack never goes on sale.
    /// </summary>
    static bool HasReachedSale(DB_Pack pack) => pack.Config.levelStartSale > 0 && DataManager.Level >= pack.Config.levelStartSale;

    /// <summary>
    /// Starts the sale's time when none is running, so a call after a timed sale has ended begins
    /// another. A sale without a time limit is already on and stores nothing.
    /// </summary>
    void salePack(DB_Pack pack)
    {
        if (HasReachedSale(pack) && !isSale(pack))
            Change(pack.type, counters => counters.start_time_sale = Now);
    }
}
