using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Nookery.Engine;

/// <summary>Marks a static field, or all of a class's, as a cache of the whole process that outlives its hosts.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Class)]
public sealed class SharedAttribute : Attribute;

/// <summary>
/// Remembers the first value of every static field of an assembly, with the collections and objects that it holds,
/// and puts them back in place. Read-only fields keep their object, because compiled code may already rely on that.
/// </summary>
sealed class Statics
{
    const BindingFlags Own = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    [Shared]
    static readonly ConcurrentDictionary<Assembly, Statics> byAssembly = new();

    readonly List<(object? Owner, FieldInfo Field, object? Value)> fields = [];
    readonly List<(Array Array, Array Content)> arrays = [];
    readonly HashSet<object> seen = new(ReferenceEqualityComparer.Instance);

    Statics(Assembly assembly)
    {
        foreach (var type in ClosedTypes(assembly).Where(type => !IsExempt(type)))
        {
            foreach (var field in type.GetFields(Own | BindingFlags.Static))
            {
                if (!field.IsLiteral && !field.IsDefined(typeof(SharedAttribute)))
                    Remember(null, field);
            }
        }
    }

    public static Statics Of(Assembly assembly) => byAssembly.GetOrAdd(assembly, static assembly => new(assembly));

    public void Restore()
    {
        foreach (var (owner, field, value) in fields)
            field.SetValue(owner, value);
        foreach (var (array, content) in arrays)
            Array.Copy(content, array, content.Length);
    }

    // A generic class has its statics once for each set of arguments; those in use show as base classes and field types.
    static IEnumerable<Type> ClosedTypes(Assembly assembly)
    {
        var types = assembly.GetTypes();
        var held = types.SelectMany(type => type.GetFields(Own | BindingFlags.Static | BindingFlags.Instance));
        return types.Concat(held.Select(field => field.FieldType)).SelectMany(Lineage).Distinct().Where(type =>
            !type.ContainsGenericParameters && (type.Assembly == assembly || (type.IsGenericType && IsOurs(type))));
    }

    static IEnumerable<Type> Lineage(Type type) => type.BaseType is { } parent ? Lineage(parent).Prepend(type) : [type];

    static bool IsOurs(Type type) => type.Assembly.GetName().Name!.StartsWith("Nookery.", StringComparison.Ordinal);

    static bool IsExempt(Type type) =>
        type.IsEnum || type.IsDefined(typeof(SharedAttribute)) || type.IsDefined(typeof(CompilerGeneratedAttribute)) ||
        type.Name.StartsWith('<') || (type.DeclaringType is { } outer && IsExempt(outer));

    // Everything else (texts, delegates, a regular expression, a web client) either never changes or looks after itself.
    static bool HoldsState(Type type) =>
        !type.IsAssignableTo(typeof(Delegate)) && !type.IsEnum &&
        (IsOurs(type) || type == typeof(System.Text.StringBuilder) || type.IsAssignableTo(typeof(ITuple)) ||
         type.Namespace is "R3" or "R3.Internal" or "System.Collections.Generic" or "System.Collections.Concurrent");

    void Remember(object? owner, FieldInfo field)
    {
        var value = field.GetValue(owner);
        if (!field.IsInitOnly)
            fields.Add((owner, field, value));
        Descend(value);
    }

    void Descend(object? value)
    {
        if (value is Array array && seen.Add(array))
        {
            arrays.Add((array, (Array)array.Clone()));
            if (!array.GetType().GetElementType()!.IsPrimitive)
            {
                foreach (var element in array)
                    Descend(element);
            }
        }
        else if (value is not (null or Array) && HoldsState(value.GetType()) && seen.Add(value))
        {
            foreach (var field in Lineage(value.GetType()).SelectMany(type => type.GetFields(Own | BindingFlags.Instance)))
            {
                if (value.GetType().IsValueType)
                    Descend(field.GetValue(value));
                else
                    Remember(value, field);
            }
        }
    }
}
