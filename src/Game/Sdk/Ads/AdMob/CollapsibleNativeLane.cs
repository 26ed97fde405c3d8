/*
 * Shows a native ad in the banners' place and keeps the next one loading. Show uses a loaded ad or
 * asks for one for next time, and Handle follows the ad's events. TakeBannersPlace and
 * GiveBannersPlaceBack share a count on the mediator, so that banners return only after the last
 * open ad has closed. Handle also passes shows, failures and closes on to the mediator.
 */
namespace Nookery.Game;

/// <summary>The native ad that takes the banners' place until the player closes it; then they come back.</summary>
sealed class CollapsibleNativeLane(AdsAdmobMy admob, AdRule rule) : AdLane(admob, rule)
{
    const float ReloadSeconds = 1;

    public override bool Show(string name, AdShow how, AdCallBack? cb)
    {
        if (Placements.Find(name) is not AdPlacementNative placement)
        {
            cb?.Invoke(AD_State.AD_LOAD_FAIL);
            return false;
        }

        (placement.isShow, placement.isloaded) = (true, false);
        placement.setSetPlacementShow(name);
        if (placement.hasLoaded && Bridge?.Show(new(Format, placement.placement) { How = how }) == true)
            return true;

        // Nothing was loaded or the plugin refused, so what the placement held is dropped and a
        // new load begins. The caller gets false now; the ad is for a later Show.
        placement.ForgetAds();
        Mediator.loadNativeCl4NextShow(name);
        return false;
    }

    public override void Hide()
    {
        foreach (var placement in Placements.All.Cast<AdPlacementNative>())
            placement.isShow = false;
        Bridge?.Hide(new(Format));
    }

    protected override void OnLoaded(AdPlacementBase placement, AdECPMItem? item) => ((AdPlacementNative)placement).hasLoaded = true;

    protected override void Handle(AdEvent report)
    {
        base.Handle(report);
        // Null when the event matches no shown placement. The mediator is still told, and after a
        // close the reload still runs.
        var placement = (AdPlacementNative?)Shown(report);
        switch (report.Kind)
        {
            case AdEventKind.Showed:
                if (placement is not null)
                    TakeBannersPlace(placement);
                Mediator.onBnClCb(report.Placement, AD_State.AD_SHOW);
                break;
            case AdEventKind.Impression:
                // From its impression on, the ad is spent: the placement and the id's load status
                // are cleared so that it is not taken for a ready one.
                placement?.isloaded = false;
                placement?.setStatusLoad(report.Id, false);
                break;
            case AdEventKind.FailedToShow:
                placement?.isloaded = false;
                placement?.setStatusLoad(report.Id, false);
                Mediator.onBnClCb(report.Placement, AD_State.AD_SHOW_FAIL);
                break;
            case AdEventKind.Dismissed:
                if (placement is not null)
                    GiveBannersPlaceBack(placement);
                Mediator.onBnClCb(report.Placement, AD_State.AD_CLOSE);
                // The next ad is asked for one second after the close.
                Queue(() => Mediator.loadNativeCl4NextShow(report.Placement), ReloadSeconds);
                break;
        }
    }

    void TakeBannersPlace(AdPlacementNative placement)
    {
        // The flag lets each placement count once until it closes, even if Showed comes twice.
        if (placement.flagCountShow)
            Mediator.ntclCountShowing++;
        placement.flagCountShow = false;
        if (!Mediator.isShowBanner)
            return;

        // Marked only if a banner was up. Without the mark a close brings none back, so a game
        // that had no banner does not gain one.
        Mediator.statusShowBannerAfterCloseNtCl = 1;
        Mediator.hideBanner(0, true);
    }

    void GiveBannersPlaceBack(AdPlacementNative placement)
    {
        placement.flagCountShow = true;
        // The count drops at each close, whatever the mark says. With two ads open it goes from 2
        // to 1 and the banners stay away; the second close makes it 0 and they return at the
        // remembered place and position.
        if (--Mediator.ntclCountShowing > 0 || Mediator.statusShowBannerAfterCloseNtCl != 1)
            return;

        Mediator.ntclCountShowing = Mediator.statusShowBannerAfterCloseNtCl = 0;
        Mediator.prebannerwhenCloseNtCl();
        admob.ShowPlainBanner(Mediator.memPlacementBn, Mediator.bnPos);
    }
}
