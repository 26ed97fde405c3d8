namespace Nookery.Game;

/// <summary>The testers' panel of cheats; so far it says "Coming Soon".</summary>
public sealed class UICheatPanelPopup : ComingSoonPopup;
