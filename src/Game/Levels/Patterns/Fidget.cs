namespace Nookery.Game;

/// <summary>The countdown of a figure that does something now and then.</summary>
public static class Fidget
{
    /// <summary>Call it in every frame that counts. When the time is up, the next one is drawn.</summary>
    public static bool IsDue(ref float countdown, float atLeast, float atMost, bool inWholeSeconds = false)
    {
        if ((countdown -= Time.Delta) > 0)
            return false;

        countdown = inWholeSeconds ? Dice.Range((int)atLeast, (int)atMost) : Dice.Range(atLeast, atMost);
        return true;
    }

    /// <summary>While the figure shows, it breaks off its first name, the idle loop, for its second every 10 to 30 seconds.</summary>
    public static void Step(ref float countdown, Act act, int order)
    {
        if (act.Figure.Object.IsActive && IsDue(ref countdown, 10, 30))
            act.Chain(1, 0, order);
    }
}
