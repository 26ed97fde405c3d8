/*
 * Sells a refill of hearts for coins or gives a single one for an ad, while OnFrame keeps the
 * heart count and the countdown current. The three button handlers share canClick: BuyWithAd
 * clears it, and until it is set again neither buying nor closing responds. Show sets it on each
 * opening.
 */
namespace Nookery.Game;

/// <summary>Refills the hearts for coins, or gives one for an ad, and counts down to the next free one.</summary>
public class UIBuyMoreHeartPopup : PurchasePopup
{
    const int Refill = 5;
    /// <summary>
    /// The longest that the buttons stay dead after an ad is requested, even if no callback comes.
    /// </summary>
    const float SecondsForAnAd = 4;
    const string Where = "buy_heart";

    public Button closeButton;
    public Button buyWithGoldButton;
    public Button buyWithAdButton;
    public Text priceText;
    public Text heartCountText;
    public Text timeText;

    // False while an ad has been asked for.
    bool canClick;

    protected override IAP_ShowPosition Position => IAP_ShowPosition.buy_heart_popup;

    static int Price => ConfigManager.Instance.HeartPrice;

    protected override void OnFrame()
    {
        heartCountText.SetNumber(DataManager.Heart);
        timeText.text = HeartManager.Instance.GetTimeRemainingText();
    }

    public override void Initialize(UIManager manager)
    {
        base.Initialize(manager);
        Bind(closeButton, ClickClose);
        Bind(buyWithGoldButton, BuyWithGold);
        Bind(buyWithAdButton, BuyWithAd);
    }

    public override void Show(Action? onClose)
    {
        base.Show(onClose);
        canClick = true;
        PriceTag.Write(priceText, Price);
        // Written here as well as in OnFrame, so that the popup doesn't open with an old number.
        heartCountText.SetNumber(DataManager.Heart);

        var isFreeToo = ConfigManager.Instance.IsEnableAdReward(Where) && DataManager.isHeartRewardAdsPerDay();
        OfferButtons.Arrange(buyWithGoldButton, buyWithAdButton, isFreeToo);
    }

    public void BuyWithGold()
    {
        if (!canClick)
            return;

        TapSound.Play();
        if (DataManager.Heart >= HeartManager.MAX_HEART)
        {
            // The last heart has come while the popup was open.
            Hide();
            return;
        }

        // Checked after the heart limit, so a player whose hearts are full is not sent to the
        // shop.
        if (DataManager.Gold < Price)
        {
            MenuRoutes.OpenShop(Position);
            return;
        }

        DataManager.AddCoin(-Price, Where);
        DataManager.AddHeart(Refill, false, Where, 0);
        Hide();
    }

    public void BuyWithAd()
    {
        if (!canClick)
            return;

        TapSound.Play();
        canClick = false;
        // The buttons come back after four seconds or when ShowAdsGift calls Rearm, whichever is
        // first.
        CallAfter(SecondsForAnAd, Rearm);
        GameManager.Instance.ShowAdsGift("buy_more_heart", DataManager.Level, GiveOne, Rearm);

        void Rearm() => canClick = true;
    }

    public void ClickClose()
    {
        if (!canClick)
            return;

        ShowPopupController.Instance.AutoShowPack(PlacementShowPack.CloseBuyHeart);
        Dismiss();
    }

    /// <summary>
    /// Passed to ShowAdsGift as a callback, so the heart and the day's count change together, and
    /// only when it is called.
    /// </summary>
    void GiveOne()
    {
        DataManager.AddHeart(1, false, Where, 0);
        DataManager.heartRewardAdsPerDay++;
        Hide();
    }
}
