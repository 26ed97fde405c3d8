namespace Nookery.Game;

// The ways in which a player is rid of ads: for good, by subscription, for some hours, or for a while that is given.
public partial class AdsHelper
{
    const string RemovalKey = "key_mem_rm_ads";
    const string RemovalHoursKey = "key_mem_rm_time_ads";
    const string RemovalBoughtKey = "key_mem_rm_timebuy_ads";
    const string IntervalKey = "ads_remove_inval";
    const string IntervalStartKey = "ads_remove_inval_tbegin";
    const string NoAdsStartKey = "time_start_noads_fi";

    // The bits of the pref. Each removes the ads that come unasked; these two also pay a reward without its ad.
    const int RemovesGifts = 2;
    const int BySubscription = 4;
    const int ForSomeHours = 8;

    const int NoAdsMinutes = 240;
    const int TimeAttempts = 4;

    float time4CheckTimeRm;
    int countTryCheckRemoveInterval;

    /// <summary>The removal for a given while counts only at 1.</summary>
    public int cfStatusRemoveAdsInterval { get; set; } = 1;

    static int Minute => (int)(Now / TimeSpan.MillisecondsPerMinute);

    public static bool isRemoveAds(bool flagCheckGift = false) =>
        flagCheckGift ? (Prefs.GetInt(RemovalKey) & (RemovesGifts | BySubscription)) != 0 : Prefs.GetInt(RemovalKey) > 0;

    /// <summary>Records a purchase. With hours it is a timed one, from <paramref name="timeBuy"/> in Unix seconds or from now.</summary>
    public static void setRemoveAds(int flag, int timeRemoveHours = 0, int timeBuy = 0)
    {
        if (flag < 1)
            return;

        if (timeRemoveHours > 0)
        {
            flag = ForSomeHours;
            Prefs.SetInt(RemovalHoursKey, timeRemoveHours);
            Prefs.SetInt(RemovalBoughtKey, timeBuy > 9999 ? timeBuy : (int)(Now / 1000));
        }

        StoreRemoval(Prefs.GetInt(RemovalKey) | flag);
    }

    public static void resetAdsSub() => StoreRemoval(Prefs.GetInt(RemovalKey) & ~BySubscription);

    public void ResetAdsTime()
    {
        Prefs.SetInt(RemovalHoursKey, 0);
        Prefs.SetInt(RemovalBoughtKey, 0);
        StoreRemoval(Prefs.GetInt(RemovalKey) & (ForSomeHours - 1));
    }

    public void setStartTimeNoAds() => Prefs.SetInt(NoAdsStartKey, Minute);

    public bool isNoAdsTime() => Minute - Prefs.GetInt(NoAdsStartKey) <= NoAdsMinutes;

    /// <summary>Keeps interstitials away for some hours of the time server's clock, or of the game's where that does not answer.</summary>
    public void removeAdsWithTimeInterval(int timeIntervalInHour, Action<bool>? result) => AskTime(_ =>
    {
        Prefs.SetInt(IntervalKey, timeIntervalInHour * 60);
        Prefs.SetInt(IntervalStartKey, SDKManager.Instance.timeOnline);
        result?.Invoke(true);
    });

    public void checkRemoveAdsInterval()
    {
        if (Prefs.GetInt(IntervalKey) <= 0)
            return;

        countTryCheckRemoveInterval++;
        AskTime(hasAnswered =>
        {
            if (!hasAnswered && countTryCheckRemoveInterval < TimeAttempts)
                CallAfter(60, checkRemoveAdsInterval);
        });
    }

    public bool isRemoveAdsInterval()
    {
        if (Prefs.GetInt(IntervalKey) <= 0 || cfStatusRemoveAdsInterval != 1 || SDKManager.Current is not { timeOnline: > 0 } shell)
            return false;

        // A clock that was turned back buys no more time.
        var sinceAnswer = Minute - shell.timeWhenGetOnline;
        return sinceAnswer >= 0 && shell.timeOnline + sinceAnswer < Prefs.GetInt(IntervalStartKey) + Prefs.GetInt(IntervalKey);
    }

    static void StoreRemoval(int bits)
    {
        Prefs.SetInt(RemovalKey, bits);
        Instance.SettleBanners();
    }

    static void AskTime(Action<bool> then) => ApiManager.Instance.getTimeOnline((hasAnswered, time) =>
    {
        var shell = SDKManager.Instance;
        (shell.timeOnline, shell.timeWhenGetOnline) = (hasAnswered ? (int)(time / TimeSpan.MillisecondsPerMinute) : Minute, Minute);
        then(hasAnswered);
    });

    /// <summary>Ads of this kind neither load nor show: see <see cref="isDisableAds"/>.</summary>
    bool IsOff(int kind) => isRemoveAds() || isNoAdsTime() || isDisableAds(kind);

    void WatchTimedRemoval()
    {
        if ((time4CheckTimeRm += Time.Delta) < 5)
            return;

        time4CheckTimeRm = 0;
        var (bought, hours) = (Prefs.GetInt(RemovalBoughtKey), Prefs.GetInt(RemovalHoursKey));
        if ((Prefs.GetInt(RemovalKey) & ForSomeHours) != 0 && bought > 0 && hours > 0
            && Now / 1000 - bought >= hours * TimeSpan.SecondsPerHour)
            ResetAdsTime();
    }
}
