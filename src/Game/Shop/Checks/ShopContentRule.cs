/*
 * Cross-checks the shop's records, templates and price catalogue. Check loads the catalogue first
 * and returns alone any fault found there, because the price checks depend on it. It then goes
 * through the promo packs, the packages and the shop scene, and files each fault under the record
 * or scene it concerns. The helpers pass faults along as sentences in lazy sequences, and In makes
 * a Problem of each.
 */
using System.Text.Json;

namespace Nookery.Game;

/// <summary>The build's rule that all which is on sale can be shown, is priced as it is booked, and gives something of use.</summary>
public sealed partial class ShopContentRule : IContentRule
{
    const string Scene = "scenes/parts/shop";
    const string PromoFile = "records/DB_PackConfigSO.xml";
    const string PackageFile = "records/IAPPackageContainerSO.xml";

    /// <summary>
    /// CatalogueFault fills this, and Products indexes it by the default country, so no price may
    /// be checked before that has succeeded.
    /// </summary>
    readonly Dictionary<string, InappCountryOb> countries = [];

    Dictionary<string, PkgObject> Products => countries[InappUtil.DefaultCountry].listWithId;

    static IAPManager Manager => Part<IAPManager>(Scene);

    static List<DB_PackConfig> Promos => Content.Record<DB_PackConfigSO>()!.data;

    public IEnumerable<Problem> Check()
    {
        // Content without a shop, such as a builder's test has.
        if (!Content.Has<Template>(Scene))
            return [];

        // The spreads run the lazy queries here, once the catalogue is known to be loaded.
        return CatalogueFault() is { } fault
            ? [new(InappUtil.BuiltInCatalogue + ".json", 1, fault)]
            : [.. In(PromoFile, Manager.dbPack.allPackData.SelectMany(FaultsOf).Concat(FaultsOfShelves())),
               .. In(PackageFile, Manager.packageContainer.Packages.SelectMany(FaultsOf).Concat(ProductsSoldTwice())),
               .. In(Scene + ".xml", FaultsOfRules().Concat(FaultsOfMissions()))];
    }

    static IEnumerable<Problem> In(string file, IEnumerable<string> faults) => faults.Select(fault => new Problem(file, 1, fault));

    static T Part<T>(string template) where T : class => Content.Require<Template>(template).Root.GetInChildren<T>()!;

    /// <summary>
    /// All conditions and messages are evaluated before the call, so a later check cannot rely on
    /// an earlier one having passed: each must itself cope with a null card or a missing bundle.
    /// </summary>
    static IEnumerable<string> Failed(object about, params (bool IsWrong, string Fault)[] checks) =>
        checks.Where(check => check.IsWrong).Select(check => $"{about}: {check.Fault}");

    static IEnumerable<string> FaultsOfKeys(object about, params string[] keys) =>
        keys.Where(key => !Languages.Has(key)).Select(key => $"{about}: there is no language key \"{key}\"");

    /// <summary>
    /// All is true of an empty array, hence the separate check for no rewards. One useless reward,
    /// or one HEART, faults the whole set with a single sentence.
    /// </summary>
    static IEnumerable<string> FaultsOfRewards(object about, DataResource[] rewards) => Failed(about,
        (rewards.Length == 0, "its rewards are empty"),
        (!rewards.All(reward => reward.IsOfUse() && reward.dataTypeResource.type != RES_type.HEART),
            "it gives nothing, what is capped, or what nothing spends"));

    /// <summary>
    /// Promo skus, sale skus and paid bundle ids are counted together, so an id used once by a
    /// promo and once by a package counts 2 and is reported. The empty id is passed over, as many
    /// groups may have no sale.
    /// </summary>
    static IEnumerable<string> ProductsSoldTwice() =>
        Promos.SelectMany(promo => promo.groupData).SelectMany(group => new[] { group.sku, group.saleSku })
            .Concat(Manager.packageContainer.Packages.SelectMany(info => info.bundles).Where(each => !each.IsFree).Select(each => each.id))
            .CountBy(id => id).Where(sold => sold is { Key: not "", Value: > 1 }).Select(sold => $"{sold.Key} is sold twice");

