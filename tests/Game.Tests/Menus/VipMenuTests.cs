/*
 * Covers the ways to buy and enter a VIP room, which are the card on the VIP tab, the promo popup
 * and the room shop, and the rating of a room. Except for one test that uses the game's own
 * catalogue, the games come from Street.Start, which puts a single VIP room at a chosen place and
 * price. A purchase is judged by ownership and gold together, and by whether the other places that
 * show the room have followed.
 */
namespace Nookery.Game.Tests;

public class VipMenuTests
{
    const int VipTab = 1;

    static bool IsOwned => DataManager.Instance.CheckIsBuy(Street.VipId);

    /// <summary>
    /// The room stands at place 4, so level 3 is the last at which its card is covered.
    /// </summary>
    [Theory]
    [InlineData(3, false)]
    [InlineData(4, true)]
    public void A_card_unlocks_at_its_level(int level, bool isForSale)
    {
        using var game = Street.Start(levels: 6, level, vipAt: 4);

        var card = OpenCard(game);

        Assert.Equal((isForSale, !isForSale, false), (card.btnPrice.Object.IsActive, card.cover.IsActive, card.btnPlay.Object.IsActive));
    }

    [Fact]
    public void A_card_charges_once_and_the_purchase_survives_a_crash()
    {
        // Coins for two purchases, so a second charge would succeed and show as 0 gold.
        using var game = Street.Start(levels: 6, level: 5, vipAt: 3, coins: 2 * Street.VipPrice);
        var card = OpenCard(game);

        game.Tap(card.btnPrice);
        // Called directly, because the price button may no longer take a tap after the first
        // purchase.
        card.OnBuy();
        var promo = game.WaitForPopup<UIVipPromoPopup>();
        Assert.True(promo.btnPlay.Object.IsActive && card.btnPlay.Object.IsActive && !card.btnPrice.Object.IsActive);

        game.Restart(killed: true);
        Assert.Equal((true, Street.VipPrice), (IsOwned, DataManager.Gold));
    }

    [Fact]
    public void Leaving_the_tab_during_the_coin_flight_leaves_it_usable_and_the_column_up_to_date()
    {
        using var game = Street.Start(levels: 6, level: 5, vipAt: 3, coins: Street.VipPrice);
        var card = OpenCard(game);

        game.Tap(card.btnPrice);
        // No time is run after the tap, so the tab is left while the coins are still flying.
        game.OpenTab(2);
        Assert.False(Street.DrawnCards.Single(each => each.idx == 3).vipRoom!.notOwned.IsActive);
        game.OpenTab(VipTab);
        // The card was fetched before the tab was left, so the same object has to work again.
        game.Tap(card.btnPlay);

        Assert.True(game.WaitForRoom().IsVIP);
    }

    [Theory]
    [InlineData(false, IAP_ShowPosition.vip_room_shop)]
    [InlineData(true, IAP_ShowPosition.vip_promo_popup)]
    public void A_coin_too_few_leads_to_the_shop(bool isInPromo, IAP_ShowPosition place)
    {
        // One coin below the price is the closest case that must still be refused.
        using var game = Street.Start(levels: 6, level: 3, vipAt: 3, coins: Street.VipPrice - 1);

        game.Tap(isInPromo ? game.Press<UIVipPromoPopup>(Street.Home.playBtn).btnBuy : OpenCard(game).btnPrice);

        // The shop's location tells which of the two routes has opened it.
        Assert.Equal(place, game.WaitForPopup<UIShopPopup>().location);
        Assert.Equal((false, Street.VipPrice - 1), (IsOwned, DataManager.Gold));
    }

    [Fact]
    public void The_promo_sells_the_room_once_and_enters_it()
    {
        using var game = Street.Start(levels: 6, level: 3, vipAt: 3, coins: 2 * Street.VipPrice);

        game.Tap(Street.Home.playBtn);
        var promo = game.WaitForPopup<UIVipPromoPopup>();
        Assert.Equal("action", promo.promoSkeleton.Current()!.Name);
        game.Tap(promo.btnBuy);
        // Invoking the handler gets past whatever would stop a second tap on the screen, and the
        // gold below shows that only one price was taken.
        promo.btnBuy.onClick.Invoke();

        Assert.True(game.WaitForRoom().IsVIP);
        // The room's maximum has to match the record for this VIP id, which shows that its own
        // content was loaded.
        Assert.Equal(game.Level.maxProcess, Content.Require<VipLevelInfoSO>(VipRooms.ArtKey(Street.VipId)).maxProcess);
        Assert.Equal((true, Street.VipPrice), (IsOwned, DataManager.Gold));
    }

    [Fact]
    public void The_room_shop_comes_back_after_the_promo_of_a_bought_room()
    {
        using var game = Street.Start(levels: 12, level: 10, vipAt: 9, coins: Street.VipPrice);

        game.Tap(Street.Home.btnVip!);
        game.Tap(game.WaitForPopup<UIVipRoomShop>().Object.GetInChildren<UIPreviewMapVip>()!.btnPrice);
        game.Tap(game.WaitForPopup<UIVipPromoPopup>().btnClose);

        Assert.True(game.WaitForPopup<UIVipRoomShop>().Object.GetInChildren<UIPreviewMapVip>()!.btnPlay.Object.IsActive);
        // The column on the home screen must also show the purchase, although it was made in the
        // shop.
        Assert.False(Street.DrawnCards.Single(card => card.idx == 9).vipRoom!.notOwned.IsActive);
    }

    [Fact]
    public void A_room_that_is_entered_right_after_another_was_bought_is_covered_by_no_promo()
    {
        using var game = new GameRun(new() { Level = 60, Coins = 9000 });
        // Owning the room with the lowest order lets the first card be played while the second is
        // being bought.
        DataManager.Instance.AddBuyLevel(DataManager.Instance.vipLevelConfigs.VipMapsConfig.MinBy(room => room.order)!.id);
        var shop = game.Open<UIVipRoomShop>();
        var cards = shop.Object.GetAllInChildren<UIPreviewMapVip>();
        shop.coinFlight.scrollRect.content.position += new Vector2(0, 715);

        game.Tap(cards[1].btnPrice);
        // Short enough that the promo of the room just bought has not opened yet when the other
        // room is entered.
        game.Run(0.4f);
        game.Tap(cards[0].btnPlay);
        game.WaitForRoom();

        Assert.Null(game.Popup<UIVipPromoPopup>());
    }

    [Fact]
    public void A_rating_is_stored_with_the_room()
    {
        using var game = Street.Start(levels: 6, level: 5, vipAt: 3);
        DataManager.Instance.AddBuyLevel(Street.VipId);
        UIManager.Instance.ShowPopup<UIRateMapVipPopup>().SetIdMapVip(Street.VipId);
        var popup = game.WaitForPopup<UIRateMapVipPopup>();

        game.Tap(popup.btnStars[4]);
        // The index starts at 0, so this is a rating of 3, and lowering it from 5 has to put out
        // the last two stars.
        game.Tap(popup.btnStars[2]);
        game.Tap(popup.btnRate);

        Assert.Equal([true, true, true, false, false], popup.images.Select(star => star.IsActive));
        Assert.Equal(3, DataManager.Instance.GetRateStarMapVip(Street.VipId));
    }

    /// <summary>
    /// Street's catalogue holds one VIP room, so the first card found is the right one.
    /// </summary>
    static UIVipLevelInfo OpenCard(GameRun game)
    {
        game.OpenTab(VipTab);
        return Street.Home.Object.GetInChildren<UIVipLevelInfo>()!;
    }
}
