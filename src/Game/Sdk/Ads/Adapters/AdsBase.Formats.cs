/*
 * Gives an ad network's operations one named method per format, and turns each into a general call
 * with the AdFormat filled in. Loads, hides, discards, clears and loaded checks go straight to
 * virtual methods, which fail or do nothing until an adapter overrides them. Shows first pack
 * their arguments into an AdShow and pass through Show, which records the track before it calls
 * Present. The dicPL properties, the getPl lookups and addAdPlacement work on the same
 * AdPlacements object per format, so ids added through one are seen by the others.
 */
using static Nookery.Game.AdFormat;

namespace Nookery.Game;

// Each format's operations by their own names.
public abstract partial class AdsBase
{
    /// <summary>
    /// Placements makes the collection on first use and returns that same object afterwards, so
    /// these are never null but may be empty, and a change to one is a change to the adapter's own
    /// list.
    /// </summary>
    public AdPlacements dicPLOpenAd => Placements(OpenAd);
    public AdPlacements dicPLBanner => Placements(Banner);
    public AdPlacements dicPLCl => Placements(CollapseBanner);
    public AdPlacements dicPLRect => Placements(RectBanner);
    public AdPlacements dicPLNative => Placements(Native);
    public AdPlacements dicPLBnNt => Placements(BnNt);
    public AdPlacements dicPLNativeCl => Placements(NtCl);
    public AdPlacements dicPLRectNt => Placements(RectNt);
    public AdPlacements dicPLNtFull => Placements(NativeFull);
    public AdPlacements dicPLNtIcFull => Placements(NativeIcFull);
    public AdPlacements dicPLNtPgFull => Placements(NtPgFull);
    public AdPlacements dicPLFull => Placements(Full);
    public AdPlacements dicPLFullRwInter => Placements(FullRwInter);
    public AdPlacements dicPLFullRwRw => Placements(FullRwRw);
    public AdPlacements dicPLGift => Placements(Gift);
    public AdPlacements dicPLNtGift => Placements(NtGift);
    public AdPlacements dicPLGiftFull => Placements(GiftFull);

    /// <summary>
    /// Unless an adapter overrides Load, the callback hears AD_LOAD_FAIL before the call returns,
    /// so callers must be ready for an answer in the middle of their own call.
    /// </summary>
    public void loadOpenAd(string placement, AdCallBack? cb) => Load(OpenAd, placement, cb);
    public void loadBanner(string placement, AdCallBack? cb) => Load(Banner, placement, cb);
    public void loadCollapseBanner(string placement, AdCallBack? cb) => Load(CollapseBanner, placement, cb);
    public void loadRectBanner(string placement, AdCallBack? cb) => Load(RectBanner, placement, cb);
    public void loadBnNt(string placement, AdCallBack? cb) => Load(BnNt, placement, cb);
    public void loadRectNt(string placement, AdCallBack? cb) => Load(RectNt, placement, cb);
    public void loadNtCl(string placement, AdCallBack? cb) => Load(NtCl, placement, cb);
    public void loadNativeFull(string placement, AdCallBack? cb) => Load(NativeFull, placement, cb);
    public void loadNativeIcFull(string placement, AdCallBack? cb) => Load(NativeIcFull, placement, cb);
    public void loadNtPgFull(string placement, AdCallBack? cb) => Load(NtPgFull, placement, cb);
    public void loadFull(string placement, AdCallBack? cb) => Load(Full, placement, cb);
    public void loadFullRwInter(string placement, AdCallBack? cb) => Load(FullRwInter, placement, cb);
    public void loadFullRwRw(string placement, AdCallBack? cb) => Load(FullRwRw, placement, cb);
    public void loadGift(string placement, AdCallBack? cb) => Load(Gift, placement, cb);
    public void loadNtGift(string placement, AdCallBack? cb) => Load(NtGift, placement, cb);
    public void loadGiftFull(string placement, AdCallBack? cb) => Load(GiftFull, placement, cb);

    /// <summary>
    /// With highP, under a rule that knows high priority, BannerLane ends the load as failed once
    /// the walk's index passes idxHighPriority, and leaves the cheaper ids untried. The position
    /// number is cast to the enum without a range check.
    /// </summary>
    public bool showBanner(string placement, int pos, int width, int maxH, AdCallBack? cb, float dxCenter, bool highP) =>
        Show(Banner, placement, AdShow.At(pos, width, maxH, dxCenter) with { IsHighPriority = highP }, cb);

    /// <summary>
    /// IsHighPriority stays false here, so the walk is not cut short after the head. The callback
    /// comes last, unlike in showBanner.
    /// </summary>
    public bool showCollapseBanner(string placement, int pos, int width, int maxH, float dxCenter, AdCallBack? cb) =>
        Show(CollapseBanner, placement, AdShow.At(pos, width, maxH, dxCenter), cb);

    public bool showRectBanner(string placement, int pos, float width, int maxH, float dxCenter, float dyVertical, AdCallBack? cb) =>
        Show(RectBanner, placement, AdShow.At(pos, width, maxH, dxCenter, dyVertical), cb);

