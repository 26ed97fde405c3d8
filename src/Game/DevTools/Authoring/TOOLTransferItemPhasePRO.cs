/*
 * Moves each listed item that start holds over to end, together with its entry in the spawn
 * groups, its scene object and the slot that shares its id.
 */
namespace Nookery.Game;

/// <summary>Moves chosen items with their slots from one flat phase to another, to try a room out with a different split.</summary>
public class TOOLTransferItemPhasePRO : Component
{
    const int SlotsChild = 1;
    const int ItemsChild = 2;

    public HomeDecorController? start;
    public HomeDecorController? end;
    public List<SceneObject> transferItems = [];

    public void ToolTransferItemToPhasePRO()
    {
        if (!start.Exists() || !end.Exists())
            return;

        // Remove is also the filter: it takes the item out and is true only if start held it, so a
        // second mention of the same item is skipped.
        foreach (var item in transferItems.Select(static obj => obj.GetInChildren<Item>()).OfType<Item>().Where(start.items.Remove))
        {
            end.items.Add(item);
            start.spawnOrders.ForEach(group => group.items.Remove(item));
            end.spawnOrders.LastOrDefault()?.items.Add(item);
            (item.anima?.Object ?? item.Object).SetParent(end.Object.Children[ItemsChild]);

            if (start.placements.Find(slot => slot.id == item.id) is not { } own)
                continue;

            DebugSystem.Log(own.Name);
            // Each item takes one slot along, so the next item of the same id finds the next slot
            // left in start.
            start.placements.Remove(own);
            end.placements.Add(own);
            own.Object.SetParent(end.Object.Children[SlotsChild]);
        }
    }
}
