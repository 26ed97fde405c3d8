namespace Nookery.Game;

/// <summary>The offer of a subscription; so far it says "Coming Soon".</summary>
public sealed class UIMembershipPromoPopup : ComingSoonPopup;
