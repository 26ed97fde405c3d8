namespace Nookery.Game;

/// <summary>The numbers of a holiday's event, which its record and its configured text have alike.</summary>
public abstract class HolidayRules
{
    public long timeEndEvent;
    public int unlockEvent;
    public int displayEvent;

    /// <summary>Unless 0, an ad buys a play too.</summary>
    public int isRewardAds;

    /// <summary>The plays of a day that cost nothing.</summary>
    public int freePlayEventCount;

    /// <summary>The price of each further play.</summary>
    public int coinPlayEventCount;

    /// <summary>The seconds for each room; 0 leaves a room its own.</summary>
    public float[] timePlayLevelEvent = [];
}
