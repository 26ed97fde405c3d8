namespace Nookery.Game;

/// <summary>A slot: it takes one kind of item, may open further slots once it is filled, and shows its item's ghost as a hint.</summary>
public abstract class PlacementBase : BaseDroppableObject
{
    // The ghost look is see-through by itself; these are the opacities that come out.
    const float GhostOpacity = 0.35f / Look.GhostOpacity;
    const float PulseOpacity = 0.25f / Look.GhostOpacity;
    const float BlinkOpacity = 0.5f / Look.GhostOpacity;

    const float PulseSeconds = 3;

    static readonly Color boosterOutline = Color.FromBytes(0xFF, 0x9A, 0x00);

    /// <summary>That of the items it takes.</summary>
    public int id;

    public bool canOpen;

    /// <summary>The slots that open when this one is filled. Its item adds those of its own steps.</summary>
    public List<PlacementBase> placements = [];

    // The ghost of the hint test, which is there only during a drag.
    Renderer? dragGhost;

    public bool isDone { get; set; }

    /// <summary>The hint booster may give it a ghost.</summary>
    public bool canOpenHint { get; set; }

    /// <summary>The hint booster has given it a ghost.</summary>
    public bool showHint { get; private set; }

    /// <summary>The item's ghost: the slot's first child if it was authored with one, else none until one is made.</summary>
    public Renderer? hintObject { get; private set; }

    public SceneObject? hintMagicWand { get; private set; }

    /// <summary>Empty, and not left out by the item configuration.</summary>
    public bool IsFree => !isDone && Object.IsActive;

    /// <summary>It lies behind a shut door, where no item, ghost or hint can reach it.</summary>
    public bool IsShutAway { get; private set; }

    protected override void OnCreated()
    {
        base.OnCreated();
        hintObject = Object.Children is [var first, ..] ? first.Get<Renderer>() : null;
        ShowGhost(false);
    }

    /// <summary>Called when its phase begins.</summary>
    public virtual void Init()
    {
        // Setting up the items has closed these slots, in a restored room too.
        if (isDone)
            OpenFurtherSlots();
        else
            InitHint();
    }

    public virtual void SetCanOpen(bool state)
    {
        canOpen = canOpenHint = state;
        ShowGhost(state && !isDone);
    }

    public void SetShutAway(bool state)
    {
        IsShutAway = state && !isDone;
        ShowGhost(!isDone && (canOpen || showHint));
    }

    /// <summary>For a booster, a closed slot will do as well.</summary>
    public virtual bool CheckCanPlace(int id, bool isBooster) => id == this.id && IsFree && !IsShutAway && (canOpen || isBooster);

    public bool IsFreeFor(ItemBase item) => item.id == id && IsFree && !IsShutAway;

    public virtual void OnPlace()
    {
        ResetState();
        isDone = true;
        SetActiveHinrMagic(false);
        OpenFurtherSlots();
        ShowGhost(false);
        SetActiveHint(false, null);
    }

    /// <summary>Marks it as filled in a restored room.</summary>
    public virtual void SetData() => isDone = true;

    /// <summary>Called when its item was dropped too far away, and before it is filled.</summary>
    public virtual void ResetState() { }

    /// <summary>Gives it a ghost that shows whenever the slot is open.</summary>
    public void SetUpHint(ItemBase item)
    {
        hintObject?.Object.Destroy();
        hintObject = MakeGhost("Hint", item);
        hintObject.Opacity = GhostOpacity;
        ShowGhost(canOpen);
    }

    /// <summary>The hint booster's ghost: it grows, pulses for a while and then stays until the slot is filled.</summary>
    public virtual void SpawnHintObj(ItemBase item, bool state)
    {
        showHint = true;
        var ghost = hintObject ??= MakeGhost("HintSprite", item);
        ShowGhost(state);
        if (!state)
            return;

        // Rooms have ghosts of their own, among which one that was paid for must stand out.
        ghost.material = new() { ghost = ghost.material.ghost, outlineColor = boosterOutline, outlineWidth = 0.07f };

        ghost.KillTweens();
        ghost.Object.LocalScale = Vector3.Zero;
        ghost.ScaleTo(1, 0.45f).Eased(Ease.Linear);
        ghost.Opacity = GhostOpacity;
        ghost.FadeTo(PulseOpacity, 0.5f).Eased(Ease.Linear).Swing((int)(PulseSeconds / 0.5f));
    }

    /// <summary>The hint test's ghost, which blinks while the item is dragged, in an open slot that has no other.</summary>
    public virtual void SetActiveHint(bool state, ItemBase? item)
    {
        dragGhost?.Object.Destroy();
        dragGhost = null;
        if (!state || !canOpen || hintObject is not null || item is null)
            return;

        dragGhost = MakeGhost("HintSprite", item);
        dragGhost.Opacity = BlinkOpacity;
        dragGhost.FadeTo(0, seconds: 1).Eased(Ease.Linear).Swing().WithId(this);
    }

    public SceneObject SetActiveHintMagicWand(bool map2D) =>
        hintMagicWand = GameManager.Instance.levelController.vfxHintStartLVs[map2D ? 0 : 1].Spawn(Object);

    public void SetActiveHinrMagic(bool state) => hintMagicWand?.SetActive(state);

    public void ClearHint() => ShowGhost(false);

    protected virtual void InitHint()
    {
        if (canOpen)
            ShowGhost(true);
    }

    /// <summary>Puts a renderer with the item's shape on the object.</summary>
    protected abstract Renderer AddLikeness(SceneObject ghost, ItemBase item);

    protected void OpenFurtherSlots() => placements.ForEach(static slot => slot.OrNull()?.SetCanOpen(true));

    Renderer MakeGhost(string name, ItemBase item)
    {
        var ghost = AddLikeness(new SceneObject(name, Object), item);
        ghost.material = GameManager.Instance.levelController.matHint;
        return ghost;
    }

    void ShowGhost(bool isShown)
    {
        isShown &= !IsShutAway;
        if (hintObject is not { } ghost || ghost.Object.IsActive == isShown)
            return;

        // A fade that is cut short must not leave the ghost paler for good.
        ghost.KillTweens(complete: true);
        ghost.Object.SetActive(isShown);
        if (!isShown)
            return;

        var opacity = ghost.Opacity;
        ghost.Opacity = 0;
        ghost.FadeTo(opacity, seconds: 0.4f);
    }
}
