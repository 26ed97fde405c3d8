namespace Nookery.Game;

/// <summary>One ad-unit id of a waterfall, and what is known of its ad.</summary>
public sealed class AdECPMItem(string id)
{
    public string adsId = id;

    /// <summary>The network that served the ad.</summary>
    public string adnetname = "";

    public bool isLoading;
    public bool isLoaded;

    /// <summary>The milliseconds at which a load last began or failed.</summary>
    public long tLoad;

    /// <summary>The Unix seconds at which a banner that was to show finished loading.</summary>
    public long timeShow;

    public long time4Count;
    public long countTimeShow;
    public double revenue;
    public object? adObject;

    /// <summary>The bid that the ad was loaded with, until the bidding server has been told what became of it.</summary>
    public AuctionResult? auctionRe;

    public void coppyFrom(AdECPMItem other) => (adsId, isLoaded, timeShow, time4Count, countTimeShow) =
        (other.adsId, other.isLoaded, other.timeShow, other.time4Count, other.countTimeShow);
}
