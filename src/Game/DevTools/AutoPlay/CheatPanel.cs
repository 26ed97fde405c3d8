namespace Nookery.Game;

/// <summary>The testers' panel in a level. Its automatic player also proves in the tests that every room can be finished.</summary>
public class CheatPanel : AutoPlayPanel
{
    const int InfoEveryFrames = 120;

    public Text scoreText;
    public Text infoText;
    public Button spawnAllButton;
    public Button fillGroup;
    public Button onOffPlacedItem;

    // The fill's progress: the phase that it works on, its items by depth, and how many of those layers are finished.
    readonly List<ItemBase> placedItems = [];
    HomeDecorBase? filled;
    List<List<ItemBase>> groupsByDepth = [];
    int depth;
    bool placedItemsVisible = true;

    static Level? Running => GameManager.Current?.levelController.currentLevel.OrNull();

    static HomeDecorBase? PlayablePhase => Running is { IsCompleted: false, CurrentHomeDecor: { level: not null } phase } ? phase : null;

    static UIIngameScreenIOS? Tray => Running?.uiGameplay as UIIngameScreenIOS;

    static bool UsesBox => DataManager.curLevel >= DataManager.CF_BOX_UNPACK_ITEM;

    protected override void OnCreated()
    {
        base.OnCreated();
        spawnAllButton.onClick.Add(SpawnAllItemLv);
        fillGroup.onClick.Add(FillGroupByDepth);
        onOffPlacedItem.onClick.Add(OnOffPlacedItem);
    }

    protected override void OnEnabled() => Tween.Delay(1, ShowScore).WithId(this);

    protected override void OnFrame()
    {
        if (Time.Frame % InfoEveryFrames == 0)
            infoText.text = FormattableString.Invariant($"DF:{Level.DefaultMaxSpace}\nCR:{Level.CurrentMaxSpace}");
    }

    public override void CompleteLv() => Running?.NotifyWin();

    /// <summary>Takes out and places one item a second, for as long as an unpack phase runs.</summary>
    public override void AutoPlayLv()
    {
        if (StartAction() is not { } phase)
            return;

        var steps = Tween.Sequence().Wait(1);
        foreach (var _ in phase.items)
            steps.Call(SpawnItem).Wait(0.5f).Call(MoveLooseItems).Wait(AutoHand.DragSeconds);
        Play(steps.Wait(1), then: PlayAgain);
    }

    public void SpawnAllItemLv()
    {
        if (UsesBox)
            Tray?.boxItemBtn.SpawnAllItem();
        else
            Click(Tray?.GetListDecorButton());
    }

    /// <summary>Places the items of the next layer of the item tree.</summary>
    public void FillGroupByDepth()
    {
        if (StartAction() is not { } phase)
            return;

        if (filled != phase)
            SetUpTreeItem(phase);
        if (depth >= groupsByDepth.Count)
        {
            TurnOffCheat();
            return;
        }

        if (depth > 0)
            placedItems.AddRange(groupsByDepth[depth - 1].Except(placedItems).ToArray());
        FillPass(groupsByDepth[depth]);
    }

    /// <summary>Hides or shows the layers before the last filled one, to see what they cover.</summary>
    public void OnOffPlacedItem()
    {
        if (placedItems.Count > 0)
            ShowPlacedItems(!placedItemsVisible);
    }

    static void SpawnItem()
    {
        // Asked for with the box too: that settles an open choice of looks, for which the last item waits.
        var buttons = Tray?.GetListDecorButton();
        if (UsesBox)
            Tray?.boxItemBtn.SpawnItem();
        else
            buttons?.Find(static button => button.CheckUI())?.OnClickItem(move: false);
    }

    static void SpawnItemByDepth(List<ItemBase> layer)
    {
        if (UsesBox)
            Tray?.boxItemBtn.SpawnItemByDepth([.. layer]);
        else
            Click(Tray?.GetSortedDepthListDecorButton(layer[0].treeNode!.depth));
    }

    static void Click(List<UIItemDecorButton>? buttons) =>
        buttons?.FindAll(static button => button.Object.IsActive).ForEach(static button => button.OnClickItem(move: false));

    /// <summary>The phase to work on. A press while something runs, or with nothing to play, only switches off.</summary>
    HomeDecorBase? StartAction()
    {
        var phase = isAutoMode ? null : PlayablePhase;
        if (phase is not null)
            TurnOnCheat();
        else if (Running is not null)
            TurnOffCheat();
        return phase;
    }

    void MoveLooseItems()
    {
        if (PlayablePhase is not { } phase || phase is { itemsSpawn.Count: > 0, itemToCheckPos.Count: 0 })
            PlayAgain();
        else
            AutoHand.CarryAll(phase);
    }

    void PlayAgain()
    {
        TurnOffCheat();
        AutoPlayLv();
    }

    void SetUpTreeItem(HomeDecorBase phase)
    {
        ItemTree.UpdateTree(phase);
        groupsByDepth = [.. from item in phase.items group item by item.treeNode!.depth into layer orderby layer.Key select layer.ToList()];
        (filled, depth) = (phase, 0);
        ShowPlacedItems(true);
        placedItems.Clear();
    }

    void ShowPlacedItems(bool shows)
    {
        if (placedItemsVisible != shows)
            placedItems.ForEach(item => item.OrNull()?.Object.SetActive(shows));
        placedItemsVisible = shows;
    }

    void FillPass(List<ItemBase> layer)
    {
        var steps = Tween.Sequence()
            .Wait(1).Call(() => SpawnItemByDepth(layer))
            .Wait(0.5f).Call(() => layer.FindAll(filled!.itemToCheckPos.Contains).ForEach(AutoHand.Carry))
            .Wait(1.5f);

        Play(steps, then: () =>
        {
            if (layer.Exists(static item => item.Exists() && !item.isDone) && PlayablePhase == filled)
            {
                FillPass(layer);
                return;
            }

            TurnOffCheat();
            depth++;
        });
    }

    void ShowScore()
    {
        scoreText.text = FormattableString.Invariant($"{PersonalizeSystem.CurrentScore} pts");
        scoreText.color = PersonalizeSystem.Current?.GetPlayerType() switch
        {
            1 => Color.FromBytes(255, 235, 4),
            2 => new(0, 1, 0),
            _ => new(1, 0, 0),
        };
    }
}
