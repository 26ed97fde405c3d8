/*
 * Receives text messages from the device side and passes them on to the ads, the analytics and the
 * listeners for consent. Consent and tracking answers are handled at once, while app-open messages
 * are split by Queue and handled later from the AdsProcessCB queue. Both private fields are
 * touched only in those queued handlers. A return leads to Greet, which may start an ad and then
 * holds the game; Release lets it go again when the ad ends or fails.
 */
using System.Globalization;

namespace Nookery.Game;

/// <summary>Where the device helper's messages reach the ads: the player's return, its app-open ad, and consent.</summary>
public sealed class GameAdsHelperBridge : Singleton<GameAdsHelperBridge>
{
    const string Format = "openad";
    const string Platform = "admob";
    const string AskedKey = "mem_show_CMP";
    const float LongestOverlaySeconds = 5;

    /// <summary>
    /// When the last greeting started, in milliseconds; 0 until the first one.
    /// </summary>
    long tShowAppOpenAd;
    /// <summary>
    /// Set by a click and cleared by the next paid event, so AppsFlyer hears of one click per paid
    /// impression.
    /// </summary>
    bool openIsClick;

    /// <summary>Hears 0 with the state of the consent form, or 1 with the player's answer.</summary>
    public static event Action<int, string>? CBRequestGDPR;

    /// <summary>
    /// Looked up when a queued handler runs, not when its message arrives.
    /// </summary>
    static string Placement => SDKManager.Current?.currPlacement ?? AdsBase.PLOpenDefault;

    public static void gameOnNotShowCMP()
    {
        // The consent step is closed before the listeners hear of it. Unlike the device's own
        // callbacks, this path does not set the asked key.
        onFinishCmp();
        CBRequestGDPR?.Invoke(0, "0");
    }

    public static void onFinishCmp()
    {
        DebugSystem.Log("tesskit: GameAdsHelperBridge onFinishCmp");
        AdsHelper.Instance.onFinishCmpIDFA();
    }

    /// <summary>"1" says that the form is up and an answer will follow; "-1" that none is needed here.</summary>
    public void AndroidCBOnShowCMP(string state)
    {
        // Any other state leaves the key unset, so the question does not count as asked.
        if (state is "1" or "-1")
            Prefs.SetInt(AskedKey, 1);
        // With "1" the step stays open until AndroidCBCMP brings the answer; every other state
        // closes it here.
        if (state != "1")
            onFinishCmp();
        CBRequestGDPR?.Invoke(0, state);
    }

    /// <summary>The player's answer, which is never logged.</summary>
    public void AndroidCBCMP(string consent)
    {
        Prefs.SetInt(AskedKey, 1);
        onFinishCmp();
        CBRequestGDPR?.Invoke(1, consent);
    }

    public void iOSCBOnShowCMP(string state) => AndroidCBOnShowCMP(state);

    public void iOSCBCMP(string consent) => AndroidCBCMP(consent);

    /// <summary>A "3" in the state allows tracking.</summary>
    public void requestIDFACallBack(string? state)
    {
        // An empty or null state writes nothing, so an earlier answer stands.
        if (!string.IsNullOrEmpty(state))
            Prefs.SetInt("user_allow_track_ads", state.Contains('3') ? 1 : -1);
        if (state?.Contains('3') == true)
            GameHelper.Instance.getAdsIdentify();

        // Reached for every answer, even null, and after the answer is stored; a refusal must not
        // keep the consent step open.
        AdsHelper.Instance.onFinishCmpIDFA();
        AppsFlyerHelperScript.Current?.checkStartAF();
    }

    public void sendFlagCheckMaxAdsErr(string text) => GameHelperAndroid.sendFlagCheckMaxAdsErr();

    public void gameIsBecomeActive(string text)
    {
        if (AdsHelper.Instance is { statuschekAdsFullCloseErr: 2 } ads)
            CallAfter(2, ads.waitStatusAdsCloseErr);
    }

