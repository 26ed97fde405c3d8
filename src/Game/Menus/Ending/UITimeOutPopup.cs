using R3;

namespace Nookery.Game;

/// <summary>Sells more time when the countdown has run out. Closing leafs through what would be lost, and then loses the level.</summary>
public class UITimeOutPopup : PopupUI
{
    const float PageSeconds = 0.3f;

    /// <summary>The second page warns of the stars and the heart and the last of the win streak, if they are at stake.</summary>
    public TimeOutPage[] popups = [];

    public SceneObject iconBuffTime;
    public IAPPackHolder packHolder;

    IDisposable? purchases;

    public int indexPopup { get; private set; }

    static int Price => ConfigManager.Instance.GetPriceBonusTime();

    static UIScreenGameplay Hud => GameManager.Instance.levelController.uiGameplay;

    protected override void OnDestroyed()
    {
        OnHide -= HandleClosePopup;
        purchases?.Dispose();
    }

    public override void Initialize(UIManager manager)
    {
        base.Initialize(manager);
        foreach (var page in popups)
        {
            Bind(page.buyCoinBtn, OnBuyCoins);
            Bind(page.buyFreeBtn, OnBuyFree);
            Bind(page.closeBtn, OnClose);
        }

        // The first value is the last purchase before this popup existed.
        purchases = Observer.GetObservable(ObserverName.purchase_success, 0).Skip(1).Subscribe(SetStatus);
    }

    public override void Show(Action? onClose)
    {
        packHolder.Initialize(IAP_ShowPosition.revive_popup, IAP_ShowAction.auto_show);
        OfferButtons.MakeRoom(mainPopUp, packHolder);
        ChangePopup(0, animate: false);
        base.Show(onClose);
        WriteOffer();
    }

    public void SetUpStarText(int star)
    {
        foreach (var page in popups)
            page.starRemoveTxt?.SetNumber(star);
    }

    public void OnBuyCoins()
    {
        TapSound.Play();
        if (DataManager.Gold < Price)
        {
            MenuRoutes.OpenShop(IAP_ShowPosition.time_out_popup, onClose: WriteOffer);
            return;
        }

        GameRes.AddRes(RES_type.GOLD, -Price, "buy_time");
        LogTracker.LogResSink("purchase", "buy_time", [new DataResource(RES_type.GOLD, Price)]);
        AddTime();
    }

    public void OnBuyFree()
    {
        TapSound.Play();
        PopupAds.ShowRewarded("time_out_popup", () =>
        {
            // The reward may come when the room has been given up.
            if (!isShowing)
                return;

            DataManager.bonusTimeRewardAdsPerDay++;
            AddTime();
        });
    }

    public void OnClose()
    {
        TapSound.Play();
        if (Array.FindIndex(popups, indexPopup + 1, IsDue) is >= 0 and var next)
        {
            ChangePopup(next, animate: true);
            return;
        }

        if (LevelRestart.Room is { } room)
            room.NotifyLose();
        else
            GameManager.Instance.BackToMenu();

        // What follows, the lose popup or the curtain, holds the level now.
        resume = false;
        Hide();
    }

    bool IsDue(TimeOutPage page) => page == popups[^1] ? LevelRestart.CostsStreak : LevelRestart.CostsStars || LevelRestart.CostsHeart;

    void WriteOffer()
    {
        var config = ConfigManager.Instance;
        var isFreeToo = config.IsEnableAdReward("revive_popup") && DataManager.isBonusTimeRewardAdsPerDay();
        foreach (var page in popups)
            page.Offer(Price, config.GetTimeBonus(), isFreeToo);
    }

    void ChangePopup(int index, bool animate)
    {
        indexPopup = index;
        for (var i = 0; i < popups.Length; i++)
        {
            var page = popups[i].Object;
            page.KillTweens();
            if (i == index)
            {
                page.SetActive(true);
                page.LocalScale = animate ? Vector3.Zero : Vector3.One;
                page.ScaleTo(1, PageSeconds);
            }
            else if (animate)
            {
                page.ScaleTo(0, PageSeconds).Then(() => page.SetActive(false));
            }
            else
            {
                page.SetActive(false);
            }
        }
    }

    void AddTime()
    {
        LogTracker.LevelSecondChance();

        // A room that ran on before the seconds had landed would run out of time again: not even the pause button may resume it.
        var hud = Hud;
        hud.SetActiveIgnoreBtn(true);
        hud.AddBuffTime(iconBuffTime, ConfigManager.Instance.GetTimeBonus(), onLanded: () =>
        {
            hud.SetActiveIgnoreBtn(false);
            RoomHold.ResumeAfterPopups();
        });

        resume = false;
        Hide();
    }

    void SetStatus(object? pack)
    {
        if (!isShowing || pack is not PackType.RevivePack)
            return;

        OnHide -= HandleClosePopup;
        OnHide += HandleClosePopup;
    }

    /// <summary>The time of a revive pack is given once the player has seen the pack's contents.</summary>
    void HandleClosePopup(PopupUI popup)
    {
        if (popup is not UIReceiveRewardPopup)
            return;

        OnHide -= HandleClosePopup;
        if (!isShowing)
            return;

        AddTime();
        Hud.UpdateCheckBooster();
    }
}
