namespace Nookery.Game;

/// <summary>How one kind of resource is shown. <see cref="name"/> and <see cref="des"/> are language keys.</summary>
public sealed class InfoResource : IChecked
{
    public RES_type type;
    public string name = "";
    public Sprite? icon;
    public string des = "";

    /// <summary>An effect that plays behind the icon when the resource is given.</summary>
    public Template? FX;

    public Vector2 fxRect;

    public IEnumerable<string> Check() =>
        new[] { name, des }.Where(key => key != "" && !Languages.Has(key)).Select(key => $"there is no language key \"{key}\"");
}

/// <summary>The names, icons and descriptions of the kinds of resource.</summary>
public sealed class DataInfoResources : Record
{
    public List<InfoResource> listInfoResources = [];
}
