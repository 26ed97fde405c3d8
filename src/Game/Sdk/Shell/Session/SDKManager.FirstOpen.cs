/*
 * Tries to show one ad near the start and freezes the game while it runs. checShowFirst may try at
 * once; otherwise WatchFirstOpen counts a waiting window in tcheckFirstShow, and ChooseMoment
 * picks the time. Every try goes through doShowFirst to StartFirstAd, which calls HoldGame only
 * when an ad has started. ReleaseGame undoes the hold, and WatchFirstOpen calls it itself if the
 * hold lasts too long. The short overlay has a countdown of its own, also run down there.
 */
namespace Nookery.Game;

// The one ad that may greet the player, and the overlays that cover a wait for an ad or a purchase.
public sealed partial class SDKManager
{
    public const string SplashPlacement = "full_splash";

    /// <summary>
    /// Written to tcheckFirstShow to end the watch, since WatchFirstOpen goes on only below this
    /// value.
    /// </summary>
    const float WindowClosed = 10000;
    const float AttemptSeconds = 0.5f;
    const float PatienceForAppOpenAd = 12;
    const int FramesBeforeTouchReleases = 200;
    const float LongestHoldSeconds = 60;
    const float WaitOverlaySeconds = 1.05f;

    float tcheckFirstShow;
    /// <summary>
    /// Starting at -1 puts the first try more than AttemptSeconds back, so the window begins with
    /// one.
    /// </summary>
    float tpreCheck = -1;
    float tShowWaitShowfull;
    double holdEnds;
    /// <summary>
    /// True while the first ad is still to come; onFirstAdShow makes it false, and doShowFirst then
    /// refuses.
    /// </summary>
    bool isAdsShowFirsted = true;

    /// <summary>Told true when the game is held for the first ad, and false when it runs again.</summary>
    public Action<bool>? CBPauseGame { get; set; }

    /// <summary>0 while the game runs; from 1 on, the frames for which it has been held.</summary>
    public int flagTimeScale { get; set; }

    public bool isAllowShowFirstOpen { get; set; } = true;

    public void checShowFirst()
    {
        var firstSession = Prefs.GetInt("cf_show_first_open", AppConfig.ShowSplashFirst);
        Log.Info($"tesskit: sdkmanager checShowFirst onfn loading isfirst={firstSession}, counSessionGame={sessionNumber}");

        if (sessionNumber >= firstSession)
            doShowFirst(false, false);
        // Only the setting 2 keeps the window's later tries alive. doShowFirst itself does not
        // look at this flag.
        if (AdsHelper.Instance.currConfig.OpenAdIsShowFirstOpen != 2)
            isAllowShowFirstOpen = false;
    }

    /// <summary>Tries the first ad now. True when it has started: the game is then held until it ends.</summary>
    public bool doShowFirst(bool isSetAllowShowFirst, bool isAllow)
    {
        Log.Info($"tesskit: sdkmanager doShowFirst isSetAllowShowFirst={isSetAllowShowFirst}, isAllow={isAllow}, "
            + $"isAdsShowFirsted={isAdsShowFirsted}");

        if (AdsHelper.isRemoveAds())
            isAllowShowFirstOpen = false;
        if (AdsHelper.isRemoveAds() || !isAdsShowFirsted || flagTimeScale > 0)
            return false;

        if (AdsHelper.Instance is { isShowFulled: false } ads)
        {
            // isAllow counts only when the caller asks for it to be set; the tries in this class
            // pass false and leave the flag alone.
            if (isSetAllowShowFirst)
                isAllowShowFirstOpen = isAllow;
            if (StartFirstAd(ads))
                return true;
        }

        // AnnounceAd may have raised the overlay before this try, so a failure puts it away.
        PopupShowFirstAds.SetActive(false);
        return false;
    }

    public void onFirstAdShow()
    {
        tcheckFirstShow = WindowClosed;
        isAdsShowFirsted = false;
    }

    /// <summary>Stops the game for an ad that greets the player, at the start or on a return.</summary>
    public void HoldGame()
    {
        flagTimeScale = 1;
        // Measured in real time, because game time stands still during the hold.
        holdEnds = Time.Real + LongestHoldSeconds;
        Time.Scale = 0;
        Log.Guard(CBPauseGame, true);
    }

    public void ReleaseGame()
    {
        PopupShowFirstAds.SetActive(false);
        flagTimeScale = 0;
        Time.Scale = 1;
        Log.Guard(CBPauseGame, false);
    }

    public void showWait4ShowFull()
    {
        tShowWaitShowfull = WaitOverlaySeconds;
        obWaitAd.SetActive(true);
    }

    public void closeWaitShowFull()
    {
        // Does nothing once the countdown has hidden the overlay.
        if (tShowWaitShowfull > 0)
            HideAdOverlay();
    }

    /// <summary>The waiting overlay without its words about an ad. The caller switches it off again.</summary>
    public void showWaitCommon() => ShowWaitOverlay(mentionsAd: false);

    void ShowWaitOverlay(bool mentionsAd)
    {
        PopupShowFirstAds.SetActive(true);
        PopupShowFirstAds.MakeLast();
        // The words are the second child; an overlay with fewer children is shown as it is.
        if (PopupShowFirstAds.Children is [_, var words, ..])
            words.SetActive(mentionsAd);
    }

    void HideAdOverlay()
    {
        tShowWaitShowfull = 0;
        obWaitAd.SetActive(false);
    }

