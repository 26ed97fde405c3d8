namespace Nookery.Game;

/// <summary>One candidate of the offer pool.</summary>
public sealed class RandomOfferEntry
{
    public EPackName packType;

    /// <summary>How often a day it may open by itself; below 1, always.</summary>
    public int limitShowInDay;

    /// <summary>Only the heaviest candidates take part in a draw.</summary>
    public float weight = 1;

    /// <summary>The spend tier that the player must be in; -1 for any.</summary>
    public int tierRequire = -1;

    public int expireCooldownSeconds = 3600;
    public int purchaseCooldownSeconds = 86400;
}

/// <summary>The candidates of the offer pool.</summary>
public sealed class RandomOfferConfig : Record
{
    public RandomOfferEntry[] entries = [];
}
