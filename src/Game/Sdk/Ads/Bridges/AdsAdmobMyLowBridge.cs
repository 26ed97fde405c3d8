/*
 * Carries interstitial calls to the second AdMob plugin and names its reports. It works like
 * AdsAdmobMyBridge but registers under AdNetwork.AdMobLow, so both bridges can live side by side
 * with separate plugins and signals. Full is its only format, and Load and Show refuse others.
 */
using static Nookery.Game.AdEventKind;
using static Nookery.Game.AdFormat;

namespace Nookery.Game;

/// <summary>The way to a second AdMob plugin, which serves the interstitials of the lowest price floor.</summary>
public sealed class AdsAdmobMyLowBridge() : AdsBridge(AdNetwork.AdMobLow, Full)
{
    public static AdsAdmobMyLowBridge? Instance => Of(AdNetwork.AdMobLow) as AdsAdmobMyLowBridge;

    public static AdSignal onInterstitialLoaded => On(Full, Loaded);
    public static AdSignal onInterstitialLoadFail => On(Full, LoadFail);
    public static AdSignal onInterstitialFailedToShow => On(Full, FailedToShow);
    public static AdSignal onInterstitialShowed => On(Full, Showed);
    public static AdSignal onInterstitialClick => On(Full, Click);
    public static AdSignal onInterstitialImpresstion => On(Full, Impression);
    public static AdSignal onInterstitialDismissed => On(Full, Dismissed);
    public static AdSignal onInterstitialPaid => On(Full, Paid);
    public static AdSignal onInterstitialFinishShow => On(Full, FinishShow);

    public void loadFull(string placement, string adsId, int index) => Load(new(Full, placement, adsId, index));
    /// <summary>
    /// The delay is passed on to the plugin as PluginDelay; nothing waits here, and the result is
    /// the plugin's immediate answer.
    /// </summary>
    public bool showFull(string placement, int timeDelay) => Show(new(Full, placement) { How = new() { PluginDelay = timeDelay } });
    public void clearCurrFull(string placement) => Drop(new(Full, placement));

    /// <summary>
    /// The network is part of the key, which keeps these signals apart from those of the same name
    /// on AdsAdmobMyBridge.
    /// </summary>
    static AdSignal On(AdFormat format, AdEventKind kind) => Signal(AdNetwork.AdMobLow, format, kind);
}
