namespace Nookery.Game;

/// <summary>
/// Whom the game asks for every ad. It has no ad network yet: it loads nothing and refuses every show at once, without a callback.
/// It makes itself when first asked, so that it is never missing.
/// </summary>
public class AdsHelper : master.SingletonDDOLAutoCreate<AdsHelper>
{
    public const int Shown = 0;
    public const int NoAd = -1;
    public const int Disabled = -4;

    // The two ways of removing ads that cover the rewarded ones: a purchase and a subscription.
    const int RemovesGifts = 2 | 4;

    readonly Dictionary<string, AdCfPlacement> placements = [];

    /// <summary>Set for a country in which no ad may show.</summary>
    public bool IsDisabled { get; set; }

    public ObjectAdsCf currConfig { get; } = new();

    /// <summary>A full-screen ad has shown in this run.</summary>
    public bool isShowFulled { get; set; }

    /// <summary>The format of the ad that opens the game; negative for none.</summary>
    public int isNewlogFirtOpen { get; set; } = AppConfig.open_newlogic;

    /// <summary>This is a tester's device. It is only remembered: ads behave the same on it.</summary>
    public bool isQcGMobThu { get; set; }

    public string OpenAdIdAndroid { get; set; } = "";

    /// <summary>The overlay that covers the moment before a full-screen ad.</summary>
    public SceneObject? obWaitAd { get; set; }

    /// <summary>The network with the lowest price floor.</summary>
    public AdsBase? adsAdmobMyLower { get; set; }

    public static bool isRemoveAds(bool flagCheckGift = false) =>
        flagCheckGift ? (Prefs.GetInt("key_mem_rm_ads") & RemovesGifts) != 0 : Prefs.GetInt("key_mem_rm_ads") > 0;

    /// <summary>A place without a rule gets one with <paramref name="dfValue"/>, unless that is negative.</summary>
    public AdCfPlacement? getCfAdsPlacement(string pl, int dfValue)
    {
        if (dfValue >= 0)
            placements.TryAdd(pl, new() { flagShow = dfValue });

        return placements.GetValueOrDefault(pl);
    }

    /// <summary>Asks for a rewarded ad. Whoever has bought those off is rewarded before the call returns.</summary>
    public virtual int showGift(string placement, int lv, bool isShowWait, AdCallBack? cb, bool isAllowShow2 = false)
    {
        if (!isRemoveAds(flagCheckGift: true))
            return IsDisabled ? Disabled : NoAd;

        cb?.Invoke(AD_State.AD_REWARD_OK);
        return Shown;
    }

    /// <summary>Asks for an interstitial. False tells the caller to go on at once.</summary>
    public virtual bool showFull(string placement, int level, int countLose, int typeShowImg, int typeShowOnPlaying, bool isWaitAd,
        bool ischecknumover, AdCallBack? cb, bool isCheckDeltaTime = true, bool isAllowShow2 = true) => false;

    public bool isFull4Show(string placement, bool isOpenAds, bool isAll) => false;

    /// <summary>0 stands for no app-open ad.</summary>
    public int isShowOpenAds(bool isShowFirst) =>
        isShowFirst && !IsDisabled && !isRemoveAds() ? Math.Max(0, currConfig.OpenAdIsShowFirstOpen) : 0;

    public void showBanner(string placement, AD_BANNER_POS location, App_Open_ad_Orien orien, int flagCollapse = 0, int width = 0,
        int maxH = 0, int dfFlagShow = 1, float dxCenter = 0, int lvShow = 0)
    { }

    public void hideBanner(int type = 0, bool isOnlyBn = false) { }

    public void hideBannerRect() { }

    public void hideRectNt() { }

    public void loadGift4ThisTurn(string placement, int level, AdCallBack? cb = null) { }

    public void loadFull4ThisTurn(string placement, bool isSplash, int level, int typeImg, bool ischecknumover, AdCallBack? cb = null) { }

    public void loadNative(string placement, bool stillShowWhenRmAd = false) { }

    public void setTimeShowFull() { }

    public void checkChangeSpecialCon() { }

    public void configWithRegion(bool iSFromFir) { }
}
