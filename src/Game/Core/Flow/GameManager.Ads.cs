namespace Nookery.Game;

// The three kinds of ad that popups and screens ask for.
public sealed partial class GameManager
{
    /// <summary>True while a rewarded ad is on the screen; the level's clock stands still then.</summary>
    public static bool IsPause { get; private set; }

    public void ShowBanner(string placement, int dfFlapShow) => AdsHelper.Instance.showBanner(placement, AD_BANNER_POS.BOTTOM,
        App_Open_ad_Orien.Orien_Portraid, flagCollapse: dfFlapShow >= 1 ? 1 : 0, dxCenter: Math.Max(dfFlapShow, 0), dfFlagShow: 1);

    /// <summary>Runs <paramref name="action"/> when the interstitial has gone, or at once when none shows. True when one does.</summary>
    public bool ShowAdsFull(string txt, int level, Action? action, int index = 1, bool isShow2 = true)
    {
        var ads = AdsHelper.Instance;
        if (ads.getCfAdsPlacement("full_" + txt, index) is { flagShow: >= 1 } rule &&
            ads.showFull(txt, level, LogTracker.ConsecutiveLose(), rule.flagShow - 1, 0, false, true, OnState, true, isShow2))
            return true;

        GoOn();
        return false;

        void OnState(AD_State state)
        {
            if (state.IsFinal())
                GoOn();
        }

        // Two ads in a row both report their end, and a failure may be reported and returned as well.
        void GoOn()
        {
            (var waiting, action) = (action, null);
            waiting?.Invoke();
        }
    }

    /// <summary>
    /// Shows a rewarded ad and answers 0, or answers why not. <paramref name="onFailed"/> runs on a refusal and whenever the ad
    /// goes, also after its reward.
    /// </summary>
    public int ShowAdsGift(string placement, int level, Action? onComplete, Action? onFailed = null)
    {
        // A refusal because another ad is showing must leave that one's pause alone.
        var wasPaused = IsPause;
        var isRewarded = false;
        IsPause = true;

        var result = AdsHelper.Instance.showGift(placement, level, false, OnState, true);

        // With ads removed, the reward comes inside the call and no close ever follows.
        if (result != 0 || isRewarded)
            IsPause = wasPaused;
        if (result != 0)
            onFailed?.Invoke();
        return result;

        void OnState(AD_State state)
        {
            if (state.IsFinal())
            {
                IsPause = false;
                onFailed?.Invoke();
            }
            else if (state == AD_State.AD_REWARD_OK)
            {
                isRewarded = true;
                AdsHelper.Instance.setTimeShowFull();
                Log.Guard(onComplete, this);
            }
        }
    }

    // The screens make way for the strip at once. The start and the membership popup's closing ask for it by themselves.
    void BringBannerBack()
    {
        if (IsInitialized && AdsHelper.Instance is { IsStripOn: true, isShowBanner: false }
            && uiManager.GetPopupExist<UIMembershipPromoPopup>() is not { isShowing: true })
            ShowBanner("menu", 0);
    }
}
