using System.Reflection;

namespace Nookery.Game;

/// <summary>Lists every member of a type, with the private ones of its bases, which reflection alone leaves out.</summary>
public static class ReflectionUtils
{
    const BindingFlags Own =
        BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static | BindingFlags.DeclaredOnly;

    public static IEnumerable<FieldInfo> GetAllFields(Type type) => Lineage(type).SelectMany(each => each.GetFields(Own));

    public static IEnumerable<PropertyInfo> GetAllProperties(Type type) => Lineage(type).SelectMany(each => each.GetProperties(Own));

    public static IEnumerable<MethodInfo> GetAllMethods(Type type) => Lineage(type).SelectMany(each => each.GetMethods(Own));

    public static IEnumerable<ConstructorInfo> GetAllConstructors(Type type) => type.GetConstructors(Own);

    static IEnumerable<Type> Lineage(Type? type) => type is null ? [] : Lineage(type.BaseType).Prepend(type);
}

/// <summary>Wires a view from code, where no template does it.</summary>
public static class CastTypeUI
{
    /// <summary>Gives a field of the view the object's component of that field's type, or null.</summary>
    public static void Fill(object view, FieldInfo field, SceneObject from) =>
        field.SetValue(view, from.Components.FirstOrDefault(field.FieldType.IsInstanceOfType));
}
