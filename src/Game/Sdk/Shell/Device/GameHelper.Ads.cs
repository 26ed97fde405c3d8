namespace Nookery.Game;

// What the ads need of the device: the advertising id, consent and the app-open ad. The id is never logged.
public sealed partial class GameHelper
{
    const string AdvertisingIdKey = "key_ads_identify";
    const string LimitedTrackingKey = "key_ads_isLAT";
    const string TrackingLevelKey = "lv_show_request_idfa";

    /// <summary>The consent form has been asked for in this run.</summary>
    public static bool isShowCMP { get; private set; }

    /// <summary>The advertising id; empty until it is known.</summary>
    public string AdsIdentify { get; private set; } = "";

    /// <summary>The player limits ad tracking.</summary>
    public bool isLAT { get; private set; }

    /// <summary>False skips the next app-open ad; whoever skips it sets this again.</summary>
    public bool isAlowShowAppOpenAd { get; set; } = true;

    public void getAdsIdentify()
    {
        Log.Info("tesskit: GameHelper call getAdsIdentify");
        GameHelperAndroid.getAdsIdentify(HandleGetAdsIdentify);
    }

    /// <summary>The plugin's answer, on any thread: the id, and after a ";" whether tracking is limited.</summary>
    public void HandleGetAdsIdentify(string? description)
    {
        var parts = (description ?? "").Split(';');
        AdsIdentify = parts[0];
        isLAT = parts is [_, "true", ..];

        MainThread.Post(() =>
        {
            Prefs.SetString(AdvertisingIdKey, AdsIdentify);
            Prefs.SetFlag(LimitedTrackingKey, isLAT);
            MarkTestDevice();
        });
    }

    /// <summary>A device whose advertising id the configuration lists is a tester's.</summary>
    public void MarkTestDevice()
    {
        var isKnown = AdsIdentify != "" && !AdsIdentify.StartsWith("00000000", StringComparison.Ordinal);
        if (isKnown && Prefs.GetString("cf_list_devcies_idfa").Contains(AdsIdentify))
            AdsHelper.Instance.isQcGMobThu = true;
    }

    /// <summary>The plugin has read an ad's text, on any thread. A test ad marks this as a test device.</summary>
    public void SaveContent(string? description)
    {
        if (description?.Split(";;;") is not [var text, _] || !SdkUtil.IsTestAdText(text))
            return;

        MainThread.Post(() =>
        {
            AdsHelper.Instance.isQcGMobThu = true;
            if (Prefs.GetFlag("mem_is_log_ttt"))
                return;

            Prefs.SetFlag("mem_is_log_ttt", true);
            FIRhelper.logEvent("ads_test");
        });
    }

    /// <summary>Shows the consent form once. Where none shows, the ads are told so and the answer is false.</summary>
    public static bool showCMP()
    {
        var isDue = !isShowCMP && Prefs.GetInt("mem_show_CMP") < 1;
        isShowCMP |= isDue;
        if (isDue && GameHelperAndroid.showCMP(istest: false))
            return true;

        GameAdsHelperBridge.gameOnNotShowCMP();
        return false;
    }

    /// <summary>This platform has no prompt for ad tracking.</summary>
    public static bool isRequestIDFA()
    {
        Log.Info($"tesskit: GameHelper requestIDFA lvshowrequest={Prefs.GetInt(TrackingLevelKey)}");
        return false;
    }

    public static void requestIDFA() => Prefs.SetInt(TrackingLevelKey, -1);

    public static void cfCheckAdErr(bool isCheck) => GameHelperAndroid.cfCheckAdErr(isCheck);

    public string getBidderToken() => GameHelperAndroid.getBidderToken();

    public void configAppOpenAd(int timegb) => GameHelperAndroid.configAppOpenAd(timegb);

    public void loadAppOpenAd() => GameHelperAndroid.loadAppOpenAd(AdsHelper.Instance.OpenAdIdAndroid);

    public bool isAppOpenAdLoaded() => GameHelperAndroid.isAppOpenAdLoaded();

    public bool showAppOpenAd() => GameHelperAndroid.showAppOpenAd();

    /// <summary>Tries the formats that may open the game, cheapest first. True when one of them has started.</summary>
    public bool showAppOpenAdFirst(int flagShow, int flagShowFormatOpen, bool allow2)
    {
        const string placement = SDKManager.SplashPlacement;

        Log.Info($"tesskit: ads open GameHelper showAppOpenAdFirst isAlowShowAppOpenAd={isAlowShowAppOpenAd} "
            + $"flagShow={flagShow} low2={allow2}");
        var ads = AdsHelper.Instance;
        if (!isAlowShowAppOpenAd || ads.isShowOpenAds(true) < 1)
        {
            isAlowShowAppOpenAd = true;
            return false;
        }

        var isShown = flagShow is 1 or 2 && ads.adsAdmobMyLower?.showFull(placement, 0, false, OnFirstAdState) == true;
        if (!isShown && flagShow >= 2)
            isShown = ads.showFull(placement, GameRes.LevelCommon(), 0, flagShow - 3, 0, false, false, OnFirstAdState, false, allow2);
        if (isShown || flagShowFormatOpen != 0)
            return isShown;

        SDKManager.Instance.currPlacement = placement;
        return showAppOpenAd();
    }

    static void OnFirstAdState(AD_State state)
    {
        if (state.IsFinal())
            SDKManager.Instance.ReleaseGame();
        else if (state == AD_State.AD_SHOW)
            SDKManager.Instance.PopupShowFirstAds.SetActive(false);
    }
}
