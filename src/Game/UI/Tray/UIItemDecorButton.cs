namespace Nookery.Game;

/// <summary>One item in the tray's row. A tap makes it jump into the room, an upward drag takes it out under the finger.</summary>
public class UIItemDecorButton : Component, IDragTarget
{
    const float DragOutPixels = 20;
    const float UnplaceableGrey = 0.8f;

    public Button button;

    /// <summary>All that is seen of the button; it trails behind when the row closes a gap.</summary>
    public CanvasRect body;

    public Image bgBtnImg;
    public ItemPicture picture;
    public Sprite vipBg;
    public SceneObject doneIcon;
    public SceneObject Unlock;
    public Skeleton animLock;

    /// <summary>The loop while it is locked, and the clip that unlocks it.</summary>
    [ClipOf(nameof(animLock))] public string[] animNameLock = [];

    UIIngameScreenIOS tray;
    HomeDecorBase? homeDecor;
    bool isDrag;

    public ItemBase Item { get; private set; }

    public bool isUnlock { get; private set; } = true;

    /// <summary>The item has left the tray.</summary>
    public bool isComplete { get; private set; }

    bool HasVariants => Item.itemVips.Count > 0;

    protected override void OnDisabled() => isDrag = false;

    protected override void OnDestroyed() => homeDecor?.OnItemPlacedEvent -= CheckPlacement;

    public void Initialize(UIIngameScreenIOS tray, HomeDecorBase homeDecor, ItemBase item)
    {
        (this.tray, this.homeDecor, Item) = (tray, homeDecor, item);
        homeDecor.OnItemPlacedEvent += CheckPlacement;
        button.onClick.Add(OnTap);

        ShowPicture();
        if (HasVariants)
            bgBtnImg.sprite = vipBg;
        CheckPlacement();
    }

    /// <summary>Shows the variant that the item wears now.</summary>
    public void UpdateImg()
    {
        if (Item.Exists() && HasVariants)
            ShowPicture();
    }

    /// <summary>An item that a restored room has placed already can only change its variant.</summary>
    public void CheckIsVip()
    {
        if (Item.isDone && HasVariants)
            UpdateEvent();
    }

    public bool CheckIsPlaced(ItemBase? item) => item.Exists() && item == Item;

    /// <summary>Whether the button shows and still has its item to give.</summary>
    public bool CheckUI() => Object.IsActiveInScene && !doneIcon.IsActive;

    /// <summary>Shows the button again at the end of the row, as the way back to its placed item's variants.</summary>
    public void UpdateEvent()
    {
        isComplete = true;
        doneIcon.SetActive(true);
        Object.SetActive(true);
        Object.MakeLast();
        CheckPlacement();
    }

    public void OpenVipItem() => tray.OpenChooseVip(Item, isReturn: false);

    /// <summary>
    /// In spite of its name, <paramref name="isLock"/> true unlocks. With a callback, the change waits until the lock has sprung open.
    /// </summary>
    public void SetUnlock(bool isLock, bool isAnim, Action? cb = null)
    {
        Tween.Kill(this);
        if (cb is null || !isLock)
            isUnlock = isLock;

        if (!isLock)
        {
            Unlock.SetActive(true);
            animLock.Object.Rect!.position = new(50, -50);
            animLock.Object.LocalScale = new(0.4f, 0.4f, 1);
            animLock.Play(animNameLock[0], loop: true);
        }
        else if (isAnim && Unlock.IsActiveInScene)
        {
            animLock.SlideTo(Vector2.Zero, 0.1f).WithId(this);
            animLock.ScaleTo(new Vector3(0.75f, 0.75f, 1), 0.1f).WithId(this).Then(() => animLock.Play(animNameLock[1]).Then(OffLock));
        }
        else
        {
            OffLock();
        }

        void OffLock()
        {
            Unlock.SetActive(false);
            isUnlock = true;
            cb?.Invoke();
        }
    }

    /// <summary>Greys an item that has no open slot yet. It can be taken out all the same.</summary>
    public void CheckPlacement()
    {
        if (DataManager.CF_PARENT_CHILD_ITEM != 1)
            return;

        var isPlaceable = Item.Exists() && (Item.isDone || Item.HasPlacementAvailble());
        bgBtnImg.material.grey = picture.Grey = isPlaceable ? 0 : UnplaceableGrey;
    }

    /// <summary>Sends the item into the room: with <paramref name="move"/> to be dragged at once, else with a jump.</summary>
    public void OnClickItem(bool move)
    {
        if (isComplete || !homeDecor.Exists())
            return;

        picture.PutBehind(Item);
        isComplete = homeDecor.SpawnItem(Item, move);
        if (isComplete)
            GameHelper.Current?.Vibrate(Type_vibreate.Vib_Light);
    }

    public void OnBeginDrag(PointerEvent pointer)
    {
        isDrag = true;
        tray.scrollRect.OnBeginDrag(pointer);
    }

    public void OnDrag(PointerEvent pointer)
    {
        var way = pointer.Position - pointer.PressPosition;
        var isSteep = MathF.Abs(way.Y) > MathF.Abs(way.X) && way.Length() > DragOutPixels;

        // A mouse goes straight for the slot, and the way to a low one across the room is flat.
        var isInRoom = way.Y > Object.Rect!.Extent.Y;
        if (isUnlock && !isComplete && (isSteep || isInRoom))
            DragOut(pointer);
        else
            tray.scrollRect.OnDrag(pointer);
    }

    public void OnEndDrag(PointerEvent pointer)
    {
        isDrag = false;
        tray.scrollRect.OnEndDrag(pointer);
    }

    /// <summary>The row has moved this button to the left; what is seen of it follows softly.</summary>
    internal void CloseUp(float gap)
    {
        body.KillTweens();
        body.position += new Vector2(gap, 0);
        body.SlideXTo(0, 0.3f).Eased(Ease.OutCubic);
    }

    void ShowPicture()
    {
        var before = picture.Growth.X;
        picture.Show(Item);
        Object.Rect!.size += new Vector2(picture.Growth.X - before, 0);
    }

    void OnTap()
    {
        if (isDrag || !isUnlock)
            return;

        if (doneIcon.IsActive)
            OpenVipItem();
        else
            JumpOut();
    }

    void JumpOut()
    {
        AudioManager.Instance.PlayOneShot("Spawn", 1, 1, 0);
        OnClickItem(move: false);
    }

    void DragOut(PointerEvent pointer)
    {
        // From here on the room follows the finger by itself.
        pointer.HandOver(null);
        tray.scrollRect.Stop();

        var game = GameManager.Instance;
        if (game.interactHandler is not { interactionType: InteractionType.None } touch)
        {
            JumpOut();
            return;
        }

        OnClickItem(move: true);
        if (!isComplete)
            return;

        tray.SetActiveRayCastUI(false);
        Item.SetPosSpawn(game.camCtrl.mainCamera.ScreenToWorld(pointer.Position));
        if (Item is Item3D solid)
            touch.BeginDragItem3D(solid);
        else
            touch.BeginDrag(Item);
    }
}
