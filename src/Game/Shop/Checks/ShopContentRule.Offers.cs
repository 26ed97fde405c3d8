/*
 * Checks packages, the rules that start them and their missions against the pool, the home screen
 * and the popups. FaultsOfRules and FaultsOfMissions judge the shop scene as a whole, while
 * FaultsOf takes one package and calls FaultsOfPopup when there is a popup. They yield sentences,
 * which Check turns into problems.
 */
namespace Nookery.Game;

// The packages, the rules that start them, and their missions.
public sealed partial class ShopContentRule
{
    static UIMainMenuScreen Home => Part<UIMainMenuScreen>(UIManager.ScreenFolder + nameof(UIMainMenuScreen));

    static IEnumerable<EPackName> Pooled => Part<OfferPoolManager>(Scene).Entries.Select(entry => entry.packType);

    static IEnumerable<EPackName> Ruled => Part<ShowPopupController>(Scene).offerShowInfos.Select(rule => rule.packType);

    /// <summary>
    /// Tiers must rise strictly: 5, 10, 10 fails, since the second pair is equal. With no tier or
    /// one there is no pair, and the check passes.
    /// </summary>
    static IEnumerable<string> FaultsOfRules() =>
        Failed("tiers", (Manager.tiers.Zip(Manager.tiers.Skip(1)).Any(pair => pair.First >= pair.Second), "they are out of order"))
            .Concat(Pooled.Intersect(Ruled).Select(pack => $"{pack}: it is in both the pool and the rules"))
            .Concat(Pooled.Concat(Ruled).Where(pack => Manager.packageContainer.GetPackObject(pack) is null)
                .Select(pack => $"{pack}: there is no such package"));

    static IEnumerable<string> FaultsOfMissions()
    {
        // Each mission keeps its package's name beside it, since the rewards are checked only
        // where that package opens a journey popup. With no tiers listed, Math.Max still has tier
        // 0 checked.
        var missions = (from pack in Part<OfferMissionManager>(Scene).packConfigs
                        from tier in pack.tiers
                        from mission in tier.missions
                        select (pack.packName, mission)).ToList();

        // The bars remember their progress by the id alone. Only a journey pays its missions.
        return missions.CountBy(each => each.mission.id).Where(id => id.Value > 1).Select(id => $"the mission id {id.Key} is repeated")
            .Concat(missions.SelectMany(each => FaultsOfKeys(each.mission.id, each.mission.description)))
            .Concat(from each in missions
                    where Manager.packageContainer.GetPackObject(each.packName)?.packageInfo.GetPackPopup() is UIJourneyOfferPopup
                    from tier in Enumerable.Range(0, Math.Max(1, Manager.tiers.Length))
                    from fault in FaultsOfRewards($"{each.mission.id} in tier {tier}", each.mission.RewardsOf(tier))
                    select fault);
    }

    static IEnumerable<string> FaultsOfPopup(IAPPackageInfo info, UIPackPopup popup)
    {
        var (name, count) = (info.packType, info.bundles.Length);
        var dueStock = popup.StockOf(info);
        // How many leading bundles must stand in tier order: with 3 tiers, bundles 0, 1 and 2 need
        // packTier 0, 1 and 2. Other popups get 0, an empty range that finds no fault.
        var tiers = popup switch { UIWeekendDealPopup => WeekendPackManager.MAX_TIER, UIJourneyOfferPopup => Manager.tiers.Length, _ => 0 };
        // Pooled packages share the UI1GetNPackBtn buttons and need an icon on one; any other
        // needs a button that carries its own name.
        var hasButton = Pooled.Contains(name)
            ? Home.packButtons.OfType<UI1GetNPackBtn>().Any(button => button.GetSpriteIcon(name) is not null)
            : Home.packButtons.Any(button => button is not UI1GetNPackBtn && button.packType == name);

        // With 3 slots a UIMidiPack needs exactly 4 bundles, while other popups take 3 or fewer.
        // Steps are compared by their rewards written as JSON, so the same rewards in another
        // order count as unlike.
        return Failed(name,
            (!info.HasLimitTime(), "a package with a popup needs a TimeExpire"),
            (!hasButton, "it has no home button or pool icon"),
            (info.Stock != dueStock, $"its LimitStock must be {(dueStock > 0 ? dueStock : "left out")}"),
            (popup is UIBonusPack && !Pooled.Contains(name), "a bonus pack belongs in the pool"),
            (popup is UIBonusPack && UIBonusPack.FreeCountOf(name) != count - 1, "its name promises another number of free bundles"),
            (popup is UIMidiPack ? count != popup.Slots + 1 : count > popup.Slots, "its bundles do not fit its slots"),
            (Enumerable.Range(0, tiers).Any(tier => info.bundles.ElementAtOrDefault(tier)?.packTier != tier), "a tier has no bundle"),
            (popup is UIStepByStep && info.bundles.DistinctBy(step => Json.Write(step.rewards)).Count() > 1, "steps give unlike rewards"));
    }

    IEnumerable<string> FaultsOf(IAPPackageInfo info)
    {
        var popup = info.GetPackPopup();
        // Without a popup CanClaim is null, which is not true, so any free bundle is a fault
        // there. Free bundles skip the product check, but their rewards are checked, taken from
        // the popup's GoodsOf where there is a popup.
        return Failed(info.packType,
                (info.HasPopup && popup is null, $"there is no package popup at \"{info.popupPath}{info.assetPath}\""),
                (info.bundles.Length == 0, "it has no bundles"),
                (info.bundles.Index().Any(bundle => bundle.Item.IsFree && popup?.CanClaim(info, bundle.Index) != true),
                    "a free bundle cannot be claimed in its place"))
            .Concat(popup is null ? [] : FaultsOfPopup(info, popup))
            .Concat(FaultsOfKeys(info.packType, info.packName))
            .Concat(info.bundles.Where(bundle => !bundle.IsFree).SelectMany(each => FaultsOfProduct(info.packType, each.id, each.USDValue)))
            .Concat(info.bundles.SelectMany((bundle, i) => FaultsOfRewards(info.packType, (popup?.GoodsOf(info, i) ?? bundle).rewards)));
    }
}
