namespace Nookery.Game;

// How the player is helped: boosters, the magic wand, the idle highlight and the nudges towards the booster buttons.
public abstract partial class HomeDecorBase
{
    const float TutorialSeconds = 5;
    const float CompassRepeatSeconds = 0.5f;

    // Among more loose items than this, an outline would not stand out.
    const int MostLooseForHighlight = 5;

    float timeTutHint;
    float tutHint;
    bool shakeHint;

    /// <summary>True starts the shake of the booster button, false stops it.</summary>
    public event Action<bool>? ActionShakeBooster;

    static bool IsTutorialLeft => TutorialCtrl.TutorialHint < 1 || TutorialCtrl.TutorialCompass < 1;

    // An opening task may have started the clock long before the boosters open.
    bool IsBeingPlayed => level.OrNull() is { IsStarted: true, IsPaused: false } && !uiGameplay.close &&
        level.idxProcess < level.maxProcess && level.CurrentHomeDecor == this;

    bool HasHints => uiGameplay.btnHint.infinity || GameRes.getRes(RES_type.HINT) > 0;

    protected override void OnFrame()
    {
        if (!IsBeingPlayed)
            return;

        if (tutHint >= 0 && IsTutorialLeft && (tutHint -= Time.Delta) <= 0)
            OfferTutorials();

        if (timeTutHint > 0 && !shakeHint && HasHints && (timeTutHint -= Time.Delta) <= 0)
        {
            shakeHint = true;
            ActionShakeBooster?.Invoke(true);
        }
    }

    /// <summary>The hint booster: shows ghosts in up to so many slots. False if it could show none.</summary>
    public virtual bool GetHint(int maxCount)
    {
        var shown = 0;
        foreach (var (slot, item) in SlotsToHint().Take(maxCount))
        {
            slot.SpawnHintObj(item, true);
            shown++;
        }

        uiGameplay.CloseBoosterHint(!CheckHint());
        return shown > 0;
    }

    /// <summary>Whether some empty slot is still without a ghost.</summary>
    public bool CheckHint() => placements.Exists(slot => slot.hintObject is null && (slot.IsShutAway || ItemFor(slot) is not null));

    /// <summary>The compass: places a loose item, and releases one first if none fits. False if it could do neither.</summary>
    /// <param name="onPlaced">Called once an item has its slot, which may be half a second later, or never if the room is left.</param>
    public virtual bool Hint(Action? onPlaced = null)
    {
        var needsOpenSlot = DataManager.TypeBooster_Compass >= 1;
        foreach (var item in itemToCheckPos)
        {
            if (placements.Find(slot => slot.IsFreeFor(item) && (slot.canOpen || !needsOpenSlot)) is not { } slot)
                continue;

            itemToCheckPos.Remove(item);
            slot.OnPlace();
            item.Hint(slot);
            OnPlaceItem();
            onPlaced?.Invoke();
            return true;
        }

        // What is left may all lie behind shut doors, and releasing it would bring the compass no further.
        if (!WaitingItems.Any(HasSlotInReach))
            return false;

        if ((needsOpenSlot ? SpawnNewItemParent(itemToCheckPos.FindLast(HasSlotInReach)) : SpawnNewItem()) is null)
            return false;

        CallAfter(CompassRepeatSeconds, () => Hint(onPlaced));
        return true;
    }

    /// <summary>Releases any item of the first group.</summary>
    public ItemBase? SpawnNewItem() => ReleaseForCompass(NextItem(fromAnyGroup: false, anyOfGroup: true));

    /// <summary>Releases the item that opens the way to an item's slot; without one, an item that fits now.</summary>
    public ItemBase? SpawnNewItemParent(ItemBase? item)
    {
        var slot = item is null
            ? placements.Find(static each => each is { canOpen: true, IsFree: true, IsShutAway: false })
            : OpenSlotBefore(placements.FindLast(each => each.IsFreeFor(item)));
        if (slot is null)
            return null;

        return ReleaseForCompass(items.Find(each => each.id == slot.id && IsWaiting(each)) ?? WaitingItems.FirstOrDefault(CheckCanPlace));
    }

    public void FrozenTime() => level.SetFREEZE_TIME(true);

    /// <summary>The magnet has nothing to pull in a room.</summary>
    public virtual void Magnet() { }

    /// <summary>Spends a charge of the magic wand on marking a slot for an item that is picked up for the first time.</summary>
    public void CheckHintMagicWand(ItemBase item, bool map2D)
    {
        var marked = item.hintMagicWand?.GetInParents<PlacementBase>();
        if (marked?.IsFreeFor(item) == true)
            return;

        // A twin may have taken the marked slot. The item has paid already, so another is marked for nothing.
        var controller = GameManager.Instance.levelController;
        var free = placements.FindAll(each => each.IsFreeFor(item));
        if (free.Count == 0 || (marked is null && controller.curCountHintMagic <= 0))
            return;

        if (marked is null)
            controller.AddHintMagicWand(-1);
        item.SetHintMagic((free.Find(static each => each.hintMagicWand is null) ?? free[0]).SetActiveHintMagicWand(map2D));
    }

