/*
 * Damages the shop's content one fault at a time and expects the content rule to name it. Each
 * entry pairs an action that spoils a value with a fragment of the message it must cause. The loop
 * checks, spoils and checks again within one game run. Nothing is repaired in between, so the
 * faults pile up, and a new entry must still work on content that the earlier ones have already
 * damaged.
 */
using static Nookery.Game.Tests.Shopping;

namespace Nookery.Game.Tests;

public class ShopContentTests
{
    /// <summary>
    /// Read anew at each use, so an index means the list as it stands then, including a row that an
    /// earlier fault has added.
    /// </summary>
    static List<DB_PackConfig> Promos => ConfigManager.Instance.db_packConfig!.data;

    static OfferMissionConfig[] Missions => OnStage<OfferMissionManager>().GetPackConfig(EPackName.JourneyOffer).tiers[0].missions;

    [Fact]
    public void The_check_refuses_each_fault_of_the_content()
    {
        using var game = new GameRun();
        var rule = new ShopContentRule();
        // Undamaged content must pass, or the faults below would prove nothing.
        Assert.Empty(rule.Check());

        (Action Spoil, string Fault)[] faults =
        [
            (() => Promos[0].groupData[0].usdValue = 2, "unlike its dollar value"),
            (() => Promos[0].groupData[0].sku = "nonsense", "there is no product"),
            (() => Promos[1].groupData[0].sku = "life_boost", "sold twice"),
            (() => Promos[2].groupData[0].gifts = [new(RES_type.MAGNET, 1)], "nothing spends"),
            (() => Promos[3].lvActive = 5, "active from level 1"),
            (() => Promos[4].name = "nonsense", "no language key"),
            (() => Promos[4].activeOnStart = 1, "activeOnStart"),
            (() => Promos.Add(Promos[5]), "exactly one configuration"),
            (() => Promo(PackType.RemoveAds).groupData[0].gifts[0].amount++, "800 coins"),
            (() => Promo(PackType.LovelyPack).groupData = [], "fewer groups"),
            (() => Packs.GetPromoData(PackType.StarterPack)!.templatePath = "ui/shop/card", "no card"),
            (() => DataManager.Instance.subscriptionReward.subscriptionRewards[0].dailyGift = [], "WeeklySubPack: its rewards are empty"),
            (() => Package(EPackName.BoosterHandPack).popupPath = "nonsense", "no package popup"),
            (() => Package(EPackName.JourneyOffer).deactiveConditions.Clear(), "TimeExpire"),
            (() => Package(EPackName.EndlessTreasurePack).deactiveConditions[0].maxPurchase = 1, "LimitStock must be 9"),
            (() => Package(EPackName.GoldenPowerPack).popupPath = "ui/Popups/UINormalPackPopup", "no home button"),
            (() => Package(EPackName.LifeBoostPack).popupPath = "ui/Popups/UIBonusPack", "belongs in the pool"),
            (() => Package(EPackName.RicherOffer).bundles = Package(EPackName.RicherOffer).bundles[1..], "RicherOffer: its bundles do not"),
            (() => Package(EPackName.LevelRescuePack).bundles[0].id = "free", "cannot be claimed"),
            (() => Package(EPackName.WeekendPack).bundles[2].packTier = 7, "a tier has no bundle"),
            (() => Package(EPackName.StepByStepPack).bundles[1].rewards[0].amount++, "unlike rewards"),
            (() => OnStage<ShowPopupController>().offerShowInfos[0].packType = EPackName.TeamGiftPack, "both the pool and the rules"),
            (() => OnStage<IAPManager>().tiers[1] = 99, "out of order"),
            (() => Missions[0].id = "steps_1", "is repeated"),
            (() => Missions[1].rewards = Missions[1].rewards[..3], "journey_2 in tier 3"),
        ];
        foreach (var (spoil, fault) in faults)
        {
            // The earlier faults are still being reported here. This line shows that the fragment
            // is not yet among them, so that its appearance after the spoiling is due to this
            // fault alone. A fragment that is too general fails here.
            Assert.DoesNotContain(rule.Check(), problem => problem.Message.Contains(fault));
            spoil();
            Assert.Contains(rule.Check(), problem => problem.Message.Contains(fault));
        }
    }

    static DB_PackConfig Promo(PackType type) => Packs.GetPromoData(type)!.Config;

    static IAPPackageInfo Package(EPackName name) => Packs.GetIAPPackageInfo(name);

    /// <summary>
    /// Searches the shop's template, not a running scene, so a change made through it lasts for the
    /// following entries.
    /// </summary>
    static T OnStage<T>() where T : class => Content.Require<Template>("scenes/parts/shop").Root.GetInChildren<T>()!;
}
