namespace Nookery.Game;

/// <summary>Turns one touch into the operations of one kind of object. Positions are screen pixels.</summary>
abstract class BaseInteractHandler
{
    public abstract void HandleBeganPhase(BaseInteractableObject touched, Vector2 position);

    public virtual void HandleMovedPhase(Vector2 position) { }

    public abstract void HandleEndedPhase(Vector2 position);

    /// <summary>The touch was cancelled or interrupted, so nothing of it is judged.</summary>
    public virtual void Restore() { }

    protected static Vector3 InWorld(Vector2 position) => CamCtrl.Instance.mainCamera.ScreenToWorld(position);
}

sealed class TapInteractHandler : BaseInteractHandler
{
    BaseTappableObject? tapped;

    public override void HandleBeganPhase(BaseInteractableObject touched, Vector2 position)
    {
        tapped = (BaseTappableObject)touched;
        tapped.TapOn();
    }

    public override void HandleEndedPhase(Vector2 position) => tapped.OrNull()?.TapOut();
}

sealed class SwipeInteractHandler : BaseInteractHandler
{
    BaseSwipeableObject? swiped;

    public override void HandleBeganPhase(BaseInteractableObject touched, Vector2 position)
    {
        swiped = (BaseSwipeableObject)touched;
        swiped.BeginSwipe(InWorld(position));
    }

    public override void HandleEndedPhase(Vector2 position)
    {
        if (swiped.OrNull() is not { IsBeingSwiped: true } target)
            return;

        target.EndSwipe(InWorld(position));
        if (target.IsCorrectSwipe())
            target.SuccessSwipe();
        else
            target.ResetSwipe();
    }
}

/// <summary>Flat things are told the finger's place in the world, solid ones its place on the screen.</summary>
sealed class DragInteractHandler : BaseInteractHandler
{
    BaseInteractableObject? held;

    IDragged? Dragged => held.OrNull() as IDragged;

    public override void HandleBeganPhase(BaseInteractableObject touched, Vector2 position)
    {
        held = touched;
        if (touched is IDragged3D solid)
        {
            solid.BeginDrag(position.WithZ(0));
            return;
        }

        var flat = (IDragged2D)touched;
        flat.BeginDrag();
        flat.SetPosDifference(InWorld(position));
    }

    public override void HandleMovedPhase(Vector2 position)
    {
        if (Dragged is { IsBeingDragged: true } dragged)
            dragged.SetPositionSmooth(dragged is IDragged3D ? position.WithZ(0) : InWorld(position));
    }

    public override void HandleEndedPhase(Vector2 position)
    {
        if (Dragged is { IsBeingDragged: true } dragged)
            dragged.EndDrag();
        else
            Restore();
    }

    public override void Restore() => Dragged?.ResetDrag();
}
