/*
 * Gives the reports of the AdMob plugin names under which other code can listen, in blocks by ad
 * format. Every property calls On, which looks up the one AdSignal kept for AdNetwork.AdMob, that
 * format and that kind in a table AdsBridge shares between networks. A report enters through
 * Receive, which finds the same signal by the same three values and raises it. The table is
 * static, so a listener may subscribe before a bridge exists.
 */
using static Nookery.Game.AdEventKind;
using static Nookery.Game.AdFormat;

namespace Nookery.Game;

// The reports by their own names.
public sealed partial class AdsAdmobMyBridge
{
    /// <summary>
    /// Reading this twice gives the same object, since its key (AdMob, OpenAd, Loaded) stays in the
    /// table once made. A handler added to Heard with += can therefore be taken off later with -=
    /// through the same name.
    /// </summary>
    public static AdSignal onOpenAdLoaded => On(OpenAd, Loaded);
    public static AdSignal onOpenAdLoadFail => On(OpenAd, LoadFail);
    public static AdSignal onOpenAdFailedToShow => On(OpenAd, FailedToShow);
    public static AdSignal onOpenAdShowed => On(OpenAd, Showed);
    /// <summary>
    /// Clicks skip the queue of AdsProcessCB, because this bridge leaves QueuesClick at false. The
    /// listener runs at once on the plugin's thread, perhaps ahead of earlier reports still in the
    /// queue, and must itself hand over work that needs the main thread.
    /// </summary>
    public static AdSignal onOpenAdClick => On(OpenAd, Click);
    public static AdSignal onOpenAdImpresstion => On(OpenAd, Impression);
    public static AdSignal onOpenAdDismissed => On(OpenAd, Dismissed);
    public static AdSignal onOpenAdPaid => On(OpenAd, Paid);

    public static AdSignal onBNLoaded => On(Banner, Loaded);
    public static AdSignal onBNLoadFail => On(Banner, LoadFail);
    public static AdSignal onBNOpen => On(Banner, Showed);
    public static AdSignal onBNClick => On(Banner, Click);
    public static AdSignal onBNImpression => On(Banner, Impression);
    /// <summary>
    /// Two cases share this signal. After an onBNOpen it ends the opened-out state; without one,
    /// the player has closed the banner itself. A listener must remember whether an open came first
    /// to tell them apart.
    /// </summary>
    public static AdSignal onBNClose => On(Banner, Dismissed);
    public static AdSignal onBNPaid => On(Banner, Paid);

    /// <summary>
    /// CollapseBanner has keys of its own, so a listener on the onBN signals of the plain banner
    /// hears nothing of it.
    /// </summary>
    public static AdSignal onBNClLoaded => On(CollapseBanner, Loaded);
    public static AdSignal onBNClLoadFail => On(CollapseBanner, LoadFail);
    public static AdSignal onBNClOpen => On(CollapseBanner, Showed);
    public static AdSignal onBNClClick => On(CollapseBanner, Click);
    public static AdSignal onBNClImpression => On(CollapseBanner, Impression);
    public static AdSignal onBNClClose => On(CollapseBanner, Dismissed);
    public static AdSignal onBNClPaid => On(CollapseBanner, Paid);

    public static AdSignal onBNRectLoaded => On(RectBanner, Loaded);
    public static AdSignal onBNRectLoadFail => On(RectBanner, LoadFail);
    public static AdSignal onBNRectOpen => On(RectBanner, Showed);
    public static AdSignal onBNRectClick => On(RectBanner, Click);
    public static AdSignal onBNRectImpression => On(RectBanner, Impression);
    public static AdSignal onBNRectClose => On(RectBanner, Dismissed);
    public static AdSignal onBNRectPaid => On(RectBanner, Paid);

    /// <summary>
    /// These names stand for the format BnNt, so they answer loadBnNt and showBnNt, not loadBanner.
    /// </summary>
    public static AdSignal onBNNativeLoaded => On(BnNt, Loaded);
    public static AdSignal onBNNativeLoadFail => On(BnNt, LoadFail);
    public static AdSignal onBNNativeOpen => On(BnNt, Showed);
    public static AdSignal onBNNativeClick => On(BnNt, Click);
    public static AdSignal onBNNativeImpression => On(BnNt, Impression);
    public static AdSignal onBNNativeClose => On(BnNt, Dismissed);
    public static AdSignal onBNNativePaid => On(BnNt, Paid);

