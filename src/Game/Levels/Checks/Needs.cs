using System.Collections;
using System.Runtime.CompilerServices;

namespace Nookery.Game;

/// <summary>Holds what a script asks for against its room. Each question adds a sentence where the room falls short.</summary>
public sealed class Needs
{
    readonly List<string> unmet = [];

    Needs(SceneObject room) => Room = room;

    /// <summary>The root of the room's template.</summary>
    public SceneObject Room { get; }

    public static List<string> UnmetOf(IRoomScript script)
    {
        var room = ((Component)script).Object;
        while (room.Parent is not null)
            room = room.Parent;

        var needs = new Needs(room);
        script.Declare(needs);
        return [.. needs.unmet.Distinct().Select(sentence => $"{script.GetType().Name}: {sentence}")];
    }

    public IEnumerable<T> All<T>() => Room.Branch().SelectMany(obj => obj.Components).OfType<T>();

    /// <summary>Gives <paramref name="holds"/> back, so that further questions can depend on it.</summary>
    public bool That(bool holds, string otherwise)
    {
        if (!holds)
            unmet.Add(otherwise);
        return holds;
    }

    /// <summary>For a field that its class lets be empty.</summary>
    public bool Value(object? value, [CallerArgumentExpression(nameof(value))] string name = "") =>
        That(value is not (null or ""), $"{name} needs a value");

    public bool AtLeast(int count, ICollection list, [CallerArgumentExpression(nameof(list))] string name = "") =>
        That(list.Count >= count, $"{name} needs at least {count} entries, and has {list.Count}");

    public bool Exactly(int count, ICollection list, [CallerArgumentExpression(nameof(list))] string name = "") =>
        That(list.Count == count, $"{name} needs exactly {count} entries, and has {list.Count}");

    public FigureNeeds Figure(Skeleton? skeleton, [CallerArgumentExpression(nameof(skeleton))] string name = "") =>
        new(this, Value(skeleton?.figure, name) ? skeleton : null);

    public PlayerNeeds Player(ClipPlayer? player, [CallerArgumentExpression(nameof(player))] string name = "") =>
        new(this, Value(player, name) ? player : null);

    /// <summary>An operation of the script that the room calls from so many places: steps, events of clips, taps.</summary>
    public ReactionNeeds Reaction(Delegate operation, int times = 1)
    {
        var reaction = new ReactionNeeds(this, operation);
        var found = reaction.Calls.Count;
        That(found >= times, times == 1
            ? $"nothing calls {operation.Method.Name}"
            : $"{operation.Method.Name} must be called from {times} places, and is from {found}");
        return reaction;
    }

    /// <summary>Only asks, for a script that is content with any of several operations.</summary>
    public bool IsCalled(Delegate operation) => All<Component>().SelectMany(new ReactionNeeds(this, operation).CallsIn).Any();

    /// <summary>The item of this id, whose slot has the sorting order if one is given.</summary>
    public ItemBase? Item(int id, int? order = null)
    {
        var slot = All<PlacementBase>().FirstOrDefault(slot => slot.id == id && (order is null || (slot as Placement)?.layerID == order));
        That(slot is not null, order is null ? $"the room needs an item {id}" : $"the room needs an item {id} with order=\"{order}\"");
        return slot is null ? null : ItemOf(slot);
    }

    /// <summary>The second item cannot be placed before the first.</summary>
    public void Opens(int firstId, int secondId) => That(
        Item(firstId)?.OpenedSlots.Any(slot => slot.id == secondId) != false, $"the item {firstId} must open the item {secondId}");

    /// <summary>For a script with fixed sorting orders, which a second placing phase would shift.</summary>
    public void OnePlacingPhase() => That(All<HomeDecorBase>().Count() == 1, "its room must have exactly one placing phase");

    /// <summary>What the room's own steps and events ask of figures: a clip must be there, and a skin be put on by every look.</summary>
    public void CallsOfFigures()
    {
        foreach (var caller in All<Component>())
        {
            foreach (var call in ReactionNeeds.SignalsIn(caller).SelectMany(static signal => signal.Bindings))
            {
                switch (call.Target, call.Method.Name, call.Arguments)
                {
                    case (Skeleton figure, nameof(Skeleton.Loop), [string clip]):
                        Figure(figure).Clips(clip);
                        break;
                    case (Skeleton figure, nameof(Skeleton.WearSkin), [int skin]) when caller is ItemVip:
                        Figure(figure).Skins(skin + 1);
                        Reaction((Func<int, bool>)figure.WearSkin).ByLooksOf(caller.Object.GetInParents<Item>());
                        break;
                }
            }
        }
    }

    /// <summary>A <see cref="PlayParallelAudio"/> with a sound on the same object.</summary>
    public void SoundOn(Component thing) =>
        That(thing.Get<PlayParallelAudio>()?.sound is not null, $"{thing.Name} needs a PlayParallelAudio with a sound");

    /// <summary>The item that was drawn in a slot.</summary>
    public ItemBase? ItemOf(PlacementBase slot) => All<ItemBase>().FirstOrDefault(item => item.Name == slot.Name);

    internal void Report(IEnumerable<string> sentences) => unmet.AddRange(sentences);
}
