namespace Nookery.Game;

/// <summary>The platforms through which an ad can earn, by the attribution service's numbers.</summary>
public enum AFMediationNetwork
{
    GoogleAdMob = 1, IronSource, ApplovinMax, Fyber, Appodeal, Admost, Topon, Tradplus, Yandex, ChartBoost, Unity, ToponPte, Custom,
    DirectMonetization,
}

/// <summary>What one shown ad has earned, and through whom.</summary>
public sealed record AdRevenue(string Source, AFMediationNetwork Network, string Currency, double Revenue,
    IReadOnlyDictionary<string, string> Parameters);

/// <summary>What the game needs of a service that learns which campaign brought a player. It answers on the main thread.</summary>
public interface IAttributionService
{
    /// <summary>The data of the installation, as a JSON record.</summary>
    event Action<string>? ConversionDataArrived;

    event Action<string>? ConversionDataFailed;

    /// <summary>The data of the link that opened the game; null where none was found.</summary>
    event Action<IReadOnlyDictionary<string, string>?>? DeepLinkArrived;

    /// <summary>Takes the values of the three settings for attribution, each null while unset.</summary>
    void Prepare(string? key, string? appId, string? host, bool isDebug);

    void Start();

    void LogEvent(string name, IReadOnlyDictionary<string, string>? parameters);

    void LogAdRevenue(AdRevenue revenue);

    /// <summary>Records that another game of the makers was shown or clicked. It opens nothing.</summary>
    void LogCrossPromotion(bool isClick, string appId, string campaign, IReadOnlyDictionary<string, string> parameters);

    /// <summary>Lets the service notice that the game was removed. Called from any thread.</summary>
    void SetUninstallToken(string token);
}
