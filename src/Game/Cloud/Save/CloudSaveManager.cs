/*
 * Gives the game's cloud operations one method per backend call. Each builds a request record,
 * signed through CloudIds when it concerns a save, and hands it to Send, which obtains a token
 * from GetTokenAsync before NetworkManager transmits it. The token and its expiry are static state
 * of NetworkManager, which empties the token when the server answers 401. Failed exchanges surface
 * as CloudException, while a refusal comes back as a record whose Success is false, so callers
 * must check both.
 */
using System.Globalization;

namespace Nookery.Game;

/// <summary>The calls of the cloud's backend, each with a valid token. Which save wins is for <see cref="CloudSaveUtils"/>.</summary>
public sealed class CloudSaveManager : Singleton<CloudSaveManager>
{
    const string EnvironmentKey = "sync_last_api_env";
    const int DefaultTokenSeconds = 3600;
    const int RenewalMinutes = 5;

    /// <summary>Whether the cloud follows each local save. It is off while the player is choosing between two saves.</summary>
    public bool isAutoSave;

    static NetworkManager Network => NetworkManager.Instance;

    protected override void OnStarted() => FetchFirstToken().Forget();

    public static void InvalidateToken() => NetworkManager.AccessToken = "";

    /// <summary>Lets the cloud follow a local save, unless that could overwrite what another device has put there.</summary>
    public void AutoSyncData() => CloudSaveUtils.FollowLocalSave().Forget();

    public async Task EnsureTokenAsync()
    {
        if (!CloudSaveUtils.IsAvailable)
            return;

        var (stored, current) = (Prefs.GetString(EnvironmentKey), Network.isStaging ? "staging" : "production");
        // An empty stored name means no environment was recorded yet, so the token stays;
        // "staging" followed by "production" drops it.
        if (stored != "" && stored != current)
        {
            Log.Info($"[CloudSaveManager] API environment changed from {stored} to {current}. Invalidating token.");
            InvalidateToken();
        }

        // Stored only after the comparison, which would otherwise never see a difference.
        Prefs.SetString(EnvironmentKey, current);
        await GetTokenAsync();
    }

    /// <summary>The token's life goes by the device's clock: the server knows nothing of a tester's.</summary>
    public async Task<string> GetTokenAsync()
    {
        // At 12:00 a token that expires at 12:06 is reused, but one that expires at 12:05 or
        // earlier is replaced, so a call does not set out with a token about to lapse.
        if (NetworkManager.AccessToken != "" && Time.UtcNow.AddMinutes(RenewalMinutes) < NetworkManager.TokenExpiresAt)
            return NetworkManager.AccessToken;

        var request = new TokenRequest { BundleId = Network.urlData.bundleId };
        // Goes straight to the network, since Send would call back into this method.
        // Unauthenticated, it carries the client secret instead of a bearer token.
        var answer = await Network.SendProtobufRequest<TokenResponse>(UrlType.AuthToken, request, authenticated: false);
        if (answer is not { AccessToken.Length: > 0 })
            throw new CloudException("[CloudSaveManager] Failed to retrieve Access Token from server.");

        (NetworkManager.AccessToken, NetworkManager.TokenExpiresAt) = (answer.AccessToken, ExpiryOf(answer));
        Log.Info($"[CloudSaveManager] Access Token acquired. Expires at: {NetworkManager.TokenExpiresAt:u}");
        return answer.AccessToken;
    }

    public Task<SyncResponse?> PushSync(string data, CloudIds ids) =>
        Send<SyncResponse>(UrlType.SyncPush, ids.Sign(new PushSyncRequest { Data = data }));

    public Task<SyncResponse?> PullSync(CloudIds ids) => Send<SyncResponse>(UrlType.SyncPull, ids.Sign(new PullSyncRequest()));

    public Task<OtpGenerateResponse?> GenerateOtp(CloudIds ids) =>
        Send<OtpGenerateResponse>(UrlType.OtpGenerate, ids.Sign(new OtpGenerateRequest()));

    public Task<OtpConsumeResponse?> ConsumeOtp(string otp, CloudIds ids) =>
        Send<OtpConsumeResponse>(UrlType.OtpConsume, ids.Sign(new OtpConsumeRequest { Otp = otp }));

    public Task<AppListResponse?> GetApps() => Send<AppListResponse>(UrlType.AppList, new AppListRequest());

    public Task<AppRegisterResponse?> RegisterApp(string name, string platform, string? bundleId = null, string? appStoreId = null) =>
        Send<AppRegisterResponse>(UrlType.AppRegister,
            new AppRegisterRequest { Name = name, Platform = platform, BundleId = bundleId ?? "", AppStoreId = appStoreId ?? "" });

    /// <summary>
    /// Arguments left null are omitted from the JSON, whereas RegisterApp sends empty text for
    /// them.
    /// </summary>
    public Task<AppUpdateResponse?> UpdateApp(string appId, string? name = null, string? platform = null, string? bundleId = null,
        string? appStoreId = null, bool? isActive = null) => Send<AppUpdateResponse>(UrlType.AppUpdate,
        new AppUpdateRequest { Name = name, Platform = platform, BundleId = bundleId, AppStoreId = appStoreId, IsActive = isActive },
        appId);

    public Task<AppDeleteResponse?> DeleteApp(string appId) => Send<AppDeleteResponse>(UrlType.AppDelete, null, appId);

    /// <summary>
    /// A date without an offset counts as UTC. The seconds are used only when the date is empty and
    /// they are at least 1; an unreadable date gets 3600 seconds, even beside an ExpiresIn of 600.
    /// </summary>
    static DateTime ExpiryOf(TokenResponse answer) =>
        DateTimeOffset.TryParse(answer.ExpiresAt, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var expiry)
            ? expiry.UtcDateTime
            : Time.UtcNow.AddSeconds(answer is { ExpiresAt: "", ExpiresIn: >= 1 } ? answer.ExpiresIn : DefaultTokenSeconds);

    async Task FetchFirstToken()
    {
        try
        {
            await EnsureTokenAsync();
        }
        catch (CloudException error)
        {
            Log.Warning("[CloudSaveManager] The first token is left to the first call: " + error.Message);
        }
    }

    /// <summary>
    /// Retries once, and only if the failure left the token empty; other failures, and a second
    /// one, reach the caller.
    /// </summary>
    async Task<T?> Send<T>(UrlType call, WireRecord? request, string? appId = null) where T : WireRecord
    {
        await GetTokenAsync();
        try
        {
            return await Ask();
        }
        catch (CloudException) when (NetworkManager.AccessToken == "")
        {
            // The server has refused the token, and with it the call.
            await GetTokenAsync();
            return await Ask();
        }

        // Run anew for the retry, so that the headers pick up the new token. Escaping keeps an id
        // such as "a/b" in one path segment, "/a%2Fb".
        Task<T?> Ask() =>
            Network.SendProtobufRequest<T>(call, request, pathPostfix: appId is null ? "" : "/" + Uri.EscapeDataString(appId));
    }
}
