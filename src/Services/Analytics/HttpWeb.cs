using System.Text;
using Nookery.Game;

namespace Nookery.Services;

/// <summary>The real internet, over HTTPS alone; plain HTTP reaches only this machine.</summary>
public sealed class HttpWeb : IWeb
{
    // Redirects are not followed, so that a key goes to no other address than the one that it was set for.
    [Shared]
    static readonly Lazy<HttpClient> Client = new(() => new(new SocketsHttpHandler { AllowAutoRedirect = false })
    {
        MaxResponseContentBufferSize = 4 << 20,
    });

    public Task<WebAnswer> Send(WebCall call) => Background.RunAsync(() => Exchange(call));

    static async Task<WebAnswer> Exchange(WebCall call)
    {
        if (!Uri.TryCreate(call.Address, UriKind.Absolute, out var address)
            || address is not ({ Scheme: "https" } or { Scheme: "http", IsLoopback: true }))
            return new(Error: "Not an https address.");

        try
        {
            using var timeout = new CancellationTokenSource(TimeSpan.FromSeconds(call.TimeoutSeconds));
            using var request = new HttpRequestMessage(call.Body is null ? HttpMethod.Get : HttpMethod.Post, address);
            request.Headers.CacheControl = new() { NoCache = true };
            if (call.Body is not null)
                request.Content = new StringContent(call.Body, Encoding.UTF8) { Headers = { ContentType = new("application/json") } };
            if (call.ApiKey is not null)
                request.Headers.Add("X-API-KEY", call.ApiKey);

            using var response = await Client.Value.SendAsync(request, timeout.Token);
            return response.IsSuccessStatusCode
                ? new(Encoding.UTF8.GetString(await response.Content.ReadAsByteArrayAsync(timeout.Token)).TrimStart('\uFEFF'))
                : new(Error: $"HTTP {(int)response.StatusCode}");
        }
        catch (FormatException)
        {
            return new(Error: "The key cannot stand in a header.");
        }
        catch (Exception error) when (error is HttpRequestException or OperationCanceledException or IOException)
        {
            return new(Error: error.Message);
        }
    }
}
