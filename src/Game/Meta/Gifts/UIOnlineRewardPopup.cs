namespace Nookery.Game;

/// <summary>The gifts for time spent in the game; so far it says "Coming Soon".</summary>
public sealed class UIOnlineRewardPopup : ComingSoonPopup;