    public void gameIsResignActive(string text) => SdkUtil.logd("GameAdsHelperBridge gameIsResignActive");

    // The messages from here on may come on any thread, and have ";" between their fields.

    /// <summary>The player is back after a while.</summary>
    public void showOpenAd(string text) => Queue(text, 0, _ => Greet());

    public void onAppOpenAdLoad(string unitId) => Queue(unitId, 0, _ =>
    {
        AdsHelper.onAdLoad(Placement, Format, unitId, Platform);
        FIRhelper.logAdEvent("ads_openad_load");
        AppsFlyerHelperScript.logAdEvent("ads_load", "", Format, unitId, Platform, "");
    });

    public void onAppOpenAdLoadResult(string text) => Queue(text, 3, fields =>
    {
        // The fields are the result, the unit id and the ad source. Only "1" counts as loaded, but
        // the raw result ends the event's name, as in "ads_openad_load_1".
        var (result, unitId) = (fields[0], fields[1]);
        AdsHelper.onAdLoadResult(Placement, Format, unitId, Platform, FIRhelper.getAdsourceAdmob(fields[2]), result == "1");
        FIRhelper.logAdEvent("ads_openad_load_" + result);
        AppsFlyerHelperScript.logAdEvent("ads_load_result", "", Format, unitId, Platform, result);
    });

    public void onAppOpenAdPaidEvent(string text) => Queue(text, 5, fields =>
    {
        // An amount that cannot be read becomes 0, so the impression is still reported, without
        // revenue.
        var (unitId, source, currency, micros) = (fields[0], FIRhelper.getAdsourceAdmob(fields[1]), fields[3], Number(fields[4]));
        openIsClick = false;
        foreach (var name in new[] { "show_ads_full_open", "show_ads_full_resume", "show_ads_full_imp_0_oad" })
            FIRhelper.logEvent(name);

        FIRhelper.logEventAdsPaidAdmob(Placement, Format, source, unitId, micros, micros, currency);
        TiktokBusiness.logAdRevenueAdmob(Format, source, unitId, (int)Number(fields[2]), micros / 1000,
            new() { ["currency_code"] = currency });
        AdsHelper.onAdImpression(Placement, unitId, Format, Platform, source, micros / 1e9f, micros);
        FIRhelper.logAdEvent("ads_openad_imp");
        AppsFlyerHelperScript.logAdEvent("ads_impression", Placement, Format, unitId, Platform, "");
    });

    /// <summary>The paid event counts the impression.</summary>
    public void onAppOpenAdImpression(string text) { }

    public void onAppOpenAdClicked(string text) => Queue(text, 0, fields =>
    {
        // A message with fewer than two fields still counts as a click, with an empty unit and
        // source.
        var (unitId, source) = fields is [var id, var name, ..] ? (id, FIRhelper.getAdsourceAdmob(name)) : ("", "");
        AdsHelper.onAdClick(Placement, Format, Platform, source, unitId);
        // AdsHelper hears every click, AppsFlyer only the first since the last paid event.
        if (!openIsClick)
            AppsFlyerHelperScript.logAdEvent("ads_click", Placement, Format, unitId, Platform, "");
        openIsClick = true;
    });

    public void onAppOpenAdShowFailed(string text) => Queue(text, 0, fields => EndOwnAd(fields, isShown: false));

    public void onAppOpenAdDismiss(string text) => Queue(text, 0, fields => EndOwnAd(fields, isShown: true));

    static void Queue(string text, int leastFields, Action<string[]> handle)
    {
        // Split gives at least one field even for an empty text, so a minimum of 0 lets everything
        // through. A message that is too short is dropped without a trace: "1;unit" never reaches
        // a handler that needs three fields.
        if (text.Split(';') is var fields && fields.Length >= leastFields)
            AdsProcessCB.Instance().Enqueue(() => handle(fields));
    }

    static long Number(string text) => long.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : 0;

