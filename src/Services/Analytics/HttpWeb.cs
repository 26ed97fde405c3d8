/*
 * Turns a WebCall into one HTTP exchange in the background, and its outcome into a WebAnswer.
 * Exchange checks the address, has RequestOf build the message and reads the whole body. Refused
 * addresses, bad headers, timeouts, network failures and unsuccessful statuses come back as Error
 * instead of an exception, so callers must test it before using the text.
 */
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
        // This is 4 MiB; a longer body makes the client throw, which ends as an Error.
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
            // One limit spans both sending and reading. HttpClient's own default of 100 seconds
            // applies beside it.
            using var timeout = new CancellationTokenSource(TimeSpan.FromSeconds(call.TimeoutSeconds));
            using var request = RequestOf(call, address);
            using var response = await Client.Value.SendAsync(request, timeout.Token);

            // GetString keeps a byte order mark, which a JSON parser would reject.
            var text = Encoding.UTF8.GetString(await response.Content.ReadAsByteArrayAsync(timeout.Token)).TrimStart('\uFEFF');
            var status = (int)response.StatusCode;
            // Where both sets hold the same name, the response's header wins over the content's.
            var headers = response.Headers.NonValidated.UnionBy(response.Content.Headers.NonValidated, header => header.Key)
                .ToDictionary(header => header.Key, header => header.Value.ToString());
            // A redirect lands in the second branch: a 302 gives the Error "HTTP 302", with its
            // headers and body kept.
            return response.IsSuccessStatusCode
                ? new(text) { Status = status, Headers = headers }
                : new(Error: $"HTTP {status}") { Status = status, Headers = headers, ErrorBody = text };
        }
        catch (Exception error) when (error is FormatException or InvalidOperationException)
        {
            // The error's own text would quote the value, which may be a key.
            return new(Error: "A value cannot stand in a header.");
        }
        catch (OperationCanceledException)
        {
            return new(Error: "The request timed out.");
        }
        catch (Exception error) when (error is HttpRequestException or IOException)
        {
            return new(Error: error.Message);
        }
    }

    static HttpRequestMessage RequestOf(WebCall call, Uri address)
    {
        var request = new HttpRequestMessage(new(call.Method), address) { Headers = { CacheControl = new() { NoCache = true } } };
        // Without a content type no body is sent, even if one is given. Otherwise Bytes goes
        // before Body, and neither means an empty body.
        if (call.ContentType is { } type)
        {
            request.Content = new ByteArrayContent(call.Bytes ?? Encoding.UTF8.GetBytes(call.Body ?? ""));
            request.Content.Headers.Add("Content-Type", type);
        }

        if (call.ApiKey is not null)
            request.Headers.Add("X-API-KEY", call.ApiKey);
        // Add throws on a malformed value or on a content header such as Content-Length; Exchange
        // catches both.
        foreach (var (name, value) in call.Headers)
            request.Headers.Add(name, value);

        return request;
    }
}
