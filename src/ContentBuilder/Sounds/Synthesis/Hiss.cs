namespace Nookery.ContentBuilder;

/// <summary>White noise that depends on its seed alone, so that a recipe always gives the same samples.</summary>
sealed class Hiss(string seed)
{
    uint state = seed.Aggregate(2166136261, (hash, letter) => (hash ^ letter) * 16777619) | 1;

    /// <summary>From -1 to 1.</summary>
    public float Next()
    {
        state ^= state << 13;
        state ^= state >> 17;
        state ^= state << 5;
        return (int)state / 2147483648f;
    }

    /// <summary>From 0 to 1.</summary>
    public float NextShare() => (Next() + 1) / 2;
}
