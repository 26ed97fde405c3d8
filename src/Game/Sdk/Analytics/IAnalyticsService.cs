namespace Nookery.Game;

/// <summary>What the game needs of an analytics service. It is called from any thread.</summary>
public interface IAnalyticsService
{
    /// <summary>Gets ready, and answers with null or with the name of what is missing.</summary>
    Task<string?> CheckDependencies();

    /// <summary>Every value is a long, a double or a string.</summary>
    void LogEvent(string name, IReadOnlyDictionary<string, object>? parameters);

    void SetUserProperty(string name, string value);
}
