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
        Assert.Equal((0, 0, 0, true), (DataManager.Gold, Packs.Invoices.Count, Store.Book.orders.Count, card.isShowing));
        game.Tap(card.btnClose!);
    }

    [Fact]
    public void A_pending_order_is_not_sold_twice_and_does_not_answer_another_request()
    {
        using var game = new GameRun(new() { Level = 9, Coins = 0 });
        (Store.Checkout, Store.PendingSeconds) = (Checkout.StaysPending, 3);
        var button = game.OpenPromo(PackType.StarterPack).packs[0].buyButton;
        game.Buy(button);
        game.Tap(button);
        game.Run(0.5f);
        Assert.Null(Store.Sheet);

        List<PurchaseCallback> answers = [];
        InappHelper.Instance.BuyPackage("coins800", "test", answers.Add);
        game.Run(4);
        Assert.Equal((0, 1, null), (answers.Count, Packs.Invoices.Count, Packs.CurrentPromo));
        Assert.NotNull(Store.Sheet);
    }

    [Fact]
    public void An_order_that_completes_after_a_restart_is_paid_then_though_an_unknown_one_comes_first()
    {
        using var game = new GameRun(new() { Level = 9, Coins = 0 });
        Store.Book.Add(new("nookery.unknown", PkgObject.Consumable, "$1", 0), OrderState.Paid, renews: false);
        Store.Checkout = Checkout.CompletesAfterRestart;
        game.Buy(game.OpenPromo(PackType.StarterPack).packs[0].buyButton);
        Assert.Empty(Packs.Invoices);

        game.Restart();
        game.Collect();
        game.Run(3);
        Assert.Equal((1400, "nookery.unknown"), (DataManager.Gold, Assert.Single(Store.Book.orders).sku));
    }

    [Fact]
    public void Without_a_store_the_prices_show_and_buying_says_so()
    {
        using var game = new GameRun(new() { BeforeStart = () => Store.IsAbsent = true });
        var shop = Open<UIShopPopup>(game);
        game.Tap(shop.removeAdsButton);
        Assert.Equal(("$5.99", 5.99m), (shop.priceText.text, InappHelper.Instance.getPriceDecimal("removeads")));
        Assert.Contains(Scenes.FindAll<Notice>(), notice => notice.Object.IsActiveInScene);
        Assert.False(RoomHold.IsHeld);
    }

    [Fact]
    public void What_the_store_says_is_owned_comes_back_without_its_coins()
    {
        using var game = new GameRun(new()
        {
            Coins = 0,
            BeforeStart = () => Store.Book.Add(new("nookery.removeads", PkgObject.NonConsumable, "$5.99", 0), OrderState.Owned, false),
        });
        Assert.Equal((true, true, 0), (AdsHelper.isRemoveAds(), Packs.IsMaxPurchase(PackType.RemoveAds), DataManager.Gold));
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
            game.Restart(after: TimeSpan.FromDays(1));
            Assert.Equal((day, true), (GameManager.daySubClaim, AdsHelper.isRemoveAds()));
        }

        Time.UtcNow += TimeSpan.FromDays(1);
        game.Run(0.1f);
        Assert.False(GameManager.Instance.HasAnySubActivated() || AdsHelper.isRemoveAds());

        game.Restart();
        Assert.Equal((renews, renews), (GameManager.Instance.HasAnySubActivated(), AdsHelper.isRemoveAds()));
    }

    [Theory]
    [InlineData("{ not a catalogue", "$5.99")]
    [InlineData("""{ "default": { "consum": [{ "id": "removeads" }] } }""", "$5.99")]
    [InlineData("""{ "default": { "non_consum": [{ "id": "removeads", "pkg": "x", "price": "4,99 €", "vip": "3" }] } }""", "4,99 €")]
    public void A_downloaded_catalogue_serves_unless_it_is_broken(string text, string price)
    {
        using var game = new GameRun(new()
        {
            BeforeStart = () => DataFolder.Replace(DataFolder.PathOf(InappHelper.CatalogueFile), System.Text.Encoding.UTF8.GetBytes(text)),
        });
        Assert.Equal(price, InappHelper.Instance.getPrice("removeads"));
    }
}
