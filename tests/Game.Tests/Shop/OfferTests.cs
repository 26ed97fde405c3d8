using static Nookery.Game.Tests.Shopping;

namespace Nookery.Game.Tests;

public class OfferTests
{
    static GameSetup OnAMonday(int level) => new()
    {
        Level = level,
        Coins = 0,
        HasOffers = true,
        BeforeStart = () => Time.UtcNow = Time.UtcNow.Year < 2027 ? new(2027, 1, 4, 12, 0, 0, DateTimeKind.Utc) : Time.UtcNow,
    };

    [Fact]
    public void Every_popup_sells_what_it_shows()
    {
        using var game = new GameRun(OnAFriday with { Level = 50, Coins = 0 });
        foreach (var info in Packs.packageContainer.Packages.Where(info => info.HasPopup))
        {
            var popup = game.OpenOffer<UIPackPopup>(info.packType);
            if (popup is StepChainPopup chain)
            {
                game.Tap(chain.Steps[1].buyButton);
                game.Tap(chain.Steps[0].buyButton);
                game.Collect();
            }

            game.Buy(popup.Object.GetAllInChildren<Button>(includeInactive: false).First(button => button.Name == "buy"));
            Assert.Equal((info.packType, true), (Packs.Invoices[^1].packType, Packs.Invoices[^1].price > 0));
            game.Collect();
            game.ClosePopups();
        }

        foreach (var pack in (PackType[])[PackType.StarterPack, PackType.SpecialPack, PackType.LovelyPack, PackType.RemoveAdsBundle])
        {
            game.Buy(game.OpenPromo(pack).packs[0].buyButton);
            game.Collect();
            Assert.Equal((1, null), (Packs.GetNumOfPurchase(pack), Packs.CurrentPromo));
        }
    }

    [Fact]
    public void A_promo_opens_at_a_start_and_goes_after_two_days()
    {
        using var game = new GameRun(OnAMonday(8));
        var button = Scenes.Find<UIMainMenuScreen>()!.promoButtons[0];
        Assert.Equal((PackType.StarterPack, "01d:23h"), (Packs.CurrentPromo!.type, button.txtTime!.text));

        Time.UtcNow += TimeSpan.FromHours(48);
        game.Run(1);
        Assert.Equal((null, false), (Packs.CurrentPromo, button.Object.IsActive));
        game.Restart();
        Assert.Null(Packs.CurrentPromo);
    }

    [Fact]
    public void A_room_stands_under_an_offer_and_runs_after_the_last_popup()
    {
        using var game = new GameRun(OnAMonday(16));
        var room = game.StartRoom(8);
        game.Tap(Open<UIBuyMoreHeartPopup>(game).closeButton);
        var offer = game.WaitForPopup<UINormalPackPopup>();
        Assert.True(room.IsPaused);
        game.Buy(offer.bundlePack.buyButton);
        game.Run(1);
        Assert.True(room.IsPaused);
        game.Collect();
        Assert.False(room.IsPaused);

        var timeOut = Open<UITimeOutPopup>(game);
        GameRes.AddRes(RES_type.GOLD, -DataManager.Gold, "");
        game.Tap(timeOut.popups[0].buyCoinBtn);
        game.Tap(game.WaitForPopup<UIShopPopup>().closeBtn);
        game.Tap(game.WaitForPopup<UIBoosterPack>().closeBtn!);
        game.Run(1);
        Assert.True(room.IsPaused);

        game.Buy(((BasePack)timeOut.packHolder.Pages[0]).packs[0].buyButton);
        game.Collect();
        game.RunUntil(() => !room.IsPaused && !timeOut.isShowing, atMost: 5);
    }

    [Fact]
    public void A_carousel_is_judged_at_each_showing_and_drops_a_membership_that_is_bought()
    {
        using var game = new GameRun(new() { Level = 9 });
        var carousel = Open<UIBuyMoreHeartPopup>(game).packHolder;
        Assert.False(carousel.isActive);
        game.ClosePopups();

        DataManager.SetLevel(25);
        Open<UIBuyMoreHeartPopup>(game);
        game.Buy(Assert.IsType<UISubPack>(carousel.Pages[0]).packs[0].buyButton);
        Assert.Equal((2, 2, 2), (carousel.Pages.Count, carousel.scrollSnap.PageCount, carousel.paginationHolder.Children.Count));
    }

    [Fact]
    public void A_bonus_pack_comes_back_until_all_is_claimed()
    {
        using var game = new GameRun(new() { Coins = 0 });
        var popup = game.OpenOffer<UIBonusPack>(EPackName.BonusPack1Plus2);
        game.Tap(popup.freePacks[0].buyButton);
        game.Buy(popup.paidPack.buyButton);
        for (var free = 0; free < 2; free++)
        {
            game.Collect();
            game.Tap(game.WaitForPopup<UIBonusPack>().freePacks[free].buyButton);
        }

        game.Collect();
        Assert.Equal((null, 3, EPackStatus.Inactive),
            (game.Popup<UIBonusPack>(), Packs.Invoices.Count, Packs.GetPackStatus(EPackName.BonusPack1Plus2)));
    }

