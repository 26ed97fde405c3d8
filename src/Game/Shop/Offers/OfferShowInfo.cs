namespace Nookery.Game;

/// <summary>The moments at which an offer may open by itself.</summary>
public enum PlacementShowPack { StartGame, BackToMenu, CloseShop, CloseBuyHeart }

/// <summary>When a package opens by itself. A limit below 1 is none.</summary>
public sealed class OfferShowInfo : IPlausible
{
    public EPackName packType;
    public PlacementShowPack[] placements = [];

    /// <summary>When not empty, the only levels on which it opens.</summary>
    public List<int> levelShow = [];

    public int limitShowInDay;

    public bool HasPlacement(PlacementShowPack placement) => placements.Contains(placement);

    public bool IsPossible() => Enum.IsDefined(packType) && Array.TrueForAll(placements, Enum.IsDefined);
}
