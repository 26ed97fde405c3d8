/*
 * Gives the shop's tests a customer's hands: shortcuts to the store and the package manager, and
 * steps that open an offer or buy from it. The steps let the game run after each action, because
 * sheets and popups need time to appear and take input. A card or popup must be open before its
 * button is passed to the buying step.
 */
using Nookery.Services;

namespace Nookery.Game.Tests;

/// <summary>What the shop's tests do as a customer.</summary>
static class Shopping
{
    public static LocalStore Store => (LocalStore)InappHelper.Store!;

    public static IAPManager Packs => IAPManager.Instance;

    /// <summary>When the weekend deal is on sale too.</summary>
    public static GameSetup OnAFriday => new() { Level = 9, BeforeStart = () => Time.UtcNow = new(2027, 1, 8, 12, 0, 0, DateTimeKind.Utc) };

    /// <summary>Taps a button that sells something, and answers the store's sheet.</summary>
    public static void Buy(this GameRun game, Button button, bool agrees = true)
    {
        game.Tap(button);
        game.RunUntil(() => Store.Sheet is not null, atMost: 2);
        game.Run(0.4f);
        game.Tap(agrees ? Store.Sheet!.Buy : Store.Sheet!.Cancel);
        game.Run(0.4f);
    }

    public static T OpenOffer<T>(this GameRun game, EPackName pack) where T : UIPackPopup
    {
        ShowPopupController.TestShowPopup(pack);
        return game.WaitForPopup<T>();
    }

    public static BasePack OpenPromo(this GameRun game, PackType pack)
    {
        // Fails at once if the card is refused, before its absence could cause a puzzling null
        // later.
        Assert.True(Packs.TryShowPromo(pack, IAP_ShowPosition.home_popup, IAP_ShowAction.click_button));
        game.Run(0.6f);
        return Packs.CurrentPromo!;
    }

    public static T Open<T>(GameRun game) where T : PopupUI
    {
        var popup = UIManager.Instance.ShowPopup<T>();
        (popup as UIShopPopup)?.SetUp(IAP_ShowPosition.home_shop);
        game.Run(1.3f);
        return popup;
    }
}
