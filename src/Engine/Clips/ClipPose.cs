namespace Nookery.Engine;

/// <summary>Everything that the clips of one player change, and the blend from one clip into the next.</summary>
sealed class ClipPose
{
    readonly SceneObject owner;
    readonly Dictionary<(SceneObject, ClipAspect), ClipChannel> channels = [];
    readonly Dictionary<MotionClip, Keyed[]> keyed = [];
    readonly List<ClipChannel> released = [];

    public ClipPose(ClipPlayer player)
    {
        owner = player.Object;
        player.clips.ForEach(clip => KeyedIn(clip));
    }

    /// <summary>Notes the present pose; what the <paramref name="releasing"/> clip moved blends back to rest.</summary>
    public void BeginBlend(MotionClip next, MotionClip? releasing)
    {
        foreach (var channel in channels.Values)
            channel.Before = channel.Read();

        foreach (var (channel, _, _) in releasing is null ? [] : KeyedIn(releasing))
            released.Add(channel);

        foreach (var (channel, _, _) in KeyedIn(next))
        {
            while (released.Contains(channel))
                released.Remove(channel);
        }
    }

    public void Show(MotionClip clip, float time, float weight)
    {
        // By index: switching a part on runs its components, and they may start another clip.
        for (var i = 0; i < released.Count; i++)
            released[i].Show(released[i].Rest, weight);

        if (weight >= 1)
            released.Clear();

        foreach (var (channel, keys, isRelative) in KeyedIn(clip))
            channel.Show(channel.ValueOf(keys, isRelative, time, clip.ease), weight);
    }

    public void Rest()
    {
        foreach (var channel in channels.Values)
            channel.Show(channel.Rest, 1);
    }

    public void Rest(MotionClip clip)
    {
        foreach (var (channel, _, _) in KeyedIn(clip))
            channel.Show(channel.Rest, 1);
    }

    Keyed[] KeyedIn(MotionClip clip) => keyed.TryGetValue(clip, out var rows) ? rows : keyed[clip] =
    [
        .. from track in clip.tracks
           from row in track.Keyed
           select new Keyed(ChannelOf(track.part ?? owner, row.Aspect), row.Keys, row.IsRelative),
    ];

    ClipChannel ChannelOf(SceneObject part, ClipAspect aspect) =>
        channels.TryGetValue((part, aspect), out var channel) ? channel : channels[(part, aspect)] = new(part, aspect);

    readonly record struct Keyed(ClipChannel Channel, Keyframes Keys, bool IsRelative);
}
