/*
 * Copies in two passes. CopyTree first makes the new objects and components and notes which
 * original each belongs to; CopyMembers then fills the components, with CopyValue swapping
 * references by that table. The second pass must wait for the whole tree, since a component may
 * refer to one that comes later. References that lead out of the branch keep their target.
 */
using System.Collections;

namespace Nookery.Engine;

/// <summary>Copies a branch: its objects, and of its components all that a template could set.</summary>
sealed class Copier
{
    /// <summary>
    /// Also takes in plain objects met during the second pass, so that one shared by two fields is
    /// still shared in the copy.
    /// </summary>
    readonly Dictionary<object, object> copies = new(ReferenceEqualityComparer.Instance);
    /// <summary>
    /// Kept apart from the table because the table grows during the second pass and could not be
    /// looped over meanwhile.
    /// </summary>
    readonly List<Component> originals = [];

    /// <summary>The copy has not entered the scene yet.</summary>
    public static SceneObject Copy(SceneObject original)
    {
        var copier = new Copier();
        var copy = copier.CopyTree(original, null);
        foreach (var component in copier.originals)
            copier.CopyMembers(component, copier.copies[component]);

        copy.Name += "(Clone)";
        return copy;
    }

    SceneObject CopyTree(SceneObject original, SceneObject? parent)
    {
        var copy = new SceneObject(original.Name, parent, isLive: false)
        {
            Tag = original.Tag,
            Layer = original.Layer,
            LocalPosition = original.LocalPosition,
            LocalAngles = original.LocalAngles,
            LocalScale = original.LocalScale,
        };
        copy.SetActive(original.IsActive);
        copies[original] = copy;

        foreach (var component in original.Components)
        {
            copies[component] = copy.Add(component.GetType());
            originals.Add(component);
        }

        foreach (var child in original.Children)
            CopyTree(child, copy);
        return copy;
    }

    object CopyMembers(object original, object copy)
    {
        foreach (var member in Member.Of(original.GetType()))
            member.Set(copy, CopyValue(member.Get(original)));
        return copy;
    }

    object? CopyValue(object? value)
    {
        if (value is null or string or Asset or Delegate)
            return value;

        var type = value.GetType();
        // A struct read from its field or array is already a boxed copy, so its members can be
        // replaced in that same box. Structs without references are returned as they are.
        if (type.IsValueType)
            return type.IsPrimitive || type.IsEnum || !HoldsReferences(type) ? value : CopyMembers(value, value);
        // Must come before the switch, or things inside the branch would be taken for outside ones
        // and keep pointing at the original.
        if (copies.TryGetValue(value, out var known))
            return known;

        switch (value)
        {
            case SceneThing:
                return value;

            case Array array:
                var elements = (Array)array.Clone();
                // Only arrays of one dimension have their elements copied in turn; others keep the
                // shallow clone.
                for (var i = 0; array.Rank == 1 && i < array.Length; i++)
                    elements.SetValue(CopyValue(array.GetValue(i)), i);
                return elements;

            case IList list when type.GetConstructor([]) is not null:
                var items = (IList)Activator.CreateInstance(type)!;
                foreach (var item in list)
                    items.Add(CopyValue(item));
                return items;

            case IDictionary table:
                var rows = (IDictionary)Activator.CreateInstance(type)!;
                foreach (DictionaryEntry row in table)
                    rows.Add(CopyValue(row.Key)!, CopyValue(row.Value));
                return rows;

            case SignalBase signal:
                var bound = (SignalBase)Activator.CreateInstance(type)!;
                // A binding to something inside the branch moves to its copy: a copied button that
                // hid its own panel now hides the copied panel.
                bound.Bindings = Array.ConvertAll(signal.Bindings, binding =>
                    new Binding((SceneThing)CopyValue(binding.Target)!, binding.Method, Array.ConvertAll(binding.Arguments, CopyValue)));
                return bound;

            // The new object enters the table before its members are filled, so a ring such as a
            // to b to a finds its copy and ends.
            default:
                // What cannot be made without arguments is a value that never changes, such as a curve.
                return type.GetConstructor([]) is null ? value : CopyMembers(value, copies[value] = Activator.CreateInstance(type)!);
        }
    }

    static bool HoldsReferences(Type type) => Array.Exists(Member.Of(type), static member => !member.Type.IsValueType);
}
