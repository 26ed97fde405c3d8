/*
 * Reports what an AdMob ad earned to several logs, each in its own unit. ReportRevenue may first
 * cut the amount to a share for full-screen natives, then passes on the cut amount, in most calls
 * with the plugin's own figure beside it.
 */
namespace Nookery.Game;

/// <summary>What the two AdMob plugins have in common: the names of their sources and the report of their revenue.</summary>
public abstract class AdMobAdapter(AdNetwork network, params AdRule[] rules) : PluginAdapter(network, "admob", rules)
{
    /// <summary>Their revenue comes in billionths, which is also what the built-in "ad_va_divide" expects.</summary>
    public const int UnitsPerMicro = 1000;

    /// <summary>
    /// One dollar is 1000 * 1,000,000 = 1,000,000,000 of the plugin's units.
    /// </summary>
    const float UnitsPerDollar = UnitsPerMicro * 1e6f;

    public override string SourceOf(AdEvent report) => report.Kind == AdEventKind.LoadFail ? "" : FIRhelper.getAdsourceAdmob(report.Source);

    public override void ReportRevenue(AdLane lane, AdEvent report, string place)
    {
        // This takes the uncut amount, so it has to read the report and not the share worked out
        // below.
        if (lane.Info.Name == "native_full")
            advhelper.setEcpmNtFull4Fb(report.Micros / UnitsPerMicro);

        var micros = report.Micros;
        if (lane.Format is AdFormat.NativeFull or AdFormat.NativeIcFull && (isFullNt2 || place == PLFullSplash))
        {
            // A report of 2,000,000,000 with a share of 0.5 becomes 1,000,000,000, which goes out
            // below as 1,000,000 millionths and as 1 dollar.
            var share = isFullNt2 ? FIRhelper.perPostAdsNtFull2 : FIRhelper.perPostAdsNtSplash;
            micros = (long)(share * micros);
            Log.Info($"tesskit: ads {(lane.Format == AdFormat.NativeFull ? "fullnt" : "fullntic")} {report.Placement} admobmy onpaid "
                + $"v={micros} perpost={share}");
        }

        var (format, source, details) = (lane.Info.Name, SourceOf(report), TiktokBusiness.getAdmobParam(report.Currency));
        FIRhelper.logEventAdsPaidAdmob(place, format, source, report.Id, micros, report.Micros, report.Currency.Split(';')[0]);
        TiktokBusiness.logAdRevenueAdmob(lane.Format == AdFormat.RectNt ? "native" : format, source, report.Id, report.Precision,
            micros / UnitsPerMicro, details);
        AdsHelper.onAdImpression(place, report.Id, format, Mediation, source, micros / UnitsPerDollar, report.Micros);
    }
}
