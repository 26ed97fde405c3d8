using Nookery.Game;

namespace Nookery.Services;

/// <summary>Stands in for the attribution service: it remembers the last events, sends nothing and knows of no campaign.</summary>
public sealed class MemoryAttribution : IAttributionService
{
    public event Action<string>? ConversionDataArrived;

    public event Action<string>? ConversionDataFailed;

    public event Action<IReadOnlyDictionary<string, string>?>? DeepLinkArrived;

    public Recent<(string Name, IReadOnlyDictionary<string, string>? Parameters)> Events { get; } = new();

    public Recent<AdRevenue> Revenue { get; } = new();

    public Recent<(bool IsClick, string AppId)> CrossPromotions { get; } = new();

    public bool IsStarted { get; private set; }

    public string? UninstallToken { get; private set; }

    public void Prepare(string? key, string? appId, string? host, bool isDebug) { }

    public void Start() => IsStarted = true;

    public void LogEvent(string name, IReadOnlyDictionary<string, string>? parameters) => Events.Add((name, parameters));

    public void LogAdRevenue(AdRevenue revenue) => Revenue.Add(revenue);

    public void LogCrossPromotion(bool isClick, string appId, string campaign, IReadOnlyDictionary<string, string> parameters) =>
        CrossPromotions.Add((isClick, appId));

    public void SetUninstallToken(string token) => UninstallToken = token;

    /// <summary>Tells the game how it was installed, as a real service would soon after its start.</summary>
    public void ReportConversion(string data) => ConversionDataArrived?.Invoke(data);

    public void ReportFailure(string error) => ConversionDataFailed?.Invoke(error);

    public void ReportDeepLink(string campaign) =>
        DeepLinkArrived?.Invoke(new Dictionary<string, string> { ["deep_link_value"] = campaign });
}
