namespace Nookery.Game;

/// <summary>One request. Unless it says otherwise it is a GET, or a POST of JSON when it has a body.</summary>
public sealed record WebCall(string Address, string? Body = null, string? ApiKey = null, float TimeoutSeconds = 100)
{
    public const string JsonType = "application/json";

    public string Method { get => field ?? (HasBody ? "POST" : "GET"); init; }

    /// <summary>A body that is no text. It is sent in place of <see cref="Body"/>.</summary>
    public byte[]? Bytes { get; init; }

    public string? ContentType { get => field ?? (HasBody ? JsonType : null); init; }

    public IReadOnlyDictionary<string, string> Headers { get; init; } = new Dictionary<string, string>();

    bool HasBody => Body is not null || Bytes is not null;
}

/// <summary>The text that a server answered, or why there is none. Any status but one of success is an error.</summary>
public sealed record WebAnswer(string Text = "", string? Error = null)
{
    /// <summary>The HTTP status; 0 when no answer came.</summary>
    public int Status { get; init; }

    /// <summary>What the server wrote along with an error status.</summary>
    public string ErrorBody { get; init; } = "";

    public IReadOnlyDictionary<string, string> Headers { get; init; } = new Dictionary<string, string>();

    /// <summary>The header of that name, in any case.</summary>
    public string? Header(string name) => Headers.FirstOrDefault(each => each.Key.Equals(name, StringComparison.OrdinalIgnoreCase)).Value;
}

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
