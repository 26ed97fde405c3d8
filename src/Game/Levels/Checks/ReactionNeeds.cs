using System.Collections;

namespace Nookery.Game;

/// <summary>Who must call one operation of a script. Where it takes an item, a look or an object, each hands in itself.</summary>
public sealed class ReactionNeeds(Needs needs, Delegate operation)
{
    object? expected;

    /// <summary>All calls of the operation in the room.</summary>
    public List<Binding> Calls => [.. needs.All<Component>().SelectMany(CallsIn)];

    /// <summary>From here on only the calls with this argument count.</summary>
    public ReactionNeeds With(object argument)
    {
        expected = argument;
        return this;
    }

    /// <summary>The item of each role. Where the figure is drawn at the order of the id, the item is too.</summary>
    public ReactionNeeds By(params Role[] roles)
    {
        foreach (var role in roles)
            By(role.Id, role.Order == role.Id ? role.Order : null);
        return this;
    }

    /// <summary>The items of a group that is not empty, and among them those of the roles.</summary>
    public ReactionNeeds ByGroup(IReadOnlyList<PlacementBase> slots, params Role[] roles)
    {
        var name = operation.Method.Name;
        needs.That(slots.Count > 0, $"the group of {name} has no slots");
        foreach (var role in roles)
            needs.That(slots.Any(slot => slot.id == role.Id), $"the group of {name} needs the slot of the item {role.Id}");
        return By(slots).By(roles);
    }

    /// <summary>The item of a fixed id and, if one is given, sorting order.</summary>
    public ReactionNeeds By(int id, int? order = null) => By(needs.Item(id, order));

    /// <summary>The item of each slot of a group.</summary>
    public ReactionNeeds By(params IEnumerable<PlacementBase> slots)
    {
        foreach (var slot in slots)
            By(needs.ItemOf(slot));
        return this;
    }

    public ReactionNeeds By(Component? caller)
    {
        if (caller is null)
            return this;

        bool IsItself(object? argument) =>
            argument is not (ItemBase or ItemVip or SceneObject) || argument == caller || argument == caller.Object;

        var name = expected is null ? operation.Method.Name : $"{operation.Method.Name}({expected})";
        var calls = CallsIn(caller).Where(call => expected is null || call.Arguments.Contains(expected)).ToList();
        if (needs.That(calls.Count > 0, $"{caller.Object.Path} must call {name}"))
            needs.That(calls.Exists(call => call.Arguments.All(IsItself)), $"{caller.Object.Path} must call {name} with itself");
        return this;
    }

    /// <summary>Every look of an item, the first included.</summary>
    public ReactionNeeds ByLooksOf(ItemBase? item)
    {
        if (item is not null && needs.That(item.itemVips.Count > 0, $"{item.Object.Path} needs looks"))
            item.itemVips.ForEach(look => By(look));
        return this;
    }

    /// <summary>For a script that counts its calls.</summary>
    public void Exactly(int times) => needs.Exactly(times, Calls, $"the list of the callers of {operation.Method.Name}");

    /// <summary>What the room hands to the operation, so that a script can say what it needs of that.</summary>
    public List<T> Arguments<T>() => [.. Calls.SelectMany(static call => call.Arguments).OfType<T>()];

    /// <summary>The calls of the operation among the signals of a component or of its records.</summary>
    public IEnumerable<Binding> CallsIn(object holder) =>
        from signal in SignalsIn(holder)
        from call in signal.Bindings
        where call.Target == operation.Target
            && call.Method.GetBaseDefinition().HasSameMetadataDefinitionAs(operation.Method.GetBaseDefinition())
        select call;

    internal static IEnumerable<SignalBase> SignalsIn(object holder) => holder switch
    {
        SignalBase signal => [signal],
        IEnumerable list => Within(list.Cast<object?>()),
        _ => Within(holder.GetType().GetFields().Where(static field => !field.IsStatic).Select(field => field.GetValue(holder))),
    };

    static IEnumerable<SignalBase> Within(IEnumerable<object?> values) =>
        values.Where(static value => value is not (null or string or ValueType or SceneThing or Asset)).SelectMany(SignalsIn!);
}
