namespace Nookery.Game;

/// <summary>The show of an ad that stays beside the game: a loaded one goes up at once, any other when its load has ended.</summary>
public class BannerLane(PluginAdapter owner, AdRule rule) : AdLane(owner, rule)
{
    /// <summary>What the mediator calls the native banner among the networks' banners.</summary>
    const int NativeBanner = 20;

    /// <summary>A shorter one switches its timer off.</summary>
    protected const int ShortestInterval = 5;

    const float ReloadSeconds = 0.1f;

    /// <summary>It has opened out.</summary>
    bool isOpen;

    /// <summary>How it was last asked to show.</summary>
    public AdShow How { get; private set; }

    /// <summary>The seconds since its ad came; negative while they are not counted.</summary>
    protected float Age { get; set; } = -1;

    protected override bool JoinsLoad => true;

    /// <summary>There is one such banner on the screen, of whichever network.</summary>
    bool IsTheBanner => Format is AdFormat.Banner or AdFormat.BnNt;

    int BannerId => Format == AdFormat.BnNt ? NativeBanner : Owner.adsType;

    static long NowSeconds => GameHelper.CurrentTimeMilisReal() / 1000;

    public override bool Show(string name, AdShow how, AdCallBack? cb)
    {
        if (Placements.Find(name) is not AdPlacementBanner placement)
        {
            cb?.Invoke(AD_State.AD_LOAD_FAIL);
            return false;
        }

        (placement.isShow, placement.posBanner, How) = (true, (int)how.Position, how);
        placement.setSetPlacementShow(name);
        HasNewIds &= placement.isLoading;

        var ad = placement.adECPM.list.Find(item => item.isLoaded);
        Present(placement, ad);
        if (ad is not null && IsTheBanner)
            Mediator.hideOtherBanner(BannerId);

        if (placement.isLoading || ad is null)
        {
            Load(name, cb);
            return false;
        }

        // An ad that comes back makes no second impression, and its next load may have ended while it was away.
        if (!placement.isRealShow)
            (placement.isRealShow, Age) = (true, Math.Max(Age, 0));

        if (Rule.RefreshesStale && GameHelper.HasPassed(Mediator.currConfig.timeReloadBanner * 1000L, since: ad.timeShow * 1000))
            Reload(placement);
        cb?.Invoke(AD_State.AD_SHOW);
        return true;
    }

    public override void Hide()
    {
        foreach (var placement in Placements.All.Cast<AdPlacementBanner>())
            placement.isShow = placement.isRealShow = false;
        Bridge?.Hide(new(Format, Id: LastId));
    }

    public override void Discard()
    {
        Hide();
        foreach (var placement in Placements.All)
            placement.isloaded = false;
    }

    /// <summary>Counts the time of the placement's ad, and loads the next when the interval is over.</summary>
    public void Tick(string? name, int interval, float seconds, bool onlyOnScreen = true)
    {
        if (Age < 0 || interval < ShortestInterval || Placements.Find(name ?? "") is not AdPlacementBanner placement)
            return;

        if ((placement.isRealShow || !onlyOnScreen) && (Age += seconds) >= interval)
            Reload(placement);
    }

    /// <summary>A plugin that destroys a banner lets go of its load as well, so the next show must begin another.</summary>
    protected void ForgetAds()
    {
        Unanswered.Clear();
        foreach (var placement in Placements.All)
        {
            placement.isLoading = placement.adECPM.IsWalking = false;
            placement.ForgetAds();
        }
    }

    /// <summary>Tells the plugin where the ad is wanted. There may be none yet.</summary>
    protected virtual void Present(AdPlacementBanner placement, AdECPMItem? ad) =>
        Bridge?.Show(new(Format, placement.placement) { How = How });

    protected override void Walk(AdPlacementBase placement)
    {
        Age = -1;
        base.Walk(placement);
    }

    protected override void Request(AdPlacementBase placement, AdCall call)
    {
        // Such an ad counts as old unless it arrives while it is wanted.
        if (Format is AdFormat.CollapseBanner or AdFormat.RectBanner)
            placement.adECPM.Find(call.Id)?.timeShow = 0;
        base.Request(placement, call);
    }

    protected override void Handle(AdEvent report)
    {
        base.Handle(report);
        if (Shown(report) is not AdPlacementBanner placement)
            return;

        switch (report.Kind)
        {
            case AdEventKind.Impression:
                placement.isRealShow = placement.isShow;
                if (HasNewIds && !placement.isCheckNewIds)
                    (placement.isCheckNewIds, placement.isloaded) = (true, false);
                break;
            case AdEventKind.Showed:
                isOpen = true;
                break;
            case AdEventKind.Dismissed when isOpen:
                isOpen = false;
                break;
            case AdEventKind.Dismissed when placement.isShow && IsTheBanner:
                // The player wants none, until the game asks again.
                Mediator.hideBanner(isOnlyBn: true);
                break;
        }
    }

    protected override void OnLoaded(AdPlacementBase placement, AdECPMItem? item)
    {
        if (placement is not AdPlacementBanner { isShow: true })
            return;

        // A plugin may renew its banner unasked, which does not put off the game's own reload.
        if (placement.isLoading)
        {
            Age = 0;
            item?.timeShow = item.time4Count = NowSeconds;
        }

        if (IsTheBanner && Mediator.bnCurrShow == BannerId)
            Mediator.hideOtherBanner(BannerId);
    }

    protected override bool StopsHere(AdPlacementBase placement)
    {
        if (!Rule.KnowsHigh || !How.IsHighPriority || placement.adECPM.idxCurrEcpm <= placement.adECPM.idxHighPriority)
            return false;

        base.End(placement, isOk: false);
        return true;
    }

    protected override void End(AdPlacementBase placement, bool isOk)
    {
        base.End(placement, isOk);
        if (isOk && Info.Shape == AdShape.Strip)
            Mediator.onBannerLoadOk(Owner.adsType);
        else if (!isOk && IsTheBanner)
            Mediator.onBannerLoadFail(Owner.adsType);
    }

    void Reload(AdPlacementBase placement)
    {
        Age = -1;
        if (placement.isLoading)
            return;

        placement.isLoading = true;
        Owner.CallAfter(ReloadSeconds, () => Walk(placement));
    }
}
