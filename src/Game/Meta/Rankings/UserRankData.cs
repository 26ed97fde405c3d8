namespace Nookery.Game;

/// <summary>One player's entry in the rankings, as the service takes and gives it.</summary>
public sealed class UserRankData
{
    public string userid = "";
    public int level;
    public int point;
    public int weeklyPoint;
    public int avatar;
    public int frameAvatar;
    public string countryCode = "";
    public string userName = "";
    public bool isPremium;
    public string packageName = "";

    public bool IsPlayer => userid == DataManager.Instance.GetUserID();
}
