namespace Nookery.Game;

/// <summary>One request: a GET, or a POST of JSON when it has a body.</summary>
public sealed record WebCall(string Address, string? Body = null, string? ApiKey = null, float TimeoutSeconds = 100);

/// <summary>The text that a server answered, or why there is none.</summary>
public sealed record WebAnswer(string Text = "", string? Error = null);

/// <summary>What the game needs of the internet.</summary>
public interface IWeb
{
    /// <summary>Never fails: whatever goes wrong is in the answer.</summary>
    Task<WebAnswer> Send(WebCall call);
}

/// <summary>The game's way to the internet. Until a client is plugged in, every request fails.</summary>
public static class Web
{
    public static IWeb? Client { get; set; }

    public static Task<WebAnswer> Send(WebCall call) => Client?.Send(call) ?? Task.FromResult(new WebAnswer(Error: "No web client."));
}
