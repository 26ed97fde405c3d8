namespace Nookery.Game.Tests;

/// <summary>The player and the world that a <see cref="GameRun"/> starts with.</summary>
public sealed record GameSetup
{
    /// <summary>A new player's first start, with nothing shortened or kept out of the way.</summary>
    public static GameSetup AsShipped =>
        new() { Level = 1, IsNovice = true, HasStarStreak = true, HasGiftBox = true, HasOffers = true, StartsQuickly = false };

    /// <summary>The level that the player has reached. On level 1 the game opens that room at once; from 2 on it opens at home.</summary>
    public int Level { get; init; } = 2;

    public int? Coins { get; init; }

    /// <summary>Whole numbers, decimals and texts that are stored before the first start.</summary>
    public Dictionary<string, object> Prefs { get; init; } = [];

    /// <summary>The player's configuration file, which holds at every start. Null takes the shipped value of a key away.</summary>
    public Dictionary<string, object?> Config { get; init; } = [];

    /// <summary>Leaves the tutorials, the gifts of boosters and the request for a rating to come, which otherwise count as seen.</summary>
    public bool IsNovice { get; init; }

    /// <summary>Lets the ladder run from its level on. Otherwise it stays away, and with it its cover over the home screen.</summary>
    public bool HasStarStreak { get; init; }

    /// <summary>Leaves the gift box on the win popup. Otherwise the popup's buttons come at once, and a win pays only its coins.</summary>
    public bool HasGiftBox { get; init; }

    /// <summary>Lets promos and offers begin and open by themselves, which otherwise keep out of the way.</summary>
    public bool HasOffers { get; init; }

    /// <summary>Shortens the splash and does not ask for the language.</summary>
    public bool StartsQuickly { get; init; } = true;

    /// <summary>Without one, the run makes a folder and removes it again.</summary>
    public string? DataFolder { get; init; }

    /// <summary>Templates by key, laid over the built content.</summary>
    public Dictionary<string, string> Templates { get; init; } = [];

    /// <summary>Texts by key, likewise.</summary>
    public Dictionary<string, string> Texts { get; init; } = [];

    /// <summary>Runs at every start, when the stand-ins are plugged in and before the first scene loads.</summary>
    public Action? BeforeStart { get; init; }

    public int Seed { get; init; } = 1;
}
