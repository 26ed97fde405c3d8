namespace Nookery.Game;

public enum LEADER_BOARD_TYPE { TYPE_LEVEL }

/// <summary>The platform's sign-in, leaderboards and avatar. No platform of this build has them: nobody is ever signed in.</summary>
public sealed class SocialHelper : Singleton<SocialHelper>
{
    /// <summary>0 before a sign-in, 1 and 2 during and after one; any other value is one that has failed.</summary>
    public int stateAuthent;

    // Unlike the calls of GameHelperAndroid, these let a failure reach their caller.
    static IDeviceHelper Plugin => GameHelperAndroid.Plugin ?? throw new InvalidOperationException("There is no helper plugin.");

    public static void javaAuthen() => Plugin.SignIn();

    public static void javaSubmitscore(int score, string lid) => Plugin.SubmitScore(score, lid);

    public static void javaShowLeaderboard() => Plugin.ShowLeaderboard();

    /// <summary>Looks at the sign-in after a while, and answers for a failed one with 0 and no player.</summary>
    public IEnumerator<Wait> authentSocialDelay(Action<int, string, string, string>? onLoginService, float seconds)
    {
        Log.Info("tesskit: social authentSocialDelay 1");
        yield return Wait.Seconds(seconds);

        Log.Info("tesskit: social authentSocialDelay 2");
        if (stateAuthent == 0)
            Log.Info("tesskit: social authentSocialDelay 3");
        else if (stateAuthent is not (1 or 2))
            onLoginService?.Invoke(0, "", "", "");
    }

    /// <summary>Only a signed-in player has a leaderboard, so the score goes nowhere.</summary>
    public void submitScore(LEADER_BOARD_TYPE type, int score)
    {
    }

    public string getLeaderBoardId(LEADER_BOARD_TYPE type) => "";

    public string getImgUrl() => "";

    /// <summary>Shows the player's picture and tells whether there was one.</summary>
    public void showAvatar(Image img, Action<bool>? cb)
    {
        if (getImgUrl() is { Length: >= 6 } url)
            ImageLoader.ShowIn(img, url, cb);
        else
            cb?.Invoke(false);
    }
}
