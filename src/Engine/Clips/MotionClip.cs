namespace Nookery.Engine;

/// <summary>One clip of a <see cref="ClipPlayer"/>: its tracks, its events, and when it plays by itself.</summary>
public sealed class MotionClip : IChecked
{
    public string name;

    /// <summary>The length, where the clip should last longer than its last key and event.</summary>
    public float seconds;
    public bool loop;

    /// <summary>The clip that follows when this one has ended or its flag is cleared.</summary>
    public string? next;

    /// <summary>The clip plays once this trigger is fired, or for as long as this flag is set.</summary>
    public string? trigger;
    public string? flag;

    /// <summary>The clips that the trigger or flag may interrupt; none means all.</summary>
    public List<string> from = [];

    /// <summary>The seconds of blending in, when the player itself goes over to this clip.</summary>
    public float fade = 0.1f;

    /// <summary>The ease of the keys that name none.</summary>
    public Ease ease = Ease.InOutSine;

    public List<ClipTrack> tracks = [];
    public List<ClipEvent> events = [];

    float? length;

    public float Length => length ??= tracks.SelectMany(track => track.Keyed).Select(keyed => keyed.Keys.End)
        .Concat(events.Select(happening => happening.at ?? 0)).Append(seconds).Max();

    public IEnumerable<string> Check()
    {
        if (!events.Select(TimeOf).SequenceEqual(events.Select(TimeOf).Order()))
            yield return "expected the events in the order of their times";
    }

    internal float TimeOf(ClipEvent happening) => happening.at ?? Length;
}

/// <summary>A call that a clip makes on its way.</summary>
public sealed class ClipEvent
{
    /// <summary>The second of the clip; none is its end.</summary>
    public float? at;
    public Signal call;
}
