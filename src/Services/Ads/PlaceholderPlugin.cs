using Nookery.Game;
using static Nookery.Game.AdEventKind;

namespace Nookery.Services;

/// <summary>One network's plugin. It keeps the ads that it has loaded, and answers late, in order and on another thread.</summary>
public sealed partial class PlaceholderPlugin(PlaceholderAds layer, AdNetwork network) : IAdPlugin
{
    const string BidMark = ";;;";

    static readonly Dictionary<AdNetwork, string> names = new()
    {
        [AdNetwork.AdMob] = "AdMob",
        [AdNetwork.AdMobLow] = "AdMob Low",
        [AdNetwork.Meta] = "Audience Network",
        [AdNetwork.Max] = "MAX",
        [AdNetwork.MaxPlugin] = "MAX Native",
        [AdNetwork.MyTarget] = "myTarget",
        [AdNetwork.Yandex] = "Yandex",
    };

    readonly List<LoadedAd> stock = [];

    public AdNetwork Network => network;
    public string Name => names.GetValueOrDefault(network, $"{network}");
    public string Country => Device.Current.Country;

    public bool FailsLoads { get; set; }

    /// <summary>Loads of these ad-unit ids fail.</summary>
    public HashSet<string> FailingIds { get; } = [];

    public bool RefusesShows { get; set; }

    /// <summary>It accepts a show, and then reports that it has failed.</summary>
    public bool FailsShows { get; set; }

    /// <summary>Reports of these kinds are never made.</summary>
    public HashSet<AdEventKind> Omits { get; } = [];

    /// <summary>What an impression pays, in millionths of a dollar.</summary>
    public long Micros { get; set; }

    /// <summary>What it was told, by the name of the setting. None has an effect.</summary>
    public Dictionary<string, object[]> Settings { get; } = [];

    public Recent<AdCall> Loads { get; } = new();

    internal Action<AdEvent>? Listener { get; set; }

    /// <summary>It holds one ad of each format, names no id in its reports, and loads a banner by showing it.</summary>
    bool IsSingle => network is AdNetwork.MyTarget or AdNetwork.Yandex;

    /// <summary>Its adapter does not read the answer to a show.</summary>
    bool ReportsRefusals => IsSingle || network == AdNetwork.Max;

    /// <summary>AdMob's plugins count a thousand times finer than the others, and the game divides accordingly.</summary>
    long PaidValue => network is AdNetwork.AdMob or AdNetwork.AdMobLow ? Micros * AdMobAdapter.UnitsPerMicro : Micros;

    public void Initialize() => Tell(new(Initialized, default));

    public void Set(string setting, params object[] values) => Settings[setting] = values;

    public void Load(AdCall call)
    {
        Loads.Add(call);
        call = call with { Id = call.Id.Split(BidMark)[0] };
        var info = AdFormatInfo.Of(call.Format);
        var result = ReportOf(Loaded, call) with { Placement = info.Pages > 1 ? $"{call.Placement}@{call.Page}" : call.Placement };
        if (FailsLoads || FailingIds.Contains(call.Id))
        {
            Tell(result with { Kind = LoadFail, Source = "", Error = "No fill." });
            return;
        }

        var keepsOne = IsSingle || info.Shape != AdShape.FullScreen;
        stock.RemoveAll(ad => ad.Serves(keepsOne ? call with { Id = "" } : call) && ad.Call.Page == call.Page);
        stock.Add(new(call));
        Tell(result, then: info.Shape == AdShape.FullScreen ? null : () => RaiseBanner(call.Format));
    }

    public bool Show(AdCall call) => AdFormatInfo.Of(call.Format).Shape == AdShape.FullScreen ? ShowFullScreen(call) : ShowBanner(call);

    public void Drop(AdCall call)
    {
        Hide(call);
        stock.RemoveAll(ad => ad.Serves(call));
    }

    public bool HasAd(AdFormat format) => Ready(new(format)).Any();

