using static Nookery.Game.AD_State;

namespace Nookery.Game;

/// <summary>The show of a full-screen ad, for every format of every network. Whoever is told yes gets exactly one final state.</summary>
public sealed class FullScreenLane(PluginAdapter owner, AdRule rule) : AdLane(owner, rule)
{
    const float OverlaySeconds = 0.1f;

    // Each show keeps its own callback and its own reward: neither a later show nor new placements can take them.
    readonly List<RunningShow> running = [];

    public override bool Show(string name, AdShow how, AdCallBack? cb)
    {
        if (Placements.Find(name, is4Show: true) is not AdPlacementFull placement || !HasAd(placement)
            || (Rule.WaitsForShow && placement.getShowing()))
        {
            return false;
        }

        var id = Rule.AsksAllIds ? placement.adECPM.list[placement.adECPM.FirstLoaded].adsId : "";
        var show = new RunningShow(placement, name, id, cb);
        placement.setSetPlacementShow(name);
        placement.isloaded &= !Rule.IsSpentAtShow;
        PagesPaid = 0;

        if (Info.Pages > 1)
            return Begin(show, how with { PluginDelay = (int)(how.Delay * 1000) });
        if (Rule.IgnoresDelay || (how.Delay <= 0 && !how.IsDeferred))
            return Begin(show, how);

        // An app-open ad's delay only says that it is put off, not for how long.
        placement.setShowing(true);
        Queue(() => BeginLate(show, how), Format != AdFormat.OpenAd ? how.Delay : how.IsDeferred ? OverlaySeconds : 0);
        return true;
    }

    protected override void Handle(AdEvent report)
    {
        base.Handle(report);
        var show = ShowOf(report);
        switch (report.Kind)
        {
            case AdEventKind.Showed when show is not null:
                SpendPages(show.Placement, report.Id);
                show.Tell(AD_SHOW);
                break;
            case AdEventKind.Reward:
                show?.isRewardCom = true;
                break;
            case AdEventKind.Dismissed or AdEventKind.FailedToShow when show is not null || report.Placement != "":
                Close(show, report, wasShown: report.Kind == AdEventKind.Dismissed);
                break;
        }
    }

    protected override AdPlacementBase? Shown(AdEvent report) => ShowOf(report)?.Placement ?? base.Shown(report);

    RunningShow? ShowOf(AdEvent report) => running.FindLast(show =>
        report.Placement != "" ? show.Placement.placement == report.Placement : show.Id == "" || show.Id == report.Id);

    bool Begin(RunningShow show, AdShow how)
    {
        AdsHelper.onAdShowStart(show.Name, Info.Name, Owner.Mediation, "");
        var isAccepted = Bridge?.Show(new(Format, show.Placement.placement, show.Id) { How = how }) == true || Rule.IgnoresAnswer;
        show.Placement.setShowing(isAccepted);
        if (isAccepted)
        {
            running.Add(show);
            return true;
        }

        // The ad has expired. As long as it counted as loaded, no other would load.
        Log.Warning($"{Owner.getname()} refused to show its loaded ad of {Format} {show.Placement.placement}, which is forgotten.");
        show.Placement.ForgetAds();
        return false;
    }

    void BeginLate(RunningShow show, AdShow how)
    {
        if (!Begin(show, how))
            show.cbShow?.Invoke(AD_SHOW_FAIL);
        if (Format == AdFormat.OpenAd)
            SDKManager.Instance.closeWaitShowFull();
    }

    // A paged ad names what it has put on the screen: "id,page;id,page".
    void SpendPages(AdPlacementFull placement, string ids)
    {
        foreach (var pair in Info.Pages > 1 ? ids.Split(';') : [])
        {
            if (pair.Split(',') is [var id, var text, ..] && int.TryParse(text, out var page))
                placement.setStatusLoad(page, id, false);
        }

        // Its end may never be reported, and while it counted as loaded, no other would load.
        placement.isloaded &= HasAd(placement);
    }

    void Close(RunningShow? show, AdEvent report, bool wasShown)
    {
        if (show is not null)
        {
            running.Remove(show);
            show.Placement.setShowing(false);
            foreach (var holder in Holders(report))
            {
                if (Info.Pages == 1)
                    holder.adECPM.Find(report.Id)?.isLoaded = false;
                holder.isloaded = false;
                holder.isloaded = Info.Pages == 1 && HasAd(holder);
            }

            // A native rewarded ad has no end to watch for, so it pays at any close.
            if (Info.IsRewarded)
                show.Tell(wasShown && (show.isRewardCom || Info.Pages > 1) ? AD_REWARD_OK : AD_REWARD_FAIL);
            show.Tell(wasShown ? AD_CLOSE : AD_SHOW_FAIL);
        }

        var place = show?.Name ?? SDKManager.Instance.currPlacement;
        AdsHelper.onAdShowEnd(place, Info.Name, Owner.Mediation, Owner.SourceOf(report), report.Id, wasShown, report.Error);

        var own = show?.Placement.placement ?? report.Placement;
        if (Format is AdFormat.Gift or AdFormat.NtGift)
            Owner.onGiftClose(own);
        else
            Owner.onFullClose(own);
        if (Format != AdFormat.OpenAd)
            Mediator.onCloseFullGift(isFull: Format != AdFormat.Gift && Info.Pages == 1);
    }

    sealed class RunningShow(AdPlacementFull placement, string name, string id, AdCallBack? cb)
    {
        public readonly AdCallBack? cbShow = cb;
        public bool isRewardCom;

        public AdPlacementFull Placement => placement;
        public string Name => name;

        /// <summary>Empty where the plugin picks the ad itself.</summary>
        public string Id => id;

        public void Tell(AD_State state) => Queue(() => cbShow?.Invoke(state));
    }
}
