namespace Nookery.Game;

/// <summary>The one way from the player's first finger to the things in a level: finds what was touched and follows the touch.</summary>
public class InteractHandler : Component
{
    public bool isActivated;

    readonly TapInteractHandler tap = new();
    readonly DragInteractHandler drag = new();
    readonly SwipeInteractHandler swipe = new();

    BaseInteractHandler? currentInteractHandler;
    bool isDown;

    /// <summary>Raised for every touch that begins on the room, whatever it hits.</summary>
    public static event Action? OnMouseDown;

    /// <summary>Raised when a followed touch has ended, was cancelled or was cut short by a pause.</summary>
    public static event Action? OnMouseUp;

    /// <summary>None between touches.</summary>
    public InteractionType interactionType { get; private set; }

    static Level? RunningLevel => GameManager.Current?.levelController.currentLevel.OrNull();

    protected override void OnFrame()
    {
        if (!isActivated || Input.First is not { } touch)
            return;

        if (touch.Phase == TouchPhase.Began && !Pointers.IsOverCanvas(touch.Position))
            OnPointerDown(touch.Position);

        if (!isDown)
            return;

        currentInteractHandler?.HandleMovedPhase(touch.Position);
        if (touch.IsOver)
            OnPointerUp(touch);
    }

    public virtual void Activate()
    {
        isActivated = true;
        RestoreCurrentInteract();
    }

    public virtual void Deactivate()
    {
        isActivated = false;
        RestoreCurrentInteract();

        // The finger may lift unseen from now on, so whoever follows it is told that it has.
        if (isDown)
            OnMouseUp?.Invoke();
        isDown = false;
    }

    /// <summary>Gives up the interaction under way: what was dragged stays loose where it is.</summary>
    public virtual void RestoreCurrentInteract() => TakeCurrent()?.Restore();

    /// <summary>Hands a finger that came down on a button over to a flat thing.</summary>
    public void BeginDrag(BaseInteractableObject dragged) => HandOver(dragged, InteractionType.Drag);

    public void BeginDragItem3D(BaseInteractableObject dragged) => HandOver(dragged, InteractionType.Drag3D);

    /// <summary>Stops following the finger and tells the dragged thing nothing: the caller has already dealt with it.</summary>
    public void EnDrag()
    {
        isDown = false;
        TakeCurrent();
    }

    public bool GetActive() => isActivated;

    public bool IsPointerOverUIObject() => Pointers.IsOverCanvas(Input.Pointer);

    public static Vector3 GetScreenToWorldPosition(Vector2 position) => GetPos3D(position, 0);

    /// <summary>The point of the room under a screen point, so far from the camera.</summary>
    public static Vector3 GetPos3D(Vector2 position, float depth) => CamCtrl.Instance.mainCamera.ScreenToWorld(position, depth);

    /// <summary>The solid thing under a screen point. Loose items are drawn over the room, so they come first at any depth.</summary>
    public static SceneObject? SolidAt(Vector2 position)
    {
        var ray = CamCtrl.Instance.mainCamera.ScreenRay(position);
        return (Query.Along(ray, layers: Layer.Item | Layer.Placement) ?? Query.Along(ray))?.Object;
    }

    /// <summary>What a touch at a screen point takes: the thing under it, or else a loose item close by.</summary>
    static BaseInteractableObject? HitTest(Vector2 position)
    {
        var level = RunningLevel;
        BaseInteractableObject? found;
        if (level is { Is3D: true })
        {
            found = SolidAt(position) is { } hit ? Interactable(hit) : level.GetNearestItem3D();
        }
        else
        {
            var world = GetScreenToWorldPosition(position);
            found = Interactable(Query.At(world.XY())?.Object) ?? level?.GetNearestItem(world);
        }

        return found is ItemBase { isDone: true } ? found.Get<ItemVipInteract>() : found;
    }

    static BaseInteractableObject? Interactable(SceneObject? obj) =>
        obj?.Tag == BaseInteractableObject.InteractableTag ? obj.Get<ItemBase>() ?? obj.Get<BaseInteractableObject>() : null;

    void OnPointerDown(Vector2 position)
    {
        RestoreCurrentInteract();
        isDown = true;
        if (HitTest(position) is { TypeOfInteraction: not (InteractionType.None or InteractionType.Drop) and var kind } touched)
        {
            if (HandlerOf(kind) is null)
            {
                Log.Error($"{touched}: nothing handles a touch of the kind {kind}");
                return;
            }

            Begin(touched, kind, position);
        }

        OnMouseDown?.Invoke();
    }

    void OnPointerUp(Touch touch)
    {
        isDown = false;

        // Taken first: a drop may open a popup, which must not find the drag still under way and undo it.
        var handler = TakeCurrent();
        if (touch.Phase == TouchPhase.Cancelled)
            handler?.Restore();
        else
            handler?.HandleEndedPhase(touch.Position);

        OnMouseUp?.Invoke();
    }

    void HandOver(BaseInteractableObject dragged, InteractionType kind)
    {
        RestoreCurrentInteract();
        isDown = true;
        Begin(dragged, kind, Input.Pointer);

        // No touch is read meanwhile, so nothing else would ever end this drag.
        if (!isActivated)
            RestoreCurrentInteract();
    }

    void Begin(BaseInteractableObject touched, InteractionType kind, Vector2 position)
    {
        SetInteractionType(kind);
        currentInteractHandler?.HandleBeganPhase(touched, position);
    }

    BaseInteractHandler? TakeCurrent()
    {
        var handler = currentInteractHandler;
        SetInteractionType(InteractionType.None);
        return handler;
    }

    void SetInteractionType(InteractionType kind)
    {
        (interactionType, currentInteractHandler) = (kind, HandlerOf(kind));
        RunningLevel?.SetActiveCamInteract(kind == InteractionType.None);
    }

    BaseInteractHandler? HandlerOf(InteractionType kind) => kind switch
    {
        InteractionType.Tap => tap,
        InteractionType.Drag or InteractionType.Drag3D => drag,
        InteractionType.Swipe => swipe,
        _ => null,
    };
}
