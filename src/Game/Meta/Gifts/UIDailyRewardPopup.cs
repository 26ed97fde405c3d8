namespace Nookery.Game;

/// <summary>The calendar of daily gifts; so far it says "Coming Soon".</summary>
public sealed class UIDailyRewardPopup : ComingSoonPopup;
