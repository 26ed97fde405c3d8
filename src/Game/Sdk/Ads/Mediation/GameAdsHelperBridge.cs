namespace Nookery.Game;

/// <summary>Where the device's answers about consent reach the ads.</summary>
public static class GameAdsHelperBridge
{
    /// <summary>Hears the outcome of the consent step: a state and the form's answer.</summary>
    public static event Action<int, string>? CBRequestGDPR;

    public static void onNotShowCMP() => CBRequestGDPR?.Invoke(0, "0");
}
