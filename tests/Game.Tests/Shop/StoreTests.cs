/*
 * Plays purchases through a local store, from the tap on a button to the coins, invoices and ad
 * removal that follow. The store's behaviour is set first, through its checkout mode, its absence
 * or orders placed in its book, and anything that must hold at startup is set in BeforeStart.
 * Restarts and a moved clock then show what survives a closed game, a lapsed subscription or a
 * broken file. Two helpers at the end serve many cases: one orders a product without a card, the
 * other asks whether an ad reward is paid without a video.
 */
using Nookery.Services;
using static Nookery.Game.Tests.Shopping;

namespace Nookery.Game.Tests;

public class StoreTests
{
    [Theory]
    [InlineData(false, Checkout.Sells)]
    [InlineData(true, Checkout.Fails)]
    public void A_cancelled_or_failed_purchase_changes_nothing(bool agrees, Checkout checkout)
    {
        using var game = new GameRun(new() { Level = 9, Coins = 0 });
        Store.Checkout = checkout;
        var card = game.OpenPromo(PackType.StarterPack);
        game.Buy(card.packs[0].buyButton, agrees);
        // No coins, no invoice and no order left in the store, and the card stays open for another
        // try.
        Assert.Equal((0, 0, 0, true), (DataManager.Gold, Packs.Invoices.Count, Store.Book.orders.Count, card.isShowing));
        game.Tap(card.btnClose!);
    }

    [Fact]
    public void A_pending_order_is_not_sold_twice_and_does_not_answer_another_request()
    {
        // Three seconds leave room for a second tap and another request before the first order
        // completes.
        using var game = new GameRun(new() { Level = 9, Coins = 0 });
        (Store.Checkout, Store.PendingSeconds) = (Checkout.StaysPending, 3);
        var button = game.OpenPromo(PackType.StarterPack).packs[0].buyButton;
        game.Buy(button);
        game.Tap(button);
        game.Run(0.5f);
        // While the order is pending, a second tap on its button must not open the sheet again.
        Assert.Null(Store.Sheet);

        List<PurchaseCallback> answers = [];
        // A request for another product, made while the starter pack is still pending. Its answer
        // must come from its own order only.
        InappHelper.Instance.BuyPackage("coins800", "test", answers.Add);
        game.Run(4);
        // The four seconds outlast the pending three, so the starter pack is now invoiced and its
        // card gone. The coins request has had no answer, as its own sheet is still open.
        Assert.Equal((0, 1, null), (answers.Count, Packs.Invoices.Count, Packs.CurrentPromo));
        Assert.NotNull(Store.Sheet);
    }

    [Fact]
    public void An_order_that_completes_after_a_restart_is_paid_then_though_an_unknown_one_comes_first()
    {
        using var game = new GameRun(new() { Level = 9, Coins = 0 });
        // An order for a product the game does not know, placed first so that it would block the
        // starter pack if handling stopped at it.
        Store.Book.Add(new("nookery.unknown", PkgObject.Consumable, "$1", 0), OrderState.Paid, renews: false);
        Store.Checkout = Checkout.CompletesAfterRestart;
        game.Buy(game.OpenPromo(PackType.StarterPack).packs[0].buyButton);
        Assert.Empty(Packs.Invoices);

        game.Restart();
        game.Collect();
        game.Run(3);
        // The starter pack is paid and its order finished, while the unknown order stays in the
        // book.
        Assert.Equal((1400, "nookery.unknown"), (DataManager.Gold, Assert.Single(Store.Book.orders).sku));
    }

