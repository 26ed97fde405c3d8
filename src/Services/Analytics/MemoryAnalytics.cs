using Nookery.Game;

namespace Nookery.Services;

/// <summary>Stands in for the analytics service: it remembers the last events and sends nothing.</summary>
public sealed class MemoryAnalytics : IAnalyticsService
{
    public Recent<(string Name, IReadOnlyDictionary<string, object>? Parameters)> Events { get; } = new();

    public Recent<(string Name, string Value)> UserProperties { get; } = new();

    /// <summary>Set it before the start to make the service fail with that status.</summary>
    public string? Missing { get; set; }

    public Task<string?> CheckDependencies() => Late.Answer(Missing);

    public void LogEvent(string name, IReadOnlyDictionary<string, object>? parameters) => Events.Add((name, parameters));

    public void SetUserProperty(string name, string value) => UserProperties.Add((name, value));
}
