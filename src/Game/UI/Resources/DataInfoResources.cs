namespace Nookery.Game;

/// <summary>How each kind of resource is presented to the player.</summary>
public class DataInfoResources : Record
{
    public List<InfoResource> listInfoResources = [];
}

/// <summary>The picture and the words for one kind of resource.</summary>
public class InfoResource
{
    public RES_type type;

    /// <summary>A language key, like <see cref="des"/>.</summary>
    public string name = "";

    public Sprite? icon;
    public string des = "";

    /// <summary>An effect that plays behind the icon when the resource is given.</summary>
    public Template? FX;

    public Vector2 fxRect;
}
