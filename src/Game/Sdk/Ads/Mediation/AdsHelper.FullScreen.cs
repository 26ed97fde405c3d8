namespace Nookery.Game;

// What the three full-screen tracks share: the mark of an ad on the screen, the clocks, the day's allowances and the watchdogs.
public partial class AdsHelper
{
    /// <summary>The pref that counts the interstitials of all time.</summary>
    public const string FullCountKey = "count_full_4_point";

    const string GiftCountKey = "count_gift_4_point";
    const string FullLeftKey = "mem_ads_count_showFull";
    const string GiftLeftKey = "mem_ads_count_showGift";
    const string TotalKey = "mem_count_to_show";
    const int StaleMilliseconds = 30_000;
    const float PatienceForAd = 3;
    const float LongestAd = 60;

    // When each track last started or closed an ad. The image clock counts every ad of the first track.
    long tFullShow, tFullImgShow, tFull2Show, tGiftShow, tShowAdsCheckContinue;

    /// <summary>The caller of the latest request.</summary>
    AdCallBack? _cbShow;

    AdCallBack? _cbFull2Show;
    Routine? adWatch;
    string nameShowFullGift = "";
    int currTypeFullGiftShow = -10000;
    int marksCleared;

    /// <summary>The ads of the current request that have not ended. Only the last end reaches the caller.</summary>
    int statusAds2;

    /// <summary>Raised with 1 when an interstitial has started, and with 2 for a rewarded ad.</summary>
    public static event Action<int>? CBShowFullGift;

    public static int countTotalShowAds => Prefs.GetInt(TotalKey);

    public int count4AdShowing { get; private set; }

    /// <summary>An ad of either interstitial track has started in this run.</summary>
    public bool isShowFulled { get; set; }

    /// <summary>The interstitials that are left for today.</summary>
    public int countFullShowOfDay => Prefs.GetInt(FullLeftKey, currConfig.fullTotalOfday);

    public int countGiftShowOfDay => Prefs.GetInt(GiftLeftKey, currConfig.giftTotalOfday);

    /// <summary>1 while a started interstitial has not ended.</summary>
    public int statuschekAdsFullOpenErr { get; private set; }

    /// <summary>The same, but 2 while the game is in the background, and 0 throughout for a native ad.</summary>
    public int statuschekAdsFullCloseErr { get; private set; }

    protected override void OnPaused()
    {
        if (statuschekAdsFullCloseErr == 1)
            statuschekAdsFullCloseErr = 2;
    }

    protected override void OnResumed()
    {
        if (statuschekAdsFullCloseErr == 2)
            statuschekAdsFullCloseErr = 0;
    }

    /// <summary>Counts a full-screen ad on or off. Off takes a moment, so that no ad follows on the heels of another.</summary>
    public void setIsAdsShowing(bool isshow)
    {
        if (isshow || count4AdShowing == 0)
        {
            CountShowing(isshow ? 1 : 0);
            return;
        }

        var round = marksCleared;
        Later(0.2f, () =>
        {
            if (round == marksCleared)
                CountShowing(-1);
        });
    }

    public void checkTotalShowGiftFull()
    {
        if (SDKManager.Current?.flagNewDay != true)
            return;

        Prefs.SetInt(FullLeftKey, currConfig.fullTotalOfday);
        Prefs.SetInt(GiftLeftKey, currConfig.giftTotalOfday);
    }

    public void subCountShowFull() => Prefs.SetInt(FullLeftKey, Math.Max(0, countFullShowOfDay - 1));

    public void subCountShowGift() => Prefs.SetInt(GiftLeftKey, Math.Max(0, countGiftShowOfDay - 1));

    /// <summary>Reports each milestone of a player who watches many ads.</summary>
    public void checkLogVipAds()
    {
        const string lastKey = "point_last_log_vipads";

        var points = 2 * Prefs.GetInt(FullCountKey) + 3 * Prefs.GetInt(GiftCountKey);
        var milestone = points - points % StepPoint4LogVipAds;
        if (points <= LowPoint4LogVipAds || milestone == Prefs.GetInt(lastKey))
            return;

        Prefs.SetInt(lastKey, milestone);
        Report($"SR_{milestone:000}");
    }

    public static void logCountTotal()
    {
        var total = CountUp(TotalKey);
        var name = $"show_ads_total_{total:000}";
        Report(name);
        if (total is 3 or 5 or 15 || total % 10 == 0)
            AppsFlyerHelperScript.logEvent(name);
    }

    /// <summary>Starts the gap before the next interstitial again.</summary>
    public void setTimeShowFull() => tFullShow = tFullImgShow = Now;

    public void showTransFullGift()
    {
        bgFullGift?.SetActive(false);
        if (bgFullGift?.Children is not [var close, ..])
            return;

        close.SetActive(false);
        Later(1, () => close.SetActive(bgFullGift.IsActiveInScene));
    }

