namespace Nookery.Game;

/// <summary>The two kinds of ad as popups ask for them: always at the player's count of normal levels.</summary>
static class PopupAds
{
    static int LevelForAds => GameRes.GetLevel(Level_type.Normal, 1);

    /// <summary>True when the ad shows, or its reward was given at once.</summary>
    public static bool ShowRewarded(string placement, Action onReward, Action? onGone = null) =>
        GameManager.Instance.ShowAdsGift(placement, LevelForAds, onReward, onGone) == 0;

    /// <summary>True when an ad shows. <paramref name="afterwards"/> runs in either case.</summary>
    public static bool ShowInterstitial(string placement, Action? afterwards = null) =>
        GameManager.Instance.ShowAdsFull(placement, LevelForAds, afterwards, 1, true);
}
