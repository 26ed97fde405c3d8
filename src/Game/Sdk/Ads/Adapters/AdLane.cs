namespace Nookery.Game;

/// <summary>One format of one network at work: it builds its placements, loads them, and hears what the plugin reports.</summary>
public abstract partial class AdLane(PluginAdapter owner, AdRule rule)
{
    public AdRule Rule { get; } = rule;
    public AdFormatInfo Info { get; } = AdFormatInfo.Of(rule.Format);
    public AdPlacements Placements { get; } = owner.Placements(rule.Format);
    public AdFormat Format => Rule.Format;

    /// <summary>Ids have arrived that no load has started with yet.</summary>
    public bool HasNewIds { get; set; } = true;

    protected PluginAdapter Owner { get; } = owner;
    protected AdsHelper Mediator => Owner.advhelper;
    protected AdsBridge? Bridge => Owner.Bridge;

    /// <summary>The id of the latest request, for a plugin whose reports name none.</summary>
    protected string LastId { get; set; } = "";

    public abstract bool Show(string name, AdShow how, AdCallBack? cb);

    public virtual void Hide() { }

    public virtual void Discard() => Hide();

    /// <summary>Reads the configured placements and then the built-in ones. What is known of an id's ad stays.</summary>
    public void Build(string? configured)
    {
        if (Rule.Lines.Read != "")
            Log.Info($"tesskit: {Rule.Lines.Read}={configured}");

        Placements.Add(configured, isReplaceIds: true);
        Placements.Add(Rule.BuiltIn, isReplaceIds: false);

        var isNamed = configured?.Contains(AdsBase.PLFull2Default) == true && Placements[AdsBase.PLFull2Default] is not null;
        if (Rule.HasSecondDefault && !isNamed && Placements[AdsBase.PLFullDefault] is { } first)
            Placements.Mirror(first, AdsBase.PLFull2Default);

        foreach (var each in Placements.All.Where(_ => Rule.Listing is not null))
            Log.Info($"tesskit: {Rule.Listing}={each.placement};{string.Concat(each.adECPM.list.Select(item => item.adsId + ","))}");
    }

    public int Loaded(string name)
    {
        if (Placements.Find(name, is4Show: true) is not { } placement || !HasAd(placement))
            return 0;

        var waterfall = placement.adECPM;
        var isHigh = AsksAll ? waterfall.FirstLoaded <= waterfall.idxHighPriority
            : placement.isAdHigh && waterfall.idxCurrEcpm <= waterfall.idxHighPriority;
        return Rule.KnowsHigh && isHigh ? 2 : 1;
    }

    public void Clear(string name)
    {
        if (Loaded(name) != 1 || Placements.Find(name, is4Show: true) is not { } placement)
            return;

        placement.isloaded = placement.isAdHigh = false;

        // A network that keeps its ads by id cannot be told to let one go.
        if (Rule.AsksAllIds)
            return;

        placement.ForgetAds();
        Bridge?.Drop(new(Format, placement.placement));
    }

    /// <summary>A report of the plugin. A click is handed to the main thread first, so that nothing here needs a lock.</summary>
    public void Hear(AdEvent report)
    {
        if (!MainThread.IsCurrent)
        {
            AdsProcessCB.Instance().Enqueue(() => Hear(report));
            return;
        }

        // A native ad's id may come with a key after it.
        if (report.Kind is AdEventKind.Click or AdEventKind.Impression && report.Id.Split(';') is [var id, _])
            report = report with { Id = id };
        else if (report.Id == "")
            report = report with { Id = LastId };
        else if (report.Placement == "" && !Holders(report).Any())
            return;

        Owner.Overhear(this, report);
        Handle(report);
        Report(report);
    }

    protected virtual void Handle(AdEvent report)
    {
        if (report.Kind is AdEventKind.Loaded or AdEventKind.LoadFail)
            TakeResult(report);
    }

    protected bool HasAd(AdPlacementBase placement) => AsksAll || Info.Pages > 1 ? placement.LoadedAds >= Info.Pages : placement.isloaded;

    /// <summary>The placements that a report concerns: the one that it names, or else all that hold its id.</summary>
    protected IEnumerable<AdPlacementBase> Holders(AdEvent report) => Placements.All.Where(placement => report.Placement != ""
        ? placement.placement == report.Placement
        : Owner.HasOnePlacement || placement.containAdsId(report.Id));

    protected static void Queue(Action action, float seconds = 0) => AdsProcessCB.Instance().Enqueue(action, seconds);
}
