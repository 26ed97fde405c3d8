namespace Nookery.Game;

/// <summary>The way to MAX itself. It keeps its ads by id and knows no placements, and even its clicks wait for the main thread.</summary>
public sealed class AdsMaxBridge() : AdsBridge(AdNetwork.Max, AdFormat.Banner, AdFormat.Full, AdFormat.Gift)
{
    /// <summary>The start concerns no format, and comes under the code 0.</summary>
    public static AdSignal onInitialized => Signal(AdNetwork.Max, default, AdEventKind.Initialized);

    protected override bool QueuesClick(AdFormat format) => true;

    protected override AdCall ForPlugin(AdCall call) => base.ForPlugin(call) with { Placement = "" };
}
