namespace Nookery.Game;

public enum LEADER_BOARD_TYPE { TYPE_LEVEL }

/// <summary>The platform's sign-in, leaderboards and avatar. No platform of this build has them: nobody is ever signed in.</summary>
public sealed class SocialHelper : Singleton<SocialHelper>
{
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
