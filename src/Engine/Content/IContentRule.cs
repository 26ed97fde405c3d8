namespace Nookery.Engine;

/// <summary>
/// A rule about the content as a whole, such as "every popup class has a template". The content builder finds each class that
/// implements this and asks it inside a host that holds the built content. For a rule about one component, see <see cref="IChecked"/>.
/// </summary>
public interface IContentRule
{
    /// <summary>A problem's file counts from content/, and may be one that ought to exist.</summary>
    IEnumerable<Problem> Check();
}
