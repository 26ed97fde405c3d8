using System.Collections.Concurrent;
using System.Reflection;

namespace Nookery.Engine;

/// <summary>Lets templates set a property, and copies carry it over, as they do with every public field.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class AuthoredAttribute : Attribute;

/// <summary>A field or property that templates set and copies carry over.</summary>
sealed record Member(string Name, Type Type, Func<object, object?> Get, Action<object, object?> Set, bool IsRequired)
{
    [Shared]
    static readonly ConcurrentDictionary<Type, Member[]> byType = new();

    /// <summary>Base classes first; within a class, its fields and then its properties as declared.</summary>
    public static Member[] Of(Type type) => byType.GetOrAdd(type, Find);

    static Member[] Find(Type type)
    {
        const BindingFlags Own = BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly;
        var nullability = new NullabilityInfoContext();

        var fields = type.GetFields(Own).Where(field => !field.IsInitOnly && !field.FieldType.IsAssignableTo(typeof(Delegate)))
            .OrderBy(field => field.MetadataToken)
            .Select(field => new Member(field.Name, field.FieldType, field.GetValue, field.SetValue,
                !field.FieldType.IsValueType && nullability.Create(field).ReadState == NullabilityState.NotNull));
        var properties = type.GetProperties(Own).Where(property => property.IsDefined(typeof(AuthoredAttribute), inherit: false))
            .OrderBy(property => property.MetadataToken)
            .Select(property => new Member(property.Name, property.PropertyType, property.GetValue, property.SetValue, false));
        return [.. type.BaseType is { } parent ? Of(parent) : [], .. fields, .. properties];
    }
}
