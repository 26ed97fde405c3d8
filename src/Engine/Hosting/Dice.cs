namespace Nookery.Engine;

/// <summary>The one source of chance. With a seed, a run repeats exactly.</summary>
public static class Dice
{
    static Random random = new();

    /// <summary>From 0 up to, but not including, 1.</summary>
    public static float Value => random.NextSingle();

    public static void Seed(int seed) => random = new(seed);

    /// <summary>From <paramref name="min"/> up to, but not including, <paramref name="max"/>; an empty range gives its start.</summary>
    public static int Range(int min, int max) => max > min ? random.Next(min, max) : min;

    public static float Range(float min, float max) => min + (max - min) * Value;

    public static bool Chance(float share) => Value < share;

    public static T Pick<T>(IReadOnlyList<T> choices) => choices[Range(0, choices.Count)];

    public static void Shuffle<T>(IList<T> list)
    {
        for (var i = 0; i < list.Count - 1; i++)
        {
            var j = Range(i, list.Count);
            (list[i], list[j]) = (list[j], list[i]);
        }
    }
}