    /// <summary>
    /// Shares one place on the screen with Banner: when either has a loaded ad to show, BannerLane
    /// has the mediator hide the other banners.
    /// </summary>
    public bool showBnNt(string placement, int pos, int width, int maxH, AdCallBack? cb, float dxCenter) =>
        Show(BnNt, placement, AdShow.At(pos, width, maxH, dxCenter), cb);

    /// <summary>
    /// The 0 is the maximum height, left unset because this format brings its own height. The
    /// vertical offset dy counts from where pos puts the ad.
    /// </summary>
    public bool showRectNt(string placement, int pos, int orien, float width, float height, float dx, float dy, AdCallBack? cb) =>
        Show(RectNt, placement, AdShow.At(pos, width, 0, dx, dy) with { Height = height, Orientation = (App_Open_ad_Orien)orien }, cb);

    public bool showNtCl(string placement, int pos, int width, float dxCenter, bool isHideBtClose, AdCallBack? cb) =>
        Show(NtCl, placement, AdShow.At(pos, width, 0, dxCenter) with { HidesClose = isHideBtClose }, cb);

    /// <summary>
    /// The two delays are separate: timeDelay is in seconds, while isDelay asks for a moment for
    /// the waiting overlay. Show overwrites isOpenAd2 with isShow2 even when the ad is then
    /// refused.
    /// </summary>
    public bool showOpenAd(string placement, float timeDelay, bool isShow2, bool isDelay, AdCallBack? cb) =>
        Show(OpenAd, placement, new() { Delay = timeDelay, IsSecond = isShow2, IsDeferred = isDelay }, cb);

    /// <summary>
    /// Mind the units: timeDelay and timeClose are seconds, but timeNtDl is milliseconds and is
    /// waited by the plugin. The track goes into isFullNt2, which NativeIcFull shares.
    /// </summary>
    public bool showNativeFull(string placement, float timeDelay, int timeNtDl, int timeClose, bool isShow2, AdCallBack? cb) =>
        Show(NativeFull, placement, new() { Delay = timeDelay, PluginDelay = timeNtDl, CloseSeconds = timeClose, IsSecond = isShow2 }, cb);

    public bool showNativeIcFull(string placement, float timeDelay, int timeNtDl, int timeClose, bool isShow2, AdCallBack? cb) => Show(
        NativeIcFull, placement, new() { Delay = timeDelay, PluginDelay = timeNtDl, CloseSeconds = timeClose, IsSecond = isShow2 }, cb);

    /// <summary>
    /// The track goes into isFull2, shared with FullRwInter, FullRwRw and GiftFull, so the latest
    /// show of the four decides it: showFull with true and then showGiftFull with false leaves it
    /// false.
    /// </summary>
    public bool showFull(string placement, float timeDelay, bool isShow2, AdCallBack? cb) =>
        Show(Full, placement, new() { Delay = timeDelay, IsSecond = isShow2 }, cb);

    public bool showFullRwInter(string placement, float timeDelay, bool isShow2, AdCallBack? cb) =>
        Show(FullRwInter, placement, new() { Delay = timeDelay, IsSecond = isShow2 }, cb);

    public bool showFullRwRw(string placement, float timeDelay, bool isShow2, AdCallBack? cb) =>
        Show(FullRwRw, placement, new() { Delay = timeDelay, IsSecond = isShow2 }, cb);

    public bool showGiftFull(string placement, float timeDelay, bool isShow2, AdCallBack? cb) =>
        Show(GiftFull, placement, new() { Delay = timeDelay, IsSecond = isShow2 }, cb);

    /// <summary>
    /// Takes no track, and Show leaves isFull2 and isFullNt2 as the previous show set them. The
    /// same holds for the two gift shows below.
    /// </summary>
    public bool showNtPgFull(string placement, float timeDelay, AdCallBack? cb) =>
        Show(NtPgFull, placement, new() { Delay = timeDelay }, cb);

    public bool showGift(string placement, float timeDelay, AdCallBack? cb) => Show(Gift, placement, new() { Delay = timeDelay }, cb);
    public bool showNtGift(string placement, float timeDelay, AdCallBack? cb) => Show(NtGift, placement, new() { Delay = timeDelay }, cb);

    public void hideBanner() => Hide(Banner);
    public void hideCollapseBanner() => Hide(CollapseBanner);
    public void hideRectBanner() => Hide(RectBanner);
    public void hideBnNt() => Hide(BnNt);
    public void hideRectNt() => Hide(RectNt);
    public void hideNtCl() => Hide(NtCl);
    public void destroyBanner() => Discard(Banner);
    public void destroyCollapseBanner() => Discard(CollapseBanner);
    public void destroyRectBanner() => Discard(RectBanner);
    /// <summary>
    /// Goes through Hide and not Discard, so unlike the three above it does not ask for the ad to
    /// be let go.
    /// </summary>
    public void destroyBnNt() => Hide(BnNt);
    public void clearCurrFull(string placement) => Clear(Full, placement);
    public void clearCurrGift(string placement) => Clear(Gift, placement);

