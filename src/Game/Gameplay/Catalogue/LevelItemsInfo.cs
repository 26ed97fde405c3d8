namespace Nookery.Game;

/// <summary>What remote configuration changes about one level's items: an entry for each unpack phase, in their order.</summary>
public class LevelItemsInfo
{
    public string name = "";
    public List<ItemsInHome> items = [];
}

/// <summary>The items that one unpack phase leaves out, and the groups in which the others come out.</summary>
public class ItemsInHome
{
    public List<string> itemsRemoved = [];

    /// <summary>Groups with ";" between them, names with ","; empty keeps the authored order.</summary>
    public string spawnConfigs = "";
}
