namespace Nookery.Game;

/// <summary>The unpack phase of a solid room, where drops count in pixels of the screen and placed things turn with the room.</summary>
public class HomeDecor3DPhase : HomeDecorBase
{
    /// <summary>The empty room.</summary>
    public SceneObject? bgBase;

    /// <summary>A touch that passes an item within this distance picks it up.</summary>
    public float maxPos3D = 0.7f;

    protected override string BoxTemplate => "Object/Box3D";

    public override void SetUp(Level level, UIScreenGameplay uiGameplay)
    {
        if (bgBase is not null)
            level.SetBG(bgBase);
        base.SetUp(level, uiGameplay);
    }

    /// <summary>Gathers all that turns with the room under the level's turning base. A replayed room has no box.</summary>
    public void SetBaseObject(SceneObject baseObj)
    {
        bgBase?.SetParent(baseObj);
        box.OrNull()?.Object.SetParent(baseObj);
        placements.ForEach(slot => slot.Object.SetParent(baseObj));
    }

    /// <summary>The first loose item that the pointer's ray passes closely.</summary>
    public Item3D? GetNearestItem()
    {
        var ray = CamCtrl.Instance.mainCamera.ScreenRay(Input.Pointer);
        return Query.Along(ray, radius: maxPos3D, layers: Layer.Item | Layer.Placement)?.Object.GetInParents<Item3D>();
    }

    protected override IEnumerable<SpawnOrder> DefaultGroups() => [new() { items = [.. items] }];

    protected override float DropDistance(ItemBase item, PlacementBase slot)
    {
        var camera = CamCtrl.Instance.mainCamera;
        return Vector2.Distance(camera.WorldToScreen(item.Object.Position).XY(), camera.WorldToScreen(slot.Object.Position).XY());
    }

    protected override IEnumerable<(PlacementBase Slot, ItemBase Item)> SlotsToHint() =>
        SlotsOf(itemToCheckPos, static slot => !slot.showHint).Concat(SlotsOfWaitingItems());
}