    /// <summary>A card in the shop or a carousel is filled only while its pack is active, so that must be always.</summary>
    static IEnumerable<string> FaultsOfShelves()
    {
        var views = Content.Keys<Template>(UIManager.PopupFolder).Select(Content.Require<Template>).Select(view => view.Root).ToList();
        var shop = Part<UIShopPopup>(UIManager.PopupFolder + nameof(UIShopPopup));
        // The types come from the shop's own lists, and from the carousels and standalone cards in
        // all popup templates.
        var shelved = shop.bundlePacks.Concat(All<IAPPackHolder>().SelectMany(carousel => carousel.bundlePacks))
            .Select(entry => entry.packType).Concat(shop.goldPacks).Concat(All<UIStandalonePack>().Select(card => card.pack));
        // The negated pattern also matches null, so a type without a promo record fails just as
        // one with lvActive 2 does. Distinct keeps a pack on several shelves to one report.
        return shelved.Distinct().SelectMany(type => Failed(type,
            (Promos.Find(promo => promo.type == type) is not { timeActive: <= 0, lvActive: <= 1 } ||
             !Manager.dbPack.allPackData.Exists(pack => pack.type == type),
                "a pack of the shop or a carousel must be listed, untimed and active from level 1")));

        IEnumerable<T> All<T>() where T : class => views.SelectMany(view => view.GetAllInChildren<T>());
    }

    /// <summary>
    /// Null means success. Malformed JSON becomes a fault; other exceptions pass through to the
    /// caller of Check.
    /// </summary>
    string? CatalogueFault()
    {
        try
        {
            InappUtil.parserDataSkus(Content.Require<TextAsset>(InappUtil.BuiltInCatalogue).Text, countries);
            return countries.ContainsKey(InappUtil.DefaultCountry) ? null : "there is no default country";
        }
        catch (JsonException error)
        {
            return error.Message;
        }
    }

    /// <summary>
    /// The prices must be equal exactly, not nearly. The cast rounds a float to about seven
    /// significant digits, so 5.99f becomes 5.99 and matches a parsed price of 5.99.
    /// </summary>
    IEnumerable<string> FaultsOfProduct(object about, string id, float dollars) => Products.TryGetValue(id, out var product)
        ? Failed(about, (InappUtil.ParsePrice(product.price) != (decimal)dollars, $"the price of {id} is unlike its dollar value"))
        : [$"{about}: there is no product \"{id}\""];

    IEnumerable<string> FaultsOf(DB_Pack pack)
    {
        // With no configuration or several, the checks end here, for all that follows reads the
        // single one.
        if (Promos.FindAll(promo => promo.type == pack.type) is not [var rules])
            return [$"{pack.type}: it needs exactly one configuration"];

        var card = Content.Find<Template>(pack.templatePath)?.Root.Get<BasePack>();
        // Picks the rewards to judge: none for StarlightJar, the daily gifts for a subscription,
        // the groups' gifts otherwise. DefaultIfEmpty puts one empty gift in place of no days, so
        // that a subscription without days is reported instead of passing unseen.
        var gifts = pack.type switch
        {
            PackType.StarlightJar => [],
            PackType.WeeklySubPack or PackType.MonthlySubPack or PackType.YearlySubPack =>
                Content.Record<SubscriptionRewardSO>()!.GetSubscriptionReward(pack.type).dailyGift
                    .Select(day => day.reward).DefaultIfEmpty([]),
            _ => rules.groupData.Select(group => group.gifts),
        };
        // True for exactly one group with exactly one gift; a second of either makes it false.
        var isAsInShop = rules.groupData is [{ sku: UIShopPopup.RemoveAdsProduct, usdValue: UIShopPopup.RemoveAdsDollars } only] &&
            only.gifts is [{ dataTypeResource.type: RES_type.GOLD, amount: UIShopPopup.RemoveAdsGold }];

        // A pack needs one group for each row of its card, and at least one without a card: 3 rows
        // with 2 groups fail. An empty templatePath is accepted as having no card.
        return Failed(pack.type,
                (pack.templatePath != "" && card is null, $"there is no card at \"{pack.templatePath}\""),
                (rules.groupData.Length < Math.Max(1, card?.packs.Length ?? 0), "it has fewer groups than its card has rows"),
                (rules.activeOnStart != 0 || rules.activeNewDay != 0, "activeOnStart and activeNewDay fill a queue that nothing shows"),
                (rules.groupData.Any(group => group.saleSku != "" && !Products.ContainsKey(group.saleSku)), "its sale has no product"),
                (pack.type == PackType.RemoveAds && !isAsInShop, "it must be \"removeads\" with 800 coins at 5.99"))
            .Concat(FaultsOfKeys(pack.type, [rules.name, .. rules.des]))
            .Concat(rules.groupData.SelectMany(group => FaultsOfProduct(pack.type, group.sku, group.usdValue)))
            .Concat(gifts.SelectMany(gift => FaultsOfRewards(pack.type, gift)));
    }
}
