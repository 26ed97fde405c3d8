namespace Nookery.Game;

/// <summary>Mirrors the counters into the player record, so that the cloud's copy carries them.</summary>
public static class DataCollection
{
    public static void CollectResourceData(RES_type resType, int quantity)
    {
        if (DataManager.Current is { data: not null } store)
            store.ModifyItemData(new((int)resType, ItemType.Resource, quantity));
    }

    /// <summary>Records every counter that is above 0, and every one that the record names already.</summary>
    public static void CollectAllResourceData()
    {
        foreach (var type in Enum.GetValues<RES_type>())
        {
            if (GameRes.getRes(type) is var quantity && (quantity > 0 || IsNamed(type)))
                CollectResourceData(type, quantity);
        }

        static bool IsNamed(RES_type type) =>
            DataManager.Instance.data.listItem.Exists(item => item.itemType == ItemType.Resource && item.id == (int)type);
    }
}
