namespace Nookery.Game;

/// <summary>When a promo pack opens by itself. A limit below 1 is none.</summary>
public sealed class PopupShowInfo : IPlausible
{
    public PackType packType;
    public int levelUnlock;
    public bool showOnStart;
    public bool showOnBackToMenu;
    public int limitShowInDay;

    public bool IsPossible() => Enum.IsDefined(packType) && levelUnlock >= 0;
}
