/*
 * Carries two native full-screen formats to the plugin registered under AdNetwork.Meta and names
 * its reports. Loads and shows become an AdCall that AdsBridge checks against the two formats and
 * hands to the plugin. Reports return through Receive to the signals that On looks up, on the main
 * thread except for clicks.
 */
using static Nookery.Game.AdEventKind;
using static Nookery.Game.AdFormat;

namespace Nookery.Game;

/// <summary>The way to the audience network's plugin.</summary>
public sealed class AdsFbMyBridge() : AdsBridge(AdNetwork.Meta, NativeFull, NativeIcFull)
{
    /// <summary>
    /// Null as long as no bridge has registered for this network.
    /// </summary>
    public static AdsFbMyBridge? Instance => Of(AdNetwork.Meta) as AdsFbMyBridge;

    public static AdSignal onNativeFullLoaded => On(NativeFull, Loaded);
    public static AdSignal onNativeFullLoadFail => On(NativeFull, LoadFail);
    public static AdSignal onNativeFullFailedToShow => On(NativeFull, FailedToShow);
    public static AdSignal onNativeFullShowed => On(NativeFull, Showed);
    /// <summary>
    /// Raised directly on the plugin's thread, as QueuesClick is not overridden here.
    /// </summary>
    public static AdSignal onNativeFullClick => On(NativeFull, Click);
    public static AdSignal onNativeFullImpresstion => On(NativeFull, Impression);
    public static AdSignal onNativeFullDismissed => On(NativeFull, Dismissed);
    public static AdSignal onNativeFullPaid => On(NativeFull, Paid);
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

    /// <summary>
    /// Sends the same key as the method of this name on AdsAdmobMyBridge, but to this network's
    /// plugin alone, so each bridge has to be set separately.
    /// </summary>
    public void setCfNtFullFbExcluse(int rows, int columns, string areaExcluse) =>
        Set("setCfAreaExcluseFlicAsFull", rows, columns, areaExcluse);

    /// <summary>
    /// Takes no index, unlike the AdMob method of the same name, so the call keeps AdCall's
    /// default.
    /// </summary>
    public void loadNativeFull(string placement, string adsId) => Load(new(NativeFull, placement, adsId));
    public void loadNativeIcFull(string placement, string adsId) => Load(new(NativeIcFull, placement, adsId));
    /// <summary>
    /// False if the plugin is missing or declines, so a caller can turn to another ad at once.
    /// </summary>
    public bool showNativeFull(string placement, AdShow how) => Show(new(NativeFull, placement) { How = how });
    public bool showNativeIcFull(string placement, AdShow how) => Show(new(NativeIcFull, placement) { How = how });

    /// <summary>
    /// Works without a bridge, since the table of signals is static; listeners can be attached
    /// before the component is created.
    /// </summary>
    static AdSignal On(AdFormat format, AdEventKind kind) => Signal(AdNetwork.Meta, format, kind);
}
