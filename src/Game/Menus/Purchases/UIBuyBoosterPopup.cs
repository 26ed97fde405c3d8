/*
 * Serves as a shop or as a gift box for one kind of booster, as SetUpInfo decides. Coins, ad and
 * gift button each have their own handler, and all three end in Claim, which credits the booster,
 * informs the gameplay screen and the opener, and closes the popup. The goods, the price and the
 * callbacks stay in fields, so SetUpInfo has to run before a button is pressed.
 */
namespace Nookery.Game;

/// <summary>Offers one kind of booster for coins or an ad, or hands it over as a gift.</summary>
public class UIBuyBoosterPopup : PurchasePopup
{
    const int DefaultPrice = 100;

    public Button closeBtn;
    public Button buyCoinBtn;
    public Button buyFreeBtn;
    public Button claimBtn;
    public Text titleTxt;
    public Text nameItemTxt;
    public Text desTxt;
    public Text countItemTxt;
    public Text priceTxt;
    public Image iconItem;

    UIScreenGameplay? screenGameplay;
    RES_type type;
    int count;
    int price;
    Action? onBackFromShop;
    Action? actionHide;
    Action<Vector3>? actionClaim;

    protected override IAP_ShowPosition Position => IAP_ShowPosition.buy_booster_popup;

    DataResource[] Goods => [new(type, count)];

    public override void Initialize(UIManager manager)
    {
        base.Initialize(manager);
        Bind(closeBtn, Dismiss);
        Bind(buyCoinBtn, BuyCoin);
        Bind(buyFreeBtn, BuyAds);
        Bind(claimBtn, OnClaim);
    }

    public override void Hide()
    {
        // Taken before the base class closes the popup, so that hiding it when it is not showing
        // runs neither the callback nor the booster check.
        var wasShowing = isShowing;
        base.Hide();
        if (!wasShowing)
            return;

        actionHide?.Invoke();
        screenGameplay.OrNull()?.UpdateCheckBooster();
    }

    /// <summary>A <paramref name="type"/> above 0 sells; any other gives. <paramref name="actionClaim"/> gets the icon's place.</summary>
    public void SetUpInfo(UIScreenGameplay? screenGameplay, InfoResource infoResource, int count, int type, int price,
        Action? onBackFromShop = null, Action? actionHide = null, Action<Vector3>? actionClaim = null)
    {
        (this.screenGameplay, this.type, this.count) = (screenGameplay, infoResource.type, count);
        (this.onBackFromShop, this.actionHide, this.actionClaim) = (onBackFromShop, actionHide, actionClaim);
        // A price of 0 or below becomes 100, so BuyCoin can't add coins by subtracting a negative
        // price.
        this.price = price < 1 ? DefaultPrice : price;

        var sells = type > 0;
        titleTxt.SetKey(sells ? "get_more" : "gift");
        nameItemTxt.SetKey(infoResource.name);
        desTxt.SetKey(infoResource.des);
        countItemTxt.text = $"x{count}";
        iconItem.sprite = infoResource.icon;
        PriceTag.Write(priceTxt, this.price);

        var isFreeToo = ConfigManager.Instance.IsEnableAdReward("buy_booster") && DataManager.isBoosterRewardAdsPerDay();
        // A gift passes false here, which hides the ad button even when an ad would be allowed
        // today.
        OfferButtons.Arrange(buyCoinBtn, buyFreeBtn, sells && isFreeToo);
        buyCoinBtn.Object.SetActive(sells);
        closeBtn.Object.SetActive(sells);
        claimBtn.Object.SetActive(!sells);
    }

    public void BuyCoin()
    {
        TapSound.Play();
        if (DataManager.Gold < price)
        {
            // Nothing has been paid yet and this popup is not hidden; the opener's callback goes
            // along to run when the shop closes.
            MenuRoutes.OpenShop(Position, onClose: onBackFromShop);
            return;
        }

        DataManager.AddCoin(-price, "");
        LogTracker.LogResSink("purchase", "buy_booster", [new DataResource(RES_type.GOLD, price)]);
        Claim("purchase", "buy_booster");
    }

    public void BuyAds()
    {
        TapSound.Play();
        PopupAds.ShowRewarded("buy_booster_popup", () =>
        {
            // Counted together with the reward, inside the callback, so merely asking for an ad
            // uses up none of the day's allowance.
            DataManager.boosterRewardAdsPerDay++;
            Claim("reward", "watch_ad_reward");
        });
    }

    public void OnClaim()
    {
        TapSound.Play();
        Claim("reward", "tutorial_gift");
    }

    void Claim(string reason, string where)
    {
        LogTracker.LogResEarn(reason, where, Goods);
        GameRes.AddRes(type, count, "");
        screenGameplay.OrNull()?.UpdateCountBosster(type, iconItem.Object);

        // Runs before Hide, so the opener gets the icon's place first and actionHide afterwards.
        // Clearing it limits it to one call per SetUpInfo.
        actionClaim?.Invoke(iconItem.Object.Position);
        actionClaim = null;
        Hide();
    }
}
