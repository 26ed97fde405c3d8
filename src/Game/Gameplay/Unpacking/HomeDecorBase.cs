namespace Nookery.Game;

/// <summary>Items that come out one after another, before those of the next group.</summary>
public sealed class SpawnOrder
{
    public List<ItemBase> items = [];
}

/// <summary>The main task of a level: its items are released into the room and dragged to their slots until all are in place.</summary>
public abstract partial class HomeDecorBase : Phase
{
    const float SparkleSeconds = 1.5f;

    public SceneObject boxPoint;
    public List<ItemBase> items = [];
    public List<PlacementBase> placements = [];
    public List<SpawnOrder> spawnOrders = [];

    /// <summary>Slots that show their ghost from the start to a player who struggles, the hardest first.</summary>
    public List<PlacementBase> hardItems = [];

    /// <summary>Scales how far a dragged item floats above the finger; at 0 it stays where it was gripped.</summary>
    public float coefficientDistance = 1;

    /// <summary>Raised whenever a slot has taken an item.</summary>
    public event Action? OnItemPlacedEvent;

    /// <summary>The level's base drop distance. A drop asks the level for the present one.</summary>
    public float maxSpace { get; set; } = 2;

    public RoomBox box { get; private set; }

    /// <summary>The items whose landing and reactions are over.</summary>
    public int currentDone { get; private set; }

    /// <summary>The height of the items' dependency tree, once that has been built.</summary>
    public int maxHeight { get; set; }

    internal UIIngameScreenIOS? Tray => uiGameplay.OrNull() as UIIngameScreenIOS;

    protected abstract string BoxTemplate { get; }

    protected override void OnDisabled() => Tween.Kill(this);

    public override void SetUp(Level level, UIScreenGameplay uiGameplay)
    {
        base.SetUp(level, uiGameplay);
        RestartNudges();

        // The box only marks where the items wait: the player takes them from the tray.
        box = Content.Require<Template>(BoxTemplate).Spawn<RoomBox>(Object);
        (box.Object.Position, box.Object.LocalScale) = (boxPoint.Position, boxPoint.LocalScale);
        box.SetUp(this);

        placements.ForEach(static slot => slot.canOpenHint = true);
        items.ForEach(item => item.Init(this));

        if (spawnOrders.Count == 0)
            spawnOrders.AddRange(DefaultGroups());
        foreach (var restored in items.Where(static item => item.isDone))
            RemoveItemSpawnOrder(restored.Name);
    }

    public override void Begin()
    {
        base.Begin();
        placements.ForEach(static slot => slot.Init());
        HintHardSlots();

        // Saved progress or the item configuration may have left nothing to do.
        currentDone = items.Count(static item => item.isDone);
        if (currentDone == items.Count)
            OnWin();
    }

    public override void OnLevelDone() => items.ForEach(static item => item.OnLevelDone());

    public override int GetMaxProcess() => items.Count;

    public override string GetData() => "[]";

    /// <summary>Leaves out the configured items with all that their slots would open, and regroups the others.</summary>
    public virtual void InitItem(ItemsInHome itemsCanPlay)
    {
        var leaving = new Queue<string>(itemsCanPlay.itemsRemoved);
        List<ItemBase> removed = [];
        while (leaving.TryDequeue(out var name))
        {
            if (FindItem(name) is not { } item)
                continue;

            items.Remove(item);
            removed.Add(item);
            item.OnInitConfig().ForEach(leaving.Enqueue);
        }

        // A twin that stays keeps its own slot.
        foreach (var slot in placements.Where(slot => removed.Exists(item => item.id == slot.id) && FindItem(slot.Name) is null))
            slot.Object.SetActive(false);
        spawnOrders.ForEach(group => group.items.RemoveAll(removed.Contains));

        if (!string.IsNullOrEmpty(itemsCanPlay.spawnConfigs))
            Regroup(itemsCanPlay.spawnConfigs);
    }