    public static AdSignal onNativeClLoaded => On(NtCl, Loaded);
    public static AdSignal onNativeClLoadFail => On(NtCl, LoadFail);
    /// <summary>
    /// IsKnown lets this kind through for full-screen shapes and, by name, for NtCl. Without that
    /// exception the report would depend on the shape AdFormatInfo gives the format.
    /// </summary>
    public static AdSignal onNativeClFailedToShow => On(NtCl, FailedToShow);
    public static AdSignal onNativeClShowed => On(NtCl, Showed);
    public static AdSignal onNativeClClick => On(NtCl, Click);
    public static AdSignal onNativeClImpresstion => On(NtCl, Impression);
    public static AdSignal onNativeClDismissed => On(NtCl, Dismissed);
    public static AdSignal onNativeClPaid => On(NtCl, Paid);

    /// <summary>
    /// The block has no signal for Showed or Dismissed, because IsKnown drops both kinds for
    /// RectNt.
    /// </summary>
    public static AdSignal onRectNativeLoaded => On(RectNt, Loaded);
    public static AdSignal onRectNativeLoadFail => On(RectNt, LoadFail);
    public static AdSignal onRectNativeClick => On(RectNt, Click);
    public static AdSignal onRectNativeImpression => On(RectNt, Impression);
    public static AdSignal onRectNativePaid => On(RectNt, Paid);

    /// <summary>
    /// AdsFbMyBridge has a signal of the same name under AdNetwork.Meta. The two are separate
    /// objects, so a listener that wants both networks must subscribe to both.
    /// </summary>
    public static AdSignal onNativeFullLoaded => On(NativeFull, Loaded);
    public static AdSignal onNativeFullLoadFail => On(NativeFull, LoadFail);
    public static AdSignal onNativeFullFailedToShow => On(NativeFull, FailedToShow);
    public static AdSignal onNativeFullShowed => On(NativeFull, Showed);
    public static AdSignal onNativeFullClick => On(NativeFull, Click);
    public static AdSignal onNativeFullImpresstion => On(NativeFull, Impression);
    public static AdSignal onNativeFullDismissed => On(NativeFull, Dismissed);
    public static AdSignal onNativeFullPaid => On(NativeFull, Paid);
    /// <summary>
    /// IsKnown answers false for FinishShow whatever the format, so Receive passes no such report
    /// on. A listener here hears only what other code raises on the signal directly.
    /// </summary>
    public static AdSignal onNativeFullFinishShow => On(NativeFull, FinishShow);

    public static AdSignal onNativeIcFullLoaded => On(NativeIcFull, Loaded);
    public static AdSignal onNativeIcFullLoadFail => On(NativeIcFull, LoadFail);
    public static AdSignal onNativeIcFullFailedToShow => On(NativeIcFull, FailedToShow);
    public static AdSignal onNativeIcFullShowed => On(NativeIcFull, Showed);
    public static AdSignal onNativeIcFullClick => On(NativeIcFull, Click);
    public static AdSignal onNativeIcFullImpresstion => On(NativeIcFull, Impression);
    public static AdSignal onNativeIcFullDismissed => On(NativeIcFull, Dismissed);
    public static AdSignal onNativeIcFullPaid => On(NativeIcFull, Paid);
    public static AdSignal onNativeIcFullFinishShow => On(NativeIcFull, FinishShow);

    public static AdSignal onNativePgFullLoaded => On(NtPgFull, Loaded);
    public static AdSignal onNativePgFullLoadFail => On(NtPgFull, LoadFail);
    public static AdSignal onNativePgFullFailedToShow => On(NtPgFull, FailedToShow);
    public static AdSignal onNativePgFullShowed => On(NtPgFull, Showed);
    public static AdSignal onNativePgFullClick => On(NtPgFull, Click);
    public static AdSignal onNativePgFullImpresstion => On(NtPgFull, Impression);
    public static AdSignal onNativePgFullDismissed => On(NtPgFull, Dismissed);
    public static AdSignal onNativePgFullPaid => On(NtPgFull, Paid);
    public static AdSignal onNativePgFullFinishShow => On(NtPgFull, FinishShow);

    /// <summary>
    /// Only the main AdMob plugin is heard here. The interstitials of the second one come under
    /// AdNetwork.AdMobLow, through the same names on AdsAdmobMyLowBridge.
    /// </summary>
    public static AdSignal onInterstitialLoaded => On(Full, Loaded);
    public static AdSignal onInterstitialLoadFail => On(Full, LoadFail);
    public static AdSignal onInterstitialFailedToShow => On(Full, FailedToShow);
    public static AdSignal onInterstitialShowed => On(Full, Showed);
    public static AdSignal onInterstitialClick => On(Full, Click);
    public static AdSignal onInterstitialImpresstion => On(Full, Impression);
    public static AdSignal onInterstitialDismissed => On(Full, Dismissed);
    public static AdSignal onInterstitialPaid => On(Full, Paid);
    public static AdSignal onInterstitialFinishShow => On(Full, FinishShow);

