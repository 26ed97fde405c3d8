namespace Nookery.Game;

/// <summary>The jar that fills with stars; so far it says "Coming Soon".</summary>
public sealed class UIStarLightJarPopup : ComingSoonPopup;
