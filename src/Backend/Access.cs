using System.Security.Cryptography;
using System.Text;

namespace Nookery.Backend;

/// <summary>Gives tokens for the secret, and turns away calls that lack one.</summary>
sealed class Access(Store store, TimeProvider clock)
{
    const int TokenSeconds = 3600;
    const string Bearer = "Bearer ";

    /// <summary>Made at the first start.</summary>
    public string Secret { get; } = store.Text("SELECT value FROM secret")
        ?? store.Text("INSERT INTO secret VALUES ($1) RETURNING value", RandomText())!;

    /// <summary>What is stored in place of a token, a code or a device's id, each of which would open a save.</summary>
    public static string Digest(string key) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(key)));

    /// <summary>Returns the group for the calls that need a token.</summary>
    public RouteGroupBuilder Map(RouteGroupBuilder api)
    {
        api.MapPost("auth/token", (HttpRequest request, TokenRequest _) =>
            Digest($"{request.Headers["X-Client-Data"]}") == Digest(Secret) ? Grant() : Results.Unauthorized());

        return api.MapGroup("").AddEndpointFilter(async (call, next) =>
            IsValid($"{call.HttpContext.Request.Headers.Authorization}") ? await next(call) : Results.Unauthorized());
    }

    static string RandomText() => RandomNumberGenerator.GetHexString(48, lowercase: true);

    IResult Grant()
    {
        var (accessToken, now) = (RandomText(), clock.GetUtcNow());
        var expiry = now.AddSeconds(TokenSeconds);
        store.Run("DELETE FROM tokens WHERE expires <= $1; INSERT INTO tokens VALUES ($2, $3)", now, Digest(accessToken), expiry);
        return Results.Ok(new { success = true, accessToken, expiresAt = expiry.UtcDateTime, expiresIn = TokenSeconds });
    }

    bool IsValid(string header) => header.StartsWith(Bearer, StringComparison.Ordinal) && store.Text(
        "SELECT digest FROM tokens WHERE digest = $1 AND expires > $2", Digest(header[Bearer.Length..]), clock.GetUtcNow()) is not null;

    sealed record TokenRequest(string? BundleId);
}
