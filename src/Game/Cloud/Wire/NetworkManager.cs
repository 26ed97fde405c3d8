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
    public async Task<T?> SendProtobufRequest<T>(UrlType urlType, object? requestMessage, Headers? customHeaders = null,
        bool authenticated = true, string pathPostfix = "") where T : class
    {
        var call = CallOf(urlType, requestMessage, pathPostfix) with { Headers = HeadersOf(customHeaders, authenticated) };
        Log.Info($"[NetworkManager] SendProtobufRequest -> Method: {call.Method} | URL: {call.Address} | Size: {call.Body?.Length ?? 0}");

        var answer = await Web.Send(call);
        try
        {
            return HandleResponse<T>(answer, call.Address);
        }
        catch (Exception error) when (error is CloudException or JsonException)
        {
            // Only the caller knows whether somebody is waiting for this, and so whether it is an error.
            Log.Warning($"[NetworkManager] Protobuf Exception on {call.Address}: {error.Message}");
            throw new CloudException(error.Message);
        }
    }

    static T? HandleResponse<T>(WebAnswer answer, string url)
    {
        if (answer.Status == Unauthorized)
            AccessToken = "";
        if (answer.Error is not null)
            throw new CloudException($"HTTP Error {answer.Status}: {answer.Error}\nResponse: {answer.ErrorBody.Length} characters");
        if (answer.Text == "")
            throw new CloudException("Received empty response body for request.");

        Log.Info($"[NetworkManager] Response from {url} | Status: {answer.Status} | Size: {answer.Text.Length}");
        return ProtobufUtils.ReadDiscreetly<T>(answer.Text);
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

    Dictionary<string, string> HeadersOf(Headers? customHeaders, bool authenticated)
    {
        Dictionary<string, string> headers = new(StringComparer.OrdinalIgnoreCase);
        if (authenticated && AccessToken != "")
            headers["Authorization"] = "Bearer " + AccessToken;
        else if (!authenticated && clientSecret is not null)
            headers["X-Client-Data"] = clientSecret;

        foreach (var (name, value) in customHeaders?.Where(header => header.Key != "") ?? [])
            headers[name] = value;

        headers.Remove("Content-Type");
        headers["Accept"] = WebCall.JsonType;
        return headers;
    }
}
