using System.Reflection;

namespace Nookery.Engine;

/// <summary>The one table of the classes that content may name: the components and records of the engine and the game.</summary>
[Shared]
public static class KnownClasses
{
    static readonly HashSet<Assembly> assemblies = [];
    static readonly Dictionary<string, Type> byName = [];

    static KnownClasses() => Add(typeof(KnownClasses).Assembly);

    public static IReadOnlyList<Type> All
    {
        get
        {
            lock (byName)
                return [.. byName.Values];
        }
    }

    /// <summary>A class of a later assembly hides an earlier one of the same name.</summary>
    public static void Add(Assembly assembly)
    {
        lock (byName)
        {
            if (!assemblies.Add(assembly))
                return;

            foreach (var type in assembly.GetTypes())
            {
                var isContent = type.IsAssignableTo(typeof(Component)) || type.IsAssignableTo(typeof(Record));

                // Content capitalises every class, also one whose own name is not.
                if (isContent && !type.IsAbstract && !type.ContainsGenericParameters && type.GetConstructor([]) is not null)
                    byName[char.ToUpperInvariant(type.Name[0]) + type.Name[1..]] = type;
            }
        }
    }

    public static Type? Find(string name)
    {
        lock (byName)
            return byName.GetValueOrDefault(name);
    }
}
