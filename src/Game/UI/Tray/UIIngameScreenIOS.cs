namespace Nookery.Game;

/// <summary>The in-level screen with the tray from which items enter the room: a row of buttons, or a box.</summary>
public class UIIngameScreenIOS : UIScreenGameplay
{
    static readonly Vector2 restingPlace = new(0, 150);
    static readonly Vector2 belowScreen = new(0, -1000);

    public CanvasRect rootItemHolder;
    public ScrollView scrollRect;

    /// <summary>Switches the touches of the whole row on and off.</summary>
    public Group rowTouches;

    public RowLayout holder;
    public Template itemDecorButtonTemplate;
    public UIBoxSpawnItemButton boxItemBtn;

    public UIItemVipController itemVipController;
    public Button closeItemVipBtn;
    public ClipPlayer switchMode;

    readonly List<UIItemDecorButton> listDecorButton = [];
    Item? lastItemVip;

    /// <summary>The chooser of variants is open.</summary>
    public bool IsChoosing => lastItemVip is not null;

    static bool UsesBox => DataManager.curLevel >= DataManager.CF_BOX_UNPACK_ITEM;

    public override void Initialize(UIManager uiManager)
    {
        base.Initialize(uiManager);
        closeItemVipBtn.onClick.Add(() => OpenChooseVip(null, isReturn: true));
    }

    public override void Active()
    {
        base.Active();

        // The room before is gone, and this one may begin with another task than unpacking.
        Empty();
        lastItemVip = null;
        switchMode.Restart();
    }

    public override void Deactive()
    {
        Tween.Kill(this);
        base.Deactive();
    }

    public override void SetUp(HomeDecorBase homeDecor)
    {
        base.SetUp(homeDecor);
        Empty();

        var items = ShuffleSpawnOrder(homeDecor);
        if (UsesBox)
            boxItemBtn.Initialize(homeDecor, items.FindAll(static item => !item.isDone));
        else
            UIScrollViewItem(homeDecor, items);

        rootItemHolder.SlideTo(restingPlace, 1).WithId(this);
    }

    public override void AddBuffTime(SceneObject posIcon, float timeBonus, Action? onLanded = null)
    {
        base.AddBuffTime(posIcon, timeBonus, onLanded);
        SetActiveRayCastUI(true);
    }

    /// <summary>Off while an item is dragged, so that it can be dropped behind the tray.</summary>
    public void SetActiveRayCastUI(bool state) => rowTouches.takesTouches = state;

    /// <summary>The item has entered the room: the tray offers it no longer.</summary>
    public void CheckAll(ItemBase item)
    {
        boxItemBtn.Forget(item);
        if (listDecorButton.Find(each => each.CheckIsPlaced(item)) is not { Object.IsActive: true } button)
            return;

        button.Object.SetActive(false);
        var gap = button.Object.Rect!.Extent.X + holder.spacing;
        foreach (var other in listDecorButton.Where(each => each.Object.SiblingIndex > button.Object.SiblingIndex))
            other.CloseUp(gap);

        if (homeDecor is { } phase && phase.items.TrueForAll(each => each.isDone || phase.itemsSpawn.Contains(each)))
            scrollRect.Object.SetActive(false);
    }

    /// <summary>Where the tutorial's hand points.</summary>
    public SceneObject? GetTargetHint() => UsesBox ? boxItemBtn.Object : listDecorButton.Find(static each => each.Object.IsActive)?.Object;

    /// <summary>For the automatic player: it also settles an open choice of variants by chance.</summary>
    public List<UIItemDecorButton> GetListDecorButton()
    {
        if (lastItemVip.Exists())
            itemVipController.ChooseItem();
        return listDecorButton;
    }

    public List<UIItemDecorButton> GetSortedDepthListDecorButton(int depth) =>
        listDecorButton.FindAll(each => each.Item.treeNode?.depth == depth);

    /// <summary>
    /// Opens the chooser for an item with variants, and closes it for anything else. A variant that was only tried on is taken back
    /// when the chooser leaves its item, or with <paramref name="isReturn"/>.
    /// </summary>
    public void OpenChooseVip(ItemBase? item, bool isReturn)
    {
        var wasOpen = lastItemVip is not null;
        if (lastItemVip.Exists() && (isReturn || item != lastItemVip))
            lastItemVip.ReturnChooseSprite();

        lastItemVip = item.OrNull() is Item { itemVips.Count: > 0 } withVariants ? withVariants : null;
        if (wasOpen != lastItemVip is not null)
            switchMode.Play(wasOpen ? "ItemVIP_Off" : "ItemVIP_On");

        if (lastItemVip is null)
        {
            listDecorButton.ForEach(static each => each.UpdateImg());
            return;
        }

        listDecorButton.Find(each => each.CheckIsPlaced(item))?.UpdateEvent();
        itemVipController.Init(lastItemVip, lastItemVip.itemVips);
    }

    static List<ItemBase> ShuffleSpawnOrder(HomeDecorBase phase)
    {
        // A group is shuffled where it lies, so that the phase gives its items out in the tray's order.
        if (phase.ShufflesGroups)
            phase.spawnOrders.ForEach(static group => Dice.Shuffle(group.items));

        List<ItemBase> items = [.. phase.spawnOrders.SelectMany(static group => group.items)];
        if (phase.ShufflesAll)
            Dice.Shuffle(items);
        return items;
    }

    void Empty()
    {
        Tween.Kill(this);
        rootItemHolder.position = belowScreen;

        listDecorButton.Clear();
        holder.Object.DestroyChildren();
        scrollRect.Object.SetActive(false);
        boxItemBtn.Clear();
    }

    void UIScrollViewItem(HomeDecorBase phase, List<ItemBase> items)
    {
        SetActiveRayCastUI(true);
        scrollRect.Object.SetActive(true);
        scrollRect.horizontal = DataManager.CF_SCROLL_VIEW_ITEM != 1;

        foreach (var item in items)
        {
            var button = itemDecorButtonTemplate.Spawn<UIItemDecorButton>(holder.Object);
            button.Initialize(this, phase, item);
            listDecorButton.Add(button);
        }

        listDecorButton.ForEach(static each => each.CheckIsVip());
        Layout.Now(holder.Object);
        holder.Rect.position = holder.Rect.position with { X = 0 };
    }
}
