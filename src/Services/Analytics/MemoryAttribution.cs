using Nookery.Game;

namespace Nookery.Services;

/// <summary>Stands in for the attribution service: it remembers the last events and sends nothing.</summary>
public sealed class MemoryAttribution : IAttributionService
{
    public Recent<(string Name, IReadOnlyDictionary<string, string>? Parameters)> Events { get; } = new();

    public bool IsStarted { get; private set; }

    public string? UninstallToken { get; private set; }

    public void Start() => IsStarted = true;

    public void LogEvent(string name, IReadOnlyDictionary<string, string>? parameters) => Events.Add((name, parameters));

    public void SetUninstallToken(string token) => UninstallToken = token;
}
