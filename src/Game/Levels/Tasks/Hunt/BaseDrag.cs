namespace Nookery.Game;

/// <summary>Something that the <see cref="BaseDragInteractHandler"/> moves after the finger, within a band of the screen.</summary>
public class BaseDrag : Component, ILoose
{
    const float TiltSeconds = 0.15f;

    /// <summary>Of several under the finger, the highest is taken.</summary>
    public int priority;

    public float smoothSpeed = 20;
    public float minDistanceThreshold = 0.01f;

    /// <summary>From the finger to the object; a lift takes the place of its y.</summary>
    public Vector2 posDifference;

    /// <summary>Scales how far it floats above the finger.</summary>
    public float coefficientDistance = 1;

    public bool IsBeingDragged { get; protected set; }

    public bool IsLoose => col2D is { IsRunning: true };

    public float offsetDistance { get; protected set; } = 2;

    protected SpriteRenderer? content { get; private set; }
    protected FlatCollider? col2D { get; private set; }
    protected Vector3 startScale { get; private set; }

    protected override void OnCreated()
    {
        (content, col2D, startScale) = (Get<SpriteRenderer>(), Get<FlatCollider>(), Object.LocalScale);
        offsetDistance = CheckSizeSprite(300) ? 2.5f : CheckSizeSprite(400) ? 1.5f : 0;
    }

    public bool CheckSizeSprite(float target) => content?.sprite?.Size is { } size && size.X < target && size.Y < target;

    public virtual void BeginDrag()
    {
        IsBeingDragged = true;
        col2D?.Enabled = false;
    }

    public virtual void EndDrag()
    {
        IsBeingDragged = false;
        col2D?.Enabled = true;
    }

    public void SetPositionSmooth(Vector3 targetPosition) => SetPosInsideScreen(DragFollow.FlatStep(
        Object.Position, targetPosition, posDifference, offsetDistance * coefficientDistance, smoothSpeed, minDistanceThreshold));

    public void SetPosInsideScreen(Vector3 worldPosition) =>
        Object.Position = DragFollow.FlatInsideScreen(TaskTouch.View, Object.Position, worldPosition);

    public void Lie()
    {
        TakePose(isHeld: false);
        DragFollow.Settle(this);
    }

    /// <summary>Tilts and swells in the hand.</summary>
    protected void TakePose(bool isHeld)
    {
        Object.KillTweens();
        Object.RotateTo(isHeld ? 30 : 0, TiltSeconds);
        Object.ScaleTo(startScale * (isHeld ? 1.1f : 1), TiltSeconds);
    }
}
