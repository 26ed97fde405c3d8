namespace Nookery.Game;

/// <summary>What the game needs of a service that learns which campaign brought a player.</summary>
public interface IAttributionService
{
    void Start();

    void LogEvent(string name, IReadOnlyDictionary<string, string>? parameters);

    /// <summary>Lets the service notice that the game was removed. Called from any thread.</summary>
    void SetUninstallToken(string token);
}

/// <summary>Starts the attribution service and passes events on to it. It reads no campaign data and reports no revenue yet.</summary>
public sealed class AppsFlyerHelperScript : Singleton<AppsFlyerHelperScript>
{
    bool isStarted;

    public static IAttributionService? Service { get; set; }

    // The second leaves room for an answer about tracking consent, which starts the service too.
    protected override void OnStarted() => CallAfter(1, checkStartAF);

    public static void logEvent(string name, Dictionary<string, string>? parameters = null) => Service?.LogEvent(name, parameters);

    public void checkStartAF()
    {
        DebugSystem.Log("tesskit: AF checkStartAF " + (isStarted ? "is started" : "start"));
        if (!isStarted)
            Service?.Start();

        isStarted = true;
    }
}
