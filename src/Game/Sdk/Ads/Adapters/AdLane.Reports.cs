/*
 * Sends reports at three moments: the walk calls ReportLoad before a request goes out and
 * ReportResult before an answer changes any placement, while Hear calls Report once Handle has
 * dealt with an event. Rule decides what is sent, and a null Events, Counter or PageEvents
 * silences its group. PagesPaid and isClickAttributed carry over between reports, so clicks depend
 * on the impressions heard before them.
 */
namespace Nookery.Game;

// What the mediator, analytics and attribution are told of loads, impressions and clicks.
public abstract partial class AdLane
{
    const int IdTail = 4;

    /// <summary>
    /// Set by a click and cleared by the next earning report, so repeated clicks on one ad are
    /// attributed once.
    /// </summary>
    bool isClickAttributed;

    /// <summary>The impressions of the pages so far in this show.</summary>
    protected int PagesPaid { get; set; }

    /// <summary>The placement whose ad a report is about.</summary>
    protected virtual AdPlacementBase? Shown(AdEvent report) => Holders(report).FirstOrDefault();

    void Report(AdEvent report)
    {
        if (report.Kind == AdEventKind.Click)
            ReportClick(report);
        if (report.Kind == AdEventKind.Impression && Rule.Counter is not null)
            CountImpression(Info.Pages > 1 ? SdkUtil.ShortId(report.Id) : "");
        // Formats of several pages are counted when the show is dismissed, not once for each page.
        // A lane that the owner calls second adds nothing.
        if (report.Kind == (Info.Pages > 1 ? AdEventKind.Dismissed : Rule.EarnsAt) && !Owner.IsSecond(Format))
            Array.ForEach(Rule.Counts, name => FIRhelper.logEvent(name));
        if (report.Kind == Rule.EarnsAt)
            ReportImpression(report);
    }

    void ReportLoad(AdPlacementBase placement, string id)
    {
        AdsHelper.onAdLoad(placement.loadPl, Info.Name, id, Owner.Mediation);
        LogLoad(id, "", Rule.NamesId);
        if (Rule.Events is not null)
            Attribute("ads_load", "", id);
    }

    void ReportResult(AdPlacementBase? placement, AdEvent result)
    {
        var isLoaded = result.Kind == AdEventKind.Loaded;
        // Only a success names its id: an id ending in 1234 logs _load_1 and _load_1234_1, while a
        // failure logs just _load_0.
        LogLoad(result.Id, isLoaded ? "_1" : "_0", Rule.NamesId && isLoaded);
        if (Rule.Events is not null)
            Attribute("ads_load_result", "", result.Id, isLoaded ? "1" : "0");
        if (placement is not null)
            AdsHelper.onAdLoadResult(placement.loadPl, Info.Name, result.Id, Owner.Mediation, Owner.SourceOf(result), isLoaded);
    }

    void LogLoad(string id, string outcome, bool namesId)
    {
        if (Rule.Events is null)
            return;

        FIRhelper.logAdEvent($"{Rule.Events}_load{outcome}");
        if (namesId && id.Length > IdTail)
            FIRhelper.logAdEvent($"{Rule.Events}_load_{id[^IdTail..]}{outcome}");
    }

    void ReportImpression(AdEvent report)
    {
        var place = PlaceOf(report);
        isClickAttributed = false;
        // Must precede LogPage, which writes 1 while the count is 1 and 2 for any other count.
        PagesPaid++;
        LogPage("imp", report);
        Owner.ReportRevenue(this, report, place);

        if (Rule.Events is null)
            return;

        FIRhelper.logAdEvent(Rule.Events + "_imp");
        Attribute("ads_impression", place, report.Id);
    }

    void ReportClick(AdEvent click)
    {
        var place = PlaceOf(click);
        Shown(click)?.isHandleClick = true;
        if (Rule.ClickLeadsAway)
            SDKManager.Instance.onClickAd();
        if (Rule.ClickEvent is var (first, second))
            FIRhelper.logEvent(Owner.IsSecond(Format) ? second : first);

        LogPage("click", click);
        AdsHelper.onAdClick(place, Info.Name, Owner.Mediation, Owner.SourceOf(click), click.Id);
        if (Rule.AttributesClick && !isClickAttributed)
            Attribute("ads_click", place, click.Id);
        isClickAttributed = true;
    }

    void LogPage(string what, AdEvent report)
    {
        if (Rule.PageEvents is not null && Shown(report) is { } placement)
            FIRhelper.logEvent($"{Rule.PageEvents}_{what}_{(PagesPaid == 1 ? 1 : 2)}_{placement.getPosdAd(report.Id)}");
    }

    void CountImpression(string suffix)
    {
        var (all, sinceClick) = ($"{Rule.Counter}_count_imp{suffix}", $"{Rule.Counter}_count_afterlic{suffix}");
        Prefs.SetInt(all, Prefs.GetInt(all) + 1);
        // A missing counter reads as -100, which is below -20, so counting starts at 1; a stored 3
        // becomes 4 and a stored -5 becomes -4.
        Prefs.SetInt(sinceClick, Prefs.GetInt(sinceClick, -100) is >= -20 and var count ? count + 1 : 1);
    }

    // A plain banner outlasts the screen that asked for it, so it goes by what the player is looking at.
    string PlaceOf(AdEvent report)
    {
        var followsPlayer = Format is AdFormat.Banner or AdFormat.BnNt or AdFormat.RectNt;
        var place = (followsPlayer ? null : Shown(report)?.showPl) ?? SDKManager.Instance.currPlacement;
        // A name of one character or none counts as no place. showPl is empty, not null, before a
        // first show, so such a placement skips currPlacement and falls through to the report's
        // own name, then the format's default.
        return place.Length > 1 ? place : report.Placement != "" ? report.Placement : Info.DefaultPlacement;
    }

    void Attribute(string name, string place, string id, string status = "") =>
        AppsFlyerHelperScript.logAdEvent(name, place, Info.Name, id, Owner.Mediation, status);
}
