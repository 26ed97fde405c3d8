namespace Nookery.Game;

/// <summary>The catalogue of portraits, frames and whatever else a player can own.</summary>
public sealed class ItemObjectContainerSO : Record
{
    public ItemObjectSO[] container = [];

    public ItemObjectSO? GetItemObject(int id, ItemType itemType) =>
        Array.Find(container, item => item.itemType == itemType && item.ID == id);

    public T? GetItemObject<T>(int id, ItemType itemType) where T : ItemObjectSO => GetItemObject(id, itemType) as T;

    /// <summary>An entry of another class keeps its place in the list, as null.</summary>
    public List<T?> GetItemObjects<T>(ItemType itemType) where T : ItemObjectSO =>
        [.. container.Where(item => item.itemType == itemType).Select(item => item as T)];
}
