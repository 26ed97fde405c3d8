/*
 * Offers extra seconds for gold or for a rewarded ad, after LevelFindObject.TimeOut has shown it
 * and handed itself to SetLevel. Both ways of paying end in AddTime, which passes the seconds to
 * the active play screen and hides the popup. Closing tells the level that it is lost.
 */
namespace Nookery.Game;

/// <summary>Sells more time when a search has run out of it. Closing loses the level.</summary>
public sealed class UiPopupTimeOutMiniGame : PopupUI
{
    public TimeOutPage page;
    public Image iconBuffTime;
    public IAPPackHolder packHolder;

    LevelMiniGameBase? levelMiniGameBase;

    static int Price => ConfigManager.Instance.GetPriceBonusTime();

    static int Seconds => ConfigManager.Instance.GetTimeBonus();

    public override void Initialize(UIManager manager)
    {
        base.Initialize(manager);
        packHolder.Initialize(IAP_ShowPosition.revive_popup, IAP_ShowAction.auto_show);
        Bind(page.buyCoinBtn, OnBuyCoin);
        Bind(page.buyFreeBtn, OnBuyFree);
        Bind(page.closeBtn, OnClose);
    }

    public override void Show(Action? onClose)
    {
        OfferButtons.MakeRoom(mainPopUp, packHolder);
        base.Show(onClose);
        WriteOffer();
    }

    public void SetLevel(LevelMiniGameBase level) => levelMiniGameBase = level;

    public void OnBuyCoin()
    {
        TapSound.Play();
        // Gold equal to the price is enough. With less, nothing is spent, and the shop gets
        // WriteOffer as its close callback, so that the offer is written anew.
        if (DataManager.Gold < Price)
        {
            MenuRoutes.OpenShop(IAP_ShowPosition.time_out_popup_findobj, onClose: WriteOffer);
            return;
        }

        GameRes.AddRes(RES_type.GOLD, -Price, "buy_time");
        LogTracker.LogResSink("purchase", "buy_time_findobj", [new DataResource(RES_type.GOLD, Price)]);
        AddTime();
    }

    public void OnBuyFree()
    {
        TapSound.Play();
        PopupAds.ShowRewarded("time_out_popup_findobj", AddTime);
    }

    public void AddTime()
    {
        // The ad calls back later. If the popup is no longer showing by then, no time is added.
        if (!isShowing)
            return;

        uiManager.GetScreenActive<UIScreenPlayFindObject>()?.AddBuffTime(iconBuffTime, Seconds);
        Hide();
    }

    public void OnClose()
    {
        levelMiniGameBase.OrNull()?.Lose();
        resume = false;
        Dismiss();
    }

    void WriteOffer() => page.Offer(Price, Seconds, isFreeToo: true);
}
