namespace Nookery.Engine;

/// <summary>A rule for one field of a component or record, which the content builder applies once all fields are set.</summary>
public abstract class FieldRuleAttribute : Attribute
{
    /// <summary>One sentence for each thing that is wrong with the value that <paramref name="owner"/> has in the field.</summary>
    public abstract IEnumerable<string> Check(object owner, object? value);
}
