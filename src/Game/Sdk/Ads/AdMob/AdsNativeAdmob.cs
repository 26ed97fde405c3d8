namespace Nookery.Game;

/// <summary>A native ad for a slot in one of the game's views. No plugin loads one.</summary>
public sealed class AdsNativeAdmob
{
    public string adUnitId = "";
    public bool isLoaded;
    public bool isLoading;
    public long tLoaded;
}

/// <summary>The native ads that no slot has taken yet.</summary>
public sealed class AdsNativeMemAdmob
{
    public readonly List<AdsNativeAdmob> listAdNativeNew = [];
}

/// <summary>A slot that waits for its native ad.</summary>
public sealed record Object4LoadNative(AdsNativeObject adNative, AdCallBack? cbLoad);
