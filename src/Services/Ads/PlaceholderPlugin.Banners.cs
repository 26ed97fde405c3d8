/*
 * Keeps two records for each format: what the game wants shown, and the view that is up. A show
 * stores the wish and tries to raise a view; if no ad is ready the wish stays, and the next
 * successful load raises it. Closing or hiding withdraws the view, and usually the wish with it.
 */
using Nookery.Game;
using static Nookery.Game.AdEventKind;

namespace Nookery.Services;

// The ads that stay beside the game: one of each format.
public sealed partial class PlaceholderPlugin
{
    readonly Dictionary<AdFormat, AdCall> wanted = [];
    readonly Dictionary<AdFormat, PlaceholderView> raised = [];

    public Rect BannerArea => PlaceholderView.AreaOf(AdShape.Strip, wanted.GetValueOrDefault(AdFormat.Banner).How);

    public void Move(AdCall call)
    {
        if (!wanted.TryGetValue(call.Format, out var wish))
            return;

        wanted[call.Format] = wish with { How = call.How };
        raised.GetValueOrDefault(call.Format)?.Place(call.How);
    }

    public void Hide(AdCall call)
    {
        // The wish goes first, or a load still under way would raise the ad again.
        wanted.Remove(call.Format);
        Lower(call.Format);
    }

    bool ShowBanner(AdCall call)
    {
        // The collapsible native ad shows now or not at all.
        var isNative = call.Format == AdFormat.NtCl;
        if (RefusesShows || (isNative && !Ready(call).Any()))
            return false;

        if (isNative && FailsShows)
        {
            Fail(call, Ready(call).First());
            return true;
        }

        wanted[call.Format] = call;
        var isUp = RaiseBanner(call.Format);
        // These networks load a banner by showing it, so each show also orders the next ad.
        if (IsSingle)
            Load(call);
        return isUp;
    }

    bool RaiseBanner(AdFormat format)
    {
        if (!wanted.TryGetValue(format, out var wish) || Ready(wish).FirstOrDefault() is not { } ad)
            return false;

        // An unseen collapsible ad opens as a card, in place of any smaller view. If a card is
        // already up, it is reused and Showed is not reported again.
        var opensOut = format == AdFormat.CollapseBanner && !ad.WasSeen;
        var wasOpen = raised.GetValueOrDefault(format) is { Shape: AdShape.Card };
        if (opensOut && !wasOpen)
            Lower(format);
        if (!raised.TryGetValue(format, out var view))
            raised[format] = view = PlaceholderView.Open(layer, this, format, opensOut ? AdShape.Card : AdFormatInfo.Of(format).Shape);

        view.Place(wish.How);
        // The view may be left from an earlier ad, so its callbacks are bound anew to this one.
        view.Clicked = () => Tell(ReportOf(Click, ad.Call));
        view.Closed = () => CloseBanner(view, ad);
        if (!wasOpen && (opensOut || format == AdFormat.NtCl))
            Tell(ReportOf(Showed, ad.Call));
        // An ad earns once, however often it is raised.
        if (!ad.WasSeen)
            Earn(ad.Call);
        return ad.WasSeen = true;
    }

    void CloseBanner(PlaceholderView view, LoadedAd ad)
    {
        var isCollapsible = view.Format == AdFormat.CollapseBanner;
        if (!isCollapsible || view.Shape == AdShape.Card)
            Tell(ReportOf(Dismissed, ad.Call));

        if (isCollapsible && view.Shape == AdShape.Card)
        {
            // The ad now counts as seen, so it returns in its format's listed shape; closing that
            // ends in Hide, without a second Dismissed.
            Lower(view.Format);
            RaiseBanner(view.Format);
        }
        else if (view.Format == AdFormat.NtCl)
        {
            Drop(ad.Call);
        }
        else
        {
            Hide(ad.Call);
        }
    }

    void Lower(AdFormat format)
    {
        if (raised.Remove(format, out var view))
            view.TakeDown();
    }
}
