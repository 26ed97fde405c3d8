using System.Globalization;
using System.Text;

namespace Nookery.Game;

/// <summary>
/// The SDK's plain web requests. Each is a routine, so its callback comes on the main thread or, once the game ends, never.
/// A callback hears whether the request succeeded, and the reply or the error.
/// </summary>
public sealed class ApiManager : master.SingletonDDOLAutoCreate<ApiManager>
{
    /// <summary>How long a call to the backend may take, unless its caller says otherwise.</summary>
    public const int TimeoutSeconds = 15;

    public const string API_GIFT_CODE = "checkgiftcode?";

    const int ShortestCached = 6;
    const float CacheDelay = 0.2f;

    /// <summary>Clients that stand in for those which <see cref="SingleTonApi{T, TObj}"/> would make.</summary>
    public List<BaseApi> listApi { get; set; } = [];

    public T? checkApi<T>() where T : class => listApi.Find(isOfType<T>) as T;

    public bool isOfType<T>(object? va) => va is T;

    /// <summary>The answer is the time server's date in Unix milliseconds, or false and -1.</summary>
    public void getTimeOnline(Action<bool, long>? result) => Run(AskTime(result));

    public void getRequest(string urlget, Action<bool, string>? result, int timeout = 0, bool isgetCache = false, bool isCache = false) =>
        Run(Request(urlget, call => call, result, timeout, isgetCache, isCache));

    public void postRequest(string urlpost, Action<bool, string>? result, int timeout = 0, bool isgetCache = false, bool isCache = false) =>
        postRequest(urlpost, "", result, timeout, isgetCache, isCache);

    /// <summary>Posts a text as a form.</summary>
    public void postRequest(string urlpost, string data, Action<bool, string>? result, int timeout = 0, bool isgetCache = false,
        bool isCache = false) => Run(Request(urlpost, call => call.WithForm(data), result, timeout, isgetCache, isCache));

    /// <summary>Posts bytes as JSON.</summary>
    public void postRequest(string urlpost, byte[] bytes, Action<bool, string>? result, int timeout = 0, bool isgetCache = false,
        bool isCache = false) => Run(Request(urlpost, call => call with { Bytes = bytes }, result, timeout, isgetCache, isCache));

    /// <summary>Posts a form of texts and of files, which are given by their paths.</summary>
    public void postRequest(string urlpost, Dictionary<string, string> field, Dictionary<string, string> dicfiles,
        Action<bool, string>? result, int timeout = 0, bool isgetCache = false, bool isCache = false) =>
        Run(Request(urlpost, call => call.WithForm(field, dicfiles), result, timeout, isgetCache, isCache));

    /// <summary>The stored reply of an address; empty when there is none.</summary>
    public string getCache(string url)
    {
        try
        {
            return DownLoadUtil.PathOf(url, DownLoadUtil.TextData) is var path && File.Exists(path) ? File.ReadAllText(path) : "";
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error("tesskit: ApiManager-getCache err=" + error.Message);
            return "";
        }
    }

    public void saveCache(string? url, string? dataurl)
    {
        try
        {
            if (url?.Length >= ShortestCached && dataurl?.Length >= ShortestCached)
                DataFolder.Replace(DownLoadUtil.PathOf(url, DownLoadUtil.TextData), Encoding.UTF8.GetBytes(dataurl));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error("tesskit: ApiManager-saveCache err=" + error.Message);
        }
    }

    static IEnumerator<Wait> AskTime(Action<bool, long>? result)
    {
        string? header = null;
        if (BuildSettings.Get(Setting.TimeAddress) is { } address)
        {
            var sending = Web.Send(new(address, TimeoutSeconds: TimeoutSeconds));
            yield return Wait.For(sending);
            header = sending.Result.Error is null ? sending.Result.Header("Date") : null;
        }

        var isKnown = DateTimeOffset.TryParseExact(header, "r", CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var date);
        result?.Invoke(isKnown, isKnown ? date.ToUnixTimeMilliseconds() : -1);
    }

    static Task<WebAnswer> Send(WebCall call, Func<WebCall, WebCall> addBody)
    {
        try
        {
            return Web.Send(addBody(call));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or ArgumentException or FormatException)
        {
            return Task.FromResult(new WebAnswer(Error: error.Message));
        }
    }

    IEnumerator<Wait> Request(string url, Func<WebCall, WebCall> addBody, Action<bool, string>? result, int timeout, bool isgetCache,
        bool isCache)
    {
        if (isgetCache && Device.Current.Reachability != Reachability.None && getCache(url) is { Length: >= ShortestCached } cached)
        {
            yield return Wait.RealSeconds(CacheDelay);
            result?.Invoke(true, cached);
            yield break;
        }

        var sending = Send(new(url, TimeoutSeconds: timeout > 0 ? timeout : TimeoutSeconds), addBody);
        yield return Wait.For(sending);

        var answer = sending.Result;
        result?.Invoke(answer.Error is null, answer.Error ?? answer.Text);
        if (isCache && answer.Error is null)
            saveCache(url, answer.Text);
    }
}