    /// <summary>
    /// The share is a percentage of the price: 70 percent of 5.99 is 4.1930. With a share of 40 the
    /// sale is still logged but no revenue is sent, and with purchase type 1 neither happens.
    /// </summary>
    [Theory]
    [InlineData(0, 70, true, "4.1930")]
    [InlineData(0, 40, true, null)]
    [InlineData(1, 70, false, null)]
    public void Only_an_order_for_real_money_is_reported_and_with_the_configured_share(int type, int share, bool isLogged, string? revenue)
    {
        using var game = new GameRun(new() { Prefs = { ["cf_per_post_iap"] = share } });
        // The payload is JSON text within JSON text: the receipt holds a string, whose "json"
        // entry is again a string to be parsed.
        var receipt = Json.Write(new Dictionary<string, string> { ["Payload"] = $$"""{ "json": "{ \"purchaseType\": {{type}} }" }""" });
        InappHelper.Instance.BuyPackage("removeads", "test", null);
        ((IStoreListener)InappHelper.Instance).OnOrder(new("order", "nookery.removeads", OrderState.Paid, receipt, 0));
        game.Run(0.5f);

        Assert.Equal(isLogged, SdkRun.Analytics.Events.All.Any(sent => sent.Name == "IAP_suc_nookery_removeads"));
        // SingleOrDefault throws if the purchase is reported twice. If it is not reported, the
        // default event has no parameters, which gives the expected null.
        Assert.Equal(revenue, SdkRun.Attribution.Events.All.SingleOrDefault(sent => sent.Name == "af_purchase").Parameters?["af_revenue"]);
    }

    [Fact]
    public void Without_a_store_the_prices_show_and_buying_says_so()
    {
        using var game = new GameRun(new() { BeforeStart = () => Store.IsAbsent = true });
        var shop = Open<UIShopPopup>(game);
        game.Tap(shop.removeAdsButton);
        // With no store to ask, the price shown and its decimal value come from the game's own
        // catalogue.
        Assert.Equal(("$5.99", 5.99m), (shop.priceText.text, InappHelper.Instance.getPriceDecimal("removeads")));

        game.Tap(Scenes.FindAll<Notice>().Single(notice => notice.Object.IsActiveInScene).Object.Find("panel/ok")!);
        // The hold taken for the purchase must be released once the notice is closed, or the room
        // would stay blocked.
        Assert.False(RoomHold.IsHeld);
    }

    [Fact]
    public void A_store_that_is_reached_later_brings_its_prices_to_open_cards_and_sells()
    {
        using var game = new GameRun(new() { Level = 9, Coins = 0, BeforeStart = () => Store.IsAbsent = true });
        // Opened while the store is still absent, so the texts must change on cards that are
        // already showing.
        var shop = Open<UIShopPopup>(game);
        (Store.IsAbsent, Store.LocalPrice) = (false, "9,49 €");
        // Long enough for the game to try the store again by itself; nothing here asks it to.
        game.Run(12);
        Assert.All([shop.priceText, .. shop.Cards.Select(card => card.packs[0].txtPrice)], price => Assert.Equal("9,49 €", price.text));
        game.Buy(shop.removeAdsButton);
        game.Collect();
        Assert.Equal(800, DataManager.Gold);
    }

    [Fact]
    public void What_the_downloaded_catalogue_lacks_is_not_offered()
    {
        // Only the 800 coins remain for sale. Every other button, card or page checked below
        // stands for a product that this catalogue lacks, so it must be hidden instead of failing
        // when tapped.
        const string Catalogue = """{ "default": { "consum": [{ "id": "coins800", "pkg": "nookery.coins800", "price": "$0.99" }] } }""";
        using var game = new GameRun(OnAFriday with { Level = 30, HasOffers = true, BeforeStart = () => Download(Catalogue) });
        game.ClosePopups();
        var home = Scenes.Find<UIMainMenuScreen>()!;
        Assert.DoesNotContain(Scenes.FindAll<UIMenuPackButton>(), button => button.Object.IsActiveInScene);
        Assert.DoesNotContain(Scenes.FindAll<PackBtn>(), button => button.Object.IsActiveInScene);
        Assert.False(home.chestBtn.Object.IsActive || home.removeAdsBtn.Object.IsActive);

        var shop = Open<UIShopPopup>(game);
        Assert.Equal("$0.99", Assert.Single(shop.Cards).packs[0].txtPrice.text);
        Assert.False(shop.removeadsPack.IsActive);
        game.ClosePopups();
        Assert.DoesNotContain(Open<UIMembershipPromoPopup>(game).membershipPacks, card => card.Object.IsActive);
        game.ClosePopups();
        Assert.Empty(Open<UIBuyMoreHeartPopup>(game).packHolder.Pages);
    }

