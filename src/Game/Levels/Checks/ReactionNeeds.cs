using System.Collections;

namespace Nookery.Game;

/// <summary>Who must call one operation of a script. Where it takes an item, a look or an object, each hands in itself.</summary>
public sealed class ReactionNeeds(Needs needs, Delegate operation)
{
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

        var name = operation.Method.Name;
        var calls = CallsIn(caller).ToList();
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

    /// <summary>The calls of the operation among the signals of a component or of its records.</summary>
    public IEnumerable<Binding> CallsIn(object holder) =>
        from signal in SignalsIn(holder)
        from call in signal.Bindings
        where call.Target == operation.Target && call.Method.Name == operation.Method.Name
        select call;

    static IEnumerable<SignalBase> SignalsIn(object holder) => holder switch
    {
        SignalBase signal => [signal],
        IEnumerable list => Within(list.Cast<object?>()),
        _ => Within(holder.GetType().GetFields().Where(static field => !field.IsStatic).Select(field => field.GetValue(holder))),
    };

    static IEnumerable<SignalBase> Within(IEnumerable<object?> values) =>
        values.Where(static value => value is not (null or string or ValueType or SceneThing or Asset)).SelectMany(SignalsIn!);
}
