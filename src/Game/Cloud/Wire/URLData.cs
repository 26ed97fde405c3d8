namespace Nookery.Game;

/// <summary>The calls of the cloud's backend.</summary>
public enum UrlType { AuthToken, SyncPush, SyncPull, OtpGenerate, OtpConsume, AppList, AppRegister, AppUpdate, AppDelete }

/// <summary>The HTTP methods that a call may have.</summary>
public enum HttpMethodType { GET, POST, PUT, DELETE }

/// <summary>One call's method, and its path below the backend's address.</summary>
public sealed class PathUrl
{
    public UrlType urlType;
    public HttpMethodType method;
    public string path = "";

    public string GetHttpMethodString() => $"{(Enum.IsDefined(method) ? method : HttpMethodType.POST)}";
}

/// <summary>Where the cloud's backend is: the calls are content, the two environments' addresses and secrets are settings.</summary>
public sealed class URLData : Record
{
    public string bundleId = AppConfig.appid;
    public List<PathUrl> pathUrls = [];

    public string? baseUrl => BuildSettings.Get(Setting.CloudAddress);
    public string? stagUrl => BuildSettings.Get(Setting.StagingCloudAddress);
    public string? clientSecret => BuildSettings.Get(Setting.CloudSecret);
    public string? clientSecretStag => BuildSettings.Get(Setting.StagingCloudSecret);
}
