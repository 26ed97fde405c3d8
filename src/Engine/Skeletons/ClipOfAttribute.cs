using System.Reflection;

namespace Nookery.Engine;

/// <summary>Marks a text or a list of texts as names of clips: a template that names one the skeleton lacks fails the build.</summary>
/// <param name="skeletonField">
/// The field beside it that holds the skeleton, a figure, or a component or object with a skeleton; none is the component's own object.
/// Where both fields are lists, they go in pairs.
/// </param>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ClipOfAttribute(string? skeletonField = null) : FieldRuleAttribute
{
    public override IEnumerable<string> Check(object owner, object? value)
    {
        var holder = skeletonField is null
            ? owner
            : owner.GetType().GetField(skeletonField, BindingFlags.Public | BindingFlags.Instance)!.GetValue(owner);
        var names = value as IEnumerable<string?> ?? [value as string];
        var holders = holder as IEnumerable<object?> ?? names.Select(_ => holder);

        return holders.Zip(names).SelectMany(pair => FigureOf(pair.First)?.CheckClip(pair.Second) ?? []);
    }

    static Figure? FigureOf(object? holder) => holder switch
    {
        Figure figure => figure,
        Skeleton skeleton => skeleton.figure,
        Component component => FigureOf(component.Object),
        SceneObject obj => obj.Get<Skeleton>()?.figure,
        _ => null,
    };
}
