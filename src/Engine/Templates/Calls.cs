/*
 * Turns the text of a call into a Binding of target, method and arguments. A regular expression
 * splits the text, the path or the enclosing scopes give the possible targets, and Operations
 * ranks the fitting methods of each. The first candidate whose argument Binder.FromText can read
 * wins; the search is lazy, so later ones are not looked at.
 */
using System.Reflection;
using System.Text.RegularExpressions;

namespace Nookery.Engine;

/// <summary>Reads the calls that a template binds to an event: "Hide", "script:OnPlaceItem(0.5)", "lamp/glow:SetActive(true)".</summary>
static partial class Calls
{
    // Where an argument would suit several overloads, the narrowest reading of it wins.
    static readonly Type[] preference = [typeof(bool), typeof(int), typeof(float), typeof(Enum), typeof(Component), typeof(SceneObject)];

    public static Binding Resolve(string call, Scope scope, Binder binder)
    {
        if (Shape().Match(call) is not { Success: true, Groups: var parts })
            throw new FormatException(
                "expected a call such as path:Class.Operation(argument), where all but the operation may be left out");

        // "Show" and "Show()" both give an empty argument, which counts as none.
        var argument = parts["argument"].Value.Trim();
        var objects = parts["path"].Success ? [scope.Resolve(parts["path"].Value)] : scope.Outwards.Select(each => each.Root);
        // An object's components come before the object itself, so a component's operation wins
        // over one of the same name on the object.
        var targets = objects.SelectMany(obj => obj.Components.Append<SceneThing>(obj))
            .Where(target => !parts["class"].Success || IsA(target.GetType(), parts["class"].Value));
        var candidates = targets.SelectMany(target => Operations(target, parts["operation"].Value, argument == "" ? 0 : 1)
            .Select(method => (target, method)));

        Exception? refusal = null;
        foreach (var (target, method) in candidates)
        {
            try
            {
                var arguments = method.GetParameters().Select((parameter, index) =>
                    index == 0 && argument != "" ? binder.FromText(parameter.ParameterType, argument, scope) : parameter.DefaultValue);
                // The argument is read here, as the lazy query is spread out, so this line must
                // stay inside the try.
                return new(target, method, [.. arguments]);
            }
            catch (Exception error) when (error is FormatException or ContentException)
            {
                // The first refusal comes from the best-ranked candidate, so it is the one to show
                // if the rest fail too.
                refusal ??= error;
            }
        }

        throw refusal
            ?? new FormatException($"found no public operation {parts["operation"]} with {(argument == "" ? "no" : "one")} argument there");
    }

    [GeneratedRegex(@"^(?:(?<path>[^:(]+):)?(?:(?<class>\w+)\.)?(?<operation>\w+)(?:\((?<argument>.*)\))?$")]
    private static partial Regex Shape();

    /// <summary>
    /// Compares simple names up the chain of base classes; interfaces do not count.
    /// </summary>
    static bool IsA(Type? type, string name) => type is not null && (type.Name == name || IsA(type.BaseType, name));

    /// <summary>
    /// Parameters beyond the given argument must be optional. A type missing from the preference
    /// list has index -1, which as uint is 4294967295 and sorts last: for overloads taking string,
    /// float and int, the order is int, float, string.
    /// </summary>
    static IEnumerable<MethodInfo> Operations(SceneThing target, string name, int arguments) => target.GetType()
        .GetMethods(BindingFlags.Public | BindingFlags.Instance)
        .Where(method => method.Name == name && method.DeclaringType != typeof(object) && !method.IsGenericMethod)
        .Where(method => method.GetParameters() is var all && all.Length >= arguments && all.Skip(arguments).All(each => each.IsOptional))
        .OrderBy(method => arguments == 0 ? 0 : (uint)Array.FindIndex(preference, method.GetParameters()[0].ParameterType.IsAssignableTo));
}