    /// <summary>Whether an open, empty slot takes the item.</summary>
    public bool CheckCanPlace(ItemBase item) => placements.Exists(slot => slot.CheckCanPlace(item.id, false));

    /// <summary>The drop test: the nearest slot takes the item if it is near enough, else the item stays loose.</summary>
    public virtual void CheckPlacement(ItemBase item)
    {
        if (NearestSlot(item) is { } slot && DropDistance(item, slot) <= level.GetMaxSpace())
            Accept(item, slot);
        else
            Refuse(item);
    }

    /// <summary>The slot that carries this name, which is its own item's.</summary>
    public PlacementBase? GetParentPlacement(string name) => placements.Find(slot => slot.Name == name);

    public void AddProcess(string nameStep)
    {
        level.AddPassStep(nameStep);
        level.AddProcess();
        RestartNudges();
    }

    /// <summary>What follows the phase begins without the chooser: it waits for the last item's own, and closes any other.</summary>
    public void OnItemDone(bool hasOpenedChooser = false)
    {
        if (++currentDone != items.Count)
            return;

        if (hasOpenedChooser)
        {
            Run(WinOnceChosen());
            return;
        }

        Tray?.OpenChooseVip(null, isReturn: true);
        OnWin();
    }

    /// <summary>For a script that has put so many items into place by itself.</summary>
    public void SetCurrentDone(int n)
    {
        currentDone = n;
        level.idxProcess += n;
    }

    /// <summary>Also for a scripted thing whose own action counts as a placement.</summary>
    public void OnPlaceItem() => OnItemPlacedEvent?.Invoke();

    public void SetStatusItem(string id, int status) => level.SetStatusItem(id, status);

    public void SpawnStar(Vector3 position, float scale)
    {
        if (Pool.Named("FX") is not { } pool)
            return;

        var sparkle = pool.Take(Content.Require<Template>("fx/Star_sparkle"), position, Camera.Main?.Object.Rotation);
        sparkle.SetBranchLayer(Layer.Item);
        sparkle.Children[1].Get<ParticleEmitter>()!.radius = scale * 0.5f;
        sparkle.Get<ParticleEmitter>()!.Restart();
        pool.GiveBack(sparkle, SparkleSeconds);
    }

    /// <summary>The groups of a phase that was authored without any.</summary>
    protected abstract IEnumerable<SpawnOrder> DefaultGroups();

    /// <summary>In the measure of the level's drop distance.</summary>
    protected abstract float DropDistance(ItemBase item, PlacementBase slot);

    /// <summary>Of the slots that would take the item now; the earlier one where two are as near.</summary>
    protected virtual PlacementBase? NearestSlot(ItemBase item) =>
        placements.Where(slot => slot.CheckCanPlace(item.id, false)).MinBy(slot => DropDistance(item, slot));

    protected void Accept(ItemBase item, PlacementBase slot)
    {
        level.BeginCombo(slot.Object.Position);
        itemToCheckPos.Remove(item);

        // The slot comes first: an item that lands at once runs reactions that look at it.
        slot.OnPlace();
        item.SetPos(slot);
        OnPlaceItem();
        GameHelper.Current?.Vibrate(Type_vibreate.Vib_Success);
    }

    protected void Refuse(ItemBase item)
    {
        foreach (var slot in placements.Where(slot => slot.CheckCanPlace(item.id, false)))
            slot.ResetState();
        item.ResetDrag();
    }

    ItemBase? FindItem(string name) => items.Find(item => item.Name == name);

    void Regroup(string config)
    {
        List<ItemBase> left = [.. items];
        spawnOrders.Clear();
        foreach (var names in config.Split(';'))
            spawnOrders.Add(new() { items = [.. names.Split(',').Select(FindItem).OfType<ItemBase>().Where(left.Remove)] });
        spawnOrders.Add(new() { items = left });
    }
}
