namespace Nookery.Game;

/// <summary>The tray's other form: a box that gives one item for each tap, or the picture of the next item.</summary>
public class UIBoxSpawnItemButton : Component
{
    const float SecondsBeforeOpening = 0.75f;

    /// <summary>False shows the next item in place of the box.</summary>
    public bool IsShowBox = true;

    public CanvasRect rect;
    public Button btn;

    /// <summary>What shows in place of the box.</summary>
    public SceneObject iconForm;

    public ItemPicture picture;
    public Skeleton boxAnim;
    [ClipOf(nameof(boxAnim))] public string clickBox;
    [ClipOf(nameof(boxAnim))] public string openBox;
    [ClipOf(nameof(boxAnim))] public string closeBox;

    /// <summary>The event of the tap's clip at which an item comes out.</summary>
    public string eventBox;

    List<ItemBase> itemBases = [];
    HomeDecorBase? homeDecor;
    bool isSpawnItem;

    /// <summary>The box has opened and takes taps.</summary>
    public bool isOpenBox { get; private set; }

    protected override void OnCreated()
    {
        btn.onClick.Add(SpawnItem);
        boxAnim.EventReached += OnBoxEvent;
    }

    /// <summary>Shows the button with these items in it, front first. Without any it stays as it is.</summary>
    public void Initialize(HomeDecorBase homeDecor, List<ItemBase>? itemBases)
    {
        if (itemBases is not [_, ..])
            return;

        Clear();
        (this.homeDecor, this.itemBases) = (homeDecor, itemBases);
        rect.position = Vector2.Zero;
        boxAnim.Object.SetActive(IsShowBox);
        iconForm.SetActive(!IsShowBox);
        Object.SetActive(true);

        if (!IsShowBox)
        {
            ShowNext();
            return;
        }

        boxAnim.Play(closeBox);
        Tween.Delay(SecondsBeforeOpening, () => boxAnim.Play(openBox).Then(() => isOpenBox = true)).WithId(this).EndsWith(Object);
    }

    /// <summary>Empties and hides it.</summary>
    public void Clear()
    {
        Tween.Kill(this);
        (homeDecor, itemBases, isOpenBox, isSpawnItem) = (null, [], false, false);
        picture.Show(null);
        Object.SetActive(false);
    }

    /// <summary>The item is in the room, by whatever way it came there.</summary>
    public void Forget(ItemBase item)
    {
        if (itemBases.Remove(item) && !IsShowBox)
            ShowNext();
    }

    /// <summary>What a tap does.</summary>
    public void SpawnItem()
    {
        if (!IsShowBox)
            ReleaseFront();
        else if (isOpenBox && itemBases.Count == 0)
            Leave();
        else if (isOpenBox)
            Shake();
    }

    public void SpawnAllItem() => SpawnItemByDepth([.. itemBases]);

    /// <summary>Releases these items in their order and takes them off the list.</summary>
    public void SpawnItemByDepth(List<ItemBase> items)
    {
        foreach (var item in items.ToArray())
        {
            if (Release(item))
                items.Remove(item);
        }
    }

    void Shake()
    {
        isSpawnItem = true;
        boxAnim.Play(clickBox, mix: 0);
    }

    void Leave()
    {
        isOpenBox = false;
        boxAnim.Play(closeBox);
        rect.SlideTo(new(0, -1000), 0.5f).Eased(Ease.InQuad).WithId(this).Then(() => Object.SetActive(false));
    }

    void OnBoxEvent(Playback playback, string name)
    {
        if (!isOpenBox || !isSpawnItem || name != eventBox)
            return;

        isSpawnItem = false;
        ReleaseFront();
    }

    void ReleaseFront()
    {
        if (itemBases is [var front, ..])
            Release(front);
    }

    bool Release(ItemBase item)
    {
        if (!item.Exists() || !homeDecor.Exists())
            return false;

        AudioManager.Instance.PlayOneShot("Spawn", 1, 1, 0);
        picture.PutBehind(item);
        if (!homeDecor.SpawnItem(item, false))
            return false;

        Forget(item);
        return true;
    }

    void ShowNext()
    {
        picture.Show(itemBases.FirstOrDefault());
        Object.SetActive(itemBases.Count > 0);
    }
}
