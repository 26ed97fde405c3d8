namespace Nookery.Game;

/// <summary>A flat thing that follows the finger. Small ones float above it, so that the finger does not hide them.</summary>
public class BaseDraggableObject : BaseInteractableObject, IDragged2D, ILoose
{
    public float smoothSpeed = 20;
    public float minDistanceThreshold = 0.01f;

    /// <summary>Scales how far it floats above the finger; at 0 it stays where it was gripped.</summary>
    public float coefficientDistance = 1;

    public bool IsBeingDragged { get; protected set; }

    public bool IsLoose => limitToScreen && Get<FlatCollider>() is { IsRunning: true };

    /// <summary>How far above the finger it floats.</summary>
    public float offsetDistance { get; protected set; } = 2;

    protected SpriteRenderer? content { get; set; }
    protected Vector2 posDifference { get; set; }
    protected bool limitToScreen { get; set; }

    protected override void OnCreated()
    {
        MakeInteractable(InteractionType.Drag);
        content = Get<SpriteRenderer>();
        limitToScreen = true;
        offsetDistance = DragFollow.LiftOf(content?.sprite) * coefficientDistance;
    }

    public virtual void BeginDrag()
    {
        this.KillTweens();
        IsBeingDragged = true;
        Get<FlatCollider>()?.Enabled = false;
    }

    /// <summary>Leaves the collider off: what is to be picked up again also calls <see cref="ResetDrag"/>.</summary>
    public virtual void EndDrag() => IsBeingDragged = false;

    public virtual void ResetDrag()
    {
        IsBeingDragged = false;
        Get<FlatCollider>()?.Enabled = true;
        if (IsLoose)
            Lie();
    }

    public void Lie() => DragFollow.Settle(this);

    public void SetPosDifference(Vector3 touchInWorld) => posDifference = (Object.Position - touchInWorld).XY();

    public void SetPositionSmooth(Vector3 touch) =>
        SetPosInsideScreen(DragFollow.FlatStep(Object.Position, touch, posDifference, offsetDistance, smoothSpeed, minDistanceThreshold));

    public void SetPosInsideScreen(Vector3 position) =>
        SetPosition(limitToScreen ? DragFollow.FlatInsideScreen(CamCtrl.Instance.mainCamera, Object.Position, position) : position);
}
