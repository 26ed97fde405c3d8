namespace Nookery.Game;

// How items come out into the room, and where.
public abstract partial class HomeDecorBase
{
    const float Scatter = 0.2f;

    float curPosZItem = -1;

    /// <summary>The items released so far, in that order.</summary>
    public List<ItemBase> itemsSpawn { get; } = [];

    /// <summary>The released items that are still loose.</summary>
    public List<ItemBase> itemToCheckPos { get; } = [];

    /// <summary>From the configured levels on, the items of a group come in any order, and the groups too.</summary>
    public bool ShufflesGroups => !KeepsOrder && DataManager.curLevel >= DataManager.CF_MODE_SHUFFLE_ITEM;

    public bool ShufflesAll => !KeepsOrder && DataManager.curLevel >= DataManager.CF_MODE_SHUFFLE_ITEM_FULL;

    protected virtual bool KeepsOrder => false;

    IEnumerable<ItemBase> WaitingItems => spawnOrders.SelectMany(static group => group.items).Where(IsWaiting);

    /// <summary>Releases the next item: in the authored order, or by chance from the configured levels on.</summary>
    public virtual void SpawnItem()
    {
        StartPlay();
        if (NextItem(ShufflesAll, ShufflesGroups) is { } item)
            TakeOut(item).Spawn(move: false);
    }

    /// <summary>Releases an item: with <paramref name="move"/> to be dragged at once, else with a jump. False if it is out.</summary>
    public virtual bool SpawnItem(ItemBase itemToSpawn, bool move)
    {
        if (!IsWaiting(itemToSpawn))
            return false;

        StartPlay();
        UpdateLastAction(false);
        TakeOut(itemToSpawn).Spawn(move);
        return true;
    }

    public virtual bool SpawnAllItem()
    {
        foreach (var item in WaitingItems.ToArray())
            TakeOut(item).Spawn(RandomPos());

        spawnOrders.Clear();
        uiGameplay.CloseBoosterPauseTime(false);
        UpdateLastAction(false);
        return true;
    }

    public virtual void BoxDisapear() => box.Disappear();

    public virtual Vector3 RandomPos() => new(RandomPosX(), RandomPosY(), 0);

    public float RandomPosX() => Scattered(level.CurrentView.Center.X);

    public float RandomPosY() => Scattered(level.CurrentView.Center.Y);

    public float CenterPosX() => Scattered(MiddleOfScreen().X);

    public float CenterPosY() => Scattered(MiddleOfScreen().Y);

    /// <summary>A depth a little nearer to the viewer than the one before.</summary>
    public float GetPosZ() => curPosZItem = MathF.Max(curPosZItem - 0.01f, -90);

    static float Scattered(float value) => Dice.Range(value - Scatter, value + Scatter);

    static Vector3 MiddleOfScreen() => InteractHandler.GetScreenToWorldPosition(Screen.Size / 2);

    // A restored item with variants stays in its group for the tray's sake, so being in a group does not tell.
    bool IsWaiting(ItemBase item) => !item.isDone && !itemsSpawn.Contains(item);

    void StartPlay()
    {
        uiGameplay.CloseBoosterPauseTime(false);
        level.StartTimer();
    }

    ItemBase? NextItem(bool fromAnyGroup, bool anyOfGroup)
    {
        while (spawnOrders.Count > 0)
        {
            var group = fromAnyGroup ? Dice.Pick(spawnOrders) : spawnOrders[0];
            if (group.items.FindAll(IsWaiting) is [var first, ..] waiting)
                return anyOfGroup ? Dice.Pick(waiting) : first;

            spawnOrders.Remove(group);
        }

        return null;
    }

    ItemBase TakeOut(ItemBase item)
    {
        spawnOrders.ForEach(group => group.items.Remove(item));
        itemsSpawn.Add(item);
        itemToCheckPos.Add(item);
        Tray?.CheckAll(item);
        if (!items.Exists(IsWaiting))
            BoxDisapear();
        return item;
    }
}
