namespace Nookery.Game;

/// <summary>The tutorial's phase: until three items are in place, the tray gives out only the one that the hand points at.</summary>
public sealed class HomeDecor0 : HomeDecorController
{
    const int GuidedItems = 3;

    int itemNeedToDone = GuidedItems;
    List<UIItemDecorButton> decorButton = [];

    /// <summary>False while a guided item is out and not yet placed.</summary>
    public bool canSpawn { get; set; } = true;

    // A shuffled tray might begin with a thing whose place is still closed, while all others are locked.
    protected override bool KeepsOrder => true;

    Level0 level0 => (Level0)level;

    protected override void OnCreated()
    {
        base.OnCreated();
        OnItemPlacedEvent += GuideOn;
    }

    public PlacementLv0? SlotOf(ItemBase item) => placements.Find(slot => slot.id == item.id) as PlacementLv0;

    /// <summary>Takes the tray's buttons, and locks all but the first.</summary>
    public void GetBtn()
    {
        decorButton = [.. (uiGameplay as UIIngameScreenIOS)?.GetListDecorButton() ?? []];
        foreach (var (index, button) in decorButton.Index())
            button.SetUnlock(index == 0, isAnim: true);
    }

    public override void SpawnItem()
    {
        if (!canSpawn)
            return;

        base.SpawnItem();
        Guide("click_spawn_item");
    }

    public override bool SpawnItem(ItemBase itemToSpawn, bool move)
    {
        if (!canSpawn)
            return false;

        base.SpawnItem(itemToSpawn, move);
        if (!Guide(move ? "drag_spawn_item" : "click_spawn_item"))
            LogTracker.LogTutorialAction("finish", false);
        return true;
    }

    public override void CheckPlacement(ItemBase item)
    {
        base.CheckPlacement(item);
        if (canSpawn)
            OutlineSlots();
        else if (!item.isDone)
            level0.OnNotPlace();
    }

    /// <summary>Unlocks the next guided button, or all after the last; each calls back when its lock has sprung.</summary>
    public void UpdateUIButton(Action cb)
    {
        var waiting = decorButton.Where(button => !itemsSpawn.Contains(button.Item));
        foreach (var button in itemNeedToDone > 0 ? waiting.Take(1) : waiting)
            button.SetUnlock(true, isAnim: true, cb);
    }

    /// <summary>An item has its place, by the player's hand or by the compass.</summary>
    void GuideOn()
    {
        if (itemNeedToDone == 0)
            return;

        itemNeedToDone--;
        level0.HideHand();

        // The box has no buttons whose unlocking could be waited for.
        if (decorButton.Count == 0)
            level0.OnPlaceItem();
        else
            UpdateUIButton(level0.OnPlaceItem);
    }

    // The slots of this room have no ghosts, so after the hand has gone their outlines still tell where a loose item belongs.
    void OutlineSlots()
    {
        foreach (var slot in itemsSpawn.Where(item => !item.isDone).Select(SlotOf).Where(slot => slot is { canOpen: true }))
            slot!.OpenHint();
    }

    bool Guide(string action)
    {
        if (itemNeedToDone < 1)
        {
            level0.HideHand();
            OutlineSlots();
            return false;
        }

        canSpawn = false;
        LogTracker.LogTutorialAction(action, false);
        level0.StepSpawnItem();
        return true;
    }
}