    static void EndOwnAd(string[] fields, bool isShown)
    {
        // Comes before the check of the fields, so that even a malformed ending frees the game.
        Release();
        // A dismissal needs the unit and the source; a failure needs its reason as a third field.
        if (fields.Length < (isShown ? 2 : 3))
            return;

        var source = FIRhelper.getAdsourceAdmob(fields[1]);
        AdsHelper.onAdShowEnd(Placement, Format, Platform, source, fields[0], isShown, isShown ? "" : fields[2]);
    }

    static void Release()
    {
        SDKManager.Instance.closeWaitShowFull();
        SDKManager.Instance.ReleaseGame();
    }

    static bool ShowInterstitial(int imageType, bool reloadsOwnAd = false) =>
        AdsHelper.Instance.showFull(AdsBase.PLFullResume, GameRes.LevelCommon(), 0, imageType, 0, false, false, state =>
        {
            // The callback also hears of states on the way, and releasing on one of those would
            // let the game run under the ad.
            if (!state.IsFinal())
                return;

            Release();
            if (reloadsOwnAd)
                GameHelper.Instance.loadAppOpenAd();
        });

    /// <summary>The device helper's own ad, or the cheaper formats that the rules put in its place.</summary>
    static bool ShowAppOpenAd(int imageType)
    {
        // A format other than 0 never touches the device helper's ad; it becomes an interstitial
        // of that image type.
        if (imageType != 0)
            return ShowInterstitial(imageType);

        // If no ad could be shown, one is requested for a later return.
        var isShown = GameHelper.Instance.showAppOpenAd();
        if (isShown)
            AdsHelper.onAdShowStart(AdsBase.PLFullResume, Format, Platform, AdsHelper.Instance.OpenAdIdAndroid);
        else
            GameHelper.Instance.loadAppOpenAd();
        return isShown;
    }

    void Greet()
    {
        var (ads, device, shell) = (AdsHelper.Instance, GameHelper.Instance, SDKManager.Instance);
        var (type, imageType) = (ads.currConfig.OpenAdShowtype, ads.currConfig.OpenAdFlagOpenFormat);
        // The gap is configured in seconds: 30 asks for 30,000 milliseconds since the last
        // greeting. The long factor keeps a large setting from overflowing.
        if (!GameHelper.HasPassed(ads.currConfig.OpenAdDelTimeOpen * 1000L, since: tShowAppOpenAd))
        {
            DebugSystem.Log("tesskit: ads open _showOpenAds not met delta time show");
            return;
        }

        // Leaves before the one-time pass below is read, so a return refused here or by the gap
        // does not use it up.
        if (ads.isShowOpenAds(false) < 1)
            return;

        // One return is let off; the next may be greeted again. The device helper's own ad is not counted, but holds the game.
        (var isWelcome, device.isAlowShowAppOpenAd) = (device.isAlowShowAppOpenAd, true);
        // By now the pass is spent, even if a showing ad or a stopped clock is what refuses this
        // return.
        if (!isWelcome || ads.count4AdShowing > 0 || shell.flagTimeScale > 0)
            return;

        // Each right-hand side runs only if the first choice did not start. With type 2 and image
        // type 0, the own ad is tried, then an interstitial that reloads the own ad when it ends.
        // Type 3 reverses the order, and the default 4 tries only the interstitial.
        var hasStarted = type is 0 or 2
            ? ShowAppOpenAd(imageType) || (type == 2 && ShowInterstitial(0, reloadsOwnAd: imageType == 0))
            : ShowInterstitial(0) || (type == 3 && ShowAppOpenAd(imageType));
        // An attempt that started nothing neither holds the game nor begins a new gap.
        if (!hasStarted)
            return;

        tShowAppOpenAd = GameHelper.CurrentTimeMilisReal();
        shell.HoldGame();
        shell.showWait4ShowFull();
        // Takes the waiting overlay away after five seconds even if no ending has arrived. The
        // game itself stays held until Release.
        AdsProcessCB.Instance().Enqueue(shell.closeWaitShowFull, LongestOverlaySeconds);
    }
}
