/*
 * Turns calls named by ad format into the requests that AdsBridge passes to the AdMob plugin.
 * Loads, shows, hides and drops wrap their arguments in an AdCall with the format filled in, while
 * settings go out through Set by name. The formats in the class header act as a gate: Load ignores
 * one that is not listed, and Show answers false for it. Without an open plugin, as on a second
 * bridge of this network, loads and settings do nothing and shows answer false. Results come back
 * later through signals such as onInterstitialLoaded.
 */
using static Nookery.Game.AdFormat;

namespace Nookery.Game;

/// <summary>The way to the AdMob plugin.</summary>
public sealed partial class AdsAdmobMyBridge() : AdsBridge(AdNetwork.AdMob, OpenAd, Banner, CollapseBanner, RectBanner, BnNt, NtCl, RectNt,
    NativeFull, NativeIcFull, NtPgFull, Full, FullRwInter, FullRwRw, Gift, NtGift)
{
    /// <summary>
    /// Null until a bridge has registered itself for AdMob in OnCreated, and also if the registered
    /// one is of another type, so callers need a null check.
    /// </summary>
    public static AdsAdmobMyBridge? Instance => Of(AdNetwork.AdMob) as AdsAdmobMyBridge;

    /// <summary>
    /// The method's own name is the key the plugin receives, by way of nameof, so renaming the
    /// method changes the setting that is sent.
    /// </summary>
    public void targetingAdContent(bool isChild, bool isUnderAgeConsent, int rating) =>
        Set(nameof(targetingAdContent), isChild, isUnderAgeConsent, rating);

    /// <summary>
    /// The key differs from the method's name and must stay as written. The values travel as an
    /// untyped array, so only their order tells them apart.
    /// </summary>
    public void setCfNtFullFbExcluse(int rows, int columns, string areaExcluse) =>
        Set("setCfAreaExcluseFlicAsFull", rows, columns, areaExcluse);

    public void setCfNtClFbExcluse(int rows, int columns, string areaExcluse, int levelFlick) =>
        Set("setCfAreaExcluseFlicAscl", rows, columns, areaExcluse, levelFlick);

    public void cfBnRefresh(string config) => Set("setBannerConfig", config);
    public void cfBnAreaTouchex(int w, int h) => Set("setBannerAreaTouchex", w, h);
    public void trackingTiktok(int flagTrackingTiktok) => Set(nameof(trackingTiktok), flagTrackingTiktok);
    public void setTypeBnnt(bool isShowMedia) => Set(nameof(setTypeBnnt), isShowMedia);

    /// <summary>
    /// Formats loaded without an index leave it at the default of AdCall.
    /// </summary>
    public void loadOpenAd(string placement, string adsId) => Load(new(OpenAd, placement, adsId));
    public void loadBanner(string placement, string adsId) => Load(new(Banner, placement, adsId));
    public void loadBannerCl(string placement, string adsId) => Load(new(CollapseBanner, placement, adsId));
    public void loadBannerRect(string placement, string adsId) => Load(new(RectBanner, placement, adsId));
    public void loadBnNt(string placement, string adsId) => Load(new(BnNt, placement, adsId));
    public void loadRectNt(string placement, string adsId) => Load(new(RectNt, placement, adsId));
    public void loadNativeCl(string placement, string adsId, int index) => Load(new(NtCl, placement, adsId, index));
    public void loadNativeFull(string placement, string adsId, int index) => Load(new(NativeFull, placement, adsId, index));
    public void loadNativeIcFull(string placement, string adsId, int index) => Load(new(NativeIcFull, placement, adsId, index));
    public void loadFull(string placement, string adsId, int index) => Load(new(Full, placement, adsId, index));
    public void loadFullRwInter(string placement, string adsId) => Load(new(FullRwInter, placement, adsId));
    public void loadFullRwRw(string placement, string adsId) => Load(new(FullRwRw, placement, adsId));
    public void loadGift(string placement, string adsId, int index) => Load(new(Gift, placement, adsId, index));
    public void loadGiftFull(string placement, string adsId, int index) => Load(new(GiftFull, placement, adsId, index));

    /// <summary>
    /// adPos comes second here but last in AdCall. Both it and index are integers, so swapping them
    /// would still compile and send the wrong values.
    /// </summary>
    public void loadNativePgFull(string placement, int adPos, string adsId, int index) =>
        Load(new(NtPgFull, placement, adsId, index, adPos));

    public void loadNativeGift(string placement, int adPos, string adsId, int index) => Load(new(NtGift, placement, adsId, index, adPos));

    /// <summary>
    /// True only if the plugin itself answered true to the call. What becomes of the ad afterwards
    /// is told by the signals.
    /// </summary>
    public bool showOpenAd(string placement) => Show(new(OpenAd, placement));
    /// <summary>
    /// The display details travel in How. For a format of the strip shape, ForPlugin also sets
    /// IsTablet on an iPad before the call goes out.
    /// </summary>
    public bool showBanner(string placement, AdShow how) => Show(new(Banner, placement) { How = how });
    public bool showBannerCl(string placement, AdShow how) => Show(new(CollapseBanner, placement) { How = how });
    public bool showBannerRect(string placement, AdShow how) => Show(new(RectBanner, placement) { How = how });
    public bool showBnNt(string placement, AdShow how) => Show(new(BnNt, placement) { How = how });
    public bool showRectNt(string placement, AdShow how) => Show(new(RectNt, placement) { How = how });
    public bool showNativeCl(string placement, AdShow how) => Show(new(NtCl, placement) { How = how });
    public bool showNativeFull(string placement, AdShow how) => Show(new(NativeFull, placement) { How = how });
    public bool showNativeIcFull(string placement, AdShow how) => Show(new(NativeIcFull, placement) { How = how });
    public bool showNativePgFull(string placement, AdShow how) => Show(new(NtPgFull, placement) { How = how });
    public bool showNativeGift(string placement, AdShow how) => Show(new(NtGift, placement) { How = how });
    public bool showFull(string placement) => Show(new(Full, placement));
    public bool showFullRwInter(string placement) => Show(new(FullRwInter, placement));
    public bool showFullRwRw(string placement) => Show(new(FullRwRw, placement));
    public bool showGift(string placement) => Show(new(Gift, placement));
    public bool showGiftFull(string placement) => Show(new(GiftFull, placement));

    /// <summary>
    /// The call names just the format and no placement. Unlike Show, Hide does not check the format
    /// list and gives no result.
    /// </summary>
    public void hideBanner() => Hide(new(Banner));
    public void hideBannerCl() => Hide(new(CollapseBanner));
    public void hideBannerRect() => Hide(new(RectBanner));
    public void hideBnNt() => Hide(new(BnNt));
    public void hideRectNt() => Hide(new(RectNt));
    public void hideNativeCl() => Hide(new(NtCl));
    public void destroyBanner() => Drop(new(Banner));
    public void destroyBannerCl() => Drop(new(CollapseBanner));
    public void destroyBannerRect() => Drop(new(RectBanner));
    public void destroyBnNt() => Drop(new(BnNt));
    /// <summary>
    /// Unlike the banner drops, this one names a placement along with the format.
    /// </summary>
    public void clearCurrFull(string placement) => Drop(new(Full, placement));
    public void clearCurrGift(string placement) => Drop(new(Gift, placement));
}
