namespace Nookery.Engine;

/// <summary>The one clock. In a host that is stepped by hand, real time and the date advance with the steps alone.</summary>
public static class Time
{
    public const float FixedDelta = 0.02f;

    // A stall (a dragged window, a breakpoint) must not cost the player seconds of the countdown.
    const float LongestFrame = 1 / 3f;

    static DateTime? dateAtStart;
    static double unstepped;

    /// <summary>How fast game time runs against real time; 0 stops it.</summary>
    public static float Scale { get; set; } = 1;

    /// <summary>
    /// Something that is not the game covers it: no game time passes, whatever the <see cref="Scale"/>, its sounds wait, and new input
    /// reaches only the canvas on top.
    /// </summary>
    public static bool IsHeld { get; set; }

    /// <summary>The game seconds of this frame.</summary>
    public static float Delta { get; private set; }

    public static float RealDelta { get; private set; }

    /// <summary>Game seconds since the start.</summary>
    public static double Now { get; private set; }

    /// <summary>Real seconds since the start.</summary>
    public static double Real { get; private set; }

    public static int Frame { get; private set; }

    /// <summary>The system's date until it is set; from then on it runs with <see cref="Real"/>.</summary>
    public static DateTime UtcNow
    {
        get => dateAtStart?.AddSeconds(Real) ?? DateTime.UtcNow;
        set => dateAtStart = DateTime.SpecifyKind(value, DateTimeKind.Utc).AddSeconds(-Real);
    }

    public static TimeZoneInfo Zone { get; set; } = TimeZoneInfo.Local;

    public static DateTime LocalNow => TimeZoneInfo.ConvertTimeFromUtc(UtcNow, Zone);

    public static long UnixMilliseconds => new DateTimeOffset(UtcNow).ToUnixTimeMilliseconds();

    internal static void Advance(float realSeconds, bool isPaused)
    {
        Frame++;
        RealDelta = realSeconds;
        Delta = isPaused || IsHeld ? 0 : MathF.Min(realSeconds, LongestFrame) * Scale;
        Real += RealDelta;
        Now += Delta;
        unstepped += Delta;
    }

    internal static bool TakeFixedStep()
    {
        if (unstepped < FixedDelta - 1e-6)
            return false;

        unstepped -= FixedDelta;
        return true;
    }
}
