namespace Nookery.Engine;

/// <summary>Plays keyed clips on its object and those below it, one at a time; triggers and flags choose among them.</summary>
public class ClipPlayer : Component, IChecked
{
    public List<MotionClip> clips = [];

    /// <summary>The clip that plays whenever the object is switched on.</summary>
    public string? start;

    public float speed = 1;
    public bool realTime;

    static readonly Roster<ClipPlayer> Players = new();

    readonly HashSet<string> triggers = [];
    readonly HashSet<string> flags = [];
    ClipPose? pose;
    MotionClip? current;
    float fadeSeconds;
    float fadeGone;
    int nextEvent;
    int changes;

    /// <summary>Raised with the clip's name at the end of every pass, never for a clip that has been replaced.</summary>
    public event Action<string>? Completed;

    /// <summary>The name of the clip that plays or played last.</summary>
    public string? Current => current?.name;

    public bool IsPlaying { get; private set; }

    /// <summary>Seconds into the current pass; 0 after <see cref="Stop"/>.</summary>
    public float Elapsed { get; private set; }

    public float Remaining => IsPlaying ? current!.Length - Elapsed : 0;

    ClipPose Pose => pose ??= new ClipPose(this);

    // The rest pose is the authored one, before any script has moved a part.
    protected override void OnCreated() => _ = Pose;

    protected override void OnEnabled()
    {
        Players.Add(this);

        if (!IsPlaying && start is not null)
            Play(start);
    }

    protected override void OnDisabled()
    {
        Players.Remove(this);
        triggers.Clear();
        Stop();
    }

    public bool Has(string name) => Find(name) is not null;

    public bool IsPlayingClip(string name) => IsPlaying && Current == name;

    /// <summary>The seconds of one pass; 0 for a clip that does not exist.</summary>
    public float LengthOf(string name) => Find(name)?.Length ?? 0;

    /// <summary>Plays the start clip, or else the first one.</summary>
    public void Play()
    {
        if (clips.Count > 0)
            Play(start ?? clips[0].name);
    }

    /// <summary>Plays a clip from its beginning, also when it is playing already. An unknown name changes nothing.</summary>
    public void Play(string name) => CrossFade(name, 0);

    /// <summary>Plays a clip and blends into it from the present pose.</summary>
    public void CrossFade(string name, float seconds)
    {
        if (Find(name) is { } clip)
            Enter(clip, seconds);
        else
            Log.Warning($"{Object.Path} has no clip \"{name}\".");
    }

    /// <summary>Puts every part back to its rest pose, forgets triggers and flags, and plays the start clip.</summary>
    public void Restart()
    {
        Stop();
        triggers.Clear();
        flags.Clear();
        current = null;
        Pose.Rest();

        if (start is not null)
            Play(start);
    }

    /// <summary>Leaves the parts where they are.</summary>
    public void Stop()
    {
        IsPlaying = false;
        Elapsed = 0;
        changes++;
    }

    /// <summary>Jumps to a moment of the current clip without raising the events on the way.</summary>
    public void Seek(float seconds)
    {
        if (current is null)
            return;

        changes++;
        Elapsed = Math.Clamp(seconds, 0, current.Length);
        nextEvent = current.events.Count(happening => current.TimeOf(happening) < Elapsed);
        Pose.Show(current, Elapsed, 1);
    }

    /// <summary>Asks for the clip with this trigger; the wish is kept until a clip plays from which that one may follow.</summary>
    public void Trigger(string name) => triggers.Add(name);

    public void SetFlag(string name, bool isSet) => _ = isSet ? flags.Add(name) : flags.Remove(name);

    public IEnumerable<string> Check() =>
    [
        .. clips.CountBy(clip => clip.name).Where(name => name.Value > 1).Select(name => $"there are two clips \"{name.Key}\""),
        .. clips.SelectMany(clip => clip.from.Append(clip.next)).Append(start)
            .Where(name => name is not null && !Has(name))
            .Select(name => $"there is no clip \"{name}\"; expected one of {string.Join(", ", clips.Select(clip => clip.name))}"),
    ];

    internal static void Step()
    {
        foreach (var player in Players)
        {
            if (player.Object.IsHeldInScene)
                continue;

            player.FollowWishes();

            if (player.IsPlaying)
                player.Advance(Math.Max(0, player.speed) * (player.realTime ? Time.RealDelta : Time.Delta));
        }
    }

    void FollowWishes()
    {
        foreach (var clip in clips)
        {
            var isTriggered = clip.trigger is not null && triggers.Contains(clip.trigger);
            var isFlagged = clip.flag is not null && flags.Contains(clip.flag) && clip != current && IsAtLeisure();

            if ((isTriggered || isFlagged) && (clip.from.Count == 0 || clip.from.Contains(Current!)))
            {
                if (isTriggered)
                    triggers.Remove(clip.trigger!);

                Enter(clip, clip.fade);
                return;
            }
        }

        if (current?.flag is { } flag && !flags.Contains(flag))
            Leave(current);
    }

    // A flag neither cuts a one-off clip short nor fights another flag for the player.
    bool IsAtLeisure() => current is null || (!IsPlaying || current.loop) && (current.flag is null || !flags.Contains(current.flag));

    void Leave(MotionClip clip)
    {
        if (Find(clip.next ?? start) is { } following && following != clip)
        {
            Enter(following, following.fade);
            return;
        }

        Stop();
        Pose.Rest(clip);
        current = null;
    }

    void Enter(MotionClip clip, float fade)
    {
        // Where a loop is left is chance, so what it moved goes back to rest; a one-off clip leaves its result.
        Pose.BeginBlend(clip, releasing: current is { loop: true } ? current : null);

        current = clip;
        IsPlaying = true;
        Elapsed = 0;
        fadeSeconds = fade;
        fadeGone = 0;
        nextEvent = 0;
        changes++;

        Pose.Show(clip, 0, fade > 0 ? 0 : 1);
    }

    void Advance(float delta)
    {
        var clip = current!;
        var length = clip.Length;
        var expected = changes;
        var time = Elapsed + delta;
        fadeGone += delta;

        do
        {
            var isOver = time >= length - 1e-5f;
            Elapsed = isOver ? length : time;
            Pose.Show(clip, Elapsed, fadeGone >= fadeSeconds ? 1 : fadeGone / fadeSeconds);

            while (changes == expected && nextEvent < clip.events.Count && clip.TimeOf(clip.events[nextEvent]) <= Elapsed)
                clip.events[nextEvent++].call.Invoke();

            // A pose without length lasts until the fade into it is done, or for good when it loops.
            if (changes != expected || !isOver || (clip.loop ? length == 0 : fadeGone < fadeSeconds))
                return;

            time = Math.Max(0, time - length);
            EndPass(clip);
        }
        while (changes == expected && IsPlaying);
    }

    void EndPass(MotionClip clip)
    {
        var expected = changes;
        IsPlaying = clip.loop;

        if (clip.loop)
            (Elapsed, nextEvent) = (0, 0);

        Log.Guard(Completed, clip.name, this);

        if (changes == expected && !clip.loop && Find(clip.next) is { } following)
            Enter(following, following.fade);
    }

    MotionClip? Find(string? name)
    {
        foreach (var clip in clips)
        {
            if (clip.name == name)
                return clip;
        }

        return null;
    }
}