    /// <summary>An ad has ended. With <paramref name="isCallCb"/> the player has given up on it, and its caller is told so.</summary>
    public void onclickCloseFullGift(bool isCallCb, bool isFull, bool isFull2, bool isSetTimeFull, bool isfullImgrebytime)
    {
        bgFullGift?.SetActive(false);
        if (!isFull)
            tGiftShow = Now;
        else if (isSetTimeFull)
            StampFull(isImageOnly: isfullImgrebytime && !isFull2);
        if (isFull2 && (!isFull || isSetTimeFull))
            tFull2Show = Now;
        if (!isCallCb)
            return;

        setIsAdsShowing(false);
        SDKManager.Current?.closeWaitShowFull();
        _cbShow?.Invoke(AD_State.AD_SHOW_FAIL);
    }

    /// <summary>The adapters call this after every close. Nothing depends on it.</summary>
    public void onCloseFullGift(bool isFull) { }

    /// <summary>Gives the close that was lost while the game was in the background.</summary>
    public void waitStatusAdsCloseErr()
    {
        if (statuschekAdsFullCloseErr != 2)
            return;

        statuschekAdsFullCloseErr = 0;
        _cbShow?.Invoke(AD_State.AD_CLOSE);
    }

    public void waitStatusAdsShowErr()
    {
        if (statuschekAdsFullOpenErr != 1)
            return;

        statuschekAdsFullOpenErr = 0;
        waitCheckCbFullErr();
    }

    /// <summary>Lets the caller go on without the end of its ad.</summary>
    public void waitCheckCbFullErr() => _cbShow?.Invoke(AD_State.AD_SHOW_MISS_CB);

    /// <inheritdoc cref="waitCheckCbFullErr"/>
    public void waitCheckCbGiftErr() => waitCheckCbFullErr();

    // An end may come after the watch has given an ad up. The caller has gone on by then.
    static AdCallBack EndingOnce(AdCallBack? cb)
    {
        var hasEnded = false;
        return state =>
        {
            if (hasEnded && state.IsFinal())
                return;

            hasEnded |= state.IsFinal();
            cb?.Invoke(state);
        };
    }

    static int CountUp(string key)
    {
        Prefs.SetInt(key, Prefs.GetInt(key) + 1);
        return Prefs.GetInt(key);
    }

    static void ReportFailure(string track, string? otherwise = null)
    {
        Report($"ads_{track}_show_fail");
        if ((AdPlugins.IsConnected ? otherwise : "notCon") is { } reason)
            Report($"ads_{track}_show_fail_{reason}");
    }

    void CountShowing(int change)
    {
        count4AdShowing = Math.Max(0, count4AdShowing + change);
        GameHelper.Current?.isAlowShowAppOpenAd = change <= 0;
    }

    /// <summary>An ad is on the screen. One that has been there for too long counts as lost, and its mark is cleared.</summary>
    bool IsScreenTaken()
    {
        if (count4AdShowing > 0 && GameHelper.HasPassed(StaleMilliseconds, since: tShowAdsCheckContinue))
        {
            marksCleared++;
            CountShowing(-count4AdShowing);
        }

        return count4AdShowing > 0;
    }

    void StampFull(bool isImageOnly)
    {
        tFullImgShow = Now;
        if (!isImageOnly)
            tFullShow = Now;
    }

    /// <summary>Has a track hear an ad of this request. What comes under the next request concerns its own caller alone.</summary>
    AdCallBack Listen(AdCallBack track)
    {
        var caller = _cbShow;
        return state =>
        {
            if (caller != _cbShow)
            {
                caller?.Invoke(state);
                return;
            }

            // The room's clock must not run on under an ad whose plugin lets the game's time pass.
            if (state == AD_State.AD_SHOW)
                WatchAd(Time.IsHeld ? PatienceForAd : LongestAd);
            track(state);
        };
    }

    // A request is marked once, however many ads it shows, for only its last end takes the mark away.
    void BeginAd(bool isGift, bool showsWait)
    {
        if (count4AdShowing == 0)
            setIsAdsShowing(true);

        isShowFulled |= !isGift;
        showTransFullGift();
        if (showsWait)
            SDKManager.Current?.showWait4ShowFull();
        WatchAd(PatienceForAd);
    }

    // In game time, which stands still under an ad: the wait ends for one that never came up, or has gone without a word.
    void WatchAd(float patience)
    {
        adWatch?.Stop();
        adWatch = CallAfter(patience, () =>
        {
            Log.Warning($"An ad of \"{nameShowFullGift}\" has not reported its end, and the game goes on without it.");
            waitCheckCbFullErr();
        });
    }

    void EndAd(AdCallBack? cb, AD_State state)
    {
        if (--statusAds2 > 0)
            return;

        adWatch?.Stop();
        setIsAdsShowing(false);
        cb?.Invoke(state);
    }
}
