/*
 * Plays the shop's offers through their popups and compares the purse, the invoices and the pack
 * status with what was shown. A test makes a `GameRun` with a level, coins and a date, reaches a
 * popup through `OpenOffer`, `Open` or `WaitForPopup`, and completes a purchase with `Buy` and
 * then `Collect`, which takes the rewards on show. What follows a purchase, such as a room that
 * resumes or a popup that returns, is expected only after `Collect`. Time passes by moving
 * `Time.UtcNow` or by a restart with `after`.
 */
using Nookery.Services;
using static Nookery.Game.Tests.Shopping;

namespace Nookery.Game.Tests;

public class OfferTests
{
    /// <summary>
    /// Sets the clock to noon on a Monday, but only while it stands before that year. A start that
    /// is already later keeps its time, so a test can restart days ahead without being thrown back.
    /// </summary>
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
                // Taps the second step out of turn, before the first is taken. Once the first is
                // taken and collected, the search below has to find a button that costs money.
                game.Tap(chain.Steps[1].buyButton);
                game.Tap(chain.Steps[0].buyButton);
                game.Collect();
            }

            // Takes the first visible button named "buy", so a popup with several of them is
            // tested by its first one only.
            BuyWhatIsShown(game, popup.Object.GetAllInChildren<Button>(includeInactive: false).First(button => button.Name == "buy"));
            Assert.Equal(info.packType, Packs.Invoices[^1].packType);
            game.ClosePopups();
        }

        foreach (var pack in (PackType[])[PackType.StarterPack, PackType.SpecialPack, PackType.LovelyPack, PackType.RemoveAdsBundle])
        {
            BuyWhatIsShown(game, game.OpenPromo(pack).packs[0].buyButton);
            // The promo has to be gone after its purchase, or the next round would not start from
            // an empty place.
            Assert.Equal((1, null), (Packs.GetNumOfPurchase(pack), Packs.CurrentPromo));
        }
    }

    [Fact]
    public void A_promo_opens_at_a_start_and_goes_after_two_days()
    {
        using var game = new GameRun(OnAMonday(8));
        var button = Scenes.Find<UIMainMenuScreen>()!.promoButtons[0];
        // Some moments of the two days have passed by now, so 47 hours and some minutes are left,
        // which reads as one day and 23 hours.
        Assert.Equal((PackType.StarterPack, "01d:23h"), (Packs.CurrentPromo!.type, button.txtTime!.text));

        Time.UtcNow += TimeSpan.FromHours(48);
        game.Run(1);
        Assert.Equal((null, false), (Packs.CurrentPromo, button.Object.IsActive));
        // The restart shows that an expired promo is not opened anew at the next start.
        game.Restart();
        Assert.Null(Packs.CurrentPromo);
    }

    [Fact]
    public void A_room_stands_under_an_offer_and_runs_after_the_last_popup()
    {
        using var game = new GameRun(OnAMonday(16));
        var room = game.StartRoom(8);
        // Closing the popup for hearts is what brings the offer. The room must not run in the gap
        // between the two, nor later between the purchase and its rewards.
        game.Tap(Open<UIBuyMoreHeartPopup>(game).closeButton);
        var offer = game.WaitForPopup<UINormalPackPopup>();
        Assert.True(room.IsPaused);
        game.Buy(offer.bundlePack.buyButton);
        game.Run(1);
        Assert.True(room.IsPaused);
        game.Collect();
        Assert.False(room.IsPaused);

        var timeOut = Open<UITimeOutPopup>(game);
        // Empties the purse, so the button that costs coins leads to the shop instead. Closing the
        // shop brings an offer, and closing that leads back to the time-out popup, which still
        // holds the room.
        GameRes.AddRes(RES_type.GOLD, -DataManager.Gold, "");
        game.Tap(timeOut.popups[0].buyCoinBtn);
        game.Tap(game.WaitForPopup<UIShopPopup>().closeBtn);
        game.Tap(game.WaitForPopup<UIBoosterPack>().closeBtn!);
        game.Run(1);
        Assert.True(room.IsPaused);

        game.Buy(((BasePack)timeOut.packHolder.Pages[0]).packs[0].buyButton);
        game.Collect();
        // The pack bought from the carousel answers the time-out itself, so the popup closes and
        // the room runs without another tap.
        game.RunUntil(() => !room.IsPaused && !timeOut.isShowing, atMost: 5);
    }

    [Fact]
    public void Bought_time_does_not_start_the_room_under_the_rewards_of_a_late_order()
    {
        using var game = new GameRun(new() { Level = 12, Coins = 800 });
        var room = game.StartRoom(8);
        var timeOut = Open<UITimeOutPopup>(game);
        game.Tap(timeOut.popups[0].buyCoinBtn);
        // An order arrives while the bought time is about to start the room. Its rewards open on
        // top, so the room has to wait for `Collect`, even though the time-out is settled.
        Packs.ReceiveWhenOff("level_rescue");
        game.Run(3);
        Assert.True(room.IsPaused);
        game.Collect();
        Assert.False(room.IsPaused);
    }

    [Fact]
    public void A_carousel_is_judged_at_each_showing_and_drops_a_membership_that_is_bought()
    {
        using var game = new GameRun(new() { Level = 9 });
        // The holder is kept from this first showing and read again after the second, which works
        // because the popup is reused. At level 9 it has nothing to show; at level 25 it has.
        var carousel = Open<UIBuyMoreHeartPopup>(game).packHolder;
        Assert.False(carousel.isActive);
        game.ClosePopups();

        DataManager.SetLevel(25);
        Open<UIBuyMoreHeartPopup>(game);
        game.Buy(Assert.IsType<UISubPack>(carousel.Pages[0]).packs[0].buyButton);
        // Pages, scroll positions and dots are three separate lists, and they have to shrink
        // together when the membership page goes.
        Assert.Equal((2, 2, 2), (carousel.Pages.Count, carousel.scrollSnap.PageCount, carousel.paginationHolder.Children.Count));
    }

    [Fact]
    public void A_bonus_pack_comes_back_until_all_is_claimed()
    {
        using var game = new GameRun(new() { Coins = 0 });
        Packs.GetIAPPackageInfo(EPackName.BonusPack1Plus2).bundles[1].id = "";
        var popup = game.OpenOffer<UIBonusPack>(EPackName.BonusPack1Plus2);
        // This tap comes before the paid bundle is bought and must bring nothing. The three
        // invoices at the end are the paid bundle and the two free ones, so a fourth would betray
        // it.
        game.Tap(popup.freePacks[0].buyButton);
        game.Buy(popup.paidPack.buyButton);
        for (var free = 0; free < 2; free++)
        {
            // The popup returns only after the rewards are collected: paid, collect, first free,
            // collect, second free. The `Collect` after the loop is followed by no popup, as
            // nothing is left to claim.
            game.Collect();
            game.Tap(game.WaitForPopup<UIBonusPack>().freePacks[free].buyButton);
        }

        game.Collect();
        Assert.Equal((null, 3, EPackStatus.Inactive),
            (game.Popup<UIBonusPack>(), Packs.Invoices.Count, Packs.GetPackStatus(EPackName.BonusPack1Plus2)));
    }

    [Fact]
    public void A_bonus_pack_that_ends_while_its_first_reward_is_looked_at_gives_the_rest_by_itself()
    {
        using var game = new GameRun(new() { Coins = 0 });
        game.Buy(game.OpenOffer<UIBonusPack>(EPackName.BonusPack1Plus3).paidPack.buyButton);
        game.WaitForPopup<UIReceiveRewardPopup>();
        // Ends the offer while the rewards of the paid bundle are still on show and the free ones
        // are unclaimed.
        Time.UtcNow += TimeSpan.FromDays(1);

        game.Collect();
        game.Run(3);
        // The rest goes straight to the purse, without a second popup for rewards.
        Assert.Null(game.Popup<UIReceiveRewardPopup>());
        Assert.Equal((4500, 3, 7200), (DataManager.Gold, GameRes.getRes(RES_type.HINT), DataManager.HeartUnlimited));
        Assert.Equal(EPackStatus.Inactive, Packs.GetPackStatus(EPackName.BonusPack1Plus3));
    }

    [Theory]
    [InlineData(EPackName.JourneyOffer, false, 3400, 0)]
    [InlineData(EPackName.JourneyOffer, true, 3400, 0)]
    [InlineData(EPackName.BonusPack1Plus3, false, 4500, 3)]
    [InlineData(EPackName.BonusPack1Plus3, true, 4500, 3)]
    public void An_order_that_is_paid_after_its_offer_has_ended_brings_what_it_unlocks(EPackName pack, bool restarts, int coins, int hints)
    {
        using var game = new GameRun(new() { Level = 9, Coins = 0 });
        var popup = game.OpenOffer<UIPackPopup>(pack);
        // The missions are done before the ticket is bought, so the late order has to unlock and
        // pay them as well.
        OfferMissionManager.Instance.ModifyProgress(EOfferMissionType.WinLevel, 10);
        // Moves the clock to 20 s before the end of the offer, just enough to open the sheet of
        // the store. The 30 s added later pass the end while the sheet is still open.
        Time.UtcNow += popup.packageInfo.GetTimeExpire(Packs.GetPackageData(pack).activeTime) - ShopTime.Now - TimeSpan.FromSeconds(20);
        Store.Checkout = restarts ? Checkout.CompletesAfterRestart : Checkout.Sells;
        game.Tap(PaidButtonOf(popup));
        game.RunUntil(() => Store.Sheet is not null, atMost: 2);
        game.Run(0.4f);

        Time.UtcNow += TimeSpan.FromSeconds(30);
        game.Run(1);
        game.Tap(Store.Sheet!.Buy);
        game.Run(1);
        if (restarts)
            game.Restart(killed: true);

        game.Collect();
        Assert.Equal((coins, hints), (DataManager.Gold, GameRes.getRes(RES_type.HINT)));
        // Another start must leave the sums as they are, so nothing that was paid late is paid
        // again.
        game.Restart();
        Assert.Equal((coins, hints), (DataManager.Gold, GameRes.getRes(RES_type.HINT)));
    }

    [Theory]
    [InlineData(EPackName.JourneyOffer, 3400, 0)]
    [InlineData(EPackName.BonusPack1Plus3, 4500, 3)]
    public void What_a_purchase_has_unlocked_comes_by_itself_if_its_offer_ends_before_that_is_claimed(EPackName pack, int coins, int hints)
    {
        using var game = new GameRun(new() { Level = 9, Coins = 0, HasOffers = true });
        game.ClosePopups();
        game.Buy(PaidButtonOf(game.OpenOffer<UIPackPopup>(pack)));
        OfferMissionManager.Instance.ModifyProgress(EOfferMissionType.WinLevel, 10);
        game.Run(0.1f);
        // Eight days end the offer. The first round has to bring what was unlocked but never
        // claimed, and the second must find the same sums, not twice as much.
        for (var start = 0; start < 2; start++)
        {
            game.Restart(killed: true, after: TimeSpan.FromDays(8));
            game.ClosePopups();
            game.Run(3);
            Assert.Equal((coins, hints), (DataManager.Gold, GameRes.getRes(RES_type.HINT)));
        }
    }

    [Fact]
    public void The_journey_counts_won_rooms_and_pays_by_the_tier_that_was_bought()
    {
        using var game = new GameRun(new() { Level = 9 });
        game.Buy(game.OpenOffer<UIJourneyOfferPopup>(EPackName.JourneyOffer).buyButton);
        // Saves an invoice of another pack after the journey's own. The mission must still pay the
        // 400 of the journey's tier and not be misled by the newer invoice.
        Packs.SaveInvoceData(new(EPackName.OldPack, 0, 60));
        // Counts one win by a direct call; the room that is played below brings another through
        // the game itself.
        OfferMissionManager.Instance.OnLevelWin();
        game.StartRoom(8);
        game.PlaceAll();
        game.WaitForPopup<UIWinPopup>();

        ShowPopupController.Instance.ShowPack(EPackName.JourneyOffer, default, default, default);
        game.Run(1.5f);
        // Read just before the claim, so coins from the won room do not blur the 400.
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
        // The clock moves 25 hours a round, which is sure to reach another day. The second check
        // within a round must draw nothing, so three rounds give three offers, and none of them
        // twice.
        for (var day = 0; day < 3; day++, Time.UtcNow += TimeSpan.FromHours(25))
        {
            pool.CheckOffersRotation(true);
            pool.CheckOffersRotation(true);
        }

        Assert.Equal((3, 3), (drawn.Count, drawn.Distinct().Count()));
    }

    [Fact]
    public void Without_rules_for_offers_a_drawn_one_keeps_quiet_and_the_caller_goes_on()
    {
        using var game = new GameRun(new() { Level = 22 });
        OfferPoolManager.Instance.CheckOffersRotation(true);
        var goneOn = 0;
        foreach (var moment in Enum.GetValues<PlacementShowPack>())
            ShowPopupController.Instance.AutoShowPack(moment, () => goneOn++);

        // The callback is reached once for each of the four moments, although an offer is active
        // that could have held it up.
        Assert.Equal((true, 4), (OfferPoolManager.Instance.HasActiveRandomOffer, goneOn));
    }

    [Fact]
    public void A_configured_package_keeps_its_popup_restarts_once_at_a_milestone_and_a_bad_one_is_skipped()
    {
        // The first entry has a negative amount and is skipped, so its pack keeps the 4 it had.
        // The second matches level 5, allows one purchase and pays 7, and names no popup, so the
        // one the pack already had must serve.
        const string Packages = """
            { "listPackConfig": [
              { "packType": 31, "bundles": [{ "id": "booster_hand", "rewards": [{ "amount": -5 }] }] },
              { "packType": 23, "activeConditions": [{ "type": 0, "specificLevels": [5] }],
                "deactiveConditions": [{ "type": 1, "maxPurchase": 1 }], "poolInfo": { "inactiveDuration": 60 },
                "bundles": [{ "id": "life_boost", "rewards": [{ "amount": 7 }] }] }] }
            """;
        using var game = new GameRun(OnAMonday(5) with { Config = new() { ["cf_iap_packinfo"] = Packages } });
        Assert.Equal(4, Packs.GetIAPPackageInfo(EPackName.BoosterHandPack).bundles[0].rewards[0].amount);

        game.Tap(Scenes.FindAll<UIMenuPackButton>().Single(button => button.Object.IsActiveInScene));
        var popup = game.WaitForPopup<UINormalPackPopup>();
        Assert.False(popup.holdTime!.IsActive);
        game.Buy(popup.bundlePack.buyButton);
        game.Restart();
        // The level still matches after the restart, but the milestone was used up: the pack stays
        // out of stock and is not activated again.
        Assert.Equal((7, EPackStatus.OutOfStock), (DataManager.Gold, Packs.GetPackStatus(EPackName.LifeBoostPack)));
    }

    [Fact]
    public void An_offer_opens_by_itself_once_a_day_and_the_quiet_ones_never()
    {
        using var game = new GameRun(OnAMonday(18));
        game.ClosePopups();
        for (var closings = 0; closings < 2; closings++)
        {
            game.Tap(Open<UIBuyMoreHeartPopup>(game).closeButton);
            game.Run(1);
            // The first closing brings the offer, the second on the same day brings nothing.
            Assert.Equal(closings == 0 ? EPackName.LifeBoostPack : null, game.Popup<UIPackPopup>()?.packageInfo.packType);
            game.ClosePopups();
        }

        var wentOn = false;
        ShowPopupController.Instance.OnBackToMenu(() => wentOn = true);
        // The endless offer is active but quiet: it opens nothing, and the way back to the menu
        // goes on at once.
        Assert.Equal((true, EPackStatus.Active), (wentOn, Packs.GetPackStatus(EPackName.EndlessTreasurePack)));

        // 25 hours later it is another day, so the same closing brings an offer again.
        game.Restart(after: TimeSpan.FromHours(25));
        game.ClosePopups();
        game.Tap(Open<UIBuyMoreHeartPopup>(game).closeButton);
        game.WaitForPopup<UINormalPackPopup>(atMost: 1);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_win_flow_goes_on_after_the_card_against_ads_or_without_it(bool hasCard)
    {
        using var game = new GameRun(OnAMonday(16));
        game.ClosePopups();
        // No template lies at this path, so the card cannot be shown and the caller has to be
        // answered with false at once.
        if (!hasCard)
            Packs.GetPromoData(PackType.RemoveAds)!.templatePath = "ui/shop/promos/gone";

        List<bool> answers = [];
        ShowPopupController.Instance.ShowRemoveAdsPack(IAP_ShowPosition.win_popup, answers.Add);
        if (hasCard)
        {
            game.Run(0.6f);
            game.Buy(Packs.CurrentPromo!.packs[0].buyButton);
            game.Run(1);
            // The purchase is done, but its rewards are still on show. An answer now would let the
            // win flow continue beneath them.
            Assert.Empty(answers);
            game.Collect();
        }

        // Compares the whole list, so a second answer would fail as well as a wrong one.
        Assert.Equal([hasCard], answers);
    }

    [Fact]
    public void A_discount_opens_with_its_mission_whose_button_asks_for_hearts()
    {
        using var game = new GameRun(new() { Level = 9 });
        var popup = game.OpenOffer<UIStepByStep>(EPackName.StepByStepPack);
        game.Tap(popup.Tabs[1].button);
        Assert.Equal("$7.99", popup.priceText.text);

        // Without hearts no room can be started, so the button of the mission has to ask for
        // hearts first.
        DataManager.AddHeart(-DataManager.Heart);
        game.Tap(popup.Object.GetInChildren<UIStepMissionItem>()!.goToButton!);
        game.WaitForPopup<UIBuyMoreHeartPopup>(atMost: 1);
        game.ClosePopups();

        // Only the tier that is being worked on counts.
        OfferMissionManager.Instance.ModifyProgress(EOfferMissionType.WinLevel, 99);
        popup = game.OpenOffer<UIStepByStep>(EPackName.StepByStepPack);
        game.Tap(popup.Tabs[0].button);
        game.Buy(popup.buyButton);
        // `Assert.Single` returns the one invoice, so this checks both that nothing else was
        // charged and that the price was that of the first tab.
        Assert.Equal(6.99f, Assert.Single(Packs.Invoices).price);
    }

    [Fact]
    public void A_free_bundle_that_is_tapped_as_its_offer_ends_comes_once()
    {
        using var game = new GameRun(OnAMonday(16));
        game.ClosePopups();
        game.Buy(game.OpenOffer<UIBonusPack>(EPackName.BonusPack1Plus2).paidPack.buyButton);
        game.Collect();

        var popup = game.WaitForPopup<UIBonusPack>();
        var hints = GameRes.getRes(RES_type.HINT);
        Time.UtcNow += TimeSpan.FromDays(1);
        // Called directly, with no frame after the clock has moved, so the popup has not noticed
        // the end yet. The claim by hand and the delivery of unclaimed bundles now compete for the
        // same goods.
        popup.freePacks[0].OnBuy();
        game.Run(1);
        game.ClosePopups();
        game.Run(7);
        // Two hints are due in all; more would mean that both ways had paid.
        Assert.Equal(hints + 2, GameRes.getRes(RES_type.HINT));
    }

    [Theory]
    [InlineData(true, 600 + 400 + 600 + 800 + 1000)]
    [InlineData(false, 0)]
    public void A_weekly_journey_pays_its_buyer_when_it_turns_and_begins_with_nothing_done(bool isBought, int coins)
    {
        // The configured bundle pays 600 at the purchase, the first number of the expected sum.
        // The other four, 2800 together, have to arrive when the week turns.
        const string Packages = """
            { "listPackConfig": [{ "packType": 27, "offerType": 2, "bundles": [{ "id": "journey1", "rewards": [{ "amount": 600 }] }] }] }
            """;
        using var game = new GameRun(OnAMonday(40) with { HasOffers = false, Config = new() { ["cf_iap_packinfo"] = Packages } });
        var popup = game.OpenOffer<UIJourneyOfferPopup>(EPackName.JourneyOffer);
        if (isBought)
        {
            game.Buy(popup.buyButton);
            game.Collect();
        }

        // Finishes the missions but claims none. Without the ticket they are worth nothing, hence
        // the 0 coins of the second case.
        OfferMissionManager.Instance.ModifyProgress(EOfferMissionType.WinLevel, 99);
        game.Restart(after: TimeSpan.FromDays(7));
        Assert.Equal(coins, DataManager.Gold);

        popup = game.OpenOffer<UIJourneyOfferPopup>(EPackName.JourneyOffer);
        // The new week has to sell its ticket again and show its four rows from zero, whether or
        // not the last one was bought.
        Assert.Equal((false, 4), (popup.IsUnlocked(), popup.content.Children.Count));
        Assert.All(OfferMissionManager.Instance.GetPackData(EPackName.JourneyOffer)!.tiers[0].missions,
            mission => Assert.Equal(0, mission.currentProgress));
    }

    [Fact]
    public void No_ticket_is_sold_for_a_journey_that_has_ended_under_its_popup()
    {
        using var game = new GameRun();
        var popup = game.OpenOffer<UIJourneyOfferPopup>(EPackName.JourneyOffer);
        Time.UtcNow += TimeSpan.FromDays(7);
        game.Run(0.1f);
        game.Tap(popup.buyButton);
        game.Run(1);
        // No sheet means that the store was never asked, so nothing could be charged for an offer
        // without time left.
        Assert.Null(Store.Sheet);
    }

    [Fact]
    public void The_weekend_deal_returns_each_week_a_step_higher_or_lower()
    {
        using var game = new GameRun(OnAMonday(20));
        List<string> prices = [];
        // Four days from Monday lead to the first weekend, then a week each time. The price is
        // read before buying, so a purchase shows in the next round: 1.99 bought, 4.99 bought,
        // 9.99 left, back to 4.99.
        foreach (var (days, buys) in new[] { (4, true), (7, true), (7, false), (7, false) })
        {
            game.Restart(after: TimeSpan.FromDays(days));
            var card = game.WaitForPopup<UIWeekendDealPopup>(atMost: 1).bundlePack;
            prices.Add(card.priceText.text);
            if (buys)
                game.Buy(card.buyButton);
        }

        Assert.Equal(["$1.99", "$4.99", "$9.99", "$4.99"], prices);
    }

    /// <summary>
    /// Fits the two kinds of offer whose purchase unlocks more, and throws for a popup of another
    /// type.
    /// </summary>
    static Button PaidButtonOf(UIPackPopup popup) => (popup as UIBonusPack)?.paidPack.buyButton ?? ((UIJourneyOfferPopup)popup).buyButton;

    /// <summary>Buys, and holds the price on the button and the goods beside it against what was charged and paid.</summary>
    static void BuyWhatIsShown(GameRun game, Button button)
    {
        // Price and goods are read before the purchase, because the popup may close or change with
        // it.
        var (price, goods, before) = (button.Object.GetInChildren<Text>()!.text, GoodsBeside(button), Purse());
        game.Buy(button);
        game.Collect();

        // The invariant culture keeps the decimal point, so a price of 1.99 reads "$1.99" on a
        // machine with any language.
        Assert.Equal(price, FormattableString.Invariant($"${Packs.Invoices[^1].price}"));
        // `Except` compares kind and amount together, so kinds that did not change drop out. Coins
        // that go from 0 to 1400 remain as 1400, and goods that were paid but not shown fail the
        // test.
        Assert.Equal(goods, Purse().Except(before).ToDictionary(kind => kind.Key, kind => kind.Value - before[kind.Key]));
    }

    static Dictionary<RES_type, int> Purse() => Enum.GetValues<RES_type>().ToDictionary(type => type, type => GameRes.getRes(type));

    /// <summary>What the player reads on the card that the button belongs to: icons and, under them, "x3" or "2h".</summary>
    static Dictionary<RES_type, int> GoodsBeside(Button button)
    {
        var card = button.Object.Parent!;
        // Climbs from the button until an ancestor holds a visible amount, and that ancestor
        // counts as the card. Without any amount it runs out of parents and throws.
        while (Amounts().Count == 0)
            card = card.Parent!;
        // Throws if a card shows the same kind twice, since the kind is the key.
        return Amounts().ToDictionary(KindOf, amount => AmountIn(amount.text));

        List<Text> Amounts() => card.GetAllInChildren<Text>(includeInactive: false).FindAll(text => text.Name == "amount");

        // Coins have a picture for each size of their pile.
        static RES_type KindOf(Text amount)
        {
            // The kind is told by the picture beside the amount, as a player would. A picture that
            // belongs to no kind throws.
            var picture = amount.Object.Parent!.Find("icon")!.Get<Image>()!.sprite;
            return PAX.Instance!.coins.Contains(picture) ? RES_type.GOLD
                : Enum.GetValues<RES_type>().First(type => DataManager.Instance.GetInfoResource(type)?.icon == picture);
        }

        // "x3" gives 3 and "2h" gives 7200; any other last letter counts as minutes, so "30m"
        // gives 1800.
        static int AmountIn(string text) => text[0] == 'x' ? int.Parse(text[1..]) : int.Parse(text[..^1]) * (text[^1] == 'h' ? 3600 : 60);
    }
}
