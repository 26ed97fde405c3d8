namespace Nookery.Engine;

/// <summary>Shows a <see cref="Figure"/> and plays its clips, in the room or in a canvas.</summary>
public sealed partial class Skeleton : Renderer, IChecked
{
    public const int TrackCount = 5;

    /// <summary>May be swapped in play: the skeleton then starts afresh, in the same skin and start clip if it has them.</summary>
    public Figure? figure;

    /// <summary>The skin that it starts in; the figure's first when empty.</summary>
    public string skin = "";

    /// <summary>The clip that it starts with on track 0; none when empty.</summary>
    public string clip = "";

    /// <summary>Whether <see cref="clip"/> loops.</summary>
    public bool loop = true;

    /// <summary>The time scale of all its tracks.</summary>
    public float speed = 1;

    /// <summary>Seconds over which a clip blends in from the one before, unless the pair or the playback has its own time.</summary>
    public float mix = 0.15f;

    /// <summary>Plays on whatever the game's time scale is.</summary>
    public bool realTime;

    public bool flipX;
    public bool flipY;

    /// <summary>What the template binds to events inside the clips.</summary>
    public List<SkeletonCue> cues = [];

    static readonly Roster<Skeleton> running = new();

    readonly SkeletonTrack[] tracks = new SkeletonTrack[TrackCount];
    Dictionary<(string From, string To), float>? pairMixes;
    Figure? prepared;

    public Skeleton()
    {
        for (var i = 0; i < tracks.Length; i++)
            tracks[i] = new SkeletonTrack(this);
    }

    /// <summary>At the end of every pass of a clip, looping or not; never for one that has been replaced or cleared.</summary>
    public event Action<Playback>? Completed;

    /// <summary>When a clip passes one of its named events.</summary>
    public event Action<Playback, string>? EventReached;

    /// <summary>The figure's clips with their lengths.</summary>
    public IReadOnlyList<FigureClip> Clips => Prepare().Clips;

    protected override void OnEnabled() => running.Add(this);

    protected override void OnDisabled() => running.Remove(this);

    public bool HasClip(string name) => Prepare().FindClip(name) is not null;

    /// <summary>In seconds; 0 for a clip that the figure lacks.</summary>
    public float LengthOf(string name) => Prepare().FindClip(name)?.Length ?? 0;

    /// <summary>What a track plays or has ended on; null when it is empty.</summary>
    public Playback? Current(int track = 0) => TrackAt(track).Current is { Name: not "" } playback ? playback : null;

    /// <summary>
    /// Replaces what a track plays and what waits on it. Higher tracks win where two clips move the same value of a bone.
    /// A clip that the figure lacks is logged and changes nothing: the playback that comes back never starts.
    /// </summary>
    public Playback Play(string name, bool loop = false, int track = 0, float? mix = null)
    {
        var playback = new Playback(ClipFor(name), track, loop, mix);
        if (playback.Name != "")
            TrackAt(track).Play(playback);

        return playback;
    }

    /// <summary>Plays a clip over and over, in the form that a template can bind.</summary>
    public void Loop(string name) => Play(name, loop: true);

    /// <summary>Plays a clip <paramref name="after"/> some seconds from now, or else when the one before it ends its pass.</summary>
    public Playback Queue(string name, bool loop = false, int track = 0, float? mix = null, float? after = null)
    {
        var playback = new Playback(ClipFor(name), track, loop, mix) { Wait = after };
        if (playback.Name != "")
            TrackAt(track).Queue(playback);

        return playback;
    }

    /// <summary>Queues no clip at all: the track lets go of its bones over <paramref name="mix"/> seconds.</summary>
    public void QueueRest(int track = 0, float mix = 0, float? after = null) =>
        TrackAt(track).Queue(new Playback(FigureClip.Rest, track, loops: false, mix) { Wait = after });

    /// <summary>Empties a track at once; the bones that it moved are back in the rest pose.</summary>
    public void ClearTrack(int track) => TrackAt(track).Clear();

    public void ClearTracks()
    {
        for (var track = 0; track < TrackCount; track++)
            ClearTrack(track);
    }

    /// <summary>Sets the mixing time for one pair of clips, in this direction and for this skeleton alone.</summary>
    public void SetMix(string from, string to, float seconds) => (pairMixes ??= [])[(from, to)] = seconds;

    /// <summary>Starts afresh with a figure, even the same one: first skin, rest pose, empty tracks.</summary>
    public void SetFigure(Figure? newFigure)
    {
        (figure, skin, clip, prepared) = (newFigure, "", "", null);
        Prepare();
    }

    /// <summary>Moves all tracks on by hand; the host does so every frame while the skeleton is running.</summary>
    public void Advance(float seconds)
    {
        Prepare();
        foreach (var track in tracks)
            track.Advance(Math.Max(0, seconds));

        isPosed = false;
    }

    public IEnumerable<string> Check()
    {
        if (figure is null)
            return clip == "" && skin == "" ? [] : ["a Skeleton with a clip or a skin needs a figure"];

        return [.. figure.CheckClip(clip), .. figure.CheckSkin(skin), .. cues.SelectMany(cue => figure.CheckEvent(cue.name))];
    }

    internal static void Step()
    {
        foreach (var skeleton in running)
        {
            if (!skeleton.Object.IsHeldInScene)
                skeleton.Advance((skeleton.realTime ? Time.RealDelta : Time.Delta) * skeleton.speed);
        }
    }

    internal float MixBetween(string from, string to) => pairMixes?.TryGetValue((from, to), out var seconds) == true ? seconds : mix;

    internal void RaiseEvent(Playback playback, string name)
    {
        isPosed = false;
        for (var i = 0; i < cues.Count; i++)
        {
            if (cues[i].name == name)
                cues[i].call.Invoke();
        }

        foreach (var handler in Delegate.EnumerateInvocationList(EventReached))
            Log.Guard(static call => call.handler(call.playback, call.name), (handler, playback, name), this);
    }

    internal void RaiseCompletion(Playback playback)
    {
        isPosed = false;
        var once = playback.AfterFirstPass;
        playback.AfterFirstPass = null;

        foreach (var handler in Delegate.EnumerateInvocationList(Completed))
            Log.Guard(handler, playback, this);

        Log.Guard(once, this);
    }

    SkeletonTrack TrackAt(int track)
    {
        Prepare();
        isPosed = false;
        return tracks[track];
    }

    FigureClip ClipFor(string name)
    {
        var found = Prepare().FindClip(name);
        if (found is null)
            Log.Error($"{this}: the figure \"{figure?.Key}\" has no clip \"{name}\"");

        return found ?? FigureClip.Rest;
    }

    /// <summary>Sets up on first use, so that a skeleton can be told things before it is created or while it is off.</summary>
    Figure Prepare()
    {
        var wanted = figure ?? Figure.Empty;
        if (prepared == wanted)
            return wanted;

        prepared = wanted;
        StartPosing(wanted);
        ClearTracks();
        if (HasClip(clip))
            Play(clip, loop);

        return wanted;
    }
}

/// <summary>Operations that a template binds to a named event inside a skeleton's clips.</summary>
public sealed class SkeletonCue
{
    public string name;
    public Signal call = new();
}
