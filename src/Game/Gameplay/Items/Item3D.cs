namespace Nookery.Game;

/// <summary>An item of a solid room: a mesh that hovers in front of the room while loose and turns with it once placed.</summary>
public class Item3D : ItemBase, IDragged3D, IChecked
{
    public MeshRenderer meshRenderer;
    public SolidCollider meshCollider;
    public List<InteractionAction3D> actions = [];

    /// <summary>The step for the moment when the level is won.</summary>
    public InteractionAction3D actionsEnd = new();

    /// <summary>Plays the clips that its steps name.</summary>
    public ClipPlayer? animator;

    /// <summary>Clips of its animator that a room's script may ask it to play.</summary>
    public List<string> animationName = [];

    public ClipPlayer? anim_Parent;
    public float _smoothSpeed = 25;

    // From the finger to the item on the screen, and the item's distance from the camera.
    Vector3 pointerOffsetScreen;

    protected override IEnumerable<ReactionStep> Steps => actions;

    protected override Renderer Picture => meshRenderer;

    protected override Collider TouchShape => meshCollider;

    protected override ClipPlayer? Pivot => anim_Parent;

    SceneObject Room => home.level.baseObj ?? home.Object;

    protected override void OnCreated()
    {
        base.OnCreated();
        MakeInteractable(InteractionType.Drag3D);
        (offsetDistance, LooseScale) = meshRenderer.Bounds.Size switch
        {
            { X: < 3, Y: < 3, Z: < 3 } => (2.5f, 1.1f),
            { X: < 5, Y: < 5, Z: < 5 } => (1.5f, 1),
            _ => (0, 1f),
        };
    }

    public override void Init(HomeDecorBase home)
    {
        base.Init(home);
        Object.SetParent(isDone ? Room : home.Object);
        anim_Parent?.Object.SetParent(Room);
    }

    public override void Spawn(Vector3 position)
    {
        ComeOut();
        Object.Position = position.WithZ(Object.Position.Z);
        Object.LocalScale = new(LooseScale);
        FinishSpawn();
    }

    public override void SetPosSpawn(Vector3 position) =>
        Object.Position = InteractHandler.GetPos3D(View.WorldToScreen(position).XY(), View.WorldToScreen(home.box.Object.Position).Z);

    public void BeginDrag(Vector3 touchOnScreen)
    {
        if (isDone)
            return;

        pointerOffsetScreen = View.WorldToScreen(Object.Position) - touchOnScreen.WithZ(0);
        PickUp(scale: 1);
        ChangeLayer(Layer.Placement);
    }

    public override void SetPositionSmooth(Vector3 touch) =>
        Object.Position = DragFollow.SolidStep(View, Object.Position, touch.WithZ(0) + pointerOffsetScreen, offsetDistance, _smoothSpeed);

    public override void ResetDrag()
    {
        base.ResetDrag();
        if (!isDone)
            ChangeLayer(Layer.Item);
    }

    public override void HighLight(Color start, Color end)
    {
        ChangeLayer(Layer.Placement);
        base.HighLight(start, end);
    }

    public override void RemoveHighLight()
    {
        base.RemoveHighLight();
        if (!IsBeingDragged)
            ChangeLayer(isDone ? Layer.Default : Layer.Item);
    }

    public override void OnLevelDone() => Run(actionsEnd);

    /// <summary>Loose items are on "Item", the one in hand is on "Placement"; both are drawn over the room.</summary>
    public void ChangeLayer(Layer layer) => Object.SetBranchLayer(layer);

    public IEnumerable<string> Check()
    {
        foreach (var step in actions.Append(actionsEnd).Where(step => step.type == OnDone.RunAnim && animator?.Has(step.animToRun) != true))
            yield return $"the item has no clip \"{step.animToRun}\"";

        // The tray would grey the item, and the room would take it all the same.
        if (dependentPlacements.Count > 0)
            yield return "needs holds nothing back in a solid room: let the item before it say opens";
    }

    protected override void Settle() => actions.ForEach(Run);

    protected override void ComeOut()
    {
        base.ComeOut();
        ChangeLayer(Layer.Item);
    }

    protected override Vector3 JumpTarget() => new(home.RandomPosX(), home.RandomPosY(), home.box.Object.Position.Z);

    protected override void StartHovering() => Hover(0.5f, seconds: 2);

    protected override void Rest() => Hover(0.2f, seconds: 1.25f);

    protected override void Straighten(float seconds) => Object.RotateTo(Room.Rotation, seconds).Eased(Ease.Linear);

    // From here on it turns with the room, so it meets its slot however the room is turned meanwhile.
    protected override void Claim(PlacementBase slot)
    {
        base.Claim(slot);
        Object.SetParent(Room);
    }

    protected override Tween MoveInto(PlacementBase slot) => Object.MoveLocalTo(Room.ToLocalPoint(slot.Object.Position), LandingSeconds);

    protected override void React()
    {
        home.SpawnStar(Object.Position, 1);
        ReactionStep.RunInTurn(actions, Object, Run, Finish);
    }

    // Slots need no step here: the item's own slot has opened them.
    void Run(InteractionAction3D step)
    {
        if (step.type == OnDone.RunAnim)
            animator?.Play(step.animToRun);
        else if (step.type == OnDone.RunMethod)
            step.eventOnDone.Invoke();
    }
}