    /// <summary>Says anything at all, as a faulty plugin might. What follows runs on the main thread when it has been said.</summary>
    public void Tell(AdEvent report, Action? then = null)
    {
        var isMade = !Omits.Contains(report.Kind);
        Background.Answer(Late.Seconds, () =>
        {
            if (isMade)
                Listener?.Invoke(report);
            if (then is not null)
                MainThread.Post(then);
        });
    }

    bool ShowFullScreen(AdCall call)
    {
        var info = AdFormatInfo.Of(call.Format);
        List<LoadedAd> ads = [.. Ready(call).OrderBy(ad => (ad.Call.Page, ad.Call.Index))];
        var hasAds = ads.Count >= info.Pages;
        if (RefusesShows || !hasAds)
        {
            if (ReportsRefusals)
                Fail(call, ads.FirstOrDefault());
            return false;
        }

        // The adapter of a paged ad counts its pages as spent only when they have shown.
        if (FailsShows)
        {
            Fail(call, info.Pages == 1 ? ads[0] : null);
            return true;
        }

        ads = info.Pages == 1 ? [ads[0]] : [ads[0], ads.Skip(1).FirstOrDefault(ad => ad.Call.Page == 2) ?? ads[1]];
        stock.RemoveAll(ads.Contains);
        AdCall[] pages = [.. ads.Select(ad => ad.Call)];
        if (call.How.PluginDelay > 0)
            Background.Answer(call.How.PluginDelay / 1000f, () => MainThread.Post(() => Play(pages)));
        else
            Play(pages);
        return true;
    }

    void Fail(AdCall call, LoadedAd? spent)
    {
        if (spent is not null)
            stock.Remove(spent);
        Tell(ReportOf(FailedToShow, spent?.Call ?? call) with { Error = "The ad cannot be shown." });
    }

    void Play(AdCall[] pages)
    {
        var (first, info) = (pages[0], AdFormatInfo.Of(pages[0].Format));
        var view = PlaceholderView.Open(layer, this, first.Format, AdShape.FullScreen);
        var countdown = view.Object.Add<PlaceholderCountdown>();
        countdown.Begin(info, turned: () => Earn(pages[1]), ranOut: () =>
        {
            if (info.IsRewarded)
                Tell(ReportOf(Reward, first));
        });

        view.Clicked = () => Tell(ReportOf(Click, pages[countdown.Page - 1]));

        // It stays until the game has heard, or a double click on its close button would reach what lies beneath.
        view.Closed = () =>
        {
            countdown.Enabled = false;
            Tell(ReportOf(Dismissed, first), then: view.TakeDown);
        };

        var showed = ReportOf(Showed, first);
        Tell(pages.Length == 1 ? showed : showed with { Id = string.Join(';', pages.Select(page => $"{page.Id},{page.Page}")) });
        Earn(first);
    }

    void Earn(AdCall ad)
    {
        Tell(ReportOf(Impression, ad));
        Tell(ReportOf(Paid, ad) with { Micros = PaidValue, Currency = "USD", FormatName = AdFormatInfo.Of(ad.Format).Name });
    }

    AdEvent ReportOf(AdEventKind kind, AdCall ad) => new(kind, ad.Format, ad.Placement, IsSingle ? "" : ad.Id) { Source = "placeholder" };

    IEnumerable<LoadedAd> Ready(AdCall call) => stock.Where(ad => ad.Serves(call) && Time.Real >= ad.ReadyAt);

    sealed class LoadedAd(AdCall call)
    {
        public AdCall Call => call;

        /// <summary>It cannot show before its load has been answered.</summary>
        public double ReadyAt { get; } = Time.Real + Late.Seconds;

        public bool WasSeen { get; set; }

        public bool Serves(AdCall wish) => wish.Format == call.Format
            && (wish.Placement == "" || wish.Placement == call.Placement) && (wish.Id == "" || wish.Id == call.Id);
    }
}