    [Fact]
    public void The_journey_counts_won_rooms_and_pays_by_the_tier_that_was_bought()
    {
        using var game = new GameRun(new() { Level = 9 });
        game.Buy(game.OpenOffer<UIJourneyOfferPopup>(EPackName.JourneyOffer).buyButton);
        Packs.SaveInvoceData(new(EPackName.OldPack, 0, 60));
        OfferMissionManager.Instance.OnLevelWin();
        game.StartRoom(8);
        game.PlaceAll();
        game.WaitForPopup<UIWinPopup>();

        ShowPopupController.Instance.ShowPack(EPackName.JourneyOffer, default, default, default);
        game.Run(1.5f);
        var before = DataManager.Gold;
        game.Tap(Scenes.FindAll<UIJMission>().First(row => row.Object.IsActiveInScene).claimButton);
        game.Collect();
        Assert.Equal(400, DataManager.Gold - before);
    }

    [Fact]
    public void The_pool_draws_one_offer_a_day_and_lets_it_rest()
    {
        using var game = new GameRun(new() { Level = 22 });
        var pool = OfferPoolManager.Instance;
        List<EPackName> drawn = [];
        OfferPoolManager.OnRandomOfferActivated += drawn.Add;
        for (var day = 0; day < 3; day++, Time.UtcNow += TimeSpan.FromHours(25))
        {
            pool.CheckOffersRotation(true);
            pool.CheckOffersRotation(true);
        }

        Assert.Equal((3, 3), (drawn.Count, drawn.Distinct().Count()));
    }

    [Fact]
    public void A_configured_package_keeps_its_popup_restarts_once_at_a_milestone_and_a_bad_one_is_skipped()
    {
        const string Packages = """
            { "listPackConfig": [
              { "packType": 31, "bundles": [{ "id": "booster_hand", "rewards": [{ "amount": -5 }] }] },
              { "packType": 23, "activeConditions": [{ "type": 0, "specificLevels": [5] }],
                "deactiveConditions": [{ "type": 1, "maxPurchase": 1 }], "bundles": [{ "id": "life_boost", "rewards": [{ "amount": 7 }] }] }] }
            """;
        using var game = new GameRun(OnAMonday(5) with { Config = new() { ["cf_iap_packinfo"] = Packages } });
        Assert.Equal(4, Packs.GetIAPPackageInfo(EPackName.BoosterHandPack).bundles[0].rewards[0].amount);

        game.Tap(Scenes.FindAll<UIMenuPackButton>().Single(button => button.Object.IsActiveInScene));
        var popup = game.WaitForPopup<UINormalPackPopup>();
        Assert.False(popup.holdTime!.IsActive);
        game.Buy(popup.bundlePack.buyButton);
        game.Restart();
        Assert.Equal((7, EPackStatus.OutOfStock), (DataManager.Gold, Packs.GetPackStatus(EPackName.LifeBoostPack)));
    }

    [Fact]
    public void The_check_refuses_each_fault_of_the_content()
    {
        using var game = new GameRun();
        var (promos, rule) = (ConfigManager.Instance.db_packConfig!.data, new ShopContentRule());
        Assert.Empty(rule.Check());

        (Action Spoil, string Fault)[] faults =
        [
            (() => promos[0].groupData[0].usdValue = 2, "unlike its dollar value"),
            (() => promos[1].groupData[0].sku = "life_boost", "sold twice"),
            (() => promos[2].groupData[0].gifts = [new(RES_type.MAGNET, 1)], "nothing spends"),
            (() => promos[3].lvActive = 5, "active from level 1"),
            (() => promos[4].name = "nonsense", "no language key"),
            (() => Package(EPackName.JourneyOffer).deactiveConditions.Clear(), "TimeExpire"),
            (() => Package(EPackName.EndlessTreasurePack).deactiveConditions[0].maxPurchase = 1, "LimitStock must be 9"),
            (() => Package(EPackName.WeekendPack).bundles[2].packTier = 7, "a tier has no bundle"),
            (() => Package(EPackName.StepByStepPack).bundles[1].rewards[0].amount++, "unlike rewards"),
        ];
        foreach (var (spoil, fault) in faults)
        {
            Assert.DoesNotContain(rule.Check(), problem => problem.Message.Contains(fault));
            spoil();
            Assert.Contains(rule.Check(), problem => problem.Message.Contains(fault));
        }

        static IAPPackageInfo Package(EPackName name) => Packs.GetIAPPackageInfo(name);
    }
}
