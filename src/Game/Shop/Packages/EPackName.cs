namespace Nookery.Game;

/// <summary>The packages, whether or not the catalogue sells them. Saved files and configuration know them by their numbers.</summary>
public enum EPackName
{
    GoldPack1, GoldPack2, GoldPack3, GoldPack4, GoldPack5, GoldPack6,
    RemoveAds, NoAdsPack, StarterPack, SpecialPack,
    SmallBundle, BigBundle, GreatBundle, UltraBundle, SuperiorBundle, LegendaryBundle,
    FailOffer1, FailOffer2, FailOffer3, WeeklyPass, BattlePass, PremiumPass,
    GoldenPowerPack, LifeBoostPack, LevelRescuePack, WeekendPack, StepByStepPack, JourneyOffer, EverAfterPack, RicherOffer,
    BoosterAddTrayPack, BoosterHandPack, BoosterShufflePack, BoosterSuperShooterPack, TeamGiftPack,
    BonusPack1Plus1, BonusPack1Plus2, BonusPack1Plus3, BonusPack1Plus5, BonusPack1Plus8, BonusPack1Plus9,
    RefillAddTrayPack, RefillAddTrayPack1, RefillAddTrayPack2, RefillAddTrayPack3,
    RefillHandPack, RefillHandPack1, RefillHandPack2, RefillHandPack3,
    RefillShufflePack, RefillShufflePack1, RefillShufflePack2, RefillShufflePack3,
    RefillSuperShooterPack, RefillSuperShooterPack1, RefillSuperShooterPack2, RefillSuperShooterPack3,
    EndlessTreasurePack, LovelyPack,

    /// <summary>No package: it marks the invoices of promoted packs.</summary>
    OldPack,
}
