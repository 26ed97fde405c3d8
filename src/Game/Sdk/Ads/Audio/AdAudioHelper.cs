/*
 * Gates audio ads: both show overloads pass through Next, which checks the wait, the interstitial
 * count and the switch before a provider gets its turn. onShowAd and onCloseAd restart the wait.
 */
namespace Nookery.Game;

/// <summary>Lets an audio ad play once the player has seen enough interstitials, and not too often. The game asks for none.</summary>
public sealed class AdAudioHelper() : AdProviders<AdAudioHelper, BaseAdAudio>("cf_adaudio_enable", "cf_list_adaudio")
{
    long tShowAd;

    public static int CfCountShowAudioMob => Prefs.GetInt("cf_count_show_aodiomob", 3);

    public static void show(Canvas cv, CanvasRect rectTf) => Current?.Next(interstitialsFirst: 0)?.show(cv, rectTf);

    public static void show(int xOffset, int yOffset, int size) => Current?.Next(interstitialsFirst: 3)?.show(xOffset, yOffset, size);

    public static void hide() => Current?.listAdRes.ForEach(provider => provider.hideAds());

    public static void close() => Current?.listAdRes.ForEach(provider => provider.close());

    public void initListAdAu(string datalist) => ReadRotation(datalist);

    public void onShowAd(BaseAdAudio ad) => tShowAd = GameHelper.CurrentTimeMilisReal();

    /// <summary>
    /// The wait starts over here, so the gap runs from the ad's end, not its start.
    /// </summary>
    public void onCloseAd(BaseAdAudio ad) => onShowAd(ad);

    /// <summary>
    /// The pref is in seconds: 90 becomes 90000 ms, multiplied as long to avoid overflow.
    /// </summary>
    public bool isOverTimeShow() => GameHelper.HasPassed(Prefs.GetInt("cf_adaudio_deltatime", 90) * 1000L, since: tShowAd);

    /// <summary>
    /// Passes over providers that decline, such as one at its cap; null when none is willing.
    /// </summary>
    public BaseAdAudio? getAd() => TakeTurns().FirstOrDefault(provider => provider.isShow());

    BaseAdAudio? Next(int interstitialsFirst)
    {
        // The argument is only a fallback: a stored pref overrides it for both overloads.
        var (seen, due) = (Prefs.GetInt(AdsHelper.FullCountKey), Prefs.GetInt("cf_adaudio_cofull", interstitialsFirst));
        DebugSystem.Log($"tesskit: adau AdAudioHelper show cofuu={seen}, cf={due}");
        // Strictly more: with due at 3, the fourth interstitial is the first to qualify.
        if (isOverTimeShow() && due < seen && IsSwitchedOn)
            return getAd();

        DebugSystem.Log($"tesskit: adau AdAudioHelper show cf time={isOverTimeShow()}");
        return null;
    }
}
