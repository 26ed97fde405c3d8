using System.Runtime.CompilerServices;

namespace Nookery.Game;

/// <summary>What a script needs of one figure. Of a figure that is missing nothing more is said.</summary>
public sealed class FigureNeeds(Needs needs, Skeleton? skeleton)
{
    /// <summary>Each is there and moves something.</summary>
    public FigureNeeds Clips(params IEnumerable<string?> names)
    {
        if (skeleton?.figure is not { } figure)
            return this;

        foreach (var name in names.Where(name => needs.That(!string.IsNullOrEmpty(name), $"a clip of {skeleton.Name} has no name")))
        {
            needs.Report(figure.CheckClip(name));
            needs.That(figure.FindClip(name!) is not { Curves: [] }, $"the clip \"{name}\" of \"{figure.Key}\" moves nothing");
        }

        return this;
    }

    /// <summary>An authored list of names that the script reads by index.</summary>
    public FigureNeeds Clips(int atLeast, List<string> names, [CallerArgumentExpression(nameof(names))] string field = "")
    {
        needs.AtLeast(atLeast, names, field);
        return Clips(names);
    }

    public FigureNeeds Event(string? clip, string? name)
    {
        if (Clips(clip).Find(clip) is { } found)
            needs.That(found.Events.Any(moment => moment.Name == name), $"the clip \"{clip}\" needs the event \"{name}\"");
        return this;
    }

    /// <summary>The clip has an event that a cue of the skeleton binds to the operation.</summary>
    public FigureNeeds Event(string? clip, Delegate operation)
    {
        var reaction = new ReactionNeeds(needs, operation);
        if (Clips(clip).Find(clip) is { } found)
        {
            var cues = skeleton!.cues.Where(cue => found.Events.Any(moment => moment.Name == cue.name));
            needs.That(reaction.CallsIn(cues).Any(), $"the clip \"{clip}\" needs an event that calls {operation.Method.Name}");
        }

        return this;
    }

    /// <summary>Bones, which are also what a script fades by name.</summary>
    public FigureNeeds Bones(params IEnumerable<string> names)
    {
        needs.Report(names.SelectMany(name => skeleton?.figure?.CheckBone(name) ?? []));
        return this;
    }

    /// <summary>Bones of which a script shows one at a time.</summary>
    public FigureNeeds Looks(params IEnumerable<string> names)
    {
        foreach (var name in names)
        {
            var isLook = skeleton?.figure?.Bones.Any(bone => bone.IsLook && bone.Name == name) ?? true;
            needs.That(isLook, $"{skeleton?.Name} needs the look \"{name}\"");
        }

        return this;
    }

    public FigureNeeds Skins(int atLeast)
    {
        if (skeleton?.figure is { } figure)
            needs.That(figure.Skins.Count >= atLeast, $"\"{figure.Key}\" needs {atLeast} skins, and has {figure.Skins.Count}");
        return this;
    }

    /// <summary>In seconds, for needs that depend on time; 0 for a clip that is missing.</summary>
    public float LengthOf(string? clip) => Find(clip)?.Length ?? 0;

    FigureClip? Find(string? clip) => skeleton?.figure?.FindClip(clip ?? "");
}
