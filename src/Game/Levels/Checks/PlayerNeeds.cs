namespace Nookery.Game;

/// <summary>What a script needs of one <see cref="ClipPlayer"/>. Of a player that is missing nothing more is said.</summary>
public sealed class PlayerNeeds(Needs needs, ClipPlayer? player)
{
    /// <summary>Each is there and moves something.</summary>
    public PlayerNeeds Clips(params IEnumerable<string?> names) =>
        Each(names, static clip => clip.name, "the clip");

    /// <summary>Each starts a clip that moves something.</summary>
    public PlayerNeeds Triggers(params IEnumerable<string?> names) =>
        Each(names, static clip => clip.trigger, "a clip with the trigger");

    public PlayerNeeds Flags(params IEnumerable<string?> names) =>
        Each(names, static clip => clip.flag, "a clip with the flag");

    /// <summary>The clip of this name, or with this trigger, has an event that calls the operation.</summary>
    public PlayerNeeds Event(string clip, Delegate operation)
    {
        var found = player?.clips.FindAll(each => each.name == clip || each.trigger == clip);
        needs.That(found is null || new ReactionNeeds(needs, operation).CallsIn(found).Any(),
            $"the clip \"{clip}\" of {player?.Name} needs an event that calls {operation.Method.Name}");
        return this;
    }

    PlayerNeeds Each(IEnumerable<string?> names, Func<MotionClip, string?> keyOf, string what)
    {
        foreach (var name in player is null ? [] : names)
        {
            var clip = player!.clips.Find(each => name is not null && keyOf(each) == name);
            if (needs.That(clip is not null, $"{player.Name} needs {what} \"{name}\""))
                needs.That(clip!.tracks.Count > 0, $"the clip \"{clip.name}\" of {player.Name} moves nothing");
        }

        return this;
    }
}
