namespace Nookery.Game;

/// <summary>An item of a flat room: a sprite that bobs over the room while it is loose and may come alive once it is placed.</summary>
public partial class Item : ItemBase, IDragged2D, IChecked
{
    // The share of the screen, above a banner, into which a dragged item does not sink.
    const float AboveBanner = 0.15f;

    const float LongestLooseSide = 3;

    public SpriteRenderer spriteRenderer;
    public FlatCollider poly;

    /// <summary>The number after which its idle clips are named; once it is placed, its sorting order.</summary>
    public int layerID;

    public List<InteractionAction> actions = [];

    /// <summary>The step for the moment when the level is won.</summary>
    public InteractionAction actionsEnd = new();

    public ClipPlayer? anima;

    /// <summary>The figure that takes its picture's place.</summary>
    public Skeleton? skeletonAnimation;

    /// <summary>Further renderers that move with it in the sorting order.</summary>
    public List<Renderer> sRs = [];

    /// <summary>Effects that do the same.</summary>
    public List<BranchSorting> effects = [];

    /// <summary>Half the shortest side that it should show while it is loose.</summary>
    public float minSize = 0.7f;

    public float smoothSpeed = 20;
    public float minDistanceThreshold = 0.01f;

    FlatLook look;
    Vector2 boxSize;
    Vector2 posDifference;

    /// <summary>What <see cref="layerID"/> was before it was placed.</summary>
    public int cst { get; private set; }

    protected override IEnumerable<ReactionStep> Steps => actions;

    protected override Renderer Picture => spriteRenderer;

    protected override Collider TouchShape => poly;

    protected override ClipPlayer? Pivot => anima;

    protected override bool FallsByItself =>
        anima is null && actions.Exists(static step => step.type == OnDone.RunAnim && (step.isRunIdle || step.animToRun.Contains("fall")));

    static float BottomLine => BannerShare + AboveBanner;

    HomeDecorController Home => (HomeDecorController)home;

    protected override void OnCreated()
    {
        base.OnCreated();
        MakeInteractable(InteractionType.Drag);
        look = new(this, spriteRenderer, actions);
        cst = layerID;
        skeletonAnimation ??= actions.FindLast(static step => step.type == OnDone.RunAnim)?.anim;
        offsetDistance = DragFollow.LiftOf(spriteRenderer.sprite);

        // Small things grow until they are easy to see and to hit; nothing shrinks.
        boxSize = poly.Bounds.Size.XY();
        var (shortSide, longSide) = (MathF.Min(boxSize.X, boxSize.Y), MathF.Max(boxSize.X, boxSize.Y));
        LooseScale = longSide > 0 ? MathF.Max(1, MathF.Min(2 * minSize / shortSide, LongestLooseSide / longSide)) : 1;
    }

    public override void Spawn(Vector3 position)
    {
        ComeOut();
        Object.Position = position;
        Object.ScaleTo(LooseScale, 0.5f).Eased(Ease.OutBack).Then(FinishSpawn);
    }

    public override void SetPosSpawn(Vector3 position) => SetPosition(position);

    public void BeginDrag()
    {
        if (isDone)
            return;

        var shrunk = Object.LocalScale.X / home.level.dragItemSize;
        PickUp(home.level.dragItemSize > 1 && shrunk > 1 ? shrunk : 1);
        BringToFront();
        Object.Position = Object.Position.WithZ(home.GetPosZ());
        HintPlacement(true);
    }

    public void SetPosDifference(Vector3 touchInWorld) => posDifference = (Object.Position - touchInWorld).XY();

    public override void SetPositionSmooth(Vector3 touch) =>
        SetPosInsideScreen(DragFollow.FlatStep(Object.Position, touch, posDifference, offsetDistance, smoothSpeed, minDistanceThreshold));

