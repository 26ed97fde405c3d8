namespace Nookery.Game;

/// <summary>The invitation to a mini-game; so far it says "Coming Soon".</summary>
public sealed class UIJoinMiniGame : ComingSoonPopup;