    [Fact]
    public void The_sheet_lies_over_the_strip_and_the_removal_of_ads_takes_the_strip_away()
    {
        using var game = new GameRun(new() { Config = { ["ads_region_android"] = AdViewer.Everything } });
        game.RunUntil(ShowsStrip);
        // The strip is showing at this moment, so the tap on the sheet also proves that the strip
        // does not cover it.
        game.Buy(game.OpenPromo(PackType.RemoveAds).packs[0].buyButton);
        game.Collect();
        // The room reserved for the strip must go as well, not just the strip.
        Assert.False(ShowsStrip() || AdsHelper.Instance.NeedsBannerRoom);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Ads_come_back_when_a_subscription_ends_in_a_run_that_began_without_them(bool isStoreLost)
    {
        using var game = new GameRun(new() { Config = { ["ads_region_android"] = AdViewer.Everything } });
        game.Buy(game.OpenPromo(PackType.SubPack).packs[0].buyButton);
        // After this restart the run begins with ads already off, so bringing them back cannot
        // rely on anything shown earlier in the run.
        game.Restart();
        game.Run(3);
        Assert.False(ShowsStrip());

        // The end of the subscription must be noticed whether or not the store can be reached.
        Store.IsAbsent = isStoreLost;
        Time.UtcNow += TimeSpan.FromDays(7);
        game.RunUntil(ShowsStrip, atMost: 3);
        Assert.True(Scenes.Find<UIMainMenuScreen>()!.removeAdsBtn.Object.IsActive);
        game.WaitForGift();
    }

    [Theory]
    [InlineData("removeads", true)]
    [InlineData("removeads_bundle", true)]
    [InlineData("quiet_week", false)]
    public void A_removal_of_ads_pays_rewards_without_a_video_for_as_long_as_it_lasts(string product, bool lasts)
    {
        using var game = new GameRun();
        Order(game, product);
        Assert.True(IsPaidAtOnce());

        // Seven days end the weekly product, while both permanent ones must outlast them.
        Time.UtcNow += TimeSpan.FromDays(7);
        game.Run(6);
        game.WaitForGift();
        Assert.Equal(lasts, IsPaidAtOnce());
    }

    /// <summary>What an earlier version stored, which left the videos, and what is there when the entry has been lost.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(0)]
    public void Whoever_has_bought_ads_off_is_rid_of_them_whatever_is_stored(int stored)
    {
        using var game = new GameRun();
        Order(game, "removeads");

        // Overwrites the entry after the purchase, so that after the restart the right cannot rest
        // on this value alone.
        Prefs.SetInt("key_mem_rm_ads", stored);
        game.Restart();
        Assert.True(IsPaidAtOnce());
    }

    [Fact]
    public void What_the_store_says_is_owned_comes_back_without_its_coins()
    {
        // The order is marked as owned before the game starts, as on a new installation. Buying
        // the product pays 800 coins, but restoring it must pay none, or reinstalling would yield
        // coins again.
        using var game = new GameRun(new()
        {
            Coins = 0,
            BeforeStart = () => Store.Book.Add(new("nookery.removeads", PkgObject.NonConsumable, "$5.99", 0), OrderState.Owned, false),
        });
        Assert.Equal((true, true, 0), (AdsHelper.isRemoveAds(), Packs.IsMaxPurchase(PackType.RemoveAds), DataManager.Gold));
        // The bundle contains what the player already owns, so it goes off offer too.
        Assert.False(Packs.IsOnOffer(PackType.RemoveAdsBundle) || Scenes.Find<UIMainMenuScreen>()!.removeAdsBtn.Object.IsActive);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_membership_pays_each_day_and_ends_at_its_hour_unless_it_renews(bool renews)
    {
        using var game = new GameRun(new() { Level = 9 });
        Store.Renews = renews;
        game.Buy(Open<UIMembershipPromoPopup>(game).membershipPacks[0].buyButton);
        for (var day = 1; day <= 6; day++)
        {
            // The purchase falls on day 0, so six restarts, a day apart, reach claim 6 with ads
            // still off.
            game.Restart(after: TimeSpan.FromDays(1));
            Assert.Equal((day, true), (GameManager.daySubClaim, AdsHelper.isRemoveAds()));
        }

        // The seventh day runs out while the game is open, not across a restart.
        Time.UtcNow += TimeSpan.FromDays(1);
        // Listens for a gap during renewal: if the membership renews, ads must not return even for
        // a moment. Without renewal the condition is met in any case.
        AdsHelper.StripSwitched += () => Assert.True(AdsHelper.isRemoveAds() || !renews);
        game.Run(6);
        Assert.Equal((renews, renews), (GameManager.Instance.HasAnySubActivated(), AdsHelper.isRemoveAds()));

        // The stored state must give the same answer as the running game did.
        game.Restart();
        Assert.Equal((renews, renews), (GameManager.Instance.HasAnySubActivated(), AdsHelper.isRemoveAds()));
    }

    [Fact]
    public void A_kill_after_the_day_has_begun_neither_loses_nor_doubles_a_members_gift()
    {
        using var game = new GameRun(new() { Level = 9 });
        game.Buy(Open<UIMembershipPromoPopup>(game).membershipPacks[0].buyButton);
        game.Restart();
        Assert.Equal(0, GameManager.daySubClaim);
        Time.UtcNow += TimeSpan.FromDays(1);
        // Begins the new day by hand, so that the kills strike after the day is marked but before
        // its gift is safely paid.
        Assert.True(GameManager.CheckLoginObject("start_up"));
        // Taken after the day has begun, so the only difference left is the gift itself.
        var coins = DataManager.Gold;

        for (var kill = 0; kill < 3; kill++)
            game.Restart(killed: true);

        // One gift is 200 coins. A lost one would leave the balance unchanged, and one paid again
        // after each kill would raise it further.
        Assert.Equal((1, coins + 200), (GameManager.daySubClaim, DataManager.Gold));
    }

    /// <summary>
    /// Text that is not JSON, or an entry without package and price, falls back to the built-in
    /// $5.99. The third is usable although its "vip" is a string, and its price is shown exactly as
    /// written.
    /// </summary>
    [Theory]
    [InlineData("{ not a catalogue", "$5.99")]
    [InlineData("""{ "default": { "consum": [{ "id": "removeads" }] } }""", "$5.99")]
    [InlineData("""{ "default": { "non_consum": [{ "id": "removeads", "pkg": "x", "price": "4,99 €", "vip": "3" }] } }""", "4,99 €")]
    public void A_downloaded_catalogue_serves_unless_it_is_broken(string text, string price)
    {
        using var game = new GameRun(new() { BeforeStart = () => Download(text) });
        Assert.Equal(price, InappHelper.Instance.getPrice("removeads"));
    }

    [Fact]
    public void A_member_by_a_price_tier_plays_a_room_that_others_must_buy()
    {
        const string Catalogue = """
            { "default": { "sub": [{ "id": "club_week_2", "pkg": "cheap", "price": "$0.99", "period": 7 }] } }
            """;
        // Price tier 2 makes the membership card sell club_week_2, the only product in this
        // catalogue, and that must count as a full membership.
        using var game = new GameRun(new() { Level = 9, Config = { ["cf_tier_iap"] = 2 }, BeforeStart = () => Download(Catalogue) });
        var room = DataManager.Instance.dataLevel.infoLevels.First(level => level.IsVIP);
        var card = Open<UIMembershipPromoPopup>(game).membershipPacks[0];
        Assert.Equal("$0.99", card.priceText.text);
        game.Buy(card.buyButton);
        game.Collect();
        Assert.True(card.isActivated);
        game.ClosePopups();

        UIManager.Instance.ShowPopup<UIVipPromoPopup>().SetUp(room, isPlay: false, IAP_ShowPosition.home_popup);
        game.Run(2);
        game.Tap(game.Popup<UIVipPromoPopup>()!.btnPlay);
        Assert.True(game.WaitForRoom().IsVIP);
    }

    [Fact]
    public void A_consumable_with_a_period_announces_each_of_its_days_once()
    {
        List<int> days = [];
        using var game = new GameRun(new()
        {
            BeforeStart = () =>
            {
                Download("""{ "default": { "consum": [{ "id": "pass", "pkg": "pass", "price": "$1", "period": 3 }] } }""");
                InappHelper.FakeSubDailyCallback += (_, day) => days.Add(day);
            },
        });
        Order(game, "pass");
        // By the first restart day 1 is announced. Two days later it is day 3, the next restart on
        // the same day adds nothing, and the last falls on day 4, beyond the period. Day 2 is left
        // out because the game was not run on it.
        foreach (var gap in (int[])[0, 2, 0, 1])
            game.Restart(after: TimeSpan.FromDays(gap));

        Assert.Equal([1, 3], days);
    }

    [Theory]
    [InlineData(IAPManager.FileName)]
    [InlineData(IAPManager.InvoiceFile)]
    [InlineData("data_package_9.pa")]
    public void A_broken_file_is_kept_aside_and_the_shop_sells_on(string name)
    {
        using var game = new GameRun(new() { Level = 9 });
        var path = SaveLoadUtil.GetWritablePath(name);
        // Torn between two runs, since a file changed during a run could simply be overwritten by
        // the next save.
        game.Restart(between: () => File.WriteAllText(path, "{ torn"));
        // The damaged text must survive under a name that begins with the old one, whatever has
        // been added to it.
        Assert.Contains(Directory.GetFiles(game.Folder, name + "?*"), file => File.ReadAllText(file) == "{ torn");
        game.Buy(game.OpenPromo(PackType.StarterPack).packs[0].buyButton);
        Assert.Single(Packs.Invoices);
    }

    [Fact]
    public void A_holiday_that_cannot_be_paid_leads_to_a_shop_that_sells()
    {
        using var game = Gifts.Start(new() { Level = 30 });
        Prefs.SetInt("currentPlayFreeNoelEvent", 2);
        // The player cannot pay for the game, so this button leads to the shop instead.
        game.Tap(game.OpenHoliday(HolidayEventType.NOEL).playCoinBtn);
        game.Buy(game.WaitForPopup<UIShopPopup>().Cards[6].packs[0].buyButton);
        game.Collect();
        Assert.Equal(2400, DataManager.Gold);
    }

    /// <summary>Buys a product that needs no card.</summary>
    static void Order(GameRun game, string product)
    {
        // Asks for the product directly, without a card. The sheet must appear within the next
        // second, or the tap below fails on null.
        InappHelper.Instance.BuyPackage(product, "test", null);
        game.Run(1);
        game.Tap(Store.Sheet!.Buy);
        game.Run(1);
    }

    static bool IsPaidAtOnce()
    {
        var isPaid = false;
        // No time passes between the call and the return, so the result is true only if the reward
        // is paid within the call itself. A video would leave it false.
        GameManager.Instance.ShowAdsGift("win_popup", 1, () => isPaid = true);
        return isPaid;
    }

    /// <summary>
    /// Finds the strip by the name of its canvas among the active ones, so renaming that canvas
    /// would break these checks.
    /// </summary>
    static bool ShowsStrip() => Scenes.FindAll<Canvas>(includeInactive: false).Exists(canvas => canvas.Name.Contains("Strip"));

    /// <summary>
    /// Puts the catalogue where an earlier download would have left it. Call it from BeforeStart,
    /// so that the file is there when the game reads its products.
    /// </summary>
    static void Download(string catalogue) =>
        DataFolder.Replace(DataFolder.PathOf(InappHelper.CatalogueFile), System.Text.Encoding.UTF8.GetBytes(catalogue));
}
