namespace Nookery.Game;

/// <summary>The rules by which ads show. So far it holds those of the ad that opens the game.</summary>
public sealed class ObjectAdsCf
{
    /// <summary>0, 2 and 4 wait for an app-open ad; the others for an interstitial.</summary>
    public int OpenAdShowtype = 4;

    /// <summary>0 never; 1 at the end of the splash; 2 also for a while after it.</summary>
    public int OpenAdIsShowFirstOpen;

    /// <summary>The seconds from the start in which the ad may still come.</summary>
    public int OpenAdTimeWaitShowFirst;

    /// <summary>0 falls back on the device helper's own app-open ad.</summary>
    public int OpenAdFlagOpenFormat;

    /// <summary>Picks the rules of the current day. There are no rules by day yet.</summary>
    public void getAdsConByDay() { }
}
