/*
 * Runs the collapsible banner and decides when a plain banner takes over. Show reads the place's
 * rule, plugin events pass through Handle to OnOpened and OnClosed, and Tick advances the clocks
 * each frame. A failed load, a close or a time limit can each end in hiding this banner and asking
 * AdsAdmobMy for the plain one. The clocks are set back to -1 when it gives way.
 */
namespace Nookery.Game;

/// <summary>The banner that opens out. Once it has closed, its place's rule has it reload or give way to a plain one.</summary>
sealed class CollapsibleLane(AdsAdmobMy admob, AdRule rule) : BannerLane(admob, rule)
{
    const int ReloadsAfterClose = 1;
    const int GivesWay = 2;

    /// <summary>The seconds towards giving way; negative while they are not counted.</summary>
    float tChangeCl2Nm = -1;

    /// <summary>
    /// The place's flagShow, or -1 if it has no rule. It is compared with ReloadsAfterClose and
    /// GivesWay; with other values a close neither restarts the reload clock nor gives way.
    /// </summary>
    int flagChangecl2Nm;
    int StatusClViewShow;
    bool isShowingCollapse;
    /// <summary>
    /// True from a load until the first click. Openings after a click are neither counted nor
    /// logged.
    /// </summary>
    bool isUnclicked;

    bool PausesWhileOpen => Mediator.currConfig.typeAutoReloadBannerCl == 0;

    public override bool Show(string name, AdShow how, AdCallBack? cb)
    {
        // Read before the base shows anything, so events that follow meet this place's rule and
        // not the last one's. Below, Math.Min sets a running count back to 0 but leaves -1 alone:
        // 7 becomes 0, -1 stays -1.
        flagChangecl2Nm = Mediator.getCfAdsPlacement(name, -1)?.flagShow ?? -1;
        if (Placements.Find(name)?.LoadedAds > 0)
            (isShowingCollapse, tChangeCl2Nm) = (true, Math.Min(tChangeCl2Nm, 0));
        return base.Show(name, how, cb);
    }

    public override void Hide()
    {
        isShowingCollapse = false;
        base.Hide();
    }

    public override void Discard()
    {
        base.Discard();
        Bridge?.Drop(new(Format));
        ForgetAds();
    }

    public void Tick(float seconds)
    {
        var limit = Mediator.currConfig.timeChangeCl2Banner;
        // The order matters: time is added last, so it counts only while the rule gives way, the
        // count is running, the limit is long enough and the plain banner's placement is really
        // shown. A limit below ShortestInterval turns this off.
        if (flagChangecl2Nm == GivesWay && tChangeCl2Nm >= 0 && limit >= ShortestInterval
            && Placements.Find(Mediator.memPlacementBn) is AdPlacementBanner { isRealShow: true } placement
            && (tChangeCl2Nm += seconds) >= limit)
        {
            GiveWay(placement, Mediator.memPlacementBn);
        }

        Tick(Mediator.memPlacementCl, Mediator.currConfig.timeAutoReloadBannerCl, seconds, onlyOnScreen: false);
    }

    protected override void Handle(AdEvent report)
    {
        // A load that was still under way when its banner was destroyed.
        if (report.Kind == AdEventKind.Loaded && Shown(report) is { isLoading: false, LoadedAds: 0 })
            return;

        base.Handle(report);
        if (report.Kind == AdEventKind.Click)
            isUnclicked = false;
        else if (report.Kind == AdEventKind.Showed)
            OnOpened();
        else if (report.Kind == AdEventKind.Dismissed && Shown(report) is AdPlacementBanner placement)
            OnClosed(placement);
    }

    protected override void OnLoaded(AdPlacementBase placement, AdECPMItem? item)
    {
        // A load for a wanted banner starts the count if it stood still and otherwise lets it run
        // on: Math.Max turns -1 into 0 and keeps 7.
        base.OnLoaded(placement, item);
        isUnclicked = true;
        if (placement is AdPlacementBanner { isShow: true, isLoading: true })
            (isShowingCollapse, tChangeCl2Nm) = (true, Math.Max(tChangeCl2Nm, 0));
    }

    protected override void End(AdPlacementBase placement, bool isOk)
    {
        // Only a failure with no collapsible banner showing goes further; one that is up stays
        // when its reload fails.
        base.End(placement, isOk);
        if (isOk || isShowingCollapse || placement is not AdPlacementBanner banner)
            return;

        // Hiding forgets that it was wanted.
        var isWanted = banner.isShow;
        Mediator.hideBannerCollapse(false);
        if (isWanted)
            admob.ShowPlainBanner(banner.loadPl, (AD_BANNER_POS)banner.posBanner);
    }

    void OnOpened()
    {
        Mediator.isBannerClExpand = true;
        if (!isUnclicked)
            return;

        StatusClViewShow++;
        if (PausesWhileOpen)
            Age = -1;
        FIRhelper.logEvent("show_ads_banner_cletr");
    }

    void OnClosed(AdPlacementBanner placement)
    {
        Mediator.isBannerClExpand = false;
        // Openings after a click are not counted but their closes arrive here all the same, hence
        // the floor. Open, click, close, open, close gives 1, 1, 0, 0 and again 0, where it would
        // have been -1.
        StatusClViewShow = Math.Max(0, StatusClViewShow - 1);
        if (flagChangecl2Nm == ReloadsAfterClose && PausesWhileOpen && StatusClViewShow == 0)
            Age = 0;
        else if (flagChangecl2Nm == GivesWay)
            GiveWay(placement, placement.showPl);
    }

    void GiveWay(AdPlacementBanner placement, string name)
    {
        // Both clocks are stopped before the switch, so the next Tick cannot give way a second
        // time.
        tChangeCl2Nm = Age = -1;
        Mediator.hideBannerCollapse(false);
        admob.ShowPlainBanner(name, placement.posBanner == 0 ? AD_BANNER_POS.TOP : AD_BANNER_POS.BOTTOM);
    }
}