    /// <summary>
    /// Closes the window before any try where ads have been removed or the opening mode is 1 or
    /// lower.
    /// </summary>
    void CheckFirstOpenRule()
    {
        if (AdsHelper.isRemoveAds())
        {
            Log.Info("tesskit: sdkmanager removeads not show first");
            tcheckFirstShow = WindowClosed;
        }
        else if (AdsHelper.Instance.isShowOpenAds(true) is <= 1 and var mode)
        {
            Log.Info($"tesskit: sdkmanager ads open isshowopen={mode}");
            tcheckFirstShow = WindowClosed;
        }
    }

    bool StartFirstAd(AdsHelper ads)
    {
        // From 20 on, the same formats are meant without their second choice.
        var format = ads.isNewlogFirtOpen;
        var allowsSecond = format < 20 && sessionNumber >= Prefs.GetInt("cf_ss_show2_first", 1000);
        // Formats 3 and 23 both give index 3, but only 3 may have a second choice, and that from
        // the configured session on. A negative format shows nothing.
        var index = format < 20 ? format : format - 20;

        if (format < 0 || !GameHelper.Instance.showAppOpenAdFirst(index, ads.currConfig.OpenAdFlagOpenFormat, allowsSecond))
        {
            Log.Info($"tesskit: sdkmanager doShowFirst not show newlogic={format}");
            return false;
        }

        Log.Info($"tesskit: sdkmanager doShowFirst show newlogic={format}");
        tcheckFirstShow = WindowClosed;
        HoldGame();
        return true;
    }

    void WatchFirstOpen()
    {
        if (tcheckFirstShow < WindowClosed && tcheckFirstShow < AdsHelper.Instance.currConfig.OpenAdTimeWaitShowFirst)
            WatchWindow(AdsHelper.Instance);

        // An ad that never reports its end must not keep the game.
        if (flagTimeScale > 0 && Time.Scale == 0)
        {
            flagTimeScale++;
            // A touch frees the game after 200 counted frames, and the end of the 60 seconds frees
            // it without one.
            if ((flagTimeScale > FramesBeforeTouchReleases && Input.Touches.Count > 0) || Time.Real >= holdEnds)
                ReleaseGame();
        }

        // The countdown is lowered inside the condition, so the overlay goes in the very step that
        // reaches zero.
        if (tShowWaitShowfull > 0 && (tShowWaitShowfull -= Time.Delta) <= 0)
            HideAdOverlay();
    }

    void WatchWindow(AdsHelper ads)
    {
        // Real time is counted while the game stands still, so that the window still runs out.
        tcheckFirstShow += Time.Scale > 0 ? Time.Delta : Time.RealDelta;
        // True at most once for a window, because WatchFirstOpen stops calling when the limit is
        // reached. That makes it the signal for the last try.
        var isOver = tcheckFirstShow >= ads.currConfig.OpenAdTimeWaitShowFirst;

        // Another full-screen ad is already showing, so the greeting is given up.
        if (ads.isShowFulled)
        {
            tcheckFirstShow = WindowClosed;
        }
        else if (isOver || tcheckFirstShow - tpreCheck >= AttemptSeconds)
        {
            tpreCheck = tcheckFirstShow;
            if (isAllowShowFirstOpen)
                ChooseMoment(ads, isOver);
        }
    }

    void ChooseMoment(AdsHelper ads, bool isOver)
    {
        var type = ads.currConfig.OpenAdShowtype;
        // These types wait for an app-open ad. Type 2 also has a way out: with a window of 15
        // seconds it takes a ready full ad from second 12, and at 15 tries whatever is there. The
        // remaining types wait for a full ad, and type 3 tries at the end even without one.
        if (type is 0 or 2 or 4)
        {
            if (GameHelperAndroid.isAppOpenAdLoaded())
                Attempt(path: 1);
            else if (type == 2 && isOver)
                Attempt(path: 2);
            else if (type == 2 && tcheckFirstShow >= PatienceForAppOpenAd && ads.isFull4Show(SplashPlacement, true, true))
                Attempt(path: 3);
        }
        else if (ads.isFull4Show(SplashPlacement, true, true))
        {
            Run(AnnounceAd());
        }
        else if (type == 3 && isOver)
        {
            Attempt(path: 4);
        }
    }

    IEnumerator<Wait> AnnounceAd()
    {
        Log.Info("tesskit: sdkmanager wait show first ok");
        // Closed before the wait, or the next check could start a second announcement.
        tcheckFirstShow = WindowClosed;
        ShowWaitOverlay(mentionsAd: true);
        Time.Scale = 0;
        // Has to be real time, as the game has just been stopped.
        yield return Wait.RealSeconds(AppConfig.TimeAnimShowWaitAd);

        Log.Guard(Attempt, 5);
        // No hold began, so nothing else would set the game going again. After a successful start,
        // ReleaseGame does it.
        if (flagTimeScale == 0)
        {
            PopupShowFirstAds.SetActive(false);
            Time.Scale = 1;
        }
    }

    /// <summary>
    /// Closes the window before trying, so a failed attempt is not repeated. The path only goes to
    /// the log.
    /// </summary>
    void Attempt(int path)
    {
        tcheckFirstShow = WindowClosed;
        Log.Info($"tesskit: sdkmanager doShowFirst path {path}");
        doShowFirst(false, false);
    }
}
