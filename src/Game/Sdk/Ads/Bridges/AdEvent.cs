namespace Nookery.Game;

/// <summary>
/// What a plugin can report. Of a banner, Showed and Dismissed say that it has opened out and closed again, and Dismissed alone that the
/// player has closed the banner itself.
/// </summary>
public enum AdEventKind { Loaded, LoadFail, FailedToShow, Showed, Impression, Click, Dismissed, FinishShow, Reward, Paid, Initialized }

/// <summary>One report of a plugin. A paged format's load results have "@1" or "@2" after the placement.</summary>
public sealed record AdEvent(AdEventKind Kind, AdFormat Format, string Placement = "", string Id = "")
{
    /// <summary>The network that served the ad, in the plugin's words.</summary>
    public string Source { get; init; } = "";

    public string Error { get; init; } = "";

    /// <summary>The revenue in millionths; AdMob's plugins give it in billionths.</summary>
    public long Micros { get; init; }

    /// <summary>The currency's code; further details may follow it after ";".</summary>
    public string Currency { get; init; } = "";

    public int Precision { get; init; }

    // What MAX tells of a paid ad.
    public string FormatName { get; init; } = "";
    public string AdPlacement { get; init; } = "";
    public string SourcePlacement { get; init; } = "";

    public double Revenue => Micros / 1e6;
}
