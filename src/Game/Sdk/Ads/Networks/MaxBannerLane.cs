/*
 * Runs MAX's banner by the id it was created for. Request drops the former banner, keeps the new
 * id in createdId and asks for the load; from then on Handle passes on only the reports with that
 * id, and Present shows that id whatever ad it is given. While createdId is empty, Present and
 * DropCreated do nothing.
 */
namespace Nookery.Game;

/// <summary>MAX's banner: it is created for one id, which loads it, and from then on is known by that id.</summary>
sealed class MaxBannerLane(AdsMax max, AdRule rule) : BannerLane(max, rule)
{
    const int NarrowestWidth = 10;
    const int PhoneWidth = 320;
    const int TabletWidth = 728;

    string createdId = "";

    public override void Discard()
    {
        base.Discard();
        DropCreated();
        ForgetAds();
    }

    protected override void Handle(AdEvent report)
    {
        if (report.Id == createdId)
            base.Handle(report);
    }

    protected override void Present(AdPlacementBanner placement, AdECPMItem? ad)
    {
        if (createdId == "")
            return;

        // A width below -1 asks for an adaptive banner as wide as the screen in units of 160 to
        // the inch: 1080 pixels at 480 dpi give 360. Widths from -1 to 9 get the tablet or phone
        // width.
        var isAdaptive = How.Width < -1;
        var width = isAdaptive ? Screen.Width * 160 / SdkUtil.ScreenDpi()
            : How.Width >= NarrowestWidth ? How.Width
            : SdkUtil.isiPad() ? TabletWidth : PhoneWidth;
        var position = How.Position == AD_BANNER_POS.TOP ? AD_BANNER_POS.TOP : AD_BANNER_POS.BOTTOM;

        Bridge?.Set("adaptive_banner", createdId, isAdaptive ? "true" : "false");
        Bridge?.Show(new(Format, Id: createdId) { How = new() { Position = position, Width = width } });
    }

    protected override void Request(AdPlacementBase placement, AdCall call)
    {
        DropCreated();
        // Set before the load is requested, because Handle drops reports on another id.
        createdId = call.Id;
        base.Request(placement, call);
        if (placement is not AdPlacementBanner { isShow: true } wanted)
            return;

        Mediator.hideOtherBanner(Owner.adsType);
        Present(wanted, null);
    }

    protected override void OnLoaded(AdPlacementBase placement, AdECPMItem? item)
    {
        if (Bridge?.Plugin?.BannerArea is { } area)
            Mediator.onGetBanner(Owner.adsType, area);
        base.OnLoaded(placement, item);
    }

    void DropCreated()
    {
        if (createdId == "")
            return;

        Bridge?.Drop(new(Format, Id: createdId));
        foreach (var placement in Placements.All)
            placement.adECPM.Find(createdId)?.isLoaded = false;
        createdId = "";
    }
}
