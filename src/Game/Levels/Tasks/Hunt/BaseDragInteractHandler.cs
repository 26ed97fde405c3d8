/*
 * Links the pointer's press, frame and release to one BaseDrag at a time. A press picks the object
 * and begins its drag, each frame moves it after the pointer, and a release ends the drag. The
 * handlers are attached only while the component is enabled.
 */
namespace Nookery.Game;

/// <summary>Picks up, moves and lets go the <see cref="BaseDrag"/> under the finger.</summary>
public sealed class BaseDragInteractHandler : Component
{
    public Layer interactableLayer = Layer.Tool;

    readonly List<FlatCollider> hits = [];

    public BaseDrag? currentDraggedObject { get; private set; }

    public bool isDragging => currentDraggedObject is not null;

    protected override void OnEnabled()
    {
        InteractHandler.OnMouseDown += HandleMouseDown;
        InteractHandler.OnMouseUp += HandleMouseUp;
    }

    protected override void OnFrame()
    {
        // The object may be gone or may have ended its drag by itself; then it is forgotten here
        // instead of being moved on.
        if (currentDraggedObject.OrNull() is { IsBeingDragged: true } dragged)
            dragged.SetPositionSmooth(TaskTouch.PointerInWorld.WithZ(0));
        else
            currentDraggedObject = null;
    }

    protected override void OnDisabled()
    {
        InteractHandler.OnMouseDown -= HandleMouseDown;
        InteractHandler.OnMouseUp -= HandleMouseUp;
    }

    void HandleMouseDown()
    {
        var candidates = Query.AllAt(TaskTouch.PointerInWorld, hits, interactableLayer).Select(static hit => hit.Get<BaseDrag>());
        // OfType drops the nulls of colliders without a BaseDrag; with nothing left, the press is
        // ignored.
        if (candidates.OfType<BaseDrag>().MaxBy(static each => each.priority) is not { } picked)
            return;

        currentDraggedObject = picked;
        picked.BeginDrag();
        TaskTouch.HoldCamera(true);
    }

    void HandleMouseUp()
    {
        if (currentDraggedObject.OrNull() is { IsBeingDragged: true } dragged)
            dragged.EndDrag();
        currentDraggedObject = null;
    }
}
