/*
 * Gives banner, interstitial and rewarded ads one set of methods and signals, which the two
 * networks at the end inherit. Each method packs its arguments into an AdCall and passes it to the
 * base class, and results come back through the signals. The subclasses differ in the network they
 * hand to the constructor and in how clicks are queued.
 */
using static Nookery.Game.AdEventKind;
using static Nookery.Game.AdFormat;

namespace Nookery.Game;

/// <summary>The way to a plugin that holds one ad of each format and knows no placements. Showing its banner also loads it.</summary>
public abstract class SingleAdBridge(AdNetwork network) : AdsBridge(network, Banner, Full, Gift)
{
    public AdSignal onBNLoaded => On(Banner, Loaded);
    public AdSignal onBNLoadFail => On(Banner, LoadFail);
    public AdSignal onBNOpen => On(Banner, Showed);
    public AdSignal onBNClick => On(Banner, Click);
    public AdSignal onBNImpression => On(Banner, Impression);
    public AdSignal onBNClose => On(Banner, Dismissed);
    public AdSignal onBNPaid => On(Banner, Paid);

    public AdSignal onInterstitialLoaded => On(Full, Loaded);
    public AdSignal onInterstitialLoadFail => On(Full, LoadFail);
    public AdSignal onInterstitialFailedToShow => On(Full, FailedToShow);
    public AdSignal onInterstitialShowed => On(Full, Showed);
    public AdSignal onInterstitialClick => On(Full, Click);
    public AdSignal onInterstitialImpresstion => On(Full, Impression);
    public AdSignal onInterstitialDismissed => On(Full, Dismissed);
    public AdSignal onInterstitialPaid => On(Full, Paid);

    public AdSignal onRewardLoaded => On(Gift, Loaded);
    public AdSignal onRewardLoadFail => On(Gift, LoadFail);
    public AdSignal onRewardFailedToShow => On(Gift, FailedToShow);
    public AdSignal onRewardShowed => On(Gift, Showed);
    public AdSignal onRewardClick => On(Gift, Click);
    public AdSignal onRewardImpresstion => On(Gift, Impression);
    public AdSignal onRewardDismissed => On(Gift, Dismissed);
    public AdSignal onRewardPaid => On(Gift, Paid);
    public AdSignal onRewardReward => On(Gift, Reward);

    /// <summary>
    /// The method's own name is sent as the setting's name, so renaming the method changes what the
    /// plugin receives. The same holds for setTestMode.
    /// </summary>
    public void addTestDevice(string deviceId) => Set(nameof(addTestDevice), deviceId);
    public void setTestMode(bool isTestMode) => Set(nameof(setTestMode), isTestMode);
    public void setBannerPos(AdShow how) => Move(new(Banner) { How = how });
    /// <summary>
    /// The id goes along because this call may have to load the banner too. showFull and showGift
    /// send none, as their ads were loaded by id before.
    /// </summary>
    public void showBanner(string adsId, AdShow how) => Show(new(Banner, Id: adsId) { How = how });
    public void hideBanner() => Hide(new(Banner));
    public void loadFull(string adsId) => Load(new(Full, Id: adsId));
    public bool showFull() => Show(new(Full));
    public void clearCurrFull() => Drop(new(Full));
    public void loadGift(string adsId) => Load(new(Gift, Id: adsId));
    public bool showGift() => Show(new(Gift));
    public void clearCurrGift() => Drop(new(Gift));

    /// <summary>
    /// Keeps what the base class makes of the call and blanks only the placement, whichever caller
    /// supplied one.
    /// </summary>
    protected override AdCall ForPlugin(AdCall call) => base.ForPlugin(call) with { Placement = "" };

    /// <summary>
    /// Not static, since Network differs between the subclasses.
    /// </summary>
    AdSignal On(AdFormat format, AdEventKind kind) => Signal(Network, format, kind);
}

/// <summary>The way to myTarget's plugin.</summary>
public sealed class AdsMyTargetBridge() : SingleAdBridge(AdNetwork.MyTarget)
{
    public static AdsMyTargetBridge? Instance => Of(AdNetwork.MyTarget) as AdsMyTargetBridge;

    /// <summary>
    /// True for the banner alone; interstitial and rewarded clicks get false.
    /// </summary>
    protected override bool QueuesClick(AdFormat format) => format == Banner;
}

/// <summary>The way to Yandex's plugin.</summary>
public sealed class AdsMyYandexBridge() : SingleAdBridge(AdNetwork.Yandex)
{
    public static AdsMyYandexBridge? Instance => Of(AdNetwork.Yandex) as AdsMyYandexBridge;
}
