namespace Nookery.Game;

// What VIP rooms add: saved progress, the last choice of a look, and the replay, for which the phase is never set up.
public abstract partial class HomeDecorBase
{
    const float ReplayStepSeconds = 0.1f;
    const float ReplayRestSeconds = 0.5f;

    // The chosen look pops in and runs its steps, which must not undo the start of an ending.
    const float ChosenLookSeconds = 0.7f;

    public override IEnumerable<string> DoneSteps => items.Where(static item => item.isDone).Select(static item => item.Name);

    public override void LoadData(List<string> itemDones)
    {
        foreach (var name in itemDones)
        {
            if (GetParentPlacement(name) is not { } slot)
                continue;

            slot.SetData();
            FindItem(name)?.SetData(slot, 0);
        }
    }

    /// <summary>Takes a restored item out of its group. One with variants stays: its tray button leads to the chooser.</summary>
    public void RemoveItemSpawnOrder(string nameItem) =>
        spawnOrders.ForEach(group => group.items.RemoveAll(item => item.Name == nameItem && item.itemVips.Count == 0));

    public virtual void InitReplay(bool isFadeBG) => items.ForEach(static item => item.HideForReplay());

    /// <summary>Pops the items into place, <paramref name="count"/> orders further up, and gives what the next phase adds.</summary>
    public virtual int OnReplayVip(Level level, int count)
    {
        var delay = 0f;
        var groups = spawnOrders.Count > 0 ? spawnOrders : DefaultGroups();
        foreach (var item in groups.SelectMany(static group => group.items).Where(static item => item.Exists()))
        {
            if (GetParentPlacement(item.Name) is { } slot)
                item.SetData(slot, count);

            Tween.Delay(delay, item.OnReplay).WithId(this).EndsWith(item.Object);
            delay += ReplayStepSeconds;
        }

        Tween.Delay(delay + ReplayRestSeconds, level.OnHomePhaseReplayDone).WithId(this);
        return 0;
    }

    IEnumerator<Wait> WinOnceChosen()
    {
        while (Tray is { IsChoosing: true })
        {
            yield return Wait.Until(() => Tray is not { IsChoosing: true });
            yield return Wait.Seconds(ChosenLookSeconds);
        }

        OnWin();
    }
}
