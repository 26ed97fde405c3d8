namespace Nookery.Engine;

/// <summary>One playing of a clip on one track of a skeleton; no two playings share an object, so it can be kept and compared.</summary>
public sealed class Playback
{
    internal Playback(FigureClip clip, int track, bool loops, float? mix)
    {
        Clip = clip;
        Track = track;
        Loops = loops;
        Mix = mix;
    }

    public FigureClip Clip { get; }

    public string Name => Clip.Name;

    public int Track { get; }

    public bool Loops { get; }

    /// <summary>Seconds played, counting on through every pass. Setting it jumps there without raising the events in between.</summary>
    public float Time
    {
        get => (float)Clock;
        set
        {
            Clock = Math.Max(0, value);
            Jumps++;
        }
    }

    /// <summary>Seconds over which this clip blends in from the one before; without a value the skeleton's mixing times decide.</summary>
    public float? Mix { get; set; }

    /// <summary>True once a clip that does not loop has reported its completion; it then holds its last pose.</summary>
    public bool IsFinished { get; internal set; }

    /// <summary>Kept in double precision because an idle loop runs for as long as the game is open.</summary>
    internal double Clock { get; set; }

    internal int Jumps { get; set; }

    /// <summary>Seconds since this took over its track.</summary>
    internal float Age { get; set; }

    internal bool HasAdvanced { get; set; }

    /// <summary>Seconds left until a queued playback takes over; without a value it waits for the end of the pass before it.</summary>
    internal float? Wait { get; set; }

    internal Playback? Fading { get; set; }

    internal Action? AfterFirstPass { get; set; }

    internal float TimeInClip => (float)(Loops && Clip.Length > 0 ? Clock % Clip.Length : Math.Min(Clock, Clip.Length));

    /// <summary>Calls back once, at the end of the first pass; never when the clip is replaced or cleared before.</summary>
    public Playback Then(Action? callback)
    {
        AfterFirstPass += callback;
        return this;
    }
}