    /// <summary>Shows or hides the ghost that the hint test gives for an item that was moved too often.</summary>
    public virtual void SetActiveHint(bool state, ItemBase item) =>
        placements.Find(slot => slot.IsFreeFor(item))?.SetActiveHint(state, item);

    /// <summary>What an idle player is shown: an outline round a loose item, or else the box.</summary>
    public virtual void Hightlight()
    {
        if (itemToCheckPos.Count > MostLooseForHighlight)
            return;

        if (itemToCheckPos.Find(IsWorthHighlight) is { } item)
            item.HighLight(Color.White, ItemBase.Green);
        else
            BoxHighLight();
    }

    public virtual void BoxHighLight() => box.HightLight();

    public virtual void RemoveHightlight() => itemToCheckPos.ForEach(static item => item.RemoveHighLight());

    /// <summary>False when the player acts, true when they have let go and the idle time begins.</summary>
    public void UpdateLastAction(bool isUpdate)
    {
        level.UpdateLastAction(isUpdate);
        if (!isUpdate)
            RemoveHightlight();
    }

    /// <summary>Sets the time until a booster's tutorial is offered.</summary>
    public void SetTimeTut(float seconds)
    {
        if (IsTutorialLeft)
            tutHint = seconds;
    }

    /// <summary>Where the hint booster puts ghosts, best first. Each is made before the next is asked for.</summary>
    protected abstract IEnumerable<(PlacementBase Slot, ItemBase Item)> SlotsToHint();

    protected virtual bool IsWorthHighlight(ItemBase item) => true;

    /// <summary>For each item in turn, the first empty slot of its kind that passes the test.</summary>
    protected IEnumerable<(PlacementBase Slot, ItemBase Item)> SlotsOf(IEnumerable<ItemBase> wanting, Predicate<PlacementBase> test) =>
        from item in wanting
        let slot = placements.Find(each => each.IsFreeFor(item) && test(each))
        where slot is not null
        select (slot, item);

    protected IEnumerable<(PlacementBase Slot, ItemBase Item)> SlotsOfWaitingItems() =>
        SlotsOf(WaitingItems, static slot => slot.hintObject is null);

    protected ItemBase? ItemFor(PlacementBase slot) => items.Find(slot.IsFreeFor);

    bool HasSlotInReach(ItemBase item) => placements.Exists(slot => slot.IsFreeFor(item));

    PlacementBase? OpenSlotBefore(PlacementBase? slot)
    {
        HashSet<PlacementBase> met = [];
        while (slot is { canOpen: false })
            slot = met.Add(slot) ? placements.Find(opener => opener.placements.Contains(slot)) : null;
        return slot;
    }

    ItemBase? ReleaseForCompass(ItemBase? item)
    {
        StartPlay();
        if (item is not null)
            TakeOut(item).Spawn(move: false);
        return item;
    }

    void RestartNudges()
    {
        timeTutHint = ABTestConfig.Config_AbTestHint().timeTutHint;
        SetTimeTut(TutorialSeconds);
        if (shakeHint)
            ActionShakeBooster?.Invoke(false);
        shakeHint = false;
    }

    void OfferTutorials()
    {
        if (TutorialCtrl.IsHandBusy)
        {
            tutHint = 0;
            return;
        }

        Offer(RES_type.HINT, TutorialCtrl.TutorialHint, ConfigManager.Instance.GetLevelUnlockHint());
        Offer(RES_type.COMPASS, TutorialCtrl.TutorialCompass, ConfigManager.Instance.GetLevelUnlockCompass());

        void Offer(RES_type booster, int timesShown, int unlockLevel)
        {
            if (timesShown >= 1 || DataManager.curLevel != unlockLevel)
                return;

            SetTimeTut(TutorialSeconds);
            uiGameplay.ShowTutBooster(booster);
        }
    }

    void HintHardSlots()
    {
        if (hardItems.Count == 0 || PersonalizeSystem.flagEnable != 1 || PersonalizeSystem.Current is not { } system)
            return;

        var config = system.personalizeSystem;
        if (config.levelEnablePersonalize < 1 || DataManager.Level < config.levelEnablePersonalize)
            return;

        var percent = Math.Clamp(config.poolScore.ElementAtOrDefault(system.GetPlayerType()), 0, 100);
        foreach (var slot in hardItems.Take(percent * hardItems.Count / 100))
        {
            if (ItemFor(slot) is { } item)
                slot.SetUpHint(item);
        }
    }
}
