namespace Nookery.Game;

/// <summary>Mirrors the counters into the player record, so that the cloud's copy carries them.</summary>
public static class DataCollection
{
    public static void CollectResourceData(RES_type resType, int quantity)
    {
        if (DataManager.Current is { data: not null } store)
            store.ModifyItemData(new((int)resType, ItemType.Resource, quantity));
    }

    /// <summary>Records every counter that is above 0.</summary>
    public static void CollectAllResourceData()
    {
        foreach (var type in Enum.GetValues<RES_type>().Where(type => GameRes.getRes(type) > 0))
            CollectResourceData(type, GameRes.getRes(type));
    }
}
