using System.Reflection;

namespace Nookery.ContentBuilder;

/// <summary>Finds importers, rules and stages by their base type, so that nobody has to keep a list of them.</summary>
static class Instances
{
    /// <summary>One of each class that can be made without arguments, in the order of their names.</summary>
    public static List<T> Of<T>(params Assembly[] assemblies) =>
    [
        .. from type in assemblies.SelectMany(assembly => assembly.GetTypes())
           where type.IsAssignableTo(typeof(T)) && !type.IsAbstract && type.GetConstructor([]) is not null
           orderby type.Name
           select (T)Activator.CreateInstance(type)!,
    ];
}
