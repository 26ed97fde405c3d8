using System.Text.Json;
using Headers = System.Collections.Generic.IReadOnlyDictionary<string, string>;

namespace Nookery.Game;

/// <summary>A call to the cloud that came to nothing. Its message holds nothing that was sent or answered, so it may be logged.</summary>
public sealed class CloudException(string message) : Exception(message);

/// <summary>Sends a request record to the cloud's backend and reads the answer. It logs call, status and size, never content.</summary>
public sealed class NetworkManager : Singleton<NetworkManager>
{
    const int Unauthorized = 401;

    public bool isStaging;
    public URLData urlData;

    string? baseUrl;
    string? clientSecret;

    /// <summary>Empty while there is none. It is never written to the disk.</summary>
    public static string AccessToken { get; set; } = "";

    public static DateTime TokenExpiresAt { get; set; }

    /// <summary>Whether the settings name a server and its secret.</summary>
    public bool HasServer => baseUrl is not null && clientSecret is not null;

    protected override void OnCreated()
    {
        base.OnCreated();
        (baseUrl, clientSecret) = isStaging ? (urlData.stagUrl, urlData.clientSecretStag) : (urlData.baseUrl, urlData.clientSecret);
    }

    /// <summary>
    /// Fails with a <see cref="CloudException"/> unless a record of that type, or a JSON null, comes back. A refusal is such a record.
    /// </summary>
    public async Task<T?> SendProtobufRequest<T>(UrlType urlType, WireRecord? requestMessage, Headers? customHeaders = null,
        bool authenticated = true, string pathPostfix = "") where T : WireRecord
    {
        var call = ApplyHeaders(CallOf(urlType, requestMessage, pathPostfix), customHeaders, authenticated, accepts: WebCall.JsonType);
        return await Exchange(call, nameof(SendProtobufRequest), "Protobuf Exception", answer => answer is { Error: null, Text: "" }
            ? throw new CloudException("Received empty response body for request.")
            : HandleResponse<T>(answer, call.Address));
    }

    /// <summary>The same for a body and an answer of any type. It names no type that it accepts, and an empty answer is null.</summary>
    public async Task<T?> SendRequest<T>(UrlType urlType, object? requestBody, Headers? customHeaders = null, bool authenticated = true,
        string pathPostfix = "")
    {
        var call = ApplyHeaders(CallOf(urlType, requestBody, pathPostfix), customHeaders, authenticated);
        return await Exchange(call, nameof(SendRequest), "Exception", answer => HandleResponse<T>(answer, call.Address));
    }

    static async Task<T?> Exchange<T>(WebCall call, string sender, string failure, Func<WebAnswer, T?> read)
    {
        Log.Info($"[NetworkManager] {sender} -> Method: {call.Method} | URL: {call.Address} | Size: {call.Body?.Length ?? 0}");
        var answer = await Web.Send(call);
        try
        {
            return read(answer);
        }
        catch (Exception error) when (error is CloudException or JsonException)
        {
            // Only the caller knows whether somebody is waiting for this, and so whether it is an error.
            Log.Warning($"[NetworkManager] {failure} on {call.Address}: {error.Message}");
            throw new CloudException(error.Message);
        }
    }

    static T? HandleResponse<T>(WebAnswer answer, string url)
    {
        if (answer.Status == Unauthorized)
            AccessToken = "";
        if (answer.Error is not null)
            throw new CloudException($"HTTP Error {answer.Status}: {answer.Error}\nResponse: {answer.ErrorBody.Length} characters");

        Log.Info($"[NetworkManager] Response from {url} | Status: {answer.Status} | Size: {answer.Text.Length}");
        return answer.Text == "" ? default : ProtobufUtils.ReadDiscreetly<T>(answer.Text);
    }

    WebCall CallOf(UrlType urlType, object? request, string pathPostfix)
    {
        if (baseUrl is null)
            throw new CloudException("[NetworkManager] No server is set.");

        var entry = urlData.pathUrls.Find(each => each.urlType == urlType)
            ?? throw new CloudException($"[NetworkManager] Path for {urlType} not found in URLData.");
        var method = entry.GetHttpMethodString();
        var body = request is not null && method is ("POST" or "PUT") ? IgnoreApiKeyContractResolver.Write(request) : null;
        return new($"{baseUrl.TrimEnd('/')}/{entry.path.TrimStart('/')}{pathPostfix}", body, TimeoutSeconds: ApiManager.TimeoutSeconds)
        {
            Method = method,
            ContentType = WebCall.JsonType,
        };
    }

    WebCall ApplyHeaders(WebCall call, Headers? customHeaders, bool authenticated, string? accepts = null)
    {
        Dictionary<string, string> headers = new(StringComparer.OrdinalIgnoreCase);
        if (authenticated && AccessToken != "")
            headers["Authorization"] = "Bearer " + AccessToken;
        else if (!authenticated && clientSecret is not null)
            headers["X-Client-Data"] = clientSecret;

        foreach (var (name, value) in customHeaders?.Where(header => header.Key != "") ?? [])
            headers[name] = value;

        headers.Remove("Content-Type");
        if (accepts is not null)
            headers["Accept"] = accepts;
        return call with { Headers = headers };
    }
}
