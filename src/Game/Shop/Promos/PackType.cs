namespace Nookery.Game;

/// <summary>The packs that can be promoted. Saved files know them by their numbers.</summary>
public enum PackType
{
    GoldPack1, GoldPack2, GoldPack3, GoldPack4, GoldPack5, GoldPack6,
    RemoveAds, RemoveAdsBundle, SubPack,
    StarterPack, RelaxPack, CozyPack, WonderPack, PremiumPack, UltraPack, LegendaryPack,
    RevivePack, BoosterPack, HintFlashDeal, FreezeFlashDeal, CompassFlashDeal, LovelyPack, SpecialPack, LevelVipPack,
    WeeklySubPack, MonthlySubPack, YearlySubPack,
    StarlightJar,
}
