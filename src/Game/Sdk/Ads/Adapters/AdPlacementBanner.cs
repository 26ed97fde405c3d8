namespace Nookery.Game;

/// <summary>A placement whose ad stays on the screen beside the game.</summary>
public class AdPlacementBanner : AdPlacementBase
{
    /// <summary>It was asked to show and has not been hidden since.</summary>
    public bool isShow;

    /// <summary>An ad of its own has gone up since then.</summary>
    public bool isRealShow;

    public int posBanner;
}

/// <summary>A placement of a native ad beside the game.</summary>
public sealed class AdPlacementNative : AdPlacementBanner
{
    /// <summary>A load has succeeded at least once.</summary>
    public bool hasLoaded;

    /// <summary>Its next display is still to be counted.</summary>
    public bool flagCountShow = true;

    public override void coppyFrom(AdPlacementBase other)
    {
        base.coppyFrom(other);
        isShow = other is AdPlacementBanner { isShow: true };
    }
}
