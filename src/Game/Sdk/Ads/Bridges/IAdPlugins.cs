namespace Nookery.Game;

/// <summary>The plugin layer: whatever stands behind the bridges and really fetches and shows ads.</summary>
public interface IAdPlugins
{
    /// <summary>Ads can be fetched right now.</summary>
    bool IsConnected { get; }

    /// <summary>Makes a network's plugin. It reports later, in order, on a thread of its own.</summary>
    IAdPlugin Open(AdNetwork network, Action<AdEvent> report);
}

/// <summary>Where the plugin layer is plugged in.</summary>
public static class AdPlugins
{
    public static IAdPlugins? Layer { get; set; }

    /// <summary>What every "no connection" gate of the ads asks.</summary>
    public static bool IsConnected => Layer?.IsConnected == true;
}
