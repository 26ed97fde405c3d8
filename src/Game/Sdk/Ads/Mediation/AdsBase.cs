namespace Nookery.Game;

/// <summary>One ad network.</summary>
public abstract class AdsBase : Component
{
    /// <summary>True when an interstitial has started.</summary>
    public abstract bool showFull(string placement, float timeDelay, bool isShow2, AdCallBack? cb);
}
