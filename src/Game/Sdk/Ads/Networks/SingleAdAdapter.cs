namespace Nookery.Game;

/// <summary>A network whose plugin holds one banner, one interstitial and one rewarded ad, each from one list of ids.</summary>
public abstract class SingleAdAdapter(SingleAdAdapter.Names names) : PluginAdapter(names.Network, names.Mediation, RulesOf(names))
{
    const int ShortestList = 3;

    public override bool HasOnePlacement => true;

    public override string getname() => names.Adapter;

    public override void InitAds()
    {
        base.InitAds();
        Bridge?.Initialize();
    }

    public override void checkFloorInitRemote()
    {
        if (HasStarted)
            initData();
    }

    public void initBanner() => Rebuild(AdFormat.Banner);

    public void initFull() => Rebuild(AdFormat.Full);

    public void initGift() => Rebuild(AdFormat.Gift);

    public override string SourceOf(AdEvent report) => report.Kind == AdEventKind.LoadFail ? "" : Mediation;

    protected override void initData()
    {
        foreach (var format in Lanes.Keys)
            Rebuild(format);
        SetNetName(Mediation, AdFormat.Full, AdFormat.Gift);
    }

    protected override AdLane MakeLane(AdRule rule) =>
        rule.Format == AdFormat.Banner ? new SingleBannerLane(this, rule) : base.MakeLane(rule);

    static AdRule[] RulesOf(Names names)
    {
        return [new(AdFormat.Banner) { LoadsAgain = true, ClickLeadsAway = false }, Row(AdFormat.Full, "full"), Row(AdFormat.Gift, "gift")];

        AdRule Row(AdFormat format, string word) => new(format)
        {
            WaitsForShow = false,
            IgnoresAnswer = true,
            IsSpentAtShow = names.IsSpentAtShow,
            Events = $"ads_{word}_{names.EventWord}",
            EarnsAt = AdEventKind.Showed,
        };
    }

    // The ad of the former list is forgotten. Whoever waits for a load or for the end of a show still gets the answer.
    void Rebuild(AdFormat format)
    {
        var list = format switch { AdFormat.Banner => names.Banner, AdFormat.Full => names.Full, _ => names.Gift };
        ref var ids = ref list.Configured(advhelper.currConfig);
        if (ids.Length < ShortestList)
            ids = list.BuiltIn;
        Placements(format).SetDefault(ids).isloaded = false;
    }

    /// <summary>All in which these networks differ.</summary>
    public sealed record Names(AdNetwork Network, string Adapter, string Mediation, string EventWord, bool IsSpentAtShow,
        Ids Banner, Ids Full, Ids Gift);

    /// <summary>Where the rules keep a format's list of ids, and the list that takes the place of an empty one.</summary>
    public sealed record Ids(AdField.Place<string> Configured, string BuiltIn);
}

/// <summary>The myTarget network.</summary>
public sealed class AdsMyTarget() : SingleAdAdapter(new(AdNetwork.MyTarget, "mytarget", "mytarget", "target", IsSpentAtShow: false,
    new(cf => ref cf.mytargetStepFloorECPMBanner, AdIdsConfig.TargetBnFloor),
    new(cf => ref cf.mytargetStepFloorECPMFull, AdIdsConfig.TargetFullFloor),
    new(cf => ref cf.mytargetStepFloorECPMGift, AdIdsConfig.TargetGiftFloor)));

/// <summary>The Yandex network.</summary>
public sealed class AdsMyYandex() : SingleAdAdapter(new(AdNetwork.Yandex, "myYandex", "yandex", "yandex", IsSpentAtShow: true,
    new(cf => ref cf.yandexStepFloorECPMBanner, AdIdsConfig.YandexBnFloor),
    new(cf => ref cf.yandexStepFloorECPMFull, AdIdsConfig.YandexFullFloor),
    new(cf => ref cf.yandexStepFloorECPMGift, AdIdsConfig.YandexGiftFloor)));
