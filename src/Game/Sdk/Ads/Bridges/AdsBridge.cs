using System.Collections.Concurrent;
using static Nookery.Game.AdEventKind;

namespace Nookery.Game;

/// <summary>
/// The one way to a network's plugin and back. Its reports reach the listeners on the main thread, in order, except clicks, which
/// are raised at once on the plugin's. The first bridge of a network counts, and a later one does nothing.
/// </summary>
public abstract class AdsBridge(AdNetwork network, params AdFormat[] formats) : Component
{
    static readonly Dictionary<AdNetwork, AdsBridge> registered = [];
    static readonly ConcurrentDictionary<(AdNetwork, AdFormat, AdEventKind), AdSignal> signals = [];

    public AdNetwork Network => network;

    public IAdPlugin? Plugin { get; private set; }

    protected override void OnCreated()
    {
        if (Of(network) is not null)
            return;

        registered[network] = this;
        Object.Name = GetType().Name;
        Plugin = AdPlugins.Layer?.Open(network, Receive);
    }

    public static AdsBridge? Of(AdNetwork network) => registered.GetValueOrDefault(network).OrNull();

    public static AdSignal Signal(AdNetwork network, AdFormat format, AdEventKind kind) =>
        signals.GetOrAdd((network, format, kind), static _ => new());

    public void Initialize() => Plugin?.Initialize();

    public void setLog(bool isLog) => Set(nameof(setLog), isLog);

    public void setTestDevices(string testDevices) => Set(nameof(setTestDevices), testDevices);

    public void Set(string setting, params object[] values) => Plugin?.Set(setting, values);

    public void Load(AdCall call)
    {
        if (formats.Contains(call.Format))
            Plugin?.Load(ForPlugin(call));
    }

    public bool Show(AdCall call) => formats.Contains(call.Format) && Plugin?.Show(ForPlugin(call)) == true;

    public void Move(AdCall call) => Plugin?.Move(ForPlugin(call));

    public void Hide(AdCall call) => Plugin?.Hide(ForPlugin(call));

    public void Drop(AdCall call) => Plugin?.Drop(ForPlugin(call));

    /// <summary>A report of the plugin, on any thread. One that nobody listens to, or that its format does not have, is dropped.</summary>
    public void Receive(AdEvent report)
    {
        if (!this.Exists() || !IsKnown(report) || Signal(network, report.Format, report.Kind) is not { HasListeners: true } signal)
            return;

        if (report.Kind == Click && !QueuesClick(report.Format))
            signal.Raise(report);
        else
            AdsProcessCB.Instance().Enqueue(() => signal.Raise(report));
    }

    protected virtual bool QueuesClick(AdFormat format) => false;

    protected virtual AdCall ForPlugin(AdCall call) =>
        call with { IsTablet = AdFormatInfo.Of(call.Format).Shape == AdShape.Strip && SdkUtil.isiPad() };

    bool IsKnown(AdEvent report) => formats.Contains(report.Format) && report.Kind switch
    {
        FailedToShow => report.Format == AdFormat.NtCl || AdFormatInfo.Of(report.Format).Shape == AdShape.FullScreen,
        Showed or Dismissed => report.Format != AdFormat.RectNt,
        Reward => AdFormatInfo.Of(report.Format) is { IsRewarded: true, Pages: 1 },
        FinishShow => false,
        _ => true,
    };
}
