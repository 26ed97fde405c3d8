namespace Nookery.Game;

/// <summary>An item that lies in a fridge, and the look of a bone by which the fridge's figure shows it.</summary>
public sealed class FridgeData
{
    public string slotName = "";
    public string attachmentName = "";
    public Item item;
}

/// <summary>A fridge that swings open and shut, and shows what has been put into it.</summary>
public sealed class Fridge : Closure
{
    /// <summary>What lies in it vanishes while it is shut.</summary>
    public bool isHiddenItem = true;

    /// <summary>What shows while it is shut, and while it is open.</summary>
    public SceneObject fridgeClose, fridgeOpen;

    public Skeleton anim;

    /// <summary>The clips of opening and of shutting.</summary>
    public List<string> animName = [];

    public List<FridgeData> fridgeDatas = [];
    public bool isOpenFridge;

    readonly HashSet<FridgeData> cacheFridges = [];

    bool IsSetUp => fridgeClose.Exists() && fridgeOpen.Exists() && anim.Exists();

    protected override void OnCreated()
    {
        if (!IsSetUp)
        {
            Log.Error("Fridge components are not set up correctly.");
            return;
        }

        placement.isDone = isOpenFridge;
        ShowPicture();
    }

    public override void Declare(Needs needs)
    {
        base.Declare(needs);
        needs.That(needs.All<SwitchFridge>().Any(each => each.fridge == this), "a fridge needs a SwitchFridge");
        needs.Figure(anim).Clips(2, animName).Looks(fridgeDatas.Select(static data => data.attachmentName));
        foreach (var data in fridgeDatas)
            needs.Reaction(ActiveSlot).By(data.item);
    }

    public void TapOn()
    {
        if (!isInteraction)
            InteractionFridge();
    }

    public void InteractionFridge()
    {
        if (!IsSetUp)
            return;

        isOpenFridge = !isOpenFridge;
        ShowPicture();
        if (isOpenFridge)
            OpenFridge();
        else
            CloseFridge();
    }

    public void OpenFridge()
    {
        isInteraction = true;
        anim.Show(animName[0]).Then(() =>
        {
            ShowContents(true);
            isInteraction = false;
            SetOpen(true);
        });
    }

    public void CloseFridge()
    {
        isInteraction = true;
        SetOpen(false);
        ShowContents(!isHiddenItem);
        anim.Show(animName[1]).Then(() => isInteraction = false);
    }

    /// <summary>Bound to the placing of an item: the figure shows it from now on.</summary>
    public void ActiveSlot(Item? item)
    {
        if (fridgeDatas.Find(data => data.item == item) is not { } data)
            return;

        cacheFridges.Add(data);
        SetSlotAttachment(data, true);
        data.item.Object.SetActive(false);
    }

    public void SetSlotAttachment(FridgeData data, bool visible) => anim.SetLook(data.slotName, visible ? data.attachmentName : null);

    void ShowContents(bool visible)
    {
        foreach (var data in cacheFridges)
            SetSlotAttachment(data, visible);
    }

    void ShowPicture()
    {
        fridgeOpen.SetActive(isOpenFridge);
        fridgeClose.SetActive(!isOpenFridge);
    }
}
