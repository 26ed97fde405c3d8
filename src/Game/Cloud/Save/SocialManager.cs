using static Nookery.Game.PrefsOf<Nookery.Game.SocialManager>;

namespace Nookery.Game;

/// <summary>Whom a player can sign in with. Prefs know them by their numbers.</summary>
public enum SocialProvider { None, Facebook, Google, Apple }

/// <summary>How a sign-in ended: with the provider's id of the player, or with an error.</summary>
public sealed class SocialLoginResult
{
    public bool isSuccess;
    public SocialProvider provider;
    public string socialId = "";
    public string token = "";
    public string error = "";
}

/// <summary>The player's sign-in for the cloud. No provider is connected, so each attempt fails unless a subclass brings one.</summary>
public class SocialManager : Singleton<SocialManager>
{
    /// <summary>Whether syncing needs a sign-in; otherwise the device's id is enough.</summary>
    public bool isLogin;

    [Pref("sync_user_id")] public static string UserId { get => Words(); set => Store(value); }

    [Pref("sync_login_provider")]
    public static SocialProvider LoggedInProvider { get => (SocialProvider)Int(); set => Store((int)value); }

    public static bool HasLoggedIn => LoggedInProvider != SocialProvider.None;

    /// <summary>Signs in and then syncs. The result is that of the sign-in, however the sync ends.</summary>
    public async Task<SocialLoginResult> Login(SocialProvider provider)
    {
        var (step, prefix) = provider switch
        {
            SocialProvider.Facebook => (LoginFacebook(), "fb_"),
            SocialProvider.Google => (LoginGoogle(), "gg_"),
            SocialProvider.Apple => (LoginApple(), "ap_"),
            _ => default,
        };
        if (step is null)
            return new() { provider = provider, error = "Unsupported provider" };

        var result = await step;
        if (!result.isSuccess)
        {
            Log.Error($"[SocialManager] {provider} login failed: {result.error}");
            return result;
        }

        Log.Info($"[SocialManager] {provider} login success. Syncing Cloud Save...");
        (UserId, LoggedInProvider) = (prefix + result.socialId, provider);

        if (await CloudSaveUtils.QuickSync())
            Log.Info("[SocialManager] Cloud Save sync successful.");
        else
            Log.Warning("[SocialManager] Cloud Save sync failed or pending.");

        return result;
    }

    protected virtual Task<SocialLoginResult> LoginFacebook() =>
        Refuse(SocialProvider.Facebook, "Facebook sign-in is not enabled in this build.", "Facebook SDK missing");

    protected virtual Task<SocialLoginResult> LoginGoogle() =>
        Refuse(SocialProvider.Google, "Google Play Games sign-in is compatible with Android devices only.", "Platform not supported");

    protected virtual Task<SocialLoginResult> LoginApple() =>
        Refuse(SocialProvider.Apple, "Apple sign-in is not enabled in this build.", "Apple SDK missing");

    static Task<SocialLoginResult> Refuse(SocialProvider provider, string warning, string error)
    {
        Log.Warning("[SocialManager] " + warning);
        return Task.FromResult(new SocialLoginResult { provider = provider, error = error });
    }
}
