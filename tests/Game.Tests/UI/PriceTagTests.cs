/*
 * Checks that the face behind a price turns grey while the player is one coin short and clears
 * when the coins suffice. Each entry of prices brings a running game to one place that sells
 * something and returns its price label; the single theory then treats them alike.
 */
namespace Nookery.Game.Tests;

public sealed class PriceTagTests
{
    static readonly Dictionary<string, Func<GameRun, Text>> prices = new()
    {
        ["hearts"] = game => game.Open<UIBuyMoreHeartPopup>().priceText,
        ["time"] = game =>
        {
            game.StartRoom(DataManager.Instance.LastLevel());
            return game.RunOutOfTime().popups[0].txtPrice;
        },
        ["booster"] = game =>
        {
            game.OpenStart().OfferBooster(RES_type.STARX2);
            return game.WaitForPopup<UIBuyBoosterPopup>().priceTxt;
        },
        ["room shop"] = game => game.Open<UIVipRoomShop>().Object.GetInChildren<UIPreviewMapVip>()!.priceTxt,
        ["promo"] = game =>
        {
            var promo = game.Open<UIVipPromoPopup>();
            promo.SetUp(DataManager.Instance.GetInfoLevelById(Street.VipId)!, isPlay: false, IAP_ShowPosition.vip_promo_popup);
            return promo.priceText;
        },
    };

    /// <summary>
    /// The cases come from the dictionary's keys, so a new entry there is tested without further
    /// changes.
    /// </summary>
    public static TheoryData<string> Places => [.. prices.Keys];

    [Theory, MemberData(nameof(Places))]
    public void A_price_is_pale_for_as_long_as_it_cannot_be_paid(string place)
    {
        using var game = Road.Start(level: 5, vipAt: 3);
        var label = prices[place](game);
        var face = label.Object.Parent!.Get<Image>()!;

        // The label must hold a bare whole number. From an empty purse, a price of 100 is tried
        // with 99 coins and then with 100.
        DataManager.AddCoin(int.Parse(label.text) - 1, "");
        game.Run(0.1f);
        Assert.True(face.material.grey > 0.5f);

        DataManager.AddCoin(1, "");
        game.Run(0.1f);
        Assert.Equal(0, face.material.grey);
    }
}