    /// <summary>Keeps it within the screen's band. One that comes out of the tray moves freely until it has risen into it.</summary>
    public void SetPosInsideScreen(Vector3 position)
    {
        var isBelow = View.WorldToViewport(Object.Position).Y < BottomLine - 0.001f;
        var lowest = new Vector2(DragFollow.Margin, isBelow ? 0 : BottomLine);
        var seen = Vector2.Clamp(View.WorldToViewport(position).XY(), lowest, new(1 - DragFollow.Margin, DragFollow.TopLine));
        SetPosition(View.ViewportToWorld(seen.WithZ(0)));
    }

    /// <summary>The distance from a point to its outline, 0 inside.</summary>
    public float MinPos(Vector3 point) => poly.DistanceTo(point.XY());

    public override void HighLight(Color start, Color end)
    {
        BringToFront();
        base.HighLight(start, end);
    }

    public override void SetData(PlacementBase slot, int layerOffset)
    {
        base.SetData(slot, layerOffset);
        layerID = ((Placement)slot).layerID;
        look.Seat(layerID, cst);
        UpdateOrderId(-layerOffset);
    }

    public override void OnLevelDone()
    {
        if (itemVips.Count > 0)
            itemVips[currentChoose].OnLevelDone();
        else
            look.End(actionsEnd);
    }

    /// <summary>Lowers the sorting order of a placed item and of all that belongs to it.</summary>
    public void UpdateOrderId(int amount)
    {
        layerID -= amount;
        foreach (var follower in sRs.Where(static each => each.Exists()))
            follower.sortingOrder -= amount;

        effects.ForEach(effect => effect.OrNull()?.Shift(-amount));
        look.Shift(-amount);
        skeletonAnimation?.sortingOrder = layerID;
        itemVips.ForEach(variant => variant.MoveToOrder(layerID, -amount));
    }

    public IEnumerable<string> Check() =>
        actions.Where(static step => step is { type: OnDone.RunAnim, isRunIdle: true, isRunExact: false })
            .SelectMany(step => step.anim?.figure?.CheckClip(step.IdleClip(layerID)) ?? []);

    protected override void Hide()
    {
        base.Hide();
        spriteRenderer.Enabled = false;
        look.Rewind();
        ShowOnlyVariant(0);
    }

    protected override void Settle()
    {
        spriteRenderer.Enabled = true;
        look.Seat(layerID, cst);
        look.Settle();
        if (itemVips.Count > 0)
            RestoreVariant();
    }

    protected override void ComeOut()
    {
        base.ComeOut();
        spriteRenderer.Enabled = true;
        BringToFront();
    }

    protected override Vector3 JumpTarget() => new(home.CenterPosX(), home.CenterPosY(), home.GetPosZ());

    protected override void StartHovering() => Hover(home.level.movePosY, home.level.timeMovePos);

    protected override void Straighten(float seconds) => SetRotate(Vector3.Zero, seconds);

    protected override void Claim(PlacementBase slot)
    {
        base.Claim(slot);
        layerID = ((Placement)slot).layerID;
    }

    protected override Tween MoveInto(PlacementBase slot) => Object.MoveTo(slot.Object.Position, LandingSeconds);

    protected override void OnCarriedIn(PlacementBase slot)
    {
        PlayPlaceSound();
        home.level.BeginCombo(slot.Object.Position);
    }

    protected override void React()
    {
        look.Seat(layerID, cst);
        if (itemVips is [var first, ..])
        {
            first.MoveToOrder(layerID);
            spriteRenderer.Enabled = false;
        }

        home.SpawnStar(Object.Position, MathF.Max(boxSize.X, boxSize.Y) * LooseScale / 3);
        ReactionStep.RunInTurn(actions, Object, look.Run, Finish);
    }

    protected override void Finish()
    {
        if (itemVips.Count > 0)
        {
            MakeRestylable();
            OpenChooser();
        }

        home.OnItemDone(hasOpenedChooser: itemVips.Count > 0);
    }

    void BringToFront() => spriteRenderer.SetSorting(SortingLayer.BG, Home.GetOrderLayer());
}
