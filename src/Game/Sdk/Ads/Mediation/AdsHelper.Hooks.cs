/*
 * Receives the adapters' reports on loads, impressions, clicks and shows, and forwards them to the
 * event log and the trace. A start hook stores the time under a key, and the matching end hook
 * removes it to get the duration, so both must build the same key. Reports for the splash
 * placement also go out under names of their own through ReportSplash.
 */
using System.Runtime.CompilerServices;

namespace Nookery.Game;

// Where the adapters report the life of each ad. The hooks time it and pass it on, and decide nothing.
public partial class AdsHelper
{
    /// <summary>
    /// Keyed by format, mediation and unit, without the placement, so loads of one unit for two
    /// placements share an entry. Neither dictionary is locked, so the timing hooks belong on the
    /// main thread.
    /// </summary>
    readonly Dictionary<string, long> dicforTimeLoad = [];
    /// <summary>
    /// Keyed by placement, format and mediation, without the unit id.
    /// </summary>
    readonly Dictionary<string, long> dicforTimeShow = [];

    public static void onAdLoad(string placement, string adFormat, string adUnitId, string mediation)
    {
        Trace($"onAdLoad adformat={adFormat} pl={placement} adplatform={mediation} id={adUnitId}");
        StartTiming(Instance.dicforTimeLoad, $"{adFormat}_{mediation}_{adUnitId}");
    }

    public static void onAdLoadResult(string placement, string adFormat, string adUnitId, string mediation, string adNetwork,
        bool loadResult)
    {
        var time = EndTiming(Instance.dicforTimeLoad, $"{adFormat}_{mediation}_{adUnitId}");
        // The suffix holds two flags and the outcome: "_1_0_t" is a successful load with
        // isNtfullNewId set and isCallShowSplash not true.
        ReportSplash(placement, "load", adFormat, adUnitId,
            $"_{Bit(Instance.isNtfullNewId)}_{Bit(SDKManager.Current?.isCallShowSplash == true)}_{(loadResult ? "t" : "f")}");
        // Times are kept in milliseconds and logged in seconds, so 1500 becomes 1.5.
        LogEventManager.Current?.LogAdLoad(adFormat, mediation, adNetwork, placement, loadResult, time / 1000f);
        Trace($"onAdLoadResult adformat={adFormat} pl={placement} adplatform={mediation} net={adNetwork} id={adUnitId} "
            + $"loadResult={loadResult} t={time}");
    }

    /// <summary>
    /// The unit id comes before the format here, unlike in the other hooks. Both are strings, so a
    /// swap would compile.
    /// </summary>
    public static void onAdImpression(string placement, string adUnitId, string adFormat, string mediation, string adNetwork, float revalue,
        long originMicro)
    {
        LogEventManager.Current?.LogAdsRevenue(adFormat, placement, adNetwork, mediation, revalue);
        ReportSplash(placement, "imp", adFormat, adUnitId, "");
        Trace($"onAdImpression adformat={adFormat} pl={placement} adplatform={mediation} net={adNetwork} id={adUnitId} va={revalue} "
            + $"originva={originMicro}");
    }

    /// <summary>The only hook that may be called from any thread.</summary>
    public static void onAdClick(string placement, string adFormat, string mediation, string adNetwork, string adUnitId)
    {
        if (!MainThread.IsCurrent)
        {
            // Calls itself again on the main thread, where the test above lets it through, so a
            // click is logged once.
            MainThread.Post(() => onAdClick(placement, adFormat, mediation, adNetwork, adUnitId));
            return;
        }

        LogEventManager.Current?.LogAdClick(adFormat, mediation, adNetwork, placement);
        Trace($"onAdClickAd adformat={adFormat} pl={placement} adplatform={mediation} net={adNetwork} id={adUnitId}");
    }

    public static void onAdShowStart(string placement, string adFormat, string mediation, string adUnitId)
    {
        Trace($"onAdShowStart adformat={adFormat} pl={placement} adplatform={mediation} id={adUnitId}");
        StartTiming(Instance.dicforTimeShow, $"{placement}_{adFormat}_{mediation}");
    }

    public static void onAdShowEnd(string placement, string adFormat, string mediation, string adNetwork, string adUnitId, bool isShow,
        string resion)
    {
        var time = EndTiming(Instance.dicforTimeShow, $"{placement}_{adFormat}_{mediation}");
        LogEventManager.Current?.LogAdsShow(placement, adFormat, mediation, adNetwork, Bit(isShow), resion, time / 1000f);
        Trace($"onAdShowEnd adformat={adFormat} pl={placement} adplatform={mediation} net={adNetwork} id={adUnitId}-is={isShow} "
            + $"r={resion}, tshow={time}");
        ReportSplash(placement, "showend", adFormat, adUnitId, $"_{Bit(Instance.isNtfullNewId)}");
    }

    /// <summary>
    /// Also used across the class to add a condition to a count or a delay.
    /// </summary>
    static int Bit(bool isSet) => isSet ? 1 : 0;

    // A second start keeps the time of the first.
    static void StartTiming(Dictionary<string, long> starts, string key, [CallerMemberName] string hook = "")
    {
        if (!starts.TryAdd(key, Now))
            TraceUnpaired(hook, key);
    }

    /// <summary>
    /// Taking the start out lets the next ad with this key be timed afresh. A start at 1000 and an
    /// end at 3500 give 2500; an end without a start gives 0 and a trace line.
    /// </summary>
    static long EndTiming(Dictionary<string, long> starts, string key, [CallerMemberName] string hook = "")
    {
        if (starts.Remove(key, out var start))
            return Now - start;

        TraceUnpaired(hook, key);
        return 0;
    }

    /// <summary>
    /// The hook's name comes from CallerMemberName in the two timing methods, so the line names
    /// onAdLoad, for example, and not StartTiming.
    /// </summary>
    static void TraceUnpaired(string hook, string key) => Trace($"{hook} key={key} errrrrrrrrrrrr!!!!!");

    /// <summary>
    /// Other placements are ignored. The name ends in whether the unit is in either AdIdsConfig
    /// list, then the details: an impression of a listed unit gives "splash_imp_", the format and
    /// "_1".
    /// </summary>
    static void ReportSplash(string placement, string moment, string format, string unitId, string details)
    {
        var isBuiltIn = AdIdsConfig.AdmobPlNtFull.Contains(unitId) || AdIdsConfig.AdmobPlNtIcFull.Contains(unitId);
        if (placement == AdsBase.PLFullSplash)
            Report($"splash_{moment}_{format}_{Bit(isBuiltIn)}{details}");
    }
}
