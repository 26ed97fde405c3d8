namespace Nookery.Game;

/// <summary>A network that has a plugin: a table of <see cref="AdRule"/>s, and a lane that works by each.</summary>
public abstract class PluginAdapter(AdNetwork network, string mediation, AdRule[] rules) : AdsBase(network)
{
    const float ReloadSeconds = 2;

    /// <summary>The network's name in reports.</summary>
    public string Mediation => mediation;

    public AdsBridge? Bridge => AdsBridge.Of((AdNetwork)adsType);

    /// <summary>It has one placement for each format, whatever its ids.</summary>
    public virtual bool HasOnePlacement => false;

    /// <summary>Its placements are built. Settings may arrive earlier, and are then read from their prefs at the start.</summary>
    protected bool HasStarted { get; private set; }

    protected Dictionary<AdFormat, AdLane> Lanes => field ??= rules.ToDictionary(rule => rule.Format, MakeLane);

    protected override void OnStarted() => StartOnce();

    protected override void OnDestroyed() => Listen(isOn: false);

    public override void AdsAwake() => isEnable = true;

    public override void InitAds() => StartOnce();

    public override void checkFloorInitRemote()
    {
        foreach (var lane in Lanes.Values.Where(lane => HasStarted && lane.Rule.Configured is not null))
        {
            var configured = lane.Rule.Configured!(advhelper.currConfig);
            lane.HasNewIds = lane.Placements.IsNews(configured);
            if (!lane.HasNewIds)
                continue;

            Log.Info("tesskit: " + lane.Rule.Lines.News);
            lane.Build(configured);
        }
    }

    public override void Load(AdFormat format, string placement, AdCallBack? cb)
    {
        if (Lanes.TryGetValue(format, out var lane))
            lane.Load(placement, cb);
        else
            base.Load(format, placement, cb);
    }

    public override int Loaded(AdFormat format, string placement) => Lanes.GetValueOrDefault(format)?.Loaded(placement) ?? 0;

    public override void Hide(AdFormat format) => Lanes.GetValueOrDefault(format)?.Hide();

    public override void Discard(AdFormat format) => Lanes.GetValueOrDefault(format)?.Discard();

    public override void Clear(AdFormat format, string placement) => Lanes.GetValueOrDefault(format)?.Clear(placement);

    /// <summary>The ad of this format belongs to the second track, which is not counted like the first.</summary>
    public bool IsSecond(AdFormat format) => format switch
    {
        AdFormat.OpenAd => isOpenAd2,
        AdFormat.NativeFull or AdFormat.NativeIcFull => isFullNt2,
        AdFormat.Full => isFull2,
        _ => false,
    };

    public void onFullClose(string placement)
    {
        var name = placement.StartsWith("full_2_") ? placement.Replace("full_2_", "full_") : placement;
        name = advhelper.isFullLoadWhenClose && name != PLFullSplash ? name : PLFullDefault;
        Reload(() => advhelper.loadFull4ThisTurn(name, false, GameRes.LevelCommon(), 0, false));
    }

    public void onGiftClose(string placement)
    {
        if (advhelper.isGiftLoadWhenClose)
            Reload(() => advhelper.loadGift4ThisTurn(placement, GameRes.LevelCommon()));
    }

    /// <summary>The network behind this one that served the ad, by its name in reports.</summary>
    public abstract string SourceOf(AdEvent report);

    public virtual void ReportRevenue(AdLane lane, AdEvent report, string place) { }

    /// <summary>Hears every report before its lane acts on it.</summary>
    public virtual void Overhear(AdLane lane, AdEvent report) { }

    /// <summary>False fails the load at once.</summary>
    public virtual bool AcceptsLoad(AdLane lane, AdPlacementBase placement) => true;

    /// <summary>Builds the placements and gives the plugin its settings.</summary>
    protected virtual void initData()
    {
        foreach (var lane in Lanes.Values)
            lane.Build(lane.Rule.Configured?.Invoke(advhelper.currConfig));
    }

    protected virtual AdLane MakeLane(AdRule rule) =>
        AdFormatInfo.Of(rule.Format).Shape == AdShape.FullScreen ? new FullScreenLane(this, rule) : new BannerLane(this, rule);

    /// <summary>Adds the network's own settings to a request for a show.</summary>
    protected virtual AdShow Complete(AdFormat format, AdShow how) => how;

    protected override bool Present(AdFormat format, string placement, AdShow how, AdCallBack? cb)
    {
        if (!Lanes.TryGetValue(format, out var lane))
            return base.Present(format, placement, how, cb);

        if (lane.Info.Shape == AdShape.Strip)
            how = how with { Orientation = advhelper.bnOrien };
        return lane.Show(placement, Complete(format, how), cb);
    }

    void StartOnce()
    {
        if (HasStarted)
            return;

        HasStarted = true;
        Listen(isOn: true);
        initData();
    }

    void Listen(bool isOn)
    {
        foreach (var lane in Lanes.Values)
        {
            foreach (var kind in Enum.GetValues<AdEventKind>().Where(kind => kind != AdEventKind.Initialized))
            {
                var signal = AdsBridge.Signal((AdNetwork)adsType, lane.Format, kind);
                if (isOn)
                    signal.Heard += lane.Hear;
                else
                    signal.Heard -= lane.Hear;
            }
        }
    }

    void Reload(Action load) => AdsProcessCB.Instance().Enqueue(() =>
    {
        if (advhelper.count4AdShowing <= 0)
            load();
    }, ReloadSeconds);
}