    /// <summary>
    /// The result is a grade and not a flag: 2 is a high-priority ad, so test for more than 0 to
    /// learn whether there is one.
    /// </summary>
    public int getOpenAdLoaded(string placement) => Loaded(OpenAd, placement);
    public int getNativeFullLoaded(string placement) => Loaded(NativeFull, placement);
    public int getNativeIcFullLoaded(string placement) => Loaded(NativeIcFull, placement);
    public int getNtPgFullLoaded(string placement) => Loaded(NtPgFull, placement);
    public int getFullLoaded(string placement) => Loaded(Full, placement);
    public int getFullRwInterLoaded(string placement) => Loaded(FullRwInter, placement);
    public int getFullRwRwLoaded(string placement) => Loaded(FullRwRw, placement);
    public int getGiftLoaded(string placement) => Loaded(Gift, placement);
    public int getNtGiftLoaded(string placement) => Loaded(NtGift, placement);
    public int getGiftFullLoaded(string placement) => Loaded(GiftFull, placement);

    /// <summary>
    /// Empty until the adapter has called SetNetName for this very format; the name set for Full
    /// does not carry over to the two below.
    /// </summary>
    public string getFullNetName() => NetName(Full);
    public string getFullRwInterNetName() => NetName(FullRwInter);
    public string getFullRwRwNetName() => NetName(FullRwRw);
    public string getGiftNetName() => NetName(Gift);
    /// <summary>
    /// The id remembered in the prefs by setFullId wins over the one the app comes with.
    /// </summary>
    public string getFullId() => fullId;
    public string getGiftId() => giftId;

    // No network fills the native slots in the game's views.
    public void loadNative(string placement, AdsNativeObject? ad, AdCallBack? cb) { }
    /// <summary>
    /// Neither the slot object nor isRefresh is passed on, and the settings are all defaults.
    /// </summary>
    public bool showNative(string placement, AdsNativeObject? ad, bool isRefresh, AdCallBack? cb) => Show(Native, placement, default, cb);
    public void freeNative(AdsNativeObject? adsNative) { }
    public void freeAllNative() { }

    public AdPlacementFull? getPlOpenAd(string placement) => Find<AdPlacementFull>(OpenAd, placement);
    public AdPlacementNative? getPlBnNt(string placement) => Find<AdPlacementNative>(BnNt, placement);
    public AdPlacementNative? getPlNt(string placement) => Find<AdPlacementNative>(Native, placement);
    public AdPlacementNative? getPlNtCl(string placement) => Find<AdPlacementNative>(NtCl, placement);
    public AdPlacementNative? getPlRectNt(string placement) => Find<AdPlacementNative>(RectNt, placement);
    /// <summary>
    /// With is4Show, a pooled format whose matching placement has no loaded ad gives the last
    /// loaded one in the list instead: if A matches but only B and C are loaded, the result is C.
    /// If none is loaded, A is returned.
    /// </summary>
    public AdPlacementFull? getPlNtFull(string placement, bool is4Show) => Find<AdPlacementFull>(NativeFull, placement, is4Show);
    public AdPlacementFull? getPlNtIcFull(string placement, bool is4Show) => Find<AdPlacementFull>(NativeIcFull, placement, is4Show);
    public AdPlacementFull? getPlNtPgFull(string placement) => Find<AdPlacementFull>(NtPgFull, placement);
    public AdPlacementFull? getPlFull(string placement, bool is4Show) => Find<AdPlacementFull>(Full, placement, is4Show);
    public AdPlacementFull? getPlFullRwInter(string placement, bool is4Show) => Find<AdPlacementFull>(FullRwInter, placement, is4Show);
    public AdPlacementFull? getPlFullRwRw(string placement, bool is4Show) => Find<AdPlacementFull>(FullRwRw, placement, is4Show);
    public AdPlacementFull? getPlGift(string placement) => Find<AdPlacementFull>(Gift, placement);
    public AdPlacementFull? getPlNtGift(string placement) => Find<AdPlacementFull>(NtGift, placement);
    public AdPlacementFull? getPlGiftFull(string placement) => Find<AdPlacementFull>(GiftFull, placement);

    /// <summary>
    /// Any type other than 0 and 1, negative ones included, means the rect banner.
    /// </summary>
    public AdPlacementBanner? getPlBanner(string placement, int type) =>
        Find<AdPlacementBanner>(type switch { 0 => Banner, 1 => CollapseBanner, _ => RectBanner }, placement);

    /// <summary>
    /// Names are stored as written, while Find puts the format's prefix before a name that lacks
    /// it, so the data should carry the prefix. Without isReplaceIds the ids are appended to those
    /// already there. No load is started.
    /// </summary>
    public void addAdPlacement(AdFormat format, string data, bool isReplaceIds) => Placements(format).Add(data, isReplaceIds);

    /// <summary>
    /// Null when neither the name nor a default placement exists. The cast throws if T does not fit
    /// the class that AdPlacements.Require makes for the format, so a new getter must name the
    /// matching type.
    /// </summary>
    T? Find<T>(AdFormat format, string placement, bool is4Show = false) where T : AdPlacementBase =>
        (T?)Placements(format).Find(placement, is4Show);
}
