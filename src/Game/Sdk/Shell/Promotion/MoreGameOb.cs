namespace Nookery.Game;

/// <summary>One entry of the list of the makers' other games.</summary>
public sealed class MoreGameOb
{
    public string gameName = "";
    public string icon = "";
    public string gameId = "";
    public int playOnClient;
    public int isStatic;
    public string playAbleAds = "";
    public string linkStore = "";

    public override string ToString() => $"name:{gameName},icon:{icon},gid:{gameId},play:{playOnClient},stic:{isStatic},ads:{playAbleAds}"
        + (linkStore == "" ? "" : $",link:{linkStore}");

    /// <summary>Reads what <see cref="ToString"/> writes; false for anything too short to be that.</summary>
    public bool fromString(string? data)
    {
        if (LabelledText.Read(data, leastParts: 5) is not { } parts)
            return false;

        (gameName, icon, gameId) = (parts["name"], parts["icon"], parts["gid"]);
        (playOnClient, isStatic) = (parts.Number("play"), parts.Number("stic"));
        (playAbleAds, linkStore) = (parts["ads"], parts["link"]);
        return true;
    }
}