    /// <summary>
    /// The last word before the kind tells two formats apart: onInterRwInter is FullRwInter, and
    /// onInterRwRw is FullRwRw. As all are of type AdSignal, the compiler does not notice a mix-up.
    /// </summary>
    public static AdSignal onInterRwInterLoaded => On(FullRwInter, Loaded);
    public static AdSignal onInterRwInterLoadFail => On(FullRwInter, LoadFail);
    public static AdSignal onInterRwInterFailedToShow => On(FullRwInter, FailedToShow);
    public static AdSignal onInterRwInterShowed => On(FullRwInter, Showed);
    public static AdSignal onInterRwInterClick => On(FullRwInter, Click);
    public static AdSignal onInterRwInterImpresstion => On(FullRwInter, Impression);
    public static AdSignal onInterRwInterDismissed => On(FullRwInter, Dismissed);
    public static AdSignal onInterRwInterPaid => On(FullRwInter, Paid);
    public static AdSignal onInterRwInterFinishShow => On(FullRwInter, FinishShow);
    /// <summary>
    /// Reward passes IsKnown only for a format that AdFormatInfo marks as rewarded and gives a
    /// single page. It goes through the main-thread queue like Dismissed, so the two are heard in
    /// the order in which the plugin reported them.
    /// </summary>
    public static AdSignal onInterRwInterReward => On(FullRwInter, Reward);

    public static AdSignal onInterRwRwLoaded => On(FullRwRw, Loaded);
    public static AdSignal onInterRwRwLoadFail => On(FullRwRw, LoadFail);
    public static AdSignal onInterRwRwFailedToShow => On(FullRwRw, FailedToShow);
    public static AdSignal onInterRwRwShowed => On(FullRwRw, Showed);
    public static AdSignal onInterRwRwClick => On(FullRwRw, Click);
    public static AdSignal onInterRwRwImpresstion => On(FullRwRw, Impression);
    public static AdSignal onInterRwRwDismissed => On(FullRwRw, Dismissed);
    public static AdSignal onInterRwRwPaid => On(FullRwRw, Paid);
    public static AdSignal onInterRwRwFinishShow => On(FullRwRw, FinishShow);
    public static AdSignal onInterRwRwReward => On(FullRwRw, Reward);

    public static AdSignal onRewardLoaded => On(Gift, Loaded);
    public static AdSignal onRewardLoadFail => On(Gift, LoadFail);
    public static AdSignal onRewardFailedToShow => On(Gift, FailedToShow);
    public static AdSignal onRewardShowed => On(Gift, Showed);
    public static AdSignal onRewardClick => On(Gift, Click);
    public static AdSignal onRewardImpresstion => On(Gift, Impression);
    public static AdSignal onRewardDismissed => On(Gift, Dismissed);
    public static AdSignal onRewardPaid => On(Gift, Paid);
    public static AdSignal onRewardFinishShow => On(Gift, FinishShow);
    /// <summary>
    /// The first Reward in the name stands for the format Gift, the second for the kind.
    /// onRewardDismissed is a separate report and does not say that a reward was earned.
    /// </summary>
    public static AdSignal onRewardReward => On(Gift, Reward);

    public static AdSignal onNativeGiftLoaded => On(NtGift, Loaded);
    public static AdSignal onNativeGiftLoadFail => On(NtGift, LoadFail);
    public static AdSignal onNativeGiftFailedToShow => On(NtGift, FailedToShow);
    public static AdSignal onNativeGiftShowed => On(NtGift, Showed);
    public static AdSignal onNativeGiftClick => On(NtGift, Click);
    public static AdSignal onNativeGiftImpresstion => On(NtGift, Impression);
    public static AdSignal onNativeGiftDismissed => On(NtGift, Dismissed);
    public static AdSignal onNativeGiftPaid => On(NtGift, Paid);
    public static AdSignal onNativeGiftFinishShow => On(NtGift, FinishShow);

    /// <summary>
    /// Signal makes the entry on first use and hands out the same one from then on, so On(Full,
    /// Loaded) leads to the key (AdMob, Full, Loaded) each time. Nothing is replayed: Receive drops
    /// a report whose signal has no listener at that moment, so subscribe before loading.
    /// </summary>
    static AdSignal On(AdFormat format, AdEventKind kind) => Signal(AdNetwork.AdMob, format, kind);
}
