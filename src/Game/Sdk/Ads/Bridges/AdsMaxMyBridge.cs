/*
 * Turns app-open and native full-screen calls into AdCall values and hands them to the base
 * class's Load and Show. What happens to an ad comes back separately, through static signals that
 * On picks by format and event kind. Because the signals are static, a listener can name one
 * without holding the bridge.
 */
using static Nookery.Game.AdEventKind;
using static Nookery.Game.AdFormat;

namespace Nookery.Game;

/// <summary>The way to the plugin that serves MAX's app-open and native full-screen ads.</summary>
public sealed class AdsMaxMyBridge() : AdsBridge(AdNetwork.MaxPlugin, OpenAd, NativeFull)
{
    /// <summary>
    /// Null when Of gives no bridge of this type, so callers must allow for that.
    /// </summary>
    public static AdsMaxMyBridge? Instance => Of(AdNetwork.MaxPlugin) as AdsMaxMyBridge;

    public static AdSignal onOpenAdLoaded => On(OpenAd, Loaded);
    public static AdSignal onOpenAdLoadFail => On(OpenAd, LoadFail);
    public static AdSignal onOpenAdFailedToShow => On(OpenAd, FailedToShow);
    public static AdSignal onOpenAdShowed => On(OpenAd, Showed);
    public static AdSignal onOpenAdClick => On(OpenAd, Click);
    public static AdSignal onOpenAdImpresstion => On(OpenAd, Impression);
    public static AdSignal onOpenAdDismissed => On(OpenAd, Dismissed);
    public static AdSignal onOpenAdPaid => On(OpenAd, Paid);

    public static AdSignal onNativeFullLoaded => On(NativeFull, Loaded);
    public static AdSignal onNativeFullLoadFail => On(NativeFull, LoadFail);
    public static AdSignal onNativeFullFailedToShow => On(NativeFull, FailedToShow);
    public static AdSignal onNativeFullShowed => On(NativeFull, Showed);
    public static AdSignal onNativeFullClick => On(NativeFull, Click);
    public static AdSignal onNativeFullImpresstion => On(NativeFull, Impression);
    public static AdSignal onNativeFullDismissed => On(NativeFull, Dismissed);
    public static AdSignal onNativeFullPaid => On(NativeFull, Paid);
    public static AdSignal onNativeFullFinishShow => On(NativeFull, FinishShow);

    public void loadOpenAd(string placement, string adsId) => Load(new(OpenAd, placement, adsId));
    public bool showOpenAd(string placement) => Show(new(OpenAd, placement));
    public void loadNativeFull(string placement, string adsId, int idx) => Load(new(NativeFull, placement, adsId, idx));
    /// <summary>
    /// How is no constructor parameter of AdCall, so the initializer sets it. Id stays empty and
    /// Index 0: a show names its ad by placement alone, while the load above carries both.
    /// </summary>
    public bool showNativeFull(string placement, AdShow how) => Show(new(NativeFull, placement) { How = how });

    static AdSignal On(AdFormat format, AdEventKind kind) => Signal(AdNetwork.MaxPlugin, format, kind);
}
