namespace Nookery.Game;

/// <summary>The kinds of things that a player can own a number of. Saves and servers know them by these numbers.</summary>
public enum RES_type
{
    GOLD, STAR, HINT, FREEZE_TIME, COMPASS, MAGNET, STARX2, TIMEBUFFER, MAGICWAND, RANDOMBOOSTERS,
    HEART, HEART_UNLIMITED, PAINT_ROLLER, HINT_FINFOBJ,
}

/// <summary>The modes that count their levels apart. <see cref="Adventure"/> is the main road from room to room.</summary>
public enum Level_type { Common, Normal, Adventure, EasterEvent }
