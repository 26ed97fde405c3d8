/*
 * A handler keeps the object it gets when a touch begins and passes the later phases of that touch
 * to it, so the began phase has to come first. Taps and swipes ignore movement, while a drag
 * follows it. The end depends on the target's own state: a running swipe succeeds or is reset, and
 * a running drag is dropped.
 */
namespace Nookery.Game;

/// <summary>Turns one touch into the operations of one kind of object. Positions are screen pixels.</summary>
abstract class BaseInteractHandler
{
    public abstract void HandleBeganPhase(BaseInteractableObject touched, Vector2 position);

    public virtual void HandleMovedPhase(Vector2 position) { }

    public abstract void HandleEndedPhase(Vector2 position);

    /// <summary>The touch was cancelled or interrupted, so nothing of it is judged.</summary>
    public virtual void Restore() { }
}

sealed class TapInteractHandler : BaseInteractHandler
{
    BaseTappableObject? tappedObject;

    public override void HandleBeganPhase(BaseInteractableObject touched, Vector2 position)
    {
        tappedObject = (BaseTappableObject)touched;
        tappedObject.TapOn();
    }

    public override void HandleEndedPhase(Vector2 position) => tappedObject.OrNull()?.TapOut();
}

sealed class SwipeInteractHandler : BaseInteractHandler
{
    BaseSwipeableObject? swipeableObject;

    public override void HandleBeganPhase(BaseInteractableObject touched, Vector2 position)
    {
        swipeableObject = (BaseSwipeableObject)touched;
        swipeableObject.BeginSwipe(InteractHandler.GetScreenToWorldPosition(position));
    }

    public override void HandleEndedPhase(Vector2 position)
    {
        if (swipeableObject.OrNull() is not { IsBeingSwiped: true } target)
            return;

        // EndSwipe stores the last point, which IsCorrectSwipe then measures. Both outcomes clear
        // the points, so the check has to come before them.
        target.EndSwipe(InteractHandler.GetScreenToWorldPosition(position));
        if (target.IsCorrectSwipe())
            target.SuccessSwipe();
        else
            target.ResetSwipe();
    }
}

/// <summary>Flat things are told the finger's place in the world, solid ones its place on the screen.</summary>
sealed class DragInteractHandler : BaseInteractHandler
{
    BaseInteractableObject? draggedObject;

    IDragged? Dragged => draggedObject.OrNull() as IDragged;

    public override void HandleBeganPhase(BaseInteractableObject touched, Vector2 position)
    {
        draggedObject = touched;
        if (touched is IDragged3D solid)
        {
            solid.BeginDrag(position.WithZ(0));
            return;
        }

        var flat = (IDragged2D)touched;
        // BeginDrag stops the thing's tweens, so the grip offset taken next is measured from a
        // place that no longer shifts.
        flat.BeginDrag();
        flat.SetPosDifference(InteractHandler.GetScreenToWorldPosition(position));
    }

    public override void HandleMovedPhase(Vector2 position)
    {
        if (Dragged is { IsBeingDragged: true } dragged)
            dragged.SetPositionSmooth(dragged is IDragged3D ? position.WithZ(0) : InteractHandler.GetScreenToWorldPosition(position));
    }

    public override void HandleEndedPhase(Vector2 position)
    {
        // If IsBeingDragged was cleared in the meantime, there is nothing left to drop, and
        // ResetDrag turns the collider back on so that the thing can be picked up again.
        if (Dragged is { IsBeingDragged: true } dragged)
            dragged.EndDrag();
        else
            Restore();
    }

    public override void Restore() => Dragged?.ResetDrag();
}
