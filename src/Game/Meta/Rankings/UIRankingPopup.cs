namespace Nookery.Game;

/// <summary>The weekly and total rankings; so far it says "Coming Soon".</summary>
public sealed class UIRankingPopup : ComingSoonPopup
{
    public void Refresh() { }
}
